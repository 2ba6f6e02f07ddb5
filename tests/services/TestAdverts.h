#pragma once
#include "services/adverts/AdvertisementManager.h"

/// A network whose adverts are ready and end as the test says.
class TestAdverts : public game::AdvertisementImplementationBase {
 public:
  static inline TestAdverts* current = nullptr;
  TestAdverts() { current = this; }

  bool isReady = true;
  bool isClicked = false;
  int loads = 0;
  engine::Callback<bool> finish;

  bool IsVideoReady() const override { return isReady; }
  bool IsInterstitialReady() const override { return isReady; }
  bool IsBannerReady() const override { return isReady; }
  bool IsRewardedVideoClicked() const override { return isClicked; }
  bool IsInterstitialClicked() const override { return isClicked; }
  bool IsBannerClicked() const override { return false; }
  float BannerHeight() const override { return 0; }
  void BannerInitialize() override {}
  void ShowVideo(const engine::Callback<bool>& callback, const std::string&) override { finish = callback; }
  void ShowInterstitial(const engine::Callback<bool>& callback, const std::string&) override { finish = callback; }
  void ShowBanner(const std::string&) override {}
  void HideBanner() override {}
  void LoadVideo() override { ++loads; }
  void LoadInterstitial() override { ++loads; }
  void LoadBanner() override { ++loads; }

 protected:
  void InitializeImpl() override { InvokeInitialized(); }
};

class TestAdvertsSettings : public game::AdvertisementSettingsBase {
  FIELDS(TestAdvertsSettings, AdvertisementSettingsBase)
 public:
  std::unique_ptr<game::AdvertisementImplementationBase> NewImplementation() const override {
    return std::make_unique<TestAdverts>();
  }
};
