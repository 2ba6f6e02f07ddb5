#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

namespace game {

/// Where the profile backend is, and who proves what to whom. Certificates and keys are PEM texts.
struct ClientConfig {
  std::string url = {};
  bool useSslConnection = false;
  std::string rootCertificate = {};  // trusted; counts only with a certificate of our own
  std::string certificate = {};
  std::string certificateKey = {};
};

struct IClientConfigProvider {
  virtual ~IClientConfigProvider() = default;
  virtual ClientConfig GetConfig() const = 0;
};

class StringDataAsset : public Asset {
  FIELDS(StringDataAsset, Asset, _data)
 public:
  const std::string& Data() const { return _data; }

 private:
  std::string _data;
};
class CertificateAsset : public StringDataAsset {
  FIELDS(CertificateAsset, StringDataAsset)
};
class CertificateKeyAsset : public StringDataAsset {
  FIELDS(CertificateKeyAsset, StringDataAsset)
};

struct SerializedConfig {
  VALUE(SerializedConfig, url, useSslConnection, rootCertificate, certificate, certificateKey)
  std::string url;
  bool useSslConnection = false;
  Ref<CertificateAsset> rootCertificate;
  Ref<CertificateAsset> certificate;
  Ref<CertificateKeyAsset> certificateKey;
};

class ClientConfigProvider : public Asset, public IClientConfigProvider {
  FIELDS(ClientConfigProvider, Asset, _development, _release, _forceUseReleaseSetup)
 public:
  ClientConfig GetConfig() const override { return GetReleaseConfig(); }
  ClientConfig GetReleaseConfig() const { return ToConfig(_release); }
  ClientConfig GetDevelopmentConfig() const { return ToConfig(_development); }
  /// A certificate that is missing counts as an empty one.
  static ClientConfig ToConfig(const SerializedConfig& config);

 private:
  SerializedConfig _development;
  SerializedConfig _release;
  bool _forceUseReleaseSetup = false;  // for tools that make releases
};

}  // namespace game
