// The part of the advertisement manager that looks after the banner.
#include "services/adverts/AdvertisementManager.h"
#include "ui/ScreenUtils.h"

namespace game {

// On a screen 1920 high, a Sign() of -1 gives -960.
float BannerShowInfo::AnchoredYPosition() const { return Sign() * ScreenUtils::ScreenSizeFloat().y * 0.5f; }

float AdvertisementManager::BannerHeight() const {
  // At a ratio of 0.1, a height of 1920 gives 192, while 400 gives 40 and is raised to 50.
  return std::max(_settings->BannerHeightRatio * ScreenUtils::ScreenSizeFloat().y, MinBannerSize);
}

void AdvertisementManager::ShowBanner(const std::string& placement) {
  if (IsAdsDisabled()) return;
  // Set before the try, so a banner that is not ready yet stays wanted and OnBannerLoaded may
  // bring it.
  _shouldShowBanner = true;
  if (!TryShowBanner(placement)) {
    _bannerRetry.Stop();
    _bannerRetry = ShowBannerLater(placement);
    return;
  }
  _currentBannerInfo.IsActive = true;
  _currentBannerInfo.Height = BannerHeight();
  OnBannerStateChanged(_currentBannerInfo);
}

Task<> AdvertisementManager::ShowBannerLater(std::string placement) {
  co_await UnscaledSeconds(kRetrySeconds);
  ShowBanner(placement);
}

bool AdvertisementManager::TryShowBanner(const std::string& placement) {
  // A banner already active skips the readiness check and is not shown again, yet counts as
  // success, so ShowBanner announces its state anew.
  if (!_currentBannerInfo.IsActive && !_currentAdvertisement->IsBannerReady()) {
    _currentAdvertisement->LoadBanner();
    return false;
  }
  _bannerRetry.Stop();
  if (!_currentBannerInfo.IsActive) _currentAdvertisement->ShowBanner(placement);
  return true;
}

void AdvertisementManager::HideBanner() {
  // Cleared before the early return, so that a banner still being waited for does not appear
  // later.
  _shouldShowBanner = false;
  _bannerRetry.Stop();
  if (!_currentBannerInfo.IsActive) return;
  _currentBannerInfo.IsActive = false;
  _currentBannerInfo.Height = 0;
  _currentAdvertisement->HideBanner();
  OnBannerStateChanged(_currentBannerInfo);
}

void AdvertisementManager::OnBannerLoaded() {
  // _shouldShowBanner starts as true, so with ShouldShowBannerOnLoad the first loaded banner
  // appears without a request. Otherwise a load only refreshes an active one.
  if (_shouldShowBanner && (_settings->ShouldShowBannerOnLoad || _currentBannerInfo.IsActive)) ShowBanner("");
}

}  // namespace game
