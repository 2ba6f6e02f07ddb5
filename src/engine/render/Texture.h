#pragma once
#include "engine/assets/Asset.h"
#include "engine/render/Pixels.h"

namespace engine {

/// An image that shaders read: a sprite, or one made by code.
class Texture : public Asset {
  FIELDS(Texture, Asset)
 public:
  enum class Format : uint8_t { Color, Alpha };  // 4 bytes or 1 byte a pixel

  Texture() = default;
  /// Holds anything until its parts are set.
  Texture(const glm::ivec2& size, Format format) : _size(size), _format(format) {}
  explicit Texture(Pixels pixels);
  ~Texture() override;
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  const glm::ivec2& Size() const { return _size; }
  /// Replaces a part; `bytes` holds its rows from the top.
  void SetPart(const glm::ivec2& corner, const glm::ivec2& size, std::span<const uint8_t> bytes);
  /// Takes the pixels of a smaller one, at the same places.
  void TakeOver(const Texture& smaller);
  /// For the shader that reads from this unit.
  void Bind(int unit) const;

  /// A single white pixel: what a shader reads where a material has no texture.
  static const Texture& White();

 protected:
  void SetSize(const glm::ivec2& size) { _size = size; }
  /// What it shows at first, asked for when first used.
  virtual std::vector<uint8_t> FirstBytes() const { return {}; }

 private:
  void Upload() const;

  glm::ivec2 _size{1, 1};
  Format _format = Format::Color;
  mutable std::vector<uint8_t> _waiting;  // until the first use
  mutable uint32_t _texture = 0;
};

}  // namespace engine
