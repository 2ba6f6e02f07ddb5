#pragma once
#include "core/Engine.h"

namespace game {

enum class AdType : int32_t { None = 0, Interstitial = 1, Rewarded = 2, Banner = 3 };
ENUM(AdType, None, Interstitial, Rewarded, Banner)

}  // namespace game
