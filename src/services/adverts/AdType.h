/*
 * Names the kinds of advert and gives each its text.
 */
#pragma once
#include "core/Engine.h"

namespace game {

// The values index the names in AdTypeString, so both must keep the same order.
enum class AdType : int32_t { None = 0, Interstitial = 1, Rewarded = 2, Banner = 3 };
ENUM(AdType, None, Interstitial, Rewarded, Banner)

/// As analytics call it.
constexpr const char* AdTypeString(AdType type) {
  constexpr const char* names[] = {"", "interstitial", "rewarded", "banner"};
  // A negative value becomes huge as size_t, so -1 and 4 both give the empty text.
  return size_t(type) < std::size(names) ? names[size_t(type)] : "";
}

}  // namespace game
