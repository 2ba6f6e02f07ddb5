#include "modes/stealth/StealthBarCurrencyUiExt.h"

#include "engine/ui/graphics/Image.h"
#include "resources/currencies/StealthBarCurrencyHandler.h"
#include "resources/views/RewardView.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(StealthBarCurrencyUiExt)
REGISTER(StealthBarCurrencyAnimationViewExt)

void StealthBarCurrencyUiExt::InitializeImpl() {
  _heard.Hear(StealthBarCurrencyHandler::Instance().CurrencyTag.OnValueChangedEvent, this,
              &StealthBarCurrencyUiExt::ApplyTag);
}
void StealthBarCurrencyUiExt::Refresh() { ApplyTag(StealthBarCurrencyHandler::Instance().CurrencyTag.Value()); }

void StealthBarCurrencyUiExt::ApplyTag(const std::string& tag) {
  _iconImage->SetSprite(View().Reward()->UiInfo(tag).Sprite());
  if (_isDefaultRewardSwitcher) _isDefaultRewardSwitcher->SwitchActivity(tag.empty());
}

void StealthBarCurrencyAnimationViewExt::InitializeImpl() {
  const std::string& tag = StealthBarCurrencyHandler::Instance().CurrencyTag.Value();
  _image->SetSprite(CurrencyAnimationUiElement()->Reward()->UiInfo(tag).Sprite());
}

}  // namespace game
