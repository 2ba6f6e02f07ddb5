#include "engine/objects/Method.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace gallery {
namespace {

using namespace engine;

/// Changes a text and the number of things in a bag; all else finds its place by itself.
class LayoutBoard : public Component {
  FIELDS(LayoutBoard, Component, _story, _count, _bag, _things)
 public:
  void OnFirstFrame() override { Count(); }
  void Tell() {
    static constexpr std::string_view kStory[] = {"Once there was a hero.",
                                                  " He had a bag that never was quite large enough,",
                                                  " and a sword that he threw at everything that moved.",
                                                  " One day the king's own teapot moved.",
                                                  " That was a short day and a long night.",
                                                  " Since then he asks first."};
    _told = _told % int(std::size(kStory)) + 1;
    std::string text;
    for (int i = 0; i < _told; ++i) text += kStory[size_t(i)];
    _story->SetText(text);
  }
  void Add() {
    const SceneObject& first = *_bag->Child(0);
    SceneObject& thing = Instantiate(first, _bag);
    thing.GetAllInTree<Image>().back()->SetSprite(_things[size_t(_bag->ChildCount()) % _things.size()]);
    Count();
  }
  void Remove() {
    if (_bag->ChildCount() > 1) DestroyNow(*_bag->Child(_bag->ChildCount() - 1));
    Count();
  }

 private:
  void Count() { _count->SetText(fmt::format("{} things, in as many lines as it takes", _bag->ChildCount())); }

  Ref<Text> _story, _count;
  Ref<SceneObject> _bag;
  std::vector<Ref<Sprite>> _things;
  int _told = 1;
};
REGISTER(LayoutBoard)
METHOD(LayoutBoard, Tell)
METHOD(LayoutBoard, Add)
METHOD(LayoutBoard, Remove)

}  // namespace
}  // namespace gallery
