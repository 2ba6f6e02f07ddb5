/*
 * Makes framebuffers to draw into and moves their pictures on: to another target, to the window or
 * to memory. Colours lie in a texture, or in a renderbuffer when there are several samples; such a
 * picture goes through `CopyTo` into a target without samples before a shader can read it. `Use`
 * directs drawing here and `UseWindow` directs it back. Most methods leave their own framebuffer
 * bound, so choose the target again before drawing.
 */
#include "engine/render/gpu/Target.h"

#include <epoxy/gl.h>

#include "engine/render/gpu/State.h"

namespace engine::gpu {
namespace {

/// Drivers that show windows through a buffer of their own do not call it 0.
uint32_t WindowFrame() {
  // Asked only once, at the first call, and remembered. That call must happen while the window's
  // framebuffer is bound.
  static const uint32_t frame = [] {
    GLint bound = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
    return uint32_t(bound);
  }();
  return frame;
}

void Allocate(uint32_t buffer, GLenum format, const glm::ivec2& size, int samples) {
  glBindRenderbuffer(GL_RENDERBUFFER, buffer);
  if (samples > 0)
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
  else
    glRenderbufferStorage(GL_RENDERBUFFER, format, size.x, size.y);
}

}  // namespace

// A size of zero or less becomes one pixel, since storage cannot be empty. `samples` is a wish:
// with 8 asked for and a limit of 4, `Samples` gives 4.
Target::Target(const glm::ivec2& size, Kind kind, int samples) : _size(glm::max(size, glm::ivec2(1))) {
  // Called for its side effect: the window's framebuffer has to be noted before this constructor
  // binds its own.
  WindowFrame();
  GLint most = 0;
  glGetIntegerv(GL_MAX_SAMPLES, &most);
  _samples = std::min(samples, int(most));
  glGenFramebuffers(1, &_frame);
  glBindFramebuffer(GL_FRAMEBUFFER, _frame);
  if (kind == Kind::Shadow) {
    MakeTexture(GL_DEPTH_COMPONENT24);
    // The sampler then returns the result of comparing a depth with the stored one, not the depth
    // itself. With the linear filter, neighbouring results may be blended, which softens a
    // shadow's border.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _texture, 0);
    const GLenum none = GL_NONE;
    // There is no colour attachment, so drawing and reading colours are both switched off.
    glDrawBuffers(1, &none);
    glReadBuffer(GL_NONE);
  } else {
    if (_samples > 0) {
      glGenRenderbuffers(1, &_color);
      Allocate(_color, GL_RGBA8, _size, _samples);
      glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _color);
    } else {
      MakeTexture(GL_RGBA8);
      glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture, 0);
    }
  }
  // A flat target gets no depth buffer. This one has the same number of samples as the colours,
  // without which the framebuffer would be incomplete.
  if (kind == Kind::Color) {
    glGenRenderbuffers(1, &_depth);
    Allocate(_depth, GL_DEPTH24_STENCIL8, _size, _samples);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _depth);
  }
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    throw std::runtime_error(fmt::format("the GPU gives no picture of {} x {} pixels", _size.x, _size.y));
}

void Target::MakeTexture(uint32_t format) {
  glGenTextures(1, &_texture);
  glBindTexture(GL_TEXTURE_2D, _texture);
  // The storage is fixed in size and has one level, so the filters below must not ask for mipmaps.
  glTexStorage2D(GL_TEXTURE_2D, 1, format, _size.x, _size.y);
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
  for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
}

// Names that were never made are still 0, which OpenGL ignores when deleting.
Target::~Target() {
  glDeleteFramebuffers(1, &_frame);
  glDeleteRenderbuffers(1, &_color);
  glDeleteRenderbuffers(1, &_depth);
  glDeleteTextures(1, &_texture);
}

void Target::Use() const {
  glBindFramebuffer(GL_FRAMEBUFFER, _frame);
  SetViewport({0, 0}, _size);
}

void Target::CopyTo(const Target& other) const {
  // A blit is clipped by the scissor rectangle, which may still be that of another viewport.
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, _frame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other._frame);
  // Chips that draw in tiles need not keep what nobody reads again.
  const std::array<GLenum, 2> parts{GL_DEPTH_STENCIL_ATTACHMENT, GL_COLOR_ATTACHMENT0};
  // Depths go before the copy, as only colours are copied; colours can go only after it.
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, parts.data());
  glBlitFramebuffer(0, 0, _size.x, _size.y, 0, 0, _size.x, _size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 2, parts.data());
}

// Stretches the picture when the sizes differ: 960 x 540 shown at 1920 x 1080 is filtered
// linearly, while equal sizes are copied pixel for pixel. OpenGL ES refuses to stretch a picture
// with several samples, so resolve it with `CopyTo` first.
void Target::Show(const glm::ivec2& corner, const glm::ivec2& size) const {
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, _frame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, WindowFrame());
  glBlitFramebuffer(0, 0, _size.x, _size.y, corner.x, corner.y, corner.x + size.x, corner.y + size.y,
                    GL_COLOR_BUFFER_BIT, size == _size ? GL_NEAREST : GL_LINEAR);
  // The blit needed separate bindings for reading and drawing; both point to the window from here
  // on.
  glBindFramebuffer(GL_FRAMEBUFFER, WindowFrame());
}

void Target::Read(std::vector<uint8_t>& rgba) const {
  // For 640 x 480 pixels these are 1,228,800 bytes. The product is formed in size_t so that large
  // pictures do not overflow an int.
  rgba.resize(size_t(_size.x) * size_t(_size.y) * 4);
  glBindFramebuffer(GL_FRAMEBUFFER, _frame);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, _size.x, _size.y, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
}

void Target::BindTexture(int unit) const {
  glActiveTexture(GLenum(GL_TEXTURE0 + unit));
  glBindTexture(GL_TEXTURE_2D, _texture);
}

void Target::UseWindow(const glm::ivec2& size) {
  glBindFramebuffer(GL_FRAMEBUFFER, WindowFrame());
  SetViewport({0, 0}, size);
}

}  // namespace engine::gpu
