#pragma once
#include "core/config/MultiPlatformInfo.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/SaveText.h"
#include "engine/assets/Asset.h"
#include "services/SocialManager.h"

namespace game {

/// Downloads texts, each address once a run. Whoever asks meanwhile waits for the same answer.
class RemoteManager : public Singleton<RemoteManager> {
 public:
  /// Called back at once with what is there already, or with an empty text without a network.
  void GetRemoteInfo(const std::string& uri, const Callback<const std::string&>& callback);

 private:
  Task<> Download(std::string uri);
  std::map<std::string, std::string> _downloadedUris;
  std::map<std::string, std::vector<Callback<const std::string&>>> _requestUris;
};

/// The fields of a value, by whose names JSON fills it.
template <class T>
std::vector<const FieldInfo*> RemoteFields() {
  std::vector<const FieldInfo*> fields;
  for (const FieldInfo& field : TypeOf<T>::value.fields()) fields.push_back(&field);
  return fields;
}

/// Settings that may be changed from afar: an address, and what holds until it answers. Derived classes describe the
/// fields, since T is theirs.
template <class T>
class RemoteSettingsBase : public Asset {
 public:
  std::string Uri() const { return _uri ? _uri->Link() : ""; }
  const T& DefaultValue() const { return _defaultValue.Value(); }
  /// Writes the default to the log, as the address should answer it.
  void DefaultToJSON() const { log::Info("{}", SaveText::Write(RemoteFields<T>(), &DefaultValue())); }

 protected:
  Ref<UrlConfig> _uri;
  MultiPlatformInfo<T> _defaultValue;
};

struct RemoteUtils {
  /// Calls back with the downloaded value, or with the default when the download gives nothing usable.
  template <class T>
  static void GetRemoteInfo(const RemoteSettingsBase<T>& settings, const Callback<const T&>& callback) {
    const Ref<const RemoteSettingsBase<T>> source = &settings;
    RemoteManager::Instance().GetRemoteInfo(settings.Uri(),
                                            {&RemoteManager::Instance(), [source, callback](const std::string& text) {
                                               if (source) callback(Read(text, *source));
                                             }});
  }

 private:
  template <class T>
  static T Read(const std::string& text, const RemoteSettingsBase<T>& settings) {
    if (text.empty()) return settings.DefaultValue();
    try {
      const SaveText json(text);
      T value;
      for (const FieldInfo* field : RemoteFields<T>()) json.Fill(*field, &value);
      return value;
    } catch (const std::exception& error) {
      log::Warning("{} answers nothing usable: {}", settings.Uri(), error.what());
      return settings.DefaultValue();
    }
  }
};

struct GeoDataInfo {
  VALUE(GeoDataInfo, country)
  std::string country;
  std::string ToString() const { return "Country: " + country; }
};
class LocationRemoteSettings : public RemoteSettingsBase<GeoDataInfo> {
  FIELDS(LocationRemoteSettings, Asset, _uri, _defaultValue)
};

/// Countries in which the player's privacy has laws of its own.
class CountriesSettings : public Asset {
  FIELDS(CountriesSettings, Asset, _countriesWithPrivacy)
 public:
  bool ContainsCountry(const std::string& country) const {
    return std::find(_countriesWithPrivacy.begin(), _countriesWithPrivacy.end(), country) !=
           _countriesWithPrivacy.end();
  }

 private:
  std::vector<std::string> _countriesWithPrivacy;
};

}  // namespace game
