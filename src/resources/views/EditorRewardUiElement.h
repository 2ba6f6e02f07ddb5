#pragma once
#include "resources/views/RewardElementBase.h"

namespace game {

/// Shows what a reward looks like, and nothing more: for previews.
class EditorRewardUiElement : public RewardElementBase {
  FIELDS(EditorRewardUiElement, RewardElementBase)
 public:
  CommonRewardEntity* RewardEntity() const { return _rewardEntity; }
  const RewardUiInfo* UIInfo() const { return _uiInfo; }

  void Initialize(CommonRewardEntity& entity, const RewardUiInfo& info);
  void Refresh();
  void Dispose() {}

 private:
  Ref<CommonRewardEntity> _rewardEntity;
  Ref<const RewardUiInfo> _uiInfo;
};

}  // namespace game
