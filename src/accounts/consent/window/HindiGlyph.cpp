#include "accounts/consent/window/UnicodeToKruti.h"
#include "engine/ui/graphics/Text.h"

namespace game {

/// Turns the Hindi of a text in an asset into the letters of a font of old.
class HindiGlyph : public Component {
  FIELDS(HindiGlyph, Component, _hindiText)
 public:
  void OnFirstFrame() override {
    if (BindOwn(_hindiText)) _hindiText->SetText(UnicodeToKruti::Convert(_hindiText->GetText()));
  }

 private:
  Ref<Text> _hindiText;
};
REGISTER(HindiGlyph)

}  // namespace game
