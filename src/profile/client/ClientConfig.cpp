#include "profile/client/ClientConfig.h"

#include "profile/client/DefaultCertificatesProvider.h"

namespace game {

REGISTER(StringDataAsset)
REGISTER(CertificateAsset)
REGISTER(CertificateKeyAsset)
REGISTER(ClientConfigProvider)
REGISTER(DefaultCertificatesProvider)

ClientConfig ClientConfigProvider::ToConfig(const SerializedConfig& config) {
  ClientConfig made{.url = config.url, .useSslConnection = config.useSslConnection};
  if (!made.useSslConnection) return made;
  const auto text = [](const StringDataAsset* asset) { return asset ? asset->Data() : ""; };
  made.rootCertificate = text(config.rootCertificate);
  made.certificate = text(config.certificate);
  made.certificateKey = text(config.certificateKey);
  return made;
}

}  // namespace game
