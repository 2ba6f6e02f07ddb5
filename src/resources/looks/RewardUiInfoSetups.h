/*
 * Binds the generic look steps and the look asset to RewardUiInfo, giving each a concrete class.
 */
#pragma once
#include "resources/looks/RewardUiInfo.h"

namespace game {

/// The steps for rewards.
class RewardComplexUiInfoSetups : public ComplexUiInfoSetups {
  FIELDS(RewardComplexUiInfoSetups, ComplexUiInfoSetups)
};
class RewardSpecificUiInfoSetups : public SpecificUiInfoSetups<RewardUiInfo> {
  // The base named here is UiInfoSetups, not the template in between, so the template's own field
  // has to be listed.
  FIELDS(RewardSpecificUiInfoSetups, UiInfoSetups, _baseInfo)
};
class RewardAdditionalUiInfoSetups : public AdditionalUiInfoSetups<RewardUiInfo> {
  FIELDS(RewardAdditionalUiInfoSetups, UiInfoSetups, _additional)
};
class RewardComplexUiInfo : public ComplexUiInfo<RewardUiInfo> {
  FIELDS(RewardComplexUiInfo, Asset, DefaultUiInfo, AdditionalUiInfos)
};

}  // namespace game
