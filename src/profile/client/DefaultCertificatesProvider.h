#pragma once
#include "engine/assets/Assets.h"
#include "profile/client/ClientConfig.h"

namespace game {

struct Certificates {
  VALUE(Certificates, rootCertificate, certificate, certificateKey)
  Ref<CertificateAsset> rootCertificate;
  Ref<CertificateAsset> certificate;
  Ref<CertificateKeyAsset> certificateKey;
};

/// The certificates that a new configuration of the profile client begins with.
class DefaultCertificatesProvider : public Asset {
  FIELDS(DefaultCertificatesProvider, Asset, _development, _release)
 public:
  static DefaultCertificatesProvider& Instance() {
    return Assets::Load<DefaultCertificatesProvider>("configs/profile/DefaultCertificatesProvider");
  }
  Certificates Development() const { return _development; }
  Certificates Release() const { return _release; }

 private:
  Certificates _development;
  Certificates _release;
};

}  // namespace game
