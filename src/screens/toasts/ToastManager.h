#pragma once
#include "core/lifecycle/Singleton.h"
#include "engine/assets/Asset.h"
#include "screens/toasts/ToastInfos.h"

namespace game {

class ToastPopup;

/// One way to show toasts. Configuration lists them; the manager works with copies.
class ToastManagerImplementationBase : public Object {
  FIELDS(ToastManagerImplementationBase, Object)
 public:
  /// False when the toast is not of its kind.
  virtual bool TryShow(ToastInfoBase& info) = 0;
};

class TextualToastImplementation : public ToastManagerImplementationBase {
  FIELDS(TextualToastImplementation, ToastManagerImplementationBase)
 public:
  bool TryShow(ToastInfoBase& info) override;

 private:
  Ref<ToastPopup> _popup;
};

class ToastPopupImplementation : public ToastManagerImplementationBase {
  FIELDS(ToastPopupImplementation, ToastManagerImplementationBase)
 public:
  bool TryShow(ToastInfoBase& info) override;
};

class ToastConfig : public Asset {
  FIELDS(ToastConfig, Asset, NoNetworkToast, NoVideoAvailableToast, NoMainCurrencyToast, Implementations)
 public:
  Ref<ToastInfoBase> NoNetworkToast;
  Ref<ToastInfoBase> NoVideoAvailableToast;
  Ref<ToastInfoBase> NoMainCurrencyToast;
  std::vector<std::unique_ptr<ToastManagerImplementationBase>> Implementations;
};

/// Offers each toast to the ways of showing one, until one takes it.
class ToastManager : public Singleton<ToastManager> {
 public:
  void ShowToast(ToastInfoBase* info);
  void ShowNoVideo() { ShowToast(_container ? _container->NoVideoAvailableToast.Get() : nullptr); }
  void ShowNoNetwork() { ShowToast(_container ? _container->NoNetworkToast.Get() : nullptr); }
  void ShowNoMainCurrency() { ShowToast(_container ? _container->NoMainCurrencyToast.Get() : nullptr); }

  void Initialize() override;

 private:
  Ref<ToastConfig> _container;
  std::vector<std::unique_ptr<ToastManagerImplementationBase>> _implementations;
};

}  // namespace game
