#include "engine/render/Texture.h"

#include <epoxy/gl.h>

#include "engine/loop/LongFrames.h"

namespace engine {

REGISTER(Texture)

Texture::Texture(Pixels pixels) : _size(pixels.size), _waiting(std::move(pixels.rgba)) {}

Texture::~Texture() {
  if (_texture) glDeleteTextures(1, &_texture);
}

void Texture::Upload() const {
  const LongFrames::Watch watch("giving a texture to the GPU", Path());
  glGenTextures(1, &_texture);
  glBindTexture(GL_TEXTURE_2D, _texture);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  const bool color = _format == Format::Color;
  if (_waiting.empty()) _waiting = FirstBytes();
  glTexImage2D(GL_TEXTURE_2D, 0, color ? GL_RGBA8 : GL_R8, _size.x, _size.y, 0, color ? GL_RGBA : GL_RED,
               GL_UNSIGNED_BYTE, _waiting.empty() ? nullptr : _waiting.data());
  for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
  _waiting = std::vector<uint8_t>();  // `{}` would keep the memory
}

void Texture::Bind(int unit) const {
  glActiveTexture(GLenum(GL_TEXTURE0 + unit));
  if (_texture)
    glBindTexture(GL_TEXTURE_2D, _texture);
  else
    Upload();
}

void Texture::SetPart(const glm::ivec2& corner, const glm::ivec2& size, std::span<const uint8_t> bytes) {
  const size_t pixel = _format == Format::Color ? 4 : 1;
  if (corner.x < 0 || corner.y < 0 || corner.x + size.x > _size.x || corner.y + size.y > _size.y ||
      bytes.size() != size_t(size.x) * size_t(size.y) * pixel)
    throw std::out_of_range("the part does not fit into the texture");
  if (size.x == 0 || size.y == 0) return;
  Bind(0);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, size.x, size.y, pixel == 4 ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE,
                  bytes.data());
}

void Texture::TakeOver(const Texture& smaller) {
  smaller.Bind(0);
  Bind(0);
  GLint used = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &used);
  GLuint frame = 0;
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, smaller._texture, 0);
  glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, smaller._size.x, smaller._size.y);
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(used));
  glDeleteFramebuffers(1, &frame);
}

const Texture& Texture::White() {
  static const Texture& white = Lasting(*new Texture(Pixels{{1, 1}, {255, 255, 255, 255}}));
  return white;
}

}  // namespace engine
