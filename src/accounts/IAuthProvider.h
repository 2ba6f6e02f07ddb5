#pragma once
#include "core/config/ClassReference.h"
#include "core/config/MultiPlatformInfo.h"
#include "core/values/ChangeableValue.h"
#include "services/providers/PluginsProviderManager.h"
#include "ui/CanvasVisualInfos.h"

namespace engine {
class Sprite;
}

namespace game {

class AuthUiElement;

enum class SignInResult : int32_t { Failed = 0, Success = 1 };

/// Signs in to the cloud with what a social account proves.
struct IAuthImpl {
  virtual ~IAuthImpl() = default;
  /// Its errors are logged and count as a failure.
  Task<SignInResult> TrySignIn();

 protected:
  virtual Task<> SignInImpl() = 0;
};

/// How a social account looks to the player.
class AuthProviderData : public ProviderDataExt {
  FIELDS(AuthProviderData, ProviderDataExt, Name, AuthIcon, IsSignInSilent, IsAvailable, AuthUiElement,
         SuccessAuthPopupType, FailedAuthPopupType)
 public:
  std::string Name;
  Ref<Sprite> AuthIcon;
  MultiPlatformInfo<bool> IsSignInSilent{false, false};
  MultiPlatformInfo<bool> IsAvailable{true, true};
  Ref<game::AuthUiElement> AuthUiElement;
  // May be none.
  ClassReference SuccessAuthPopupType{"AuthSuccessPopup"};
  ClassReference FailedAuthPopupType{"AuthFailedPopup"};
};

/// A social account with which one can sign in.
struct IAuthProvider {
  virtual ~IAuthProvider() = default;
  virtual bool IsEnabled() const = 0;
  virtual std::string AnalyticsName() const = 0;
  virtual AuthProviderData* AuthData() const = 0;
  virtual IAuthImpl& AuthImpl() = 0;
  virtual ChangeableValue<bool>& IsLoggedIn() = 0;
  /// Ends when the player is done, whatever came of it.
  virtual Task<> LogIn() = 0;
  virtual Task<> LogOut() = 0;
};

struct AuthResultPopupShowInfo : PopupShowInfo {
  Ref<IAuthProvider> Provider;
  Signal FinishTask;  // the player has seen the result
};

}  // namespace game
