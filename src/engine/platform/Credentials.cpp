#include "engine/platform/Credentials.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/platform/Folders.h"
#include "engine/platform/Log.h"
#include "engine/platform/SafeFile.h"

namespace engine {
namespace {

constexpr size_t kKeySize = 32, kNonceSize = 12, kSealSize = 16;

unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* Bytes(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }

void Check(int result) {
  if (result != 1) throw std::runtime_error("it is damaged, or was encrypted with another key");
}

std::string Chance(size_t size) {
  std::string bytes(size, '\0');
  if (RAND_bytes(Bytes(bytes), int(size)) != 1) throw std::runtime_error("there is no source of chance for a key");
  return bytes;
}

std::string Key() {
  const std::filesystem::path file = Folders::Data() / "credentials.key";
  std::string key = SafeFile::Read(file).value_or("");
  if (key.size() == kKeySize) return key;
  key = Chance(kKeySize);
  SafeFile::Write(file, key);
  return key;
}

std::filesystem::path FileOf(const std::string& name) { return Folders::Settings() / (name + ".secret"); }

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

/// The name is sealed with the secret, so that none passes for another.
Context Begin(bool encrypts, const std::string& nonce, const std::string& name) {
  Context context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  const std::string key = Key();
  int length = 0;
  Check(EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(nonce), encrypts));
  Check(EVP_CipherUpdate(context.get(), nullptr, &length, Bytes(name), int(name.size())));
  return context;
}

std::string Decrypt(const std::string& name, const std::string& kept) {
  if (kept.size() < kNonceSize + kSealSize) Check(0);
  const Context context = Begin(false, kept.substr(0, kNonceSize), name);
  std::string seal = kept.substr(kept.size() - kSealSize);
  std::string secret = kept.substr(kNonceSize, kept.size() - kNonceSize - kSealSize);
  int length = 0;
  Check(EVP_CipherUpdate(context.get(), Bytes(secret), &length, Bytes(secret), int(secret.size())));
  Check(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, kSealSize, seal.data()));
  Check(EVP_CipherFinal_ex(context.get(), Bytes(secret) + length, &length));
  return secret;
}

}  // namespace

std::string Credentials::Read(const std::string& name) {
  try {
    const std::optional<std::string> kept = SafeFile::Read(FileOf(name));
    return kept ? Decrypt(name, *kept) : "";
  } catch (const std::exception& error) {
    log::Error("The secret {} cannot be read: {}", name, error.what());
    return "";
  }
}

void Credentials::Write(const std::string& name, const std::string& secret) {
  const std::string nonce = Chance(kNonceSize);
  const Context context = Begin(true, nonce, name);
  std::string encrypted(secret.size(), '\0'), seal(kSealSize, '\0');
  int length = 0;
  Check(EVP_CipherUpdate(context.get(), Bytes(encrypted), &length, Bytes(secret), int(secret.size())));
  Check(EVP_CipherFinal_ex(context.get(), Bytes(encrypted) + length, &length));
  Check(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, kSealSize, seal.data()));
  SafeFile::Write(FileOf(name), nonce + encrypted + seal);
}

void Credentials::Delete(const std::string& name) { std::filesystem::remove(FileOf(name)); }

}  // namespace engine
