#pragma once
#include "analytics/AnalyticsParameters.h"
#include "core/Engine.h"
#include "services/adverts/AdType.h"

namespace game {

class AdvertisementManager;

/// Why the last load of one kind of advert failed; empty after one that did not.
struct LoadErrorInfo {
  std::string Error, Info, Message;

  void FillParams(AnalyticsParameters& parameters) const;
  void Clear() { *this = {}; }
};

/// One advert network, as the manager speaks to it. Each show calls back once.
class AdvertisementImplementationBase : public Object {
 public:
  Event<> OnBannerLoaded;
  Event<> OnRewardLoaded;

  virtual bool IsVideoReady() const = 0;
  virtual bool IsInterstitialReady() const = 0;
  virtual bool IsBannerReady() const = 0;
  // Of the advert that was shown last.
  virtual bool IsRewardedVideoClicked() const = 0;
  virtual bool IsInterstitialClicked() const = 0;
  virtual bool IsBannerClicked() const = 0;
  virtual float BannerHeight() const = 0;
  virtual void BannerInitialize() = 0;
  /// True when the player has earned the reward.
  virtual void ShowVideo(const Callback<bool>& callback, const std::string& placement) = 0;
  virtual void ShowInterstitial(const Callback<bool>& callback, const std::string& placement) = 0;
  virtual void ShowBanner(const std::string& placement) = 0;
  virtual void HideBanner() = 0;
  virtual void LoadVideo() = 0;
  virtual void LoadInterstitial() = 0;
  virtual void LoadBanner() = 0;

  /// Calls back once, when the network is ready.
  void Initialize(AdvertisementManager& manager, const Callback<>& initializeCallback);
  void Dispose() { DisposeImpl(); }
  void PauseChanged(bool paused) { PauseChangedImpl(paused); }
  LoadErrorInfo& LoadErrors(AdType type) { return _loadErrors[type]; }

 protected:
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  virtual void PauseChangedImpl(bool /*paused*/) {}
  void InvokeInitialized() { std::exchange(_initializeCallback, {})(); }

  Ref<AdvertisementManager> Manager;

 private:
  Callback<> _initializeCallback;
  std::map<AdType, LoadErrorInfo> _loadErrors;
};

/// Where there is no network: it never has an advert.
class DummyAdvertisement : public AdvertisementImplementationBase {
 public:
  bool IsVideoReady() const override { return false; }
  bool IsInterstitialReady() const override { return false; }
  bool IsBannerReady() const override { return false; }
  bool IsRewardedVideoClicked() const override { return false; }
  bool IsInterstitialClicked() const override { return false; }
  bool IsBannerClicked() const override { return false; }
  float BannerHeight() const override { return 255; }
  void BannerInitialize() override {}
  void ShowVideo(const Callback<bool>& callback, const std::string&) override {
    callback(true);
    OnRewardLoaded();
  }
  void ShowInterstitial(const Callback<bool>& callback, const std::string&) override { callback(true); }
  void ShowBanner(const std::string&) override {}
  void HideBanner() override {}
  void LoadVideo() override {}
  void LoadInterstitial() override {}
  void LoadBanner() override {}

 protected:
  void InitializeImpl() override;
};

}  // namespace game
