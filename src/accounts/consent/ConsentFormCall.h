#pragma once
#include "standins/consent/ConsentFormSdk.h"

namespace game {

/// One call of the consent form's SDK that a task can wait for. An answer after the end of the wait is ignored.
class ConsentFormCall : public Object {
 public:
  ConsentFormSdk::Done Listener() {
    return {this, [this](const std::string& error) {
              if (!_error) _error = error;
            }};
  }
  /// False when there was no answer by then; below 0 it waits as long as it takes.
  static Task<bool> Wait(std::shared_ptr<ConsentFormCall> call, float seconds) {
    for (float waited = 0; !call->_error; waited += Time::UnscaledDelta()) {
      if (seconds >= 0 && waited > seconds) co_return false;
      co_await NextFrame();
    }
    co_return true;
  }
  /// Empty after a success.
  const std::string& Error() const { return *_error; }

 private:
  std::optional<std::string> _error;
};

}  // namespace game
