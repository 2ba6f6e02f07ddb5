#pragma once
#include "core/collections/StateContainers.h"
#include "services/rate/RatePopup.h"

namespace engine {
class Animator;
class Image;
class Sprite;
}  // namespace engine

namespace game {

/// Tells an animator the number of the star.
class AnimatorReactionRatePopupExt : public RatePopupExt {
  FIELDS(AnimatorReactionRatePopupExt, RatePopupExt, _animator)
 public:
  void ApplyRateSelect(int index) override;

 private:
  Ref<Animator> _animator;
};

/// Switches on what belongs to the star.
class SwitchStateRatePopupExt : public RatePopupExt {
  FIELDS(SwitchStateRatePopupExt, RatePopupExt, _states)
 public:
  void ApplyRateSelect(int index) override { _states.ApplyState(index); }

 private:
  SwitcherValueContainer<int32_t> _states;
};

struct RateVisualInfo {
  VALUE(RateVisualInfo, VisualSprite)
  Ref<Sprite> VisualSprite;
};

/// Shows the star's picture.
class SwitchableReactionRatePopupExt : public RatePopupExt {
  FIELDS(SwitchableReactionRatePopupExt, RatePopupExt, _rateStateInfos, _rateVisualImage)
 public:
  void ApplyRateSelect(int index) override;

 private:
  ValueContainer<RateVisualInfo, int32_t> _rateStateInfos;
  Ref<Image> _rateVisualImage;
};

}  // namespace game
