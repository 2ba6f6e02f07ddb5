// The part of the advertisement manager that shows interstitials and rewarded videos.
#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "audio/AudioSystemManager.h"
#include "core/save/CorvanelSave.h"
#include "core/time/CommonDateManager.h"
#include "core/utils/StringUtils.h"
#include "screens/ScreensManager.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "screens/toasts/ToastManager.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

void AdvertisementManager::ShowVideo(const Callback<bool>& showCallback, std::string placement) {
  ScreensManager::Instance().BlockUi(CommonKey);
  const bool isReady = _currentAdvertisement->IsVideoReady();
  if (placement.empty()) placement = std::exchange(NextVideoPlacement, "");
  placement = StringUtils::ToCase(placement, StringCaseType::Lower);
  // A player who taps again and again without a video is told of once.
  if (isReady || !_isVideoAdNotAvailableEventSent) SendAvailableEvent(AdType::Rewarded, placement, isReady);
  _isVideoAdNotAvailableEventSent = !isReady;
  Debug("Try show video {}. Internet:{}. Available:{}.", placement, ToText(HasInternet()), ToText(isReady));
  if (!_currentAdvertisement->IsVideoReady()) return FailVideo(placement, showCallback);

  Debug("Start show video {}.", placement);
  AdShowStarted(AdType::Rewarded, placement);
  AudioSystemManager::Instance().SwitchSessionActivity(false);
  ++_saveData->RewardShowsCount;
  _currentAdvertisement->ShowVideo(
      {this, [this, placement, showCallback](bool isSuccess) { FinishVideo(placement, isSuccess, showCallback); }},
      placement);
}

void AdvertisementManager::FailVideo(const std::string& placement, const Callback<bool>& showCallback) {
  const bool hasInternet = HasInternet();
  if (hasInternet) {
    TryLoadVideo(false);
    ToastManager::Instance().ShowNoVideo();
  } else {
    ToastManager::Instance().ShowNoNetwork();
  }
  ScreensManager::Instance().UnBlockUi(CommonKey);
  showCallback(false);
  Debug("Fail show video {}. {}", placement, hasInternet ? "NoVideo" : "NoInternet");
}

void AdvertisementManager::FinishVideo(const std::string& placement, bool isSuccess,
                                       const Callback<bool>& showCallback) {
  Debug("Finish show video {}. {}", placement, ToText(isSuccess));
  if (isSuccess) _saveData->LastShowRewardDate = CommonDateManager::Instance().Now();
  AudioSystemManager::Instance().SwitchSessionActivity(true);
  AdShowed(AdType::Rewarded, placement, isSuccess, _currentAdvertisement->IsRewardedVideoClicked());
  AddAdLocker();
  TryLoadVideo(false);
  ScreensManager::Instance().UnBlockUi(CommonKey);
  showCallback(isSuccess);
  _onSpendImplRefresh();
  if (!isSuccess) return;
  OnRewardAdWatched();
  CorvanelSave::Instance().SaveInBackground();  // nobody watches the same video twice
}

bool AdvertisementManager::IsInterstitialAvailable() const {
  return TimeFromLastAd() >= _lockInterDuration && !IsAdsDisabled() && !_isAdProcess;
}

bool AdvertisementManager::CanShowInterstitial() const {
  return _currentAdvertisement->IsInterstitialReady() &&
         (!Config || CommonConditionsUtils::IsConditionsSuccess(Config->ShowInterstitialConditions)) &&
         IsInterstitialAvailable();
}

TimeSpan AdvertisementManager::TimeFromLastAd() const {
  return CommonDateManager::Instance().Now() - _showAnyRewardLastDate;
}

void AdvertisementManager::AddAdLocker(float seconds) {
  _showAnyRewardLastDate = CommonDateManager::Instance().Now();
  _lockInterDuration = TimeSpan::FromSeconds(seconds);
}

