/*
 * Makes the prompt's look follow the chosen star, through an animator's parameter or a picture
 * found by the star's index.
 */
#include "services/rate/RatePopupExts.h"

#include "engine/animation/Animator.h"
#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Image.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(AnimatorReactionRatePopupExt)
REGISTER(SwitchStateRatePopupExt)
REGISTER(SwitchableReactionRatePopupExt)

void AnimatorReactionRatePopupExt::ApplyRateSelect(int index) { _animator->SetInt("RateStarIndex", index); }

void SwitchableReactionRatePopupExt::ApplyRateSelect(int index) {
  RateVisualInfo info;
  // An index without an entry leaves the picture that was there.
  if (_rateStateInfos.TryGetValue(index, info)) _rateVisualImage->SetSprite(info.VisualSprite);
}

}  // namespace game
