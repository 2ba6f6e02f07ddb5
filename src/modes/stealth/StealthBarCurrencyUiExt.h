#pragma once
#include "resources/counters/CurrencyAnimationUiElement.h"
#include "resources/views/RewardUiExt.h"

namespace engine {
class Image;
}

namespace game {

class SwitchableUiElementBase;

/// Keeps the icon of the stealth bar's currency as that looks at its present balance.
class StealthBarCurrencyUiExt : public RewardUiExt {
  FIELDS(StealthBarCurrencyUiExt, RewardUiExt, _iconImage, _isDefaultRewardSwitcher)
 public:
  /// The picture may be the view's own, which draws the usual icon.
  void Refresh() override;

 protected:
  void InitializeImpl() override;

 private:
  void ApplyTag(const std::string& tag);

  Ref<Image> _iconImage;
  Ref<SwitchableUiElementBase> _isDefaultRewardSwitcher;
};

/// The same for one of its flying icons, as the balance is when that sets off.
class StealthBarCurrencyAnimationViewExt : public CurrencyAnimationViewExt {
  FIELDS(StealthBarCurrencyAnimationViewExt, CurrencyAnimationViewExt, _image)
 protected:
  void InitializeImpl() override;

 private:
  Ref<Image> _image;
};

}  // namespace game
