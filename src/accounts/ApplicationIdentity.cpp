#include "accounts/ApplicationIdentity.h"

#include "core/utils/TextFormat.h"
#include "engine/platform/Device.h"
#include "standins/AppSetIdProvider.h"

namespace game {
namespace {

/// What the platform says; it may come after nobody waits any more.
struct Answer : Object {
  std::optional<ApplicationIdentity::OperationResult> result;

  void Succeed(const std::string& id) {
    if (ApplicationIdentity::IsValid(id))
      Set({id, true, ""});
    else
      Set({"", false, fmt::format("Invalid identity [{}] received", id)});
  }
  void Fail(const std::string& text) {
    const bool isEmpty = text.find_first_not_of(" \t\r\n") == text.npos;
    Set({"", false, isEmpty ? "Unknown error" : text});
  }

 private:
  void Set(const ApplicationIdentity::OperationResult& value) {
    if (!result) result = value;
  }
};

}  // namespace

Task<ApplicationIdentity::OperationResult> ApplicationIdentity::RequestAsync(Options options) {
  const OperationResult result = co_await RetrieveAsync(options);
  Completed(result);
  co_return result;
}

Task<ApplicationIdentity::OperationResult> ApplicationIdentity::RetrieveAsync(Options options) {
  const int attempts = std::max(options.RetryAttempts, 1);
  const double start = Time::Real();
  for (int i = 0; i < attempts; ++i) {
    const OperationResult result = co_await AskPlatform(options.Timeout, options.Token);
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
  co_return OperationResult{Device::Id(), true, ""};
}

Task<ApplicationIdentity::OperationResult> ApplicationIdentity::AskPlatform(TimeSpan timeout, Signal token) {
  const auto answer = std::make_shared<Answer>();
  AppSetIdProvider::GetAppId({answer.get(), &Answer::Succeed}, {answer.get(), &Answer::Fail});
  const double end = Time::Real() + timeout.TotalSeconds();
  co_await Until([answer, token, end] { return answer->result || token.IsSet() || Time::Real() >= end; });
  if (answer->result) co_return *answer->result;
  co_return OperationResult{"", false,
                            token.IsSet() ? "Operation cancelled" : fmt::format("Timeout ({})", ToText(timeout))};
}

bool ApplicationIdentity::IsValid(std::string_view id) {
  std::string rest;
  for (size_t i = 0; i < id.size(); ++i) {
    // The six dashes from U+2010 to U+2015.
    if (id.substr(i).starts_with("\xE2\x80") && i + 2 < id.size() && uint8_t(id[i + 2]) >= 0x90 &&
        uint8_t(id[i + 2]) <= 0x95)
      i += 2;
    else if (id[i] != '-' && id[i] != '0')
      rest += id[i];
  }
  return rest.find_first_not_of(" \t\r\n") != rest.npos;
}

}  // namespace game
