#pragma once
#include "core/events/Listeners.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/Saved.h"
#include "core/values/BoolValuesList.h"
#include "core/values/ChangeableValue.h"
#include "resources/SpendInfo.h"
#include "services/adverts/AdvertisementConfig.h"
#include "services/adverts/TimeOffsetAdExt.h"

namespace game {

class AdvertisementManagerSaveData : public CorvanelSaveData {
  FIELDS(AdvertisementManagerSaveData, CorvanelSaveData, OtherIsAdsDisabled, LastAdType, LastAdPlacement,
         LastShowRewardDate, RewardShowsCount, InterShowsCount, IsAdsDisabled)
 public:
  std::map<std::string, bool> OtherIsAdsDisabled;
  AdType LastAdType = AdType::None;  // of the advert that is being shown
  std::string LastAdPlacement;
  DateTime LastShowRewardDate;
  int32_t RewardShowsCount = 0;
  int32_t InterShowsCount = 0;
  bool IsAdsDisabled = false;  // the one switch of version 0

  int32_t CurrentVersion() const override { return 1; }
  void SaveMigrate() override;

 protected:
  void ProcessLocalUpdate(int32_t oldVersion, int32_t newVersion) override;
};

/// The game's one door to adverts.
///
///   AdvertisementManager::Instance().ShowVideo({this, &Chest::Open}, "chest");
///
/// It decides when an interstitial may come, keeps adverts loaded, and holds the game still while one is shown.
class AdvertisementManager : public Singleton<AdvertisementManager>,
                             public ISpendImplementation,
                             public IConditionController {
 public:
  /// Of the input block, and of the first source that switches adverts off.
  static constexpr const char* CommonKey = "ad";
  static constexpr const char* DebugTag = "========AdvertisementManager: ";
  static constexpr float MinBannerSize = 50;

  /// Found when the manager is made, unless somebody has set one.
  static inline Ref<AdvertisementManagerConfig> Config;
  static inline Event<> OnStaticInitialized;

  Event<> OnAdsDisablingChanged;
  Event<> OnInitialized;
  Event<> OnRewardAdWatched;
  Event<> OnInterstitialAdWatched;
  Event<const BannerShowInfo&> OnBannerStateChanged;

  /// Calls back with whether the reward was earned; with false at once when there is no video.
  void ShowVideo(const Callback<bool>& showCallback, std::string placement);
  /// Calls back with false at once when none may come or none is ready; with true after one was shown.
  void ShowInterstitial(const std::string& placement, const Callback<bool>& callback = {});
  /// Used by the next video that is shown without a placement.
  std::string NextVideoPlacement;
  /// Asked again every second.
  ChangeableValue<bool> IsVideoAdAvailable;

  /// Shows it as soon as it is loaded, unless adverts are off.
  void ShowBanner(const std::string& placement);
  void HideBanner();
  bool TryShowBanner(const std::string& placement);
  const BannerShowInfo& CurrentBannerInfo() const { return _currentBannerInfo; }
  /// In pixels of the screen.
  float BannerHeight() const;

  // Each source that switches adverts off has its key. Rewarded videos stay.
  void SwitchAdsDisableWithSave(const std::string& key, bool value);
  void SwitchAdsDisableNoSave(const std::string& key, bool value) { _isAdsDisabledList.SetValue(key, value); }
  bool GetAdDisable(const std::string& key) const { return _isAdsDisabledList.GetValue(key); }
  bool IsAdsDisabled() const { return _isAdsDisabledList.Result(); }

  /// An advert is on the screen, whatever else the player does meanwhile.
  bool IsShowing() const { return _isAdProcess; }
  bool CanShowInterstitial() const;
  bool IsInterstitialAvailable() const;
  /// No interstitial for so many seconds of the game's clock.
  void AddAdLocker(float seconds);
  void AddAdLocker() { AddAdLocker(Config ? Config->TimeBetweenAds() : 30); }
  TimeSpan TimeFromLastAd() const;

  /// Ends when the network is ready.
  [[clang::coro_wrapper]] Task<> LoadingAwait() const { return _initializeTask.Wait(); }
  void TryLoadAll(bool isForce);
  void TryLoadVideo(bool isForce);
  void TryLoadInterstitial(bool isForce);
  void TryLoadBanner(bool isForce);
  /// By the network's implementation.
  void SendLoadFailedEvent(AdType adType, const LoadErrorInfo& errorInfo);

  AdvertisementImplementationBase& CurrentAdvertisement() const { return *_currentAdvertisement; }
  AdvertisementSettingsBase* Settings() const { return _settings; }
  DateTime LastShowRewardDate() const { return _saveData->LastShowRewardDate; }
  int InterShowsCount() const { return _saveData->InterShowsCount; }
  int RewardShowsCount() const { return _saveData->RewardShowsCount; }
  bool HasInternet() const;

  Event<>& OnSpendImplRefresh() override { return _onSpendImplRefresh; }
  std::string AnalyticsPurchaseType() const override { return CommonKey; }
  bool CanSpendValue(double) const override { return _currentAdvertisement->IsVideoReady(); }
  void TrySpendValue(const SpendInfo& spendInfo) override { ShowVideo(spendInfo.Callback, NextVideoPlacement); }

  void Initialize() override;

 protected:
  void DestroyImpl() override;

 private:
  static constexpr double kRetrySeconds = 5;  // between two tries to load an advert

  void TakeSettings();
  void OnNetworkInitialized();
  void LoadWhenAllowed();
  void OnNetworkChanged(bool hasNetwork);
  void OnAdsDisabledRefreshed();
  void RefreshVideoAvailable() { IsVideoAdAvailable.SetValue(_currentAdvertisement->IsVideoReady()); }
  Task<> Retry(void (AdvertisementManager::*load)(bool));

  void FailVideo(const std::string& placement, const Callback<bool>& showCallback);
  void FinishVideo(const std::string& placement, bool isSuccess, const Callback<bool>& showCallback);
  void FinishInterstitial(const std::string& placement, bool isSuccess, const Callback<bool>& callback);
  void SendAvailableEvent(AdType adType, const std::string& placement, bool isReady);
  void AdShowStarted(AdType adType, const std::string& placement);
  void AdShowed(AdType adType, const std::string& placement, bool isSuccess, bool isClicked);
  TimeOffsetAdExt* OffsetOf(AdType adType);

  void OnBannerLoaded();
  Task<> ShowBannerLater(std::string placement);

  template <class... A>
  void Debug(fmt::format_string<A...> text, A&&... values) const {
    if (_settings->UseDebug) log::Info("{}{}", DebugTag, fmt::format(text, std::forward<A>(values)...));
  }

  Ref<AdvertisementSettingsBase> _settings;
  std::unique_ptr<AdvertisementSettingsBase> _ownSettings;  // where none are configured
  std::unique_ptr<AdvertisementImplementationBase> _currentAdvertisement;
  Saved<AdvertisementManagerSaveData> _saveData;
  Signal _initializeTask;

  OrBoolValuesList _isAdsDisabledList;
  Event<> _onSpendImplRefresh;
  DateTime _showAnyRewardLastDate;
  TimeSpan _lockInterDuration;
  bool _isAdProcess = false;
  bool _isVideoAdNotAvailableEventSent = false;
  std::optional<TimeOffsetAdExt> _interOffsetExt;
  std::optional<TimeOffsetAdExt> _videoOffsetExt;
  std::map<AdType, std::vector<std::string>> _sentLoadFailEvents;

  Task<> _interstitialRetry;
  Task<> _videoRetry;
  Task<> _bannerRetry;
  bool _shouldShowBanner = true;
  BannerShowInfo _currentBannerInfo;
  Listeners _awaited;  // heard until adverts may be loaded
};

}  // namespace game
