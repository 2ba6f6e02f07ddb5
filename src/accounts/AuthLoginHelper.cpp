#include "accounts/AuthLoginHelper.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/time/DelayManager.h"

namespace game {
namespace {

constexpr float kLoginCheckDelay = 1;

}  // namespace

AuthLoginHelper::AuthLoginHelper(bool hasChecker, const Callback<>& refreshCallback, std::function<bool()> isAsking)
    : _refreshCallback(refreshCallback), _isAsking(std::move(isAsking)) {
  MainGameBehaviour::Instance().ApplicationPauseEvent.Add(this, &AuthLoginHelper::OnPause);
  Refresh();
  if (hasChecker) Check();
}

Task<> AuthLoginHelper::Check() {
  for (;;) {
    co_await Seconds(kLoginCheckDelay);
    Refresh();
  }
}

void AuthLoginHelper::OnPause(bool isPaused) {
  if (!isPaused)
    DelayManager::Instance().ExecuteInTimeUnscaled(kLoginCheckDelay, {this, [this] {
                                                                        if (!_isAsking()) FinishLogin();
                                                                      }});
}

bool AuthLoginHelper::TryLogin() {
  if (_loginTask) return false;
  _loginTask.emplace();
  return true;
}

void AuthLoginHelper::FinishLogin() {
  Refresh();
  if (const auto pending = std::exchange(_loginTask, std::nullopt)) pending->Set();
}

}  // namespace game
