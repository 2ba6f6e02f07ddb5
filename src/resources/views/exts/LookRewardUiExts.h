#pragma once
#include "resources/looks/RewardUiInfoExts.h"
#include "resources/views/RewardUiExt.h"

namespace game {

class ImageUniversal;
class SwitchableUiElementBase;

/// Makes the icon as large as the reward's look says; see `IconScaleRewardUiInfoExt`.
class IconScaleRewardUiExt : public RewardUiExt {
  FIELDS(IconScaleRewardUiExt, RewardUiExt)
 protected:
  void CreateImpl() override;
  void InitializeImpl() override;

 private:
  float _defaultScale = 1;
};

/// Shows the icon that the reward has in another place.
class ImageSetterRewardUiExt : public RewardUiExt {
  FIELDS(ImageSetterRewardUiExt, RewardUiExt, _icon, _tag)
 public:
  void Refresh() override;

 private:
  Ref<ImageUniversal> _icon;
  std::string _tag;
};

/// On for one certain amount.
class CountSwitcherRewardUiExt : public RewardUiExt {
  FIELDS(CountSwitcherRewardUiExt, RewardUiExt, _switchCount, _countSwitcher)
 public:
  void Refresh() override;

 private:
  double _switchCount = 0;
  Ref<SwitchableUiElementBase> _countSwitcher;
};

/// On while the conditions of the reward's look hold; see `ConditionRewardUiInfo`.
class ConditionRewardViewExt : public RewardUiExt {
  FIELDS(ConditionRewardViewExt, RewardUiExt, _switcher, _tag)
 public:
  void Refresh() override;

 protected:
  void DisposeImpl() override { Forget(); }

 private:
  void Forget();
  void RefreshSwitcher();

  Ref<SwitchableUiElementBase> _switcher;
  std::string _tag;
  Ref<ConditionRewardUiInfo> _info;  // whose conditions it listens to
};

}  // namespace game
