#include "services/adverts/mediation/ApplovinAdvertisement.h"

#include "accounts/consent/UserConsentManager.h"
#include "analytics/AnalyticsManager.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/utils/TextFormat.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(ApplovinSettings)

namespace {

using Format = ApplovinSdk::Format;
ApplovinSdk& Sdk() { return ApplovinSdk::Instance(); }

}  // namespace

std::unique_ptr<AdvertisementImplementationBase> ApplovinSettings::NewImplementation() const {
  return std::make_unique<ApplovinAdvertisement>();
}

void ApplovinUtils::FillApplovinData(const ApplovinSdk::Error& sdkError, LoadErrorInfo& loadErrorInfo) {
  loadErrorInfo.Error = ToText(sdkError.Code);
  loadErrorInfo.Info = sdkError.LoadFailureInfo;
  loadErrorInfo.Message = sdkError.Message;
}

template <class... A, class F>
void ApplovinAdvertisement::Listen(Event<A...>& event, F&& handler) {
  const auto listener = event.Add(this, std::forward<F>(handler));
  _unsubscribe.push_back([&event, listener] { event.Remove(listener); });
}

void ApplovinAdvertisement::InitializeImpl() {
  _applovinSettings = dynamic_cast<ApplovinSettings*>(Manager->Settings());
  Sdk().SetHasUserConsent(UserConsentManager::Instance().GdprConsent());
  Sdk().SetUserId(MainGameBehaviour::Instance().UserId());
  Listen(Sdk().OnInitialized, [this] {
    InvokeInitialized();
    if (_applovinSettings && _applovinSettings->UseDebug) Sdk().ShowMediationDebugger();
  });
  Sdk().Initialize();
  ListenToInterstitials();
  ListenToVideos();
  for (const Format format : {Format::Interstitial, Format::Rewarded, Format::Banner, Format::MediumRectangle})
    Listen(Sdk().Of(format).OnRevenuePaid, [this](const ApplovinSdk::AdInfo& info) { OnRevenuePaid(info); });
}

void ApplovinAdvertisement::DisposeImpl() {
  for (const auto& unsubscribe : std::exchange(_unsubscribe, {})) unsubscribe();
  HideBanner();  // the SDK outlives the game, which must not have a banner that it does not know
}

void ApplovinAdvertisement::ListenToInterstitials() {
  ApplovinSdk::Callbacks& sdk = Sdk().Of(Format::Interstitial);
  Listen(sdk.OnLoaded, [this](const ApplovinSdk::AdInfo&) { LoadErrors(AdType::Interstitial).Clear(); });
  Listen(sdk.OnLoadFailed, [this](const ApplovinSdk::Error& error) { OnLoadFailed(AdType::Interstitial, error); });
  Listen(sdk.OnDisplayFailed, [this](const ApplovinSdk::Error&) { Finish(_interstitialCallback, false); });
  Listen(sdk.OnDisplayed, [this](const ApplovinSdk::AdInfo&) { Finish(_interstitialCallback, true); });
  Listen(sdk.OnClicked, [this](const ApplovinSdk::AdInfo&) { _isInterstitialClicked = true; });
  Listen(sdk.OnHidden, [this](const ApplovinSdk::AdInfo&) { Finish(_interstitialCallback, false); });
}

void ApplovinAdvertisement::ListenToVideos() {
  ApplovinSdk::Callbacks& sdk = Sdk().Of(Format::Rewarded);
  Listen(sdk.OnLoaded, [this](const ApplovinSdk::AdInfo&) {
    LoadErrors(AdType::Rewarded).Clear();
    OnRewardLoaded();
  });
  Listen(sdk.OnLoadFailed, [this](const ApplovinSdk::Error& error) { OnLoadFailed(AdType::Rewarded, error); });
  Listen(sdk.OnDisplayFailed, [this](const ApplovinSdk::Error&) { Finish(_rewardedVideoCallback, false); });
  Listen(sdk.OnReceivedReward, [this](const ApplovinSdk::AdInfo&) { Finish(_rewardedVideoCallback, true); });
  Listen(sdk.OnClicked, [this](const ApplovinSdk::AdInfo&) { _isRewardedVideoClicked = true; });
  Listen(sdk.OnHidden, [this](const ApplovinSdk::AdInfo&) { Finish(_rewardedVideoCallback, false); });
}

