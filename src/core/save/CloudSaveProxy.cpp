#include "core/save/CloudSaveProxy.h"

#include "accounts/AuthService.h"
#include "core/save/SaveUtils.h"
#include "standins/CloudServices.h"

namespace game {

CloudSaveProxy::CloudSaveProxy() {
  ChangeableValue<bool>& isSignedIn = AuthService::Instance().IsSignedIn;
  isSignedIn.OnValueChangedEvent += Callback<bool>(this, [this](bool value) { _isValid = value; });
  _isValid = isSignedIn.Value();
}

Task<bool> CloudSaveProxy::SaveFinishAsync() {
  if (!_isValid || !_data) co_return false;
  try {
    co_await CloudServices::Instance().Save(_saveData, *_data);
    co_return true;
  } catch (const std::exception& error) {
    log::Error("{}Save CloudSaveProxy failed {}", SaveUtils::Tag, error.what());
  }
  co_return false;
}

Task<std::string> CloudSaveProxy::Load(const CorvanelSaveInfo* info) {
  if (!_isValid) co_return "";
  // Each request may wait for a time-out, and there are many classes.
  if (!std::exchange(_isAsked, true)) {
    _data.reset();
    try {
      _data = co_await CloudServices::Instance().LoadAll();
    } catch (const std::exception& error) {
      log::Error("{}Load CloudSaveProxy failed {}", SaveUtils::Tag, error.what());
    }
  }
  if (!_data) co_return "";
  const auto found = _data->find(info->Key);
  co_return found == _data->end() ? "" : found->second;
}

Task<> CloudSaveProxy::Delete(const CorvanelSaveInfo* info) {
  _saveData.erase(info->Key);
  co_await CloudServices::Instance().Delete(info->Key);
}

Task<> CloudSaveProxy::DeleteAll() {
  // Without its date the rest counts as no game, if this is interrupted.
  co_await CloudServices::Instance().Delete(std::string(OwnCorvanelSaveData::StaticClass().name));
  co_await CloudServices::Instance().DeleteAll();
}

}  // namespace game
