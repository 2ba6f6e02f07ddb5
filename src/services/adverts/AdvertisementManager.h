#pragma once
#include "core/lifecycle/Singleton.h"
#include "engine/maths/Color.h"

namespace game {

enum class CommonBannerHeightLocation : int32_t { Bottom = 0, Center = 1, Top = 2 };
ENUM(CommonBannerHeightLocation, Bottom, Center, Top)

/// The strip of the screen that a banner takes.
struct BannerShowInfo {
  bool IsActive = false;
  CommonBannerHeightLocation HeightLocation = CommonBannerHeightLocation::Bottom;
  float Height = 0;  // pixels of the screen
  engine::Color Color;
};

/// The game's side of adverts. Nobody shows any yet; the UI follows the banner as soon as there is one.
class AdvertisementManager : public Singleton<AdvertisementManager> {
 public:
  Event<const BannerShowInfo&> OnBannerStateChanged;

  const BannerShowInfo& CurrentBannerInfo() const { return _currentBannerInfo; }
  void SetBanner(const BannerShowInfo& info) {
    _currentBannerInfo = info;
    OnBannerStateChanged(info);
  }

 private:
  BannerShowInfo _currentBannerInfo;
};

}  // namespace game
