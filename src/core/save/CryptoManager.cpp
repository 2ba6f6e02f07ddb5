#include "core/save/CryptoManager.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <sstream>

#include "core/config/GameConfigsProvider.h"
#include "core/utils/Base64.h"

namespace game {

REGISTER(CryptoConfig)

namespace {

using Iv = std::array<unsigned char, CryptoManager::IvSize>;
using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

Context Begin(bool encrypts, const std::vector<unsigned char>& key, const Iv& iv) {
  Context context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  if (!context || EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), iv.data(), encrypts) != 1)
    throw std::runtime_error("the stream cannot be encrypted");
  return context;
}

class EncryptingBuffer : public std::streambuf {
 public:
  EncryptingBuffer(std::ostream& output, const std::vector<unsigned char>& key, const Iv& iv)
      : _output(output), _context(Begin(true, key, iv)) {}
  ~EncryptingBuffer() override {
    unsigned char rest[EVP_MAX_BLOCK_LENGTH];
    int length = 0;
    if (EVP_CipherFinal_ex(_context.get(), rest, &length) == 1)
      _output.write(reinterpret_cast<const char*>(rest), length);
  }

 protected:
  std::streamsize xsputn(const char* bytes, std::streamsize count) override {
    std::vector<unsigned char> encrypted(size_t(count) + EVP_MAX_BLOCK_LENGTH);
    int length = 0;
    if (EVP_CipherUpdate(_context.get(), encrypted.data(), &length, reinterpret_cast<const unsigned char*>(bytes),
                         int(count)) != 1)
      return 0;
    _output.write(reinterpret_cast<const char*>(encrypted.data()), length);
    return _output ? count : 0;
  }
  int_type overflow(int_type letter) override {
    const char byte = traits_type::to_char_type(letter);
    return xsputn(&byte, 1) == 1 ? letter : traits_type::eof();
  }

 private:
  std::ostream& _output;
  Context _context;
};

struct EncryptionStream : std::ostream {
  EncryptionStream(std::ostream& output, const std::vector<unsigned char>& key, const Iv& iv)
      : std::ostream(nullptr), buffer(output, key, iv) {
    rdbuf(&buffer);
  }
  EncryptingBuffer buffer;
};

}  // namespace

void CryptoManager::Initialize() {
  const auto* config = GameConfigsProvider::Instance().GetConfig<CryptoConfig>();
  std::optional<Base64::Bytes> key = config ? Base64::Decode(config->StreamKey) : std::nullopt;
  if (!key || key->size() != KeySize / 8) throw std::runtime_error("no key for encrypted streams is configured");
  _key = std::move(*key);
}

std::unique_ptr<std::ostream> CryptoManager::CreateEncryptionStream(std::ostream& output) const {
  Iv iv{};
  for (unsigned char& byte : iv)
    while (byte == 0)
      if (RAND_bytes(&byte, 1) != 1) throw std::runtime_error("there is no source of chance for the encryption");
  output.write(reinterpret_cast<const char*>(iv.data()), IvSize);
  return std::make_unique<EncryptionStream>(output, _key, iv);
}

std::unique_ptr<std::istream> CryptoManager::CreateDecryptionStream(std::istream& input) const {
  Iv iv{};
  if (!input.read(reinterpret_cast<char*>(iv.data()), IvSize))
    throw std::runtime_error("Failed to read IV from stream.");
  const std::string encrypted{std::istreambuf_iterator<char>(input), {}};
  const Context context = Begin(false, _key, iv);
  std::string plain(encrypted.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  auto* to = reinterpret_cast<unsigned char*>(plain.data());
  int length = 0, rest = 0;
  if (EVP_CipherUpdate(context.get(), to, &length, reinterpret_cast<const unsigned char*>(encrypted.data()),
                       int(encrypted.size())) != 1 ||
      EVP_CipherFinal_ex(context.get(), to + length, &rest) != 1)
    throw std::runtime_error("the stream is damaged, or encrypted with another key");
  plain.resize(size_t(length + rest));
  return std::make_unique<std::istringstream>(std::move(plain));
}

}  // namespace game
