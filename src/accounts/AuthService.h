#pragma once
#include "accounts/IAuthProvider.h"
#include "analytics/IAnalyticsGlobalExt.h"
#include "core/lifecycle/Singleton.h"
#include "core/values/ChangeableValueObject.h"

namespace game {

/// Keeps the player signed in to the cloud: anonymously at first, with a social account when they like. That one brings
/// its own saved game, so the game starts afresh after it.
class AuthService : public Singleton<AuthService>, public IAnalyticsGlobalExt {
 public:
  static constexpr const char* Tag = "========CORV_AUTH: ";
  /// Of the input block, and of who keeps saves closed.
  static constexpr const char* AuthKey = "auth";

  /// True for a player with a linked social account only: an anonymous one has nothing to come back to.
  ChangeableValue<bool> IsSignedIn;
  /// Empty for nobody.
  ChangeableValueObject<std::string> PlayerId;
  /// This device's player has a social account, though he may not be signed in yet.
  static bool HasAccount();
  const std::vector<Ref<IAuthProvider>>& AuthProviders() const { return _authProviders; }

  /// Ends when it is known who plays; offline that is nobody.
  Task<> LoadingAwait();
  /// The whole way, from the social log-in to the result popup. True when the player is signed in; the game restarts.
  Task<bool> ProcessLogin(Ref<IAuthProvider> provider, bool withResult);
  /// Back to an anonymous player; the game goes on as it is. Who would lose what he has just played stays.
  Task<> SignOut();
  void SignOutSilent() { SignOut(); }
  /// Fails when the cloud does.
  Task<> DeleteAccount();
  /// With every account that needs no word of the player, until one works.
  Task<> SilentSingInPlugins();

  void FillGlobalParameters(AnalyticsParameters& parameters) override;
  void Initialize() override;

 protected:
  void DestroyImpl() override;

 private:
  void OnSignedIn();
  void OnSignedOut();
  void OnSignInFailed();
  void OnNetworkChanged(bool hasNetwork);
  Task<> SignInAnonymously();
  /// Once for all who wait for it.
  Task<> FinishDeletion();
  Task<bool> SignInWith(Ref<IAuthProvider> provider);
  /// A new account takes the game that is here, before the player goes on elsewhere. One that has a game keeps it.
  Task<bool> JoinGames();
  /// The account has what was played, or will not need it.
  Task<bool> HandOver();
  Task<> BecomeAnonymous();
  void SwitchBlock(bool isBlock, bool isSaveClosed);
  Task<> ShowResultPopup(bool isSuccess, Ref<IAuthProvider> provider);

  std::vector<Ref<IAuthProvider>> _authProviders;
  Task<> _deletion;
  bool _isSignInWaitingNetwork = false;
};

}  // namespace game
