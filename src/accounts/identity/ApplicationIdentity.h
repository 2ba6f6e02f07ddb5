#pragma once
#include "accounts/identity/IApplicationIdentity.h"

namespace game {

/// The name under which adverts and attribution know this installation: the platform's, if it gives one in time, else
/// the device's own.
///
///   const auto identity = co_await ApplicationIdentity::RequestAsync();
class ApplicationIdentity {
 public:
  static constexpr const char* Version = "3.1.0";  // of this class, not of the game
  static void PrintVersion() { Log(fmt::format("v.{}", Version)); }

  struct Options {
    TimeSpan Timeout = TimeSpan::FromSeconds(0.5);  // of each attempt
    TimeSpan RetryInterval = TimeSpan::FromSeconds(0.1);
    int32_t RetryAttempts = 3;
    Signal Token;  // set: the caller does not want to wait for the platform any more
  };

  [[clang::coro_wrapper]] static Task<OperationResult> RequestAsync() { return RequestAsync(Options()); }
  static Task<OperationResult> RequestAsync(Options options);
  /// Called with the result of every request.
  static inline Callback<const OperationResult&> Completed;

  /// Who is asked, and who answers when that has failed too often.
  static IApplicationIdentity& Identity();
  static IApplicationIdentity& Default();

 private:
  static Task<OperationResult> RetrieveAsync(Options options);
  static void Log(const std::string& message) { log::Info("[ApplicationIdentity]: {}", message); }
};

}  // namespace game
