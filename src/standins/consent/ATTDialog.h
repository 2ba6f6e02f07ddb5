#pragma once
#include "core/Engine.h"

namespace game {

/// What a player says of being followed across apps.
enum class ATTManagerAuthorizationStatus : int32_t { NotDetermined = 0, Authorised = 1, Denied = 2, Restricted = 3 };
ENUM(ATTManagerAuthorizationStatus, NotDetermined, Authorised, Denied, Restricted)

/// Stands in for the platform's question. This platform asks nobody and lets apps follow.
struct ATTDialog {
  /// By whoever tries the game; it holds until it is changed.
  static inline ATTManagerAuthorizationStatus Status = ATTManagerAuthorizationStatus::Authorised;
};

}  // namespace game
