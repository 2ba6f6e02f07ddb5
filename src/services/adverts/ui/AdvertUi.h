#pragma once
#include "services/adverts/BannerShowInfo.h"
#include "ui/buttons/ButtonBase.h"

namespace engine {
class Graphic;
class RectTransform;
}  // namespace engine

namespace game {

class SwitchableUiElementBase;

/// Switches an element on while a rewarded video is ready.
class AdvertisementAvailableUiController : public Component, public IScreenComponent {
  FIELDS(AdvertisementAvailableUiController, Component, _advertisementAvaialbleSwitcher)
 public:
  SwitchableUiElementBase* AdvertisementAvaialbleSwitcher() const { return _advertisementAvaialbleSwitcher; }
  void Show() override;

 private:
  void Refresh(bool isAvailable);
  Ref<SwitchableUiElementBase> _advertisementAvaialbleSwitcher;
};

/// Fills the banner's strip with its colour, so that nothing shows through where no advert is.
class BannerUiBackground : public Component {
  FIELDS(BannerUiBackground, Component, _switchable, _image, _uiRect)
 public:
  void OnFirstFrame() override;

 private:
  void Initialize();
  void Refresh(const BannerShowInfo& info);

  Ref<SwitchableUiElementBase> _switchable;
  Ref<Graphic> _image;
  Ref<RectTransform> _uiRect;  // its own when unset
};

/// For developers: shows an advert at once, as far as the rules let it come.
class TestAdButtonBase : public ButtonBase {
  FIELDS(TestAdButtonBase, ButtonBase, _placement)
 protected:
  std::string _placement = "debug_test";
};
class TestAdInterstitialButton : public TestAdButtonBase {
  FIELDS(TestAdInterstitialButton, TestAdButtonBase)
 protected:
  void Click() override;
};
class TestAdRewardedButton : public TestAdButtonBase {
  FIELDS(TestAdRewardedButton, TestAdButtonBase)
 protected:
  void Click() override;
};

}  // namespace game
