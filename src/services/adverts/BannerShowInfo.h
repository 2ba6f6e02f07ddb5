#pragma once
#include "core/Engine.h"
#include "engine/maths/Color.h"

namespace game {

enum class CommonBannerHeightLocation : int32_t { Bottom = 0, Center = 1, Top = 2 };
ENUM(CommonBannerHeightLocation, Bottom, Center, Top)

/// The strip of the screen that a banner takes.
struct BannerShowInfo {
  bool IsActive = false;
  CommonBannerHeightLocation HeightLocation = CommonBannerHeightLocation::Bottom;
  float Height = 0;  // pixels of the screen
  engine::Color Color{0, 0, 0, 0};

  float Sign() const {
    return HeightLocation == CommonBannerHeightLocation::Top      ? 1.f
           : HeightLocation == CommonBannerHeightLocation::Center ? 0.f
                                                                  : -1.f;
  }
  /// Of its edge, from the middle of the screen.
  float AnchoredYPosition() const;
};

}  // namespace game
