#include "core/scene/RichTextFontAtlasMemory.h"
#include "core/scene/components/TemplateLightmapBakeData.h"
#include "engine/objects/Method.h"
#include "engine/platform/App.h"
#include "engine/render/Lightmaps.h"
#include "engine/text/Font.h"
#include "engine/text/FontFile.h"
#include "engine/ui/graphics/Text.h"

namespace gallery {
namespace {

using namespace game;

/// Rooms whose light was painted beforehand, and letters that are forgotten when memory is short.
class BakedBoard : public Component {
  FIELDS(BakedBoard, Component, _room, _place, _words, _font, _count)
 public:
  void OnFirstFrame() override {
    RichTextFontAtlasMemory::Instance();
    AddRoom();
  }
  void OnFrame() override {
    size_t letters = 0;
    for (const FontFile* file : _font->Files()) letters += file->GlyphCount();
    _count->SetText(fmt::format("rooms {}, lightmaps {}, letters {}", _rooms.size(), Lightmaps::All().size(), letters));
  }
  void AddRoom() {
    TemplateLightmapBakeData& room = Instantiate(*_room, _place);
    room.GetTransform().SetLocalPosition({0, -3.9f * float(_rooms.size() % 2), 0});
    room.Initialize();
    _rooms.emplace_back(&room);
  }
  void ShowWords() { _words->Owner().SetActive(!_words->Owner().IsActive()); }
  void RunShort() { App::OnLowMemory()(); }

 private:
  Ref<TemplateLightmapBakeData> _room;
  Ref<SceneObject> _place;
  Ref<Text> _words;
  Ref<Font> _font;
  Ref<Text> _count;
  std::vector<Ref<TemplateLightmapBakeData>> _rooms;
};
REGISTER(BakedBoard)
METHOD(BakedBoard, AddRoom)
METHOD(BakedBoard, ShowWords)
METHOD(BakedBoard, RunShort)

}  // namespace
}  // namespace gallery
