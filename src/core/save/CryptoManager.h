#pragma once
#include "core/lifecycle/Singleton.h"
#include "engine/assets/Asset.h"

namespace game {

/// The key of encrypted streams: 32 bytes as Base64. There is none by default.
class CryptoConfig : public Asset {
  FIELDS(CryptoConfig, Asset, StreamKey)
 public:
  std::string StreamKey;
};

/// Encrypts what is written to a stream, with AES in blocks that depend on one another. Save files are not encrypted.
class CryptoManager : public Singleton<CryptoManager> {
 public:
  static constexpr int KeySize = 256, IvSize = 16;

  /// Everything written to the result reaches `output` in encrypted form; what is left, when the result ends.
  std::unique_ptr<std::ostream> CreateEncryptionStream(std::ostream& output) const;
  /// Throws when the input is no such stream.
  std::unique_ptr<std::istream> CreateDecryptionStream(std::istream& input) const;

  /// Without a configured key it refuses to work.
  void Initialize() override;

 private:
  std::vector<unsigned char> _key;
};

}  // namespace game
