#include "engine/assets/Assets.h"
#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace gallery {
namespace {

using namespace engine;

/// A picture with its name below.
class IconCard : public Component {
  FIELDS(IconCard, Component, _icon, _title)
 public:
  void Show(Sprite& sprite) {
    Owner().SetName(sprite.Name());
    _icon->SetSprite(&sprite);
    _title->SetText(sprite.Name());
  }

 private:
  Ref<Image> _icon;
  Ref<Text> _title;
};
REGISTER(IconCard)

/// Shows every icon there is.
class IconBoard : public Component {
  FIELDS(IconBoard, Component, _card)
 public:
  void OnFirstFrame() override {
    for (const std::string& path : Assets::List("icons"))
      if (auto* sprite = dynamic_cast<Sprite*>(Assets::LoadAny(path))) Instantiate(*_card, &Owner()).Show(*sprite);
  }

 private:
  Ref<IconCard> _card;
};
REGISTER(IconBoard)

}  // namespace
}  // namespace gallery
