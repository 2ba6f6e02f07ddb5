#pragma once
#include "core/Engine.h"

namespace game {

/// Stands in for the social SDK: three test accounts to choose from, in a window over the game. The choice stays until
/// the player logs out.
class FacebookSdk : public Object {
 public:
  /// For the whole life of the program.
  static FacebookSdk& Instance();

  bool IsInitialized() const { return _isInitialized; }
  void Initialize(const Callback<>& done) { Start(done); }
  /// Counts how often the game is opened.
  void ActivateApp();
  bool IsLoggedIn() const { return !Account().empty(); }
  /// The dialog says what the game wants to know of the player.
  void LogIn(std::vector<std::string> permissions, const Callback<>& done) { Ask(std::move(permissions), done); }
  /// The player has not chosen yet.
  bool IsAsking() const { return _isAsking; }
  void LogOut();
  /// Empty without an account.
  std::string AccessToken() const;
  /// Whose token it is; empty for one that was not given out here.
  static std::string AccountOf(const std::string& token);

 private:
  Task<> Start(Callback<> done);
  Task<> Ask(std::vector<std::string> permissions, Callback<> done);
  static std::string Account();

  bool _isInitialized = false;
  bool _isAsking = false;
};

}  // namespace game
