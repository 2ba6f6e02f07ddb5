#pragma once
#include "core/Engine.h"

namespace game {

/// Makes a log-in that happens outside of the game something to wait for. One whose SDK never answers ends a second
/// after the player is back.
class AuthLoginHelper : public Object {
 public:
  /// The callback asks the SDK who is logged in; the question is whether the player is still choosing.
  AuthLoginHelper(bool hasChecker, const Callback<>& refreshCallback, std::function<bool()> isAsking);

  /// False while another one is under way.
  bool TryLogin();
  [[clang::coro_wrapper]] Task<> LoginTask() const { return _loginTask ? _loginTask->Wait() : Task<>(); }
  void FinishLogin();
  void LogOut() { Refresh(); }
  void Refresh() { _refreshCallback(); }

 private:
  void OnPause(bool isPaused);
  Task<> Check();

  Callback<> _refreshCallback;
  std::function<bool()> _isAsking;
  std::optional<Signal> _loginTask;
};

}  // namespace game
