#pragma once
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {

/// On which way the target lets the pointer through.
enum class FadeUiTweenRaycastsType : int32_t { None = 0, BlockShow = 1, BlockHide = 2 };
ENUM(FadeUiTweenRaycastsType, None, BlockShow, BlockHide)

/// The opacity of a canvas group, or else of the graphic on the target. What has faded away no longer stops the
/// pointer.
class FadeUiTweenSettings : public UiTweenSettings {
  FIELDS(FadeUiTweenSettings, UiTweenSettings, StartValue, EndValue, AnimatingBlockType, FinishBlockType)
 public:
  float StartValue = 0;
  float EndValue = 1;
  FadeUiTweenRaycastsType AnimatingBlockType = FadeUiTweenRaycastsType::None;    // while it runs
  FadeUiTweenRaycastsType FinishBlockType = FadeUiTweenRaycastsType::BlockHide;  // from its end on
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

}  // namespace game
