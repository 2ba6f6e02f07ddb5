#pragma once
#include "core/Engine.h"

namespace game {

/// Stands in for the platform's name of this installation.
struct AppSetIdProvider {
  enum class Outcome { Success, Zeros, Error, Silence };
  /// By whoever tries the game; it holds until it is changed.
  static inline Outcome NextOutcome = Outcome::Success;

  /// One of the two is called, in a later frame, or none at all.
  static Task<> GetAppId(Callback<const std::string&> onSuccess, Callback<const std::string&> onError);
};

}  // namespace game
