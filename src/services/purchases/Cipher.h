#pragma once
#include "core/utils/Base64.h"
#include "engine/assets/Asset.h"

namespace game {

/// What texts are encrypted with. There is none by default.
class CipherConfig : public Asset {
  FIELDS(CipherConfig, Asset, CryptoPassword, Salt)
 public:
  std::string CryptoPassword;
  std::string Salt;  // exactly 8 letters
};

/// Makes texts unreadable and readable again. The same text always gives the same result.
struct Cipher {
  using Bytes = Base64::Bytes;

  /// In Base64; none for none.
  static std::optional<std::string> Encrypt(const std::optional<std::string>& plainText);
  /// Throws when the text is not one of ours, or the password is another one.
  static std::optional<std::string> Decrypt(const std::optional<std::string>& encryptedText);
  static Bytes Encrypt(const Bytes& bytes, const Bytes& passwordBytes);
  static Bytes Decrypt(const Bytes& bytes, const Bytes& passwordBytes);
};

}  // namespace game
