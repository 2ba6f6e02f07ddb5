#pragma once
#include "services/adverts/mediation/ApplovinSettings.h"

namespace game {

/// The mediation SDK as the advertisement manager's network.
class ApplovinAdvertisement : public AdvertisementImplementationBase {
 public:
  /// Shorter ids stand for no banner.
  static constexpr size_t AdUnitMinLength = 10;

  bool IsVideoReady() const override;
  bool IsInterstitialReady() const override;
  bool IsBannerReady() const override { return _isBannerReady; }
  bool IsRewardedVideoClicked() const override { return _isRewardedVideoClicked; }
  bool IsInterstitialClicked() const override { return _isInterstitialClicked; }
  bool IsBannerClicked() const override { return false; }
  float BannerHeight() const override;
  void BannerInitialize() override;
  void ShowVideo(const Callback<bool>& callback, const std::string& placement) override;
  void ShowInterstitial(const Callback<bool>& callback, const std::string& placement) override;
  void ShowBanner(const std::string& placement) override;
  void HideBanner() override;
  void LoadVideo() override;
  void LoadInterstitial() override;
  void LoadBanner() override {}  // the SDK does by itself

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  template <class... A, class F>
  void Listen(Event<A...>& event, F&& handler);
  void ListenToInterstitials();
  void ListenToVideos();
  void ListenToBanners();
  void OnLoadFailed(AdType type, const ApplovinSdk::Error& error);
  void OnRevenuePaid(const ApplovinSdk::AdInfo& info);
  /// Only the first report of a show counts.
  static void Finish(Callback<bool>& callback, bool isSuccess) { std::exchange(callback, {})(isSuccess); }

  Ref<ApplovinSettings> _applovinSettings;
  Callback<bool> _rewardedVideoCallback;
  Callback<bool> _interstitialCallback;
  bool _isRewardedVideoClicked = false;
  bool _isInterstitialClicked = false;
  bool _isBannerReady = false;
  bool _hasBannerUnit = false;
  std::vector<std::function<void()>> _unsubscribe;
};

struct ApplovinUtils {
  static void FillApplovinData(const ApplovinSdk::Error& sdkError, LoadErrorInfo& loadErrorInfo);
};

}  // namespace game
