#include "resources/counters/CurrencyAnimationUiElement.h"

#include "engine/ui/graphics/Image.h"
#include "resources/looks/RewardUiInfo.h"
#include "resources/rewards/RewardSO.h"

namespace game {

REGISTER(CurrencyAnimationViewExt)
REGISTER(CurrencyAnimationUiElement)

void CurrencyAnimationUiElement::TryCreate() {
  if (std::exchange(_isCreated, true)) return;
  for (const auto* list : {&_exts, &_exts1, &_exts2, &_exts3}) _extsController.AddExts(*list);
  _extsController.Create();
}

void CurrencyAnimationUiElement::Initialize(RewardSO* reward) {
  TryCreate();
  _reward = reward;
  if (_image && reward) _image->SetSprite(reward->UiInfo(_infoTag).Sprite());
  _extsController.Initialize();  // some have a picture of their own
}

}  // namespace game
