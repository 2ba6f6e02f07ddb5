#include "core/utils/Base64.h"

#include <openssl/evp.h>

namespace game {

std::string Base64::Encode(const Bytes& bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // it ends what it writes with a zero
  text.resize(size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes.data(), int(bytes.size()))));
  return text;
}

std::optional<Base64::Bytes> Base64::Decode(const std::string& text) {
  Bytes bytes(text.size());
  const auto* letters = reinterpret_cast<const unsigned char*>(text.data());
  const int length = text.size() % 4 == 0 ? EVP_DecodeBlock(bytes.data(), letters, int(text.size())) : -1;
  if (length < 0) return {};
  // The filling counts as bytes there.
  const size_t filling = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
  bytes.resize(size_t(length) - std::min(filling, size_t(length)));
  return bytes;
}

}  // namespace game
