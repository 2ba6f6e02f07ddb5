#pragma once
#include "skins/SkinRewardEntity.h"
#include "skins/SkinRewardSO.h"

namespace game {

class SwitchableUiElementBase;

/// What is on while a skin is in one state.
struct ShopElementStateInfo {
  VALUE(ShopElementStateInfo, State, Switcher)
  SkinState State = SkinState::Locked;
  Ref<SwitchableUiElementBase> Switcher;
};

/// The skins of one part of a shop's tab.
struct ShopSubsectionBaseInfo {
  VALUE(ShopSubsectionBaseInfo, SubsectionSkins)
  std::vector<Ref<SkinRewardSO>> SubsectionSkins;
};

/// Shows which state a skin is in.
class ShopElementStateSwitcher : public Component {
  FIELDS(ShopElementStateSwitcher, Component, _stateInfos)
 public:
  void SetState(SkinState state);

 private:
  std::vector<ShopElementStateInfo> _stateInfos;
};

}  // namespace game
