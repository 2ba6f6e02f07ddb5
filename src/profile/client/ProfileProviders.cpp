/*
 * Keeps the profile id and the secret key across runs. The constructor reads both into memory,
 * getters answer from there, and each setter changes memory and storage together.
 */
#include "profile/client/ProfileProviders.h"

#include "engine/platform/Credentials.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "profile/client/Defaults.h"

namespace game {

PrefsProfileProvider::PrefsProfileProvider()
    : _secretKey(Credentials::Read(SecretKeyKey)), _id(Preferences::OfGame().GetText(IdKey)) {
  // Earlier installations kept the key among the preferences, where anything can read it.
  const std::string earlier = Preferences::OfGame().GetText(SecretKeyKey);
  // Must come before the delete below, or the old key would be lost. A key already among the
  // credentials wins over the earlier one.
  if (_secretKey.empty() && !earlier.empty()) SetSecretKey(earlier);
  Preferences::OfGame().Delete(SecretKeyKey);
  if (!Defaults::ProfileProvider) Defaults::ProfileProvider = this;
}

void PrefsProfileProvider::SetSecretKey(const std::string& value) {
  _secretKey = value;
  // An empty key means none, so its entry is removed instead of stored as empty text.
  if (value.empty())
    Credentials::Delete(SecretKeyKey);
  else
    Credentials::Write(SecretKeyKey, value);
}

void PrefsProfileProvider::SetId(const std::string& value) {
  _id = value;
  Preferences::OfGame().SetText(IdKey, value);
  Preferences::OfGame().Save();
}

std::optional<std::string> LegacyDeviceIdProvider::TryGetDeviceId() { return Device::Id(); }

}  // namespace game
