#pragma once
#include "core/Engine.h"

namespace game {

/// A player as the cloud knows them.
struct CloudPlayer {
  std::string id;
  std::vector<std::string> identities;  // linked social accounts; none for an anonymous player
};

/// Stands in for the cloud: players and what they keep there, as files in the services folder, which two games may
/// share. Like the real one it answers later, and not at all without a network. It remembers this device's player.
class CloudServices {
 public:
  static CloudServices& Instance();
  /// Players of one environment are unknown in the others.
  void SetEnvironment(std::string name) { _environment = std::move(name); }

  /// Resumes this device's player, or makes a new anonymous one.
  Task<CloudPlayer> SignInAnonymously();
  /// The player with this social account; a new one at first. Fails for a token that the account's service does not
  /// know.
  Task<CloudPlayer> SignInWithSocialToken(std::string token);
  Event<> OnSignedIn;
  Event<> OnSignedOut;
  Event<> OnSignInFailed;
  /// The next anonymous sign-in resumes this player, unless the token is cleared, too.
  void SignOut();
  void ClearSessionToken();
  /// With all that the signed-in player keeps.
  Task<> DeleteAccount();
  Task<> LinkIdentity(std::string identity);
  const std::optional<CloudPlayer>& Player() const { return _player; }

  // What the signed-in player keeps: a text for each key.
  using Values = std::map<std::string, std::string>;
  Task<Values> LoadAll();
  /// They arrive as a whole or not at all, and only while what was `loaded` is still all that is there: another device
  /// may have saved since.
  Task<> Save(Values values, Values loaded);
  Task<> Delete(std::string key);
  Task<> DeleteAll();

 private:
  std::filesystem::path Players() const;
  std::filesystem::path PlayerFolder() const;
  /// Works with the folder of who asks, once the cloud answers: another one may be signed in by then, or he may be
  /// gone. No other game does so at the same time.
  Task<> InFolder(std::function<void(const std::filesystem::path&)> work);
  void MakePlayer(std::vector<std::string> identities);
  void WritePlayer() const;
  void Enter(const std::string& id);

  std::string _environment;
  std::optional<CloudPlayer> _player;
};

}  // namespace game