void AdvertisementManager::ShowInterstitial(const std::string& placement, const Callback<bool>& callback) {
  const bool isReady = _currentAdvertisement->IsInterstitialReady();
  Debug("Try show Interstitial {}.IsInterstitialAvailable:{}. IsReady:{}\nIsAdsDisabled:{}. TimeFromLastAd:{}",
        placement, ToText(IsInterstitialAvailable()), ToText(isReady), _isAdsDisabledList.ToString(),
        ToText(TimeFromLastAd()));
  if ((Config && !CommonConditionsUtils::IsConditionsSuccess(Config->ShowInterstitialConditions)) ||
      !IsInterstitialAvailable())
    return callback(false);

  ScreensManager::Instance().BlockUi(CommonKey);
  SendAvailableEvent(AdType::Interstitial, placement, isReady);
  if (!_currentAdvertisement->IsInterstitialReady()) {
    Debug("Fail show Interstitial {}. Not ready", placement);
    TryLoadInterstitial(false);
    ScreensManager::Instance().UnBlockUi(CommonKey);
    return callback(false);
  }
  Debug("Start show Interstitial {}.", placement);
  AdShowStarted(AdType::Interstitial, placement);
  AudioSystemManager::Instance().SwitchSessionActivity(false);
  ++_saveData->InterShowsCount;
  _currentAdvertisement->ShowInterstitial(
      {this, [this, placement, callback](bool isSuccess) { FinishInterstitial(placement, isSuccess, callback); }},
      placement);
}

void AdvertisementManager::FinishInterstitial(const std::string& placement, bool isSuccess,
                                              const Callback<bool>& callback) {
  Debug("Finish show Interstitial {}. IsSuccess: {}", placement, ToText(isSuccess));
  AudioSystemManager::Instance().SwitchSessionActivity(true);
  AdShowed(AdType::Interstitial, placement, isSuccess, _currentAdvertisement->IsInterstitialClicked());
  AddAdLocker();
  TryLoadInterstitial(false);
  ScreensManager::Instance().UnBlockUi(CommonKey);
  OnConditionRefresh();
  callback(true);
  OnInterstitialAdWatched();
}

void AdvertisementManager::SendAvailableEvent(AdType adType, const std::string& placement, bool isReady) {
  using Keys = AnalyticsKeys::Ads;
  AnalyticsParameters parameters{
      {Keys::Parameters::AdType, AdTypeString(adType)},
      {AnalyticsKeys::Placements::Parameter, placement},
      {Keys::Parameters::Connection, HasInternet()},
      {Keys::Parameters::Result, isReady ? Keys::AdTryShowResult::Success : Keys::AdTryShowResult::NotAvailable}};
  (isReady ? LoadErrorInfo() : _currentAdvertisement->LoadErrors(adType)).FillParams(parameters);
  AnalyticsManager::Instance().SendEvent(Keys::VideoAdsAvailable, parameters, AnalyticsType::CustomEvents);
}

void AdvertisementManager::AdShowStarted(AdType adType, const std::string& placement) {
  _saveData->LastAdType = adType;
  _saveData->LastAdPlacement = placement;
  _isAdProcess = true;
  using Keys = AnalyticsKeys::Ads;
  AnalyticsManager::Instance().SendEvent(Keys::VideoAdsStarted,
                                         {{Keys::Parameters::AdType, AdTypeString(adType)},
                                          {AnalyticsKeys::Placements::Parameter, placement},
                                          {Keys::Parameters::Result, Keys::AdShowedResult::Start},
                                          {Keys::Parameters::Connection, HasInternet()}},
                                         AnalyticsType::CustomEvents);
  AnalyticsManager::Instance().ForceSendAllEvents();
  if (TimeOffsetAdExt* offset = OffsetOf(adType)) offset->StartShow();
}

void AdvertisementManager::AdShowed(AdType adType, const std::string& placement, bool isSuccess, bool isClicked) {
  _saveData->LastAdType = AdType::None;
  _saveData->LastAdPlacement.clear();
  _isAdProcess = false;
  using Keys = AnalyticsKeys::Ads;
  using Results = Keys::AdShowedResult;
  AnalyticsManager::Instance().SendEvent(Keys::VideoAdsWatch,
                                         {{Keys::Parameters::AdType, AdTypeString(adType)},
                                          {AnalyticsKeys::Placements::Parameter, placement},
                                          {Keys::Parameters::Result, isClicked   ? Results::Clicked
                                                                     : isSuccess ? Results::Watched
                                                                                 : Results::Canceled},
                                          {Keys::Parameters::Connection, HasInternet()}},
                                         AnalyticsType::CustomEvents);
  AnalyticsManager::Instance().ForceSendAllEvents();
  if (TimeOffsetAdExt* offset = OffsetOf(adType)) offset->FinishShow();
}

TimeOffsetAdExt* AdvertisementManager::OffsetOf(AdType adType) {
  return adType == AdType::Interstitial ? &*_interOffsetExt : adType == AdType::Rewarded ? &*_videoOffsetExt : nullptr;
}

}  // namespace game
