#pragma once
#include "accounts/identity/IApplicationIdentity.h"

namespace game {

/// The platform's name of this installation, which may come late or not at all. A new request ends the one before it.
class PlatformIdentity : public IApplicationIdentity {
 public:
  Task<OperationResult> RequestAsync(Signal token, TimeSpan timeout) override;
  /// More than zeros and dashes.
  static bool IsValid(std::string_view id);

 private:
  Signal _source;  // set: the running request was given up
};

}  // namespace game
