/*
 * Starts the advertisement manager, chooses its network implementation and keeps adverts loaded.
 * Initialize restores the save, takes the settings and starts the network, whose callback releases
 * those who wait and begins loading once the conditions allow. From then on videos and
 * interstitials are checked again every few seconds, and a returning connection forces a fresh
 * load. The switches that turn adverts off meet in one list, whose refresh hides the banner and
 * tells listeners.
 */
#include "services/adverts/AdvertisementManager.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/save/EarlierStorage.h"
#include "core/time/CommonDateManager.h"
#include "core/time/DelayManager.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "services/NetworkManager.h"

namespace game {

REGISTER(AdvertisementManagerSaveData)
REGISTER(AdvertisementSettingsBase)
REGISTER(DummyAdvertisementSettings)
REGISTER(AdConfigExt)
REGISTER(SendLoadFailEventAdConfigExt)
REGISTER(AdvertisementManagerConfig)

std::unique_ptr<AdvertisementImplementationBase> DummyAdvertisementSettings::NewImplementation() const {
  return std::make_unique<DummyAdvertisement>();
}

// Fills only the old single flag; ProcessLocalUpdate carries it into the map of keys.
void AdvertisementManagerSaveData::SaveMigrate() { IsAdsDisabled = EarlierStorage::Get("is_ads_disabled", false); }

void AdvertisementManagerSaveData::ProcessLocalUpdate(int32_t oldVersion, int32_t) {
  // Version 0 knew one switch. It moves under CommonKey, the key NoAdsReward uses, so taking that
  // reward back also clears a migrated switch.
  if (oldVersion <= 0) OtherIsAdsDisabled[AdvertisementManager::CommonKey] = IsAdsDisabled;
}

void AdvertisementManager::Initialize() {
  _saveData.Load();
  // Watched while the clock was ahead.
  _saveData->LastShowRewardDate = std::min(_saveData->LastShowRewardDate, CommonDateManager::Instance().Now());
  // A config set beforehand, as AdvertisementGameInitializeEntity does, wins over the provider's.
  if (!Config) Config = GameConfigsProvider::Instance().GetConfig<AdvertisementManagerConfig>();
  MainGameBehaviour::Instance().ApplicationPauseEvent.Add(
      this, [this](bool paused) { _currentAdvertisement->PauseChanged(paused); });
  // Must come before anything that uses _settings or _currentAdvertisement, both of which are
  // filled here.
  TakeSettings();
  _currentAdvertisement->Initialize(*this, {this, &AdvertisementManager::OnNetworkInitialized});

  // The saved switches go in before the listener is added. The single call by hand then hides the
  // banner and raises the events for the final result, not for a half-filled list.
  for (const auto& [key, value] : _saveData->OtherIsAdsDisabled) _isAdsDisabledList.SetValue(key, value);
  _isAdsDisabledList.OnValueRefreshed.Add(this, &AdvertisementManager::OnAdsDisabledRefreshed);
  OnAdsDisabledRefreshed();

  DelayManager::Instance().ExecuteInTimeUnscaled(_settings->BannerLoadingDelay,
                                                 {this, [this] { _currentAdvertisement->BannerInitialize(); }});
  if (Config && Config->StartAdLockDuration() > 0) AddAdLocker(Config->StartAdLockDuration());
  // The last run ended in the middle of an advert.
  if (_saveData->LastAdType != AdType::None)
    AdShowed(_saveData->LastAdType, std::string(_saveData->LastAdPlacement), false, false);
  NetworkManager::Instance().HasNetwork.OnValueChangedEvent +=
      Callback<bool>(this, &AdvertisementManager::OnNetworkChanged);
  // Readiness is polled, so the value is also set once right away instead of waiting for the first
  // update.
  MainGameBehaviour::Instance().OftenUpdateEvent.Add(this, &AdvertisementManager::RefreshVideoAvailable);
  RefreshVideoAvailable();
}

void AdvertisementManager::TakeSettings() {
  _settings = Config ? Config->Settings() : nullptr;
  // After this block _settings is not null, which the banner code relies on. _ownSettings keeps
  // the dummy alive, as _settings then points to it.
  if (!_settings) {
    _ownSettings = std::make_unique<DummyAdvertisementSettings>();
    _settings = _ownSettings.get();
  }
  _currentAdvertisement = _settings->NewImplementation();
  if (!_currentAdvertisement) _currentAdvertisement = std::make_unique<DummyAdvertisement>();
  _currentAdvertisement->OnBannerLoaded.Add(this, &AdvertisementManager::OnBannerLoaded);
  // CanSpendValue depends on a ready video, so a loaded one must refresh whatever offers to pay by
  // advert.
  _currentAdvertisement->OnRewardLoaded.Add(this, [this] { _onSpendImplRefresh(); });

  const auto extendType = Config ? Config->ExtendType : AdvertisementExtendType::None;
  _interOffsetExt.emplace(extendType, AdvertisementExtendType::InterReturnTimeOffset);
  _videoOffsetExt.emplace(extendType, AdvertisementExtendType::VideoReturnTimeOffset);
  // Replaces the whole struct; IsActive and Height fall back to their defaults.
  _currentBannerInfo = {.HeightLocation = _settings->BannerHeightLocation, .Color = _settings->BannerBackgroundColor};
}

void AdvertisementManager::DestroyImpl() {
  // The event is static and outlives the manager, so without this its listeners would be called
  // again by the next one.
  OnStaticInitialized.Clear();
  _currentAdvertisement->Dispose();
}

void AdvertisementManager::OnNetworkInitialized() {
  // Those waiting in LoadingAwait are released first, then listeners are told, and only then does
  // loading begin.
  _initializeTask.Set();
  OnInitialized();
  OnStaticInitialized();
  LoadWhenAllowed();
}

void AdvertisementManager::LoadWhenAllowed() {
  static const Conditions none;
  const Conditions& conditions = Config ? Config->LoadAdConditions : none;
  // This method is its own listener, so the earlier subscription ends first; otherwise each failed
  // check would add one more.
  _awaited.End();
  if (CommonConditionsUtils::IsConditionsSuccess(conditions))
    TryLoadAll(true);
  else
    CommonConditionsUtils::AddListener(conditions, _awaited.Listener(this, &AdvertisementManager::LoadWhenAllowed));
}

void AdvertisementManager::OnNetworkChanged(bool hasNetwork) {
  // Forced, so adverts are asked for even if some count as ready. TryLoadAll still respects
  // LoadAdConditions.
  if (hasNetwork) TryLoadAll(true);
}

bool AdvertisementManager::HasInternet() const { return NetworkManager::Instance().HasNetwork.Value(); }

void AdvertisementManager::OnAdsDisabledRefreshed() {
  // Only the banner is taken down. HideBanner also drops the wish for it, so switching adverts on
  // again does not bring it back until ShowBanner is called.
  if (IsAdsDisabled()) HideBanner();
  OnConditionRefresh();
  OnAdsDisablingChanged();
}

void AdvertisementManager::SwitchAdsDisableWithSave(const std::string& key, bool value) {
  // Saved before the live list changes, so listeners of the change already find the new value in
  // the save.
  _saveData->OtherIsAdsDisabled[key] = value;
  SwitchAdsDisableNoSave(key, value);
}

void AdvertisementManager::TryLoadAll(bool isForce) {
  if (Config && !CommonConditionsUtils::IsConditionsSuccess(Config->LoadAdConditions)) return;
  TryLoadInterstitial(isForce);
  TryLoadVideo(isForce);
  TryLoadBanner(isForce);
}

void AdvertisementManager::TryLoadVideo(bool isForce) {
  // Without force a ready video is left alone; with it a load is requested anyway.
  if (isForce || !_currentAdvertisement->IsVideoReady()) _currentAdvertisement->LoadVideo();
  _videoRetry.Stop();
  // Scheduled whether or not a video is ready, so one that is used up later gets replaced.
  // Stopping the pending wait first keeps separate calls from building up parallel loops.
  _videoRetry = Retry(&AdvertisementManager::TryLoadVideo);
}

void AdvertisementManager::TryLoadInterstitial(bool isForce) {
  if (isForce || !_currentAdvertisement->IsInterstitialReady()) _currentAdvertisement->LoadInterstitial();
  _interstitialRetry.Stop();
  _interstitialRetry = Retry(&AdvertisementManager::TryLoadInterstitial);
}

void AdvertisementManager::TryLoadBanner(bool isForce) {
  // Has no repeat of its own: ShowBanner does the retrying, and only while a banner is wanted.
  if (isForce || !_currentAdvertisement->IsBannerReady()) _currentAdvertisement->LoadBanner();
}

Task<> AdvertisementManager::Retry(void (AdvertisementManager::*load)(bool)) {
  // The later call is never forced, so the check every five seconds does not reload an advert that
  // is ready.
  co_await UnscaledSeconds(kRetrySeconds);
  (this->*load)(false);
}

void AdvertisementManager::SendLoadFailedEvent(AdType adType, const LoadErrorInfo& errorInfo) {
  const auto* ext = Config ? Config->GetExt<SendLoadFailEventAdConfigExt>() : nullptr;
  // The extension is the switch for this report: without it in the config nothing is sent.
  if (!ext) return;
  std::vector<std::string>& sent = _sentLoadFailEvents[adType];
  if (ext->ShouldSendOnlyOnce) {
    // Only Error is compared. A second failure with the same Error but another Message is dropped,
    // while the same Error for another AdType is still sent.
    if (std::find(sent.begin(), sent.end(), errorInfo.Error) != sent.end()) return;
    sent.push_back(errorInfo.Error);
  }
  AnalyticsParameters parameters{{AnalyticsKeys::Ads::Parameters::AdType, AdTypeString(adType)}};
  errorInfo.FillParams(parameters);
  AnalyticsManager::Instance().SendEvent(AnalyticsKeys::Ads::AdLoadFailedEvent, parameters,
                                         AnalyticsType::CustomEvents);
}

}  // namespace game
