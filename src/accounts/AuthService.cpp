#include "accounts/AuthService.h"

#include "accounts/DeletedAccount.h"
#include "analytics/AnalyticsManager.h"
#include "core/loop/AtMost.h"
#include "core/save/CorvanelSave.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "flow/GameManager.h"
#include "screens/ScreensManager.h"
#include "screens/toasts/ToastManager.h"
#include "services/NetworkManager.h"
#include "standins/CloudServices.h"

namespace game {
namespace {

constexpr const char* kHasAccount = "auth_has_account";  // a preference: needed before the saves are loaded

void NoteAccount(bool hasAccount) {
  Preferences::OfGame().SetInt(kHasAccount, hasAccount);
  Preferences::OfGame().Save();
}

}  // namespace

Task<SignInResult> IAuthImpl::TrySignIn() {
  try {
    co_await SignInImpl();
    co_return SignInResult::Success;
  } catch (const std::exception& error) {
    log::Error("{}SignIn failed: {}", AuthService::Tag, error.what());
  }
  co_return SignInResult::Failed;
}

void AuthService::Initialize() {
  if (PluginsProviderManager::IsCreated())
    for (const auto& provider : PluginsProviderManager::Instance().Providers()) {
      auto* auth = dynamic_cast<IAuthProvider*>(provider.Get());
      if (auth && auth->AuthData() && auth->AuthData()->IsAvailable.Value()) _authProviders.emplace_back(auth);
    }
  CloudServices& cloud = CloudServices::Instance();
  cloud.SetEnvironment("production");
  cloud.OnSignedIn.Add(this, &AuthService::OnSignedIn);
  cloud.OnSignedOut.Add(this, &AuthService::OnSignedOut);
  cloud.OnSignInFailed.Add(this, &AuthService::OnSignInFailed);
}

void AuthService::DestroyImpl() { CloudServices::Instance().SignOut(); }

void AuthService::OnSignedIn() {
  if (DeletedAccount::IsLeft()) return;  // nobody plays as him
  const CloudPlayer& player = *CloudServices::Instance().Player();
  PlayerId.SetValue(player.id);
  IsSignedIn.SetValue(!player.identities.empty());
  NoteAccount(IsSignedIn.Value());
}
bool AuthService::HasAccount() { return Preferences::OfGame().GetInt(kHasAccount); }

void AuthService::OnSignedOut() {
  PlayerId.SetValue("");
  IsSignedIn.SetValue(false);
}

void AuthService::OnSignInFailed() {
  if (Device::Reachability() != Reachability::None || std::exchange(_isSignInWaitingNetwork, true)) return;
  auto& hasNetwork = NetworkManager::Instance().HasNetwork;
  hasNetwork.SetValue(false);  // one that is back before the next look would be no news
  hasNetwork.OnValueChangedEvent += Callback<bool>(this, &AuthService::OnNetworkChanged);
}
void AuthService::OnNetworkChanged(bool hasNetwork) {
  if (!hasNetwork) return;
  NetworkManager::Instance().HasNetwork.OnValueChangedEvent -= Callback<bool>(this, &AuthService::OnNetworkChanged);
  _isSignInWaitingNetwork = false;
  SignInAnonymously();
}

Task<> AuthService::LoadingAwait() {
  if (DeletedAccount::IsLeft())
    for (const auto& provider : _authProviders)
      if (provider) co_await provider->LogOut();  // none of them knows yet who is logged in
  // A player looks at the loading screen. One with an account waits longer: begun without the game that is kept there,
  // this one would be replaced by it later, or would replace it.
  const double patience = HasAccount() ? 12 : 3;
  if (!co_await AtMost(patience, SignInAnonymously())) log::Warning("{}The game begins without a sign-in", Tag);
}

Task<> AuthService::SignInAnonymously() {
  if (!PlayerId.Value().empty()) co_return;
  if (Device::Reachability() == Reachability::None) co_return OnSignInFailed();
  try {
    co_await FinishDeletion();
    co_await CloudServices::Instance().SignInAnonymously();
  } catch (const std::exception& error) {
    log::Warning("{}Nobody is signed in: {}", Tag, error.what());
  }
}

Task<> AuthService::FinishDeletion() {
  if (!_deletion) _deletion = DeletedAccount::FinishDeletion();
  co_await _deletion;
}

void AuthService::SwitchBlock(bool isBlock, bool isSaveClosed) {
  if (ScreensManager::IsCreated())
    isBlock ? ScreensManager::Instance().BlockUi(AuthKey) : ScreensManager::Instance().UnBlockUi(AuthKey);
  if (CorvanelSave::IsCreated()) CorvanelSave::Instance().IsSaveAvailable.SetValue(AuthKey, !isSaveClosed);
}

Task<bool> AuthService::ProcessLogin(Ref<IAuthProvider> provider, bool withResult) {
  // What was played so far stays on this device, since saves are closed until it is known whose game it is.
  if (CorvanelSave::IsCreated()) CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  SwitchBlock(true, true);
  bool isSuccess = false;
  try {
    isSuccess = co_await SignInWith(provider);
  } catch (const std::exception& error) {
    log::Error("{}Log-in failed: {}", Tag, error.what());
  }
  if (isSuccess && !co_await JoinGames()) {
    isSuccess = false;
    co_await BecomeAnonymous();
  }
  SwitchBlock(false, false);
  AnalyticsManager::Instance().SendEvent(isSuccess ? "login_success" : "login_failed",
                                         {{"type", provider->AnalyticsName()}}, AnalyticsType::CustomEvents);
  if (withResult) co_await ShowResultPopup(isSuccess, provider);
  if (isSuccess) GameManager::TryRestartGame();
  co_return isSuccess;
}

Task<bool> AuthService::JoinGames() {
  if (!CorvanelSave::IsCreated()) co_return true;
  // Where that cannot be noted, on a full disk, the game here would replace the one of the account.
  if (!CorvanelSave::Instance().ClearLocalSaveDate()) co_return false;
  SwitchBlock(true, false);
  co_return co_await HandOver();
}

Task<bool> AuthService::SignInWith(Ref<IAuthProvider> provider) {
  if (!provider->IsLoggedIn().Value() && provider->IsEnabled()) co_await provider->LogIn();
  if (!provider->IsLoggedIn().Value()) co_return false;
  co_await FinishDeletion();  // or he would come back to the account that he has deleted
  CloudServices::Instance().SignOut();
  const SignInResult result = co_await provider->AuthImpl().TrySignIn();
  // Without a token nobody is signed in, though nothing has failed.
  if (result == SignInResult::Success && IsSignedIn.Value()) co_return true;
  co_await SignInAnonymously();
  co_return false;
}

Task<> AuthService::ShowResultPopup(bool isSuccess, Ref<IAuthProvider> provider) {
  const AuthProviderData& data = *provider->AuthData();
  const auto info = std::make_shared<AuthResultPopupShowInfo>();
  info->Provider = provider;
  if (ScreensManager::Instance().ShowPopup(isSuccess ? data.SuccessAuthPopupType : data.FailedAuthPopupType, info))
    co_await info->FinishTask;
}

Task<> AuthService::SignOut() {
  if (ScreensManager::IsCreated()) ScreensManager::Instance().BlockUi(AuthKey);
  if (co_await HandOver())
    co_await BecomeAnonymous();
  else if (Device::Reachability() == Reachability::None)
    ToastManager::Instance().ShowNoNetwork();
  else
    ToastManager::Instance().ShowToast(&Assets::Load<ToastInfoBase>("configs/toasts/StaysLoggedIn"));
  if (ScreensManager::IsCreated()) ScreensManager::Instance().UnBlockUi(AuthKey);
}

Task<bool> AuthService::HandOver() {
  if (!CorvanelSave::IsCreated()) co_return true;
  CorvanelSave& save = CorvanelSave::Instance();
  co_await save.SaveAllAsync(SaveType::All);
  co_return !IsSignedIn.Value() || save.IsInCloud() || save.IsOutdated() || !save.IsSaveAvailable.Result();
}

Task<> AuthService::BecomeAnonymous() {
  for (const auto& provider : _authProviders)
    if (provider && provider->IsLoggedIn().Value() && provider->IsEnabled()) co_await provider->LogOut();
  CloudServices::Instance().SignOut();
  CloudServices::Instance().ClearSessionToken();
  NoteAccount(false);
  if (CorvanelSave::IsCreated()) CorvanelSave::Instance().ClearLocalSaveDate();
  co_await SignInAnonymously();
}

Task<> AuthService::DeleteAccount() {
  co_await SignInAnonymously();  // the cloud may not have answered before
  co_await CloudServices::Instance().DeleteAccount();
  co_await SignOut();
}

Task<> AuthService::SilentSingInPlugins() {
  if (CloudServices::Instance().Player()) co_return;
  for (const auto& provider : _authProviders)
    if (provider->AuthData()->IsSignInSilent.Value() && co_await ProcessLogin(provider, false)) co_return;
}

void AuthService::FillGlobalParameters(AnalyticsParameters& parameters) { parameters.Set("uid", PlayerId.Value()); }

}  // namespace game
