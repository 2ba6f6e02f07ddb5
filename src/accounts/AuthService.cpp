#include "accounts/AuthService.h"

#include "engine/platform/Device.h"
#include "standins/CloudServices.h"

namespace game {

Task<> AuthService::LoadingAwait() {
  if (Device::Reachability() == Reachability::None) co_return;
  try {
    const CloudPlayer player = co_await CloudServices::Instance().SignInAnonymously();
    IsSignedIn.SetValue(!player.identities.empty());
  } catch (const std::exception& error) {
    log::Warning("Nobody is signed in: {}", error.what());
  }
}

Task<> AuthService::DeleteAccount() {
  co_await CloudServices::Instance().DeleteAccount();
  SignOut();
}

void AuthService::FillGlobalParameters(AnalyticsParameters& parameters) {
  const auto& player = CloudServices::Instance().Player();
  parameters.Set("uid", player ? player->id : "");
}

void AuthService::SignOut() {
  CloudServices::Instance().SignOut();
  IsSignedIn.SetValue(false);
}

}  // namespace game
