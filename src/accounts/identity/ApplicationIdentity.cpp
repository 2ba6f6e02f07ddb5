/*
 * Asks the platform for its name of this installation several times and falls back to the device's
 * own when no attempt succeeds. RequestAsync hands the result to Completed before it returns, so
 * whoever listens there hears of it ahead of the caller.
 */
#include "accounts/identity/ApplicationIdentity.h"

#include "accounts/identity/PlatformIdentity.h"
#include "accounts/identity/RegularIdentity.h"
#include "core/utils/TextFormat.h"

namespace game {

IApplicationIdentity& ApplicationIdentity::Identity() {
  static PlatformIdentity identity;
  return identity;
}
IApplicationIdentity& ApplicationIdentity::Default() {
  static RegularIdentity identity;
  return identity;
}

Task<OperationResult> ApplicationIdentity::RequestAsync(Options options) {
  const OperationResult result = co_await RetrieveAsync(options);
  Completed(result);
  co_return result;
}

Task<OperationResult> ApplicationIdentity::RetrieveAsync(Options options) {
  // Zero or a negative number still gives one attempt. With the defaults the fallback comes after
  // about 1.7 s of silence: three attempts of 0.5 s and two pauses of 0.1 s.
  const int attempts = std::max(options.RetryAttempts, 1);
  const double start = Time::Real();
  for (int i = 0; i < attempts; ++i) {
    const OperationResult result = co_await Identity().RequestAsync(options.Token, options.Timeout);
    if (result.IsSuccess) {
      Log(result.Result);
      Log("Time to retrieve identity: " +
          ToText(TimeSpan::FromSeconds(std::floor((Time::Real() - start) * 1000) / 1000)));
      co_return result;
    }
    Log(fmt::format("({}) {}", i + 1, result.Message));
    if (i < attempts - 1) co_await RealSeconds(options.RetryInterval.TotalSeconds());
  }
  Log(fmt::format(
      "Failed to request application identity after {} attempts. [RegularIdentity] was requested as fallback",
      attempts));
  co_return co_await Default().RequestAsync(options.Token, options.Timeout);
}

}  // namespace game
