#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/values/ChangeableValue.h"
#include "services/analytics/IAnalyticsImplementation.h"

namespace game {

/// Signs the player in to the cloud, anonymously at first.
class AuthService : public Singleton<AuthService>, public IAnalyticsGlobalExt {
 public:
  /// True for a player with a linked social account only: an anonymous one has nothing to come back to.
  ChangeableValue<bool> IsSignedIn;

  /// Ends when it is known who plays; offline that is nobody.
  Task<> LoadingAwait();
  /// Fails when the cloud does.
  Task<> DeleteAccount();
  void SignOut();

  void FillGlobalParameters(AnalyticsParameters& parameters) override;
};

}  // namespace game
