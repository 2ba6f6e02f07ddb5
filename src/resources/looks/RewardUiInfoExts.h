#pragma once
#include "resources/looks/RewardUiInfo.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

/// What a tap on the view does.
class ActionRewardUiInfoExt : public RewardUiInfoExt {
  FIELDS(ActionRewardUiInfoExt, RewardUiInfoExt)
 public:
  virtual void MakeAction(RewardView& view) = 0;
};

class IconScaleRewardUiInfoExt : public RewardUiInfoExt {
  FIELDS(IconScaleRewardUiInfoExt, RewardUiInfoExt, IconScale)
 public:
  float IconScale = 1;
};

/// The reward within a text.
class SpriteRichTextRewardUiInfoExt : public RewardUiInfoExt {
  FIELDS(SpriteRichTextRewardUiInfoExt, RewardUiInfoExt, SpriteText)
 public:
  std::string SpriteText;
};

/// Rewards with the same key fly to the same counter.
class AnimationKeyUiInfo : public RewardUiInfoExt {
  FIELDS(AnimationKeyUiInfo, RewardUiInfoExt, AnimationKey)
 public:
  std::string AnimationKey;
};

class ColoredTextRewardUiInfoExt : public RewardUiInfoExt {
  FIELDS(ColoredTextRewardUiInfoExt, RewardUiInfoExt, Color)
 public:
  engine::Color Color;
};

/// When there is something to show.
class ConditionRewardUiInfo : public RewardUiInfoExt {
  FIELDS(ConditionRewardUiInfo, RewardUiInfoExt, Conditions)
 public:
  game::Conditions Conditions;
};

}  // namespace game
