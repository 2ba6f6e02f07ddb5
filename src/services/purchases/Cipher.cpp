/*
 * Encrypts bytes with AES-256 in CBC mode, with Base64 around it for texts, and reverses both.
 * Password hashes the configured password, and Run derives the key and the initialization vector
 * from that hash and the salt, then works in either direction. After a change of password or salt,
 * texts encrypted earlier can no longer be read. Failures are thrown as exceptions.
 */
#include "services/purchases/Cipher.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

#include "core/config/GameConfigsProvider.h"

namespace game {

REGISTER(CipherConfig)

namespace {

// AES-256 takes a key of 32 bytes, and CBC a vector of one 16-byte block. Another iteration count
// gives another key, and old texts become unreadable.
constexpr int kIterations = 1000, kKeySize = 32, kIvSize = 16;
constexpr size_t kSaltSize = 8;

const CipherConfig& Config() {
  const auto* config = GameConfigsProvider::Instance().GetConfig<CipherConfig>();
  // The size is counted in bytes, so a letter outside ASCII takes up more than one of the 8 in
  // UTF-8.
  if (!config || config->CryptoPassword.empty() || config->Salt.size() != kSaltSize)
    throw std::runtime_error("no password and salt of 8 letters are configured for texts");
  return *config;
}

Cipher::Bytes Password() {
  const std::string& password = Config().CryptoPassword;
  Cipher::Bytes hash(SHA256_DIGEST_LENGTH);
  ::SHA256(reinterpret_cast<const unsigned char*>(password.data()), password.size(), hash.data());
  return hash;
}

Cipher::Bytes Run(bool encrypts, const Cipher::Bytes& bytes, const Cipher::Bytes& password) {
  const std::string& salt = Config().Salt;
  // One derivation fills all 48 bytes: the first 32 are the key, the last 16 the vector.
  std::array<unsigned char, kKeySize + kIvSize> derived;
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                &EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes, so 16 plain bytes become 32; the extra block leaves room for it.
  Cipher::Bytes result(bytes.size() + EVP_MAX_BLOCK_LENGTH);
  int length = 0, rest = 0;
  // Each step runs only if the one before succeeded, so the context is tested before its first
  // use.
  const bool isDone = PKCS5_PBKDF2_HMAC(reinterpret_cast<const char*>(password.data()), int(password.size()),
                                        reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()),
                                        kIterations, EVP_sha1(), int(derived.size()), derived.data()) == 1 &&
                      context &&
                      EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, derived.data(),
                                        derived.data() + kKeySize, encrypts) == 1 &&
                      EVP_CipherUpdate(context.get(), result.data(), &length, bytes.data(), int(bytes.size())) == 1 &&
                      EVP_CipherFinal_ex(context.get(), result.data() + length, &rest) == 1;
  if (!isDone) throw std::runtime_error("the text is damaged, or encrypted with another password");
  // Both calls write output: for 20 plain bytes, the update gives 16 and the final step 16 more,
  // 32 in all.
  result.resize(size_t(length + rest));
  return result;
}

}  // namespace

// Uses the password bytes as given, while the text versions pass the SHA-256 hash; to read their
// output with the byte version, pass that hash.
Cipher::Bytes Cipher::Encrypt(const Bytes& bytes, const Bytes& passwordBytes) {
  return Run(true, bytes, passwordBytes);
}
Cipher::Bytes Cipher::Decrypt(const Bytes& bytes, const Bytes& passwordBytes) {
  return Run(false, bytes, passwordBytes);
}

std::optional<std::string> Cipher::Encrypt(const std::optional<std::string>& plainText) {
  if (!plainText) return {};
  return Base64::Encode(Encrypt(Bytes(plainText->begin(), plainText->end()), Password()));
}

std::optional<std::string> Cipher::Decrypt(const std::optional<std::string>& encryptedText) {
  if (!encryptedText) return {};
  const std::optional<Bytes> bytes = Base64::Decode(*encryptedText);
  if (!bytes) throw std::runtime_error("the text is no Base64");
  const Bytes plain = Decrypt(*bytes, Password());
  return std::string(plain.begin(), plain.end());
}

}  // namespace game
