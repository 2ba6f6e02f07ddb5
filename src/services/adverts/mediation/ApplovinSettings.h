#pragma once
#include "services/adverts/AdvertisementConfig.h"
#include "standins/adverts/ApplovinSdk.h"

namespace game {

class ApplovinSettings : public AdvertisementSettingsBase {
  FIELDS(ApplovinSettings, AdvertisementSettingsBase, BannerPosition, InterstitialAdUnitId, RewardedAdUnitId,
         BannerAdUnitId, BannerRefreshRate)
 public:
  static constexpr const char* DefaultId = "0";
  ApplovinSdk::BannerPosition BannerPosition = ApplovinSdk::BannerPosition::BottomCenter;
  std::string InterstitialAdUnitId = DefaultId;
  std::string RewardedAdUnitId = DefaultId;
  std::string BannerAdUnitId = DefaultId;
  int32_t BannerRefreshRate = 10;  // seconds

  std::unique_ptr<AdvertisementImplementationBase> NewImplementation() const override;
};

}  // namespace game
