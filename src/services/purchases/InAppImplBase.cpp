#include "services/purchases/InAppImplBase.h"

#include "screens/ScreensManager.h"
#include "services/NetworkManager.h"
#include "services/purchases/InAppManager.h"

namespace game {

InAppImplBase::InAppImplBase(InAppManager& manager) : Manager(&manager) {}

void InAppImplBase::TryInitialize(const Callback<InitializeResult>& callback) {
  _initializeCallback = callback;
  if (_isInitialized || _isInitializing || !NetworkManager::Instance().HasNetwork.Value()) return;
  _isInitializing = true;
  TryInitializeImpl();
}

void InAppImplBase::SubscribeInitialize(const Callback<>& callback) {
  if (_isInitialized)
    callback();
  else
    _onInitialized.Add(callback);
}

void InAppImplBase::InvokeInitializeCallback(InitializeResult result) {
  _isInitializing = false;
  if (result == InitializeResult::Success) {
    _isInitialized = true;
    _onInitialized.RaiseOnce();
  }
  std::exchange(_initializeCallback, {})(result);
}

void InAppImplBase::InvokePurchaseCallback(const PurchaseFinishInfo& finish) {
  ScreensManager::Instance().UnBlockUi(InAppManager::InAppKey);
  OnPurchaseEvent(finish);
}

}  // namespace game
