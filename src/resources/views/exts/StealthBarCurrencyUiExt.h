#pragma once
#include "resources/views/RewardUiExt.h"

namespace engine {
class Image;
}

namespace game {

class SwitchableUiElementBase;

/// Keeps the icon of the stealth bar's currency as that looks at its present balance.
class StealthBarCurrencyUiExt : public RewardUiExt {
  FIELDS(StealthBarCurrencyUiExt, RewardUiExt, _iconImage, _isDefaultRewardSwitcher)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void ApplyTag(const std::string& tag);

  Ref<Image> _iconImage;
  Ref<SwitchableUiElementBase> _isDefaultRewardSwitcher;
};

}  // namespace game
