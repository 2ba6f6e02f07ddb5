#include "engine/objects/Method.h"
#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/scroll/OptimizedGridLayout.h"

namespace gallery {
namespace {

using namespace game;

struct Fighter : Object {
  int number = 0;
  Ref<Sprite> picture;
  bool isFriend = false;
};

/// A picture, a text and a button, for whichever fighter is seen there.
class FighterRow : public Component {
  FIELDS(FighterRow, Component, _picture, _name, _friend, _heart)
 public:
  void OnCreated() override { _friend->onClick.Add(this, &FighterRow::Befriend); }
  void Show(Fighter& fighter) {
    _fighter = &fighter;
    _picture->SetSprite(fighter.picture);
    std::array<char, 32> text;
    _name->SetText({text.data(), fmt::format_to_n(text.data(), text.size(), "Fighter {}", fighter.number).size});
    Refresh();
  }

 private:
  void Befriend() {
    _fighter->isFriend = !_fighter->isFriend;
    Refresh();
  }
  void Refresh() { _heart->SetColor(_fighter->isFriend ? Color(1, 1, 1) : Color(0.2f, 0.15f, 0.35f, 0.35f)); }

  Ref<Image> _picture;
  Ref<Text> _name;
  Ref<Button> _friend;
  Ref<Graphic> _heart;
  Ref<Fighter> _fighter;
};
REGISTER(FighterRow)

/// A thousand fighters, of whom a dozen have a row.
class FightersGrid : public OptimizedGridLayout<FighterRow, Fighter*> {
  FIELDS(FightersGrid, OptimizedGrid, _pictures, _count)
 public:
  void OnFirstFrame() override {
    std::vector<Fighter*> all;
    for (int i = 0; i < _count; ++i) {
      _fighters.push_back(std::make_unique<Fighter>());
      Fighter& fighter = *all.emplace_back(_fighters.back().get());
      fighter.number = i + 1;
      if (!_pictures.empty()) fighter.picture = _pictures[size_t(i * 7 + i / 5) % _pictures.size()];
    }
    Initialize({this, [](const ActiveElement& element) { element.View->Show(*element.Data); }});
    AddItems(all);
  }

 private:
  std::vector<Ref<Sprite>> _pictures;
  int32_t _count = 1000;
  std::vector<std::unique_ptr<Fighter>> _fighters;
};
REGISTER(FightersGrid)

}  // namespace
}  // namespace gallery
