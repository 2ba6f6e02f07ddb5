/*
 * Holds what designers set for adverts: settings for each platform, and one manager config with
 * pacing, conditions and extensions. The manager config picks the platform's settings, which in
 * turn create the network implementation that the advertisement manager drives.
 */
#pragma once
#include "core/collections/ListUtills.h"
#include "core/config/MultiPlatformInfo.h"
#include "engine/assets/Asset.h"
#include "screens/conditions/CommonConditionBase.h"
#include "services/adverts/AdvertisementImplementation.h"
#include "services/adverts/BannerShowInfo.h"

namespace game {

/// How one advert network is used.
class AdvertisementSettingsBase : public Asset {
  FIELDS(AdvertisementSettingsBase, Asset, UseDebug, ShouldShowBannerOnLoad, BannerLoadingDelay, BannerBackgroundColor,
         BannerHeightLocation, BannerHeightRatio)
 public:
  // Lets the manager's Debug lines into the log.
  bool UseDebug = false;
  bool ShouldShowBannerOnLoad = false;
  // Seconds of unscaled time between the manager's start and its call to BannerInitialize.
  float BannerLoadingDelay = 30;
  Color BannerBackgroundColor{0, 0, 0, 0};
  CommonBannerHeightLocation BannerHeightLocation = CommonBannerHeightLocation::Bottom;
  float BannerHeightRatio = 0.1f;  // of the screen

  // The caller owns the result. On null the manager falls back to DummyAdvertisement.
  virtual std::unique_ptr<AdvertisementImplementationBase> NewImplementation() const = 0;
};

// Also made by the manager itself when the config gives no settings.
class DummyAdvertisementSettings : public AdvertisementSettingsBase {
  FIELDS(DummyAdvertisementSettings, AdvertisementSettingsBase)
 public:
  std::unique_ptr<AdvertisementImplementationBase> NewImplementation() const override;
};

using MultiPlatformAdvertisementSettings = MultiPlatformInfo<Ref<AdvertisementSettingsBase>>;

/// Whose time does not count for the game's offset clock, one flag for each kind of advert.
enum class AdvertisementExtendType : int32_t {
  // Each value but None is a single bit, so flags combine by sum: 1 and 2 give 3. Dummy is bit 20,
  // far from the others.
  None = 0,
  VideoReturnTimeOffset = 1,
  InterReturnTimeOffset = 2,
  Dummy = 1048576,
};
ENUM(AdvertisementExtendType, None, VideoReturnTimeOffset, InterReturnTimeOffset, Dummy)

/// Further settings, each with its own subject.
class AdConfigExt : public Object {
  FIELDS(AdConfigExt, Object)
};

/// Reports failed loads to analytics.
class SendLoadFailEventAdConfigExt : public AdConfigExt {
  FIELDS(SendLoadFailEventAdConfigExt, AdConfigExt, ShouldSendOnlyOnce)
 public:
  // Compared by the Error text within one AdType. The list of sent errors is not saved, so a new
  // run reports them again.
  bool ShouldSendOnlyOnce = true;  // each error of a kind
};

class AdvertisementManagerConfig : public Asset {
  FIELDS(AdvertisementManagerConfig, Asset, _platformSettings, _timeBetweenAds, _startAdLockDuration, ExtendType,
         ShowInterstitialConditions, LoadAdConditions, Exts)
 public:
  AdvertisementExtendType ExtendType = AdvertisementExtendType::None;
  Conditions ShowInterstitialConditions;
  // Checked by TryLoadAll and after the network is ready; the repeated loads of a single kind do
  // not ask again.
  Conditions LoadAdConditions;
  std::vector<std::unique_ptr<AdConfigExt>> Exts;

  const MultiPlatformAdvertisementSettings& PlatformSettings() const { return _platformSettings; }
  // May be null, in which case the manager makes its own dummy settings.
  AdvertisementSettingsBase* Settings() const { return _platformSettings.Value(); }
  /// Seconds without an interstitial after every advert.
  float TimeBetweenAds() const { return _timeBetweenAds; }
  // Seconds without interstitials from the manager's start; 0 adds no lock.
  float StartAdLockDuration() const { return _startAdLockDuration; }
  template <class T>
  T* GetExt() const {
    // Finds an extension by its type. A caller must be ready for null, as SendLoadFailedEvent is.
    return ListUtills::GetTElement<T>(Exts);
  }

 private:
  MultiPlatformAdvertisementSettings _platformSettings;
  float _timeBetweenAds = 30;
  float _startAdLockDuration = 0;
};

}  // namespace game
