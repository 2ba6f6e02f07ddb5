/*
 * Turns the platform's callbacks into one awaited result. RequestAsync hands both callbacks to an
 * Answer of its own and then waits until that is filled, the caller's token or a newer request
 * cancels it, or the time is up. An answer that has come counts even if the wait was cancelled or
 * ran out at the same moment.
 */
#include "accounts/identity/PlatformIdentity.h"

#include "core/utils/TextFormat.h"
#include "standins/AppSetIdProvider.h"

namespace game {
namespace {

/// What the platform says; it may come after nobody waits any more.
struct Answer : Object {
  std::optional<OperationResult> result;

  void Succeed(const std::string& id) {
    if (PlatformIdentity::IsValid(id))
      Set({id, true, ""});
    else
      Set({"", false, fmt::format("Invalid identity [{}] received", id)});
  }
  void Fail(const std::string& text) {
    const bool isEmpty = text.find_first_not_of(" \t\r\n") == text.npos;
    Set({"", false, isEmpty ? "Unknown error" : text});
  }

 private:
  void Set(const OperationResult& value) {
    // The first answer stays; later ones change nothing.
    if (!result) result = value;
  }
};

}  // namespace

Task<OperationResult> PlatformIdentity::RequestAsync(Signal token, TimeSpan timeout) {
  // Ends an earlier request that still waits. The fresh signal must come after this, or the new
  // request would begin as cancelled.
  _source.Set();
  const Signal source = _source = Signal();
  const auto answer = std::make_shared<Answer>();
  AppSetIdProvider::GetAppId({answer.get(), &Answer::Succeed}, {answer.get(), &Answer::Fail});
  const double end = Time::Real() + timeout.TotalSeconds();
  const auto isCancelled = [token, source] { return token.IsSet() || source.IsSet(); };
  co_await Until([answer, isCancelled, end] { return answer->result || isCancelled() || Time::Real() >= end; });
  if (answer->result) co_return *answer->result;
  co_return OperationResult{"", false,
                            isCancelled() ? "Operation cancelled" : fmt::format("Timeout ({})", ToText(timeout))};
}

// 00-0 leaves nothing and is refused, as is an empty id or one with only blanks besides; 00-a0
// leaves a and passes.
bool PlatformIdentity::IsValid(std::string_view id) {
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