void ApplovinAdvertisement::ListenToBanners() {
  ApplovinSdk::Callbacks& sdk = Sdk().Of(Format::Banner);
  Listen(sdk.OnLoaded, [this](const ApplovinSdk::AdInfo&) {
    LoadErrors(AdType::Banner).Clear();
    _isBannerReady = true;
    OnBannerLoaded();
  });
  Listen(sdk.OnLoadFailed, [this](const ApplovinSdk::Error& error) {
    _isBannerReady = false;
    OnLoadFailed(AdType::Banner, error);
  });
}

void ApplovinAdvertisement::OnLoadFailed(AdType type, const ApplovinSdk::Error& error) {
  ApplovinUtils::FillApplovinData(error, LoadErrors(type));
  if (Manager) Manager->SendLoadFailedEvent(type, LoadErrors(type));
}

void ApplovinAdvertisement::OnRevenuePaid(const ApplovinSdk::AdInfo& info) {
  if (info.Revenue < 0) return;
  AnalyticsManager::Instance().SendAdRevenue({.AdType = info.AdFormat,
                                              .AdUnitIdentifier = info.AdUnitIdentifier,
                                              .Currency = "USD",
                                              .NetworkName = info.NetworkName,
                                              .Value = info.Revenue,
                                              .Location = Sdk().CountryCode(),
                                              .Placement = info.Placement,
                                              .MediationNetworkType = MediationNetworkType::ApplovinMax});
}

bool ApplovinAdvertisement::IsVideoReady() const {
  return _applovinSettings && Sdk().IsReady(Format::Rewarded, _applovinSettings->RewardedAdUnitId);
}
bool ApplovinAdvertisement::IsInterstitialReady() const {
  return _applovinSettings && Sdk().IsReady(Format::Interstitial, _applovinSettings->InterstitialAdUnitId);
}
float ApplovinAdvertisement::BannerHeight() const { return Sdk().AdaptiveBannerHeight(-1); }

void ApplovinAdvertisement::BannerInitialize() {
  if (!_applovinSettings) return;
  const std::string& unit = _applovinSettings->BannerAdUnitId;
  _hasBannerUnit = !unit.empty();
  if (unit.size() <= AdUnitMinLength) return;
  ListenToBanners();
  Sdk().CreateBanner(unit, _applovinSettings->BannerPosition);
  Sdk().SetBannerBackgroundColor(unit, _applovinSettings->BannerBackgroundColor);
  if (_applovinSettings->BannerRefreshRate <= 0) return;
  const std::string rate = ToText(_applovinSettings->BannerRefreshRate);
  for (const Format format : {Format::Banner, Format::MediumRectangle})
    Sdk().SetExtraParameter(format, unit, "ad_refresh_seconds", rate);
}

void ApplovinAdvertisement::ShowVideo(const Callback<bool>& callback, const std::string& placement) {
  _isRewardedVideoClicked = false;
  _rewardedVideoCallback = callback;
  Sdk().Show(Format::Rewarded, _applovinSettings->RewardedAdUnitId, placement);
}
void ApplovinAdvertisement::ShowInterstitial(const Callback<bool>& callback, const std::string& placement) {
  _isInterstitialClicked = false;
  _interstitialCallback = callback;
  Sdk().Show(Format::Interstitial, _applovinSettings->InterstitialAdUnitId, placement);
}
void ApplovinAdvertisement::ShowBanner(const std::string& placement) {
  if (!_hasBannerUnit) return;
  Sdk().SetBannerPlacement(_applovinSettings->BannerAdUnitId, placement);
  Sdk().ShowBanner(_applovinSettings->BannerAdUnitId);
}
void ApplovinAdvertisement::HideBanner() {
  if (_hasBannerUnit) Sdk().HideBanner(_applovinSettings->BannerAdUnitId);
}
void ApplovinAdvertisement::LoadVideo() {
  if (_applovinSettings) Sdk().Load(Format::Rewarded, _applovinSettings->RewardedAdUnitId);
}
void ApplovinAdvertisement::LoadInterstitial() {
  if (_applovinSettings) Sdk().Load(Format::Interstitial, _applovinSettings->InterstitialAdUnitId);
}

}  // namespace game
