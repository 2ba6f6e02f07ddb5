/*
 * Sets the fixed parts of the pipeline: blending, culling, depth, masks, the area drawn to and the
 * shared uniform block. `State::Use` sets every switch it covers instead of comparing with an
 * earlier state, so it holds whatever ran before. Clears obey the scissor rectangle, so
 * `SetViewport` must come before them.
 */
#include "engine/render/gpu/State.h"

#include <epoxy/gl.h>

namespace engine::gpu {
namespace {

void Switch(GLenum what, bool on) {
  if (on)
    glEnable(what);
  else
    glDisable(what);
}

}  // namespace

void State::Use() const {
  Switch(GL_BLEND, mixing != Mixing::Replace);
  // The source factor is one because colours are already multiplied: half opaque red (0.5, 0, 0,
  // 0.5) over white gives (1, 0.5, 0.5).
  if (mixing != Mixing::Replace) glBlendFunc(GL_ONE, mixing == Mixing::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
  Switch(GL_CULL_FACE, faces != Faces::Both);
  // The world is left-handed: seen from outside, corners run clockwise.
  glFrontFace(GL_CW);
  // OpenGL is told what to drop, not what to keep, so the two names are swapped.
  glCullFace(faces == Faces::Back ? GL_FRONT : GL_BACK);
  Switch(GL_DEPTH_TEST, testsDepth);
  glDepthFunc(GL_LEQUAL);
  glDepthMask(writesDepth ? GL_TRUE : GL_FALSE);
  const GLboolean color = writesColor ? GL_TRUE : GL_FALSE;
  glColorMask(color, color, color, color);
  glEnable(GL_SCISSOR_TEST);  // to the viewport
  glDisable(GL_STENCIL_TEST);
}

void ClearColor(const glm::vec4& color) {
  // A clear obeys the colour mask, which a state with `writesColor` off leaves closed. It stays
  // open afterwards, so call `State::Use` before the next draw.
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glClearColor(color.r, color.g, color.b, color.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

void ClearDepth() {
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void Finish() { glFinish(); }
std::string DeviceName() {
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return name ? name : "";
}
bool IsProcessor() {
  const std::string name = DeviceName();
  return name.starts_with("llvmpipe") || name.starts_with("softpipe");
}
void SetViewport(const glm::ivec2& corner, const glm::ivec2& size) {
  glViewport(corner.x, corner.y, size.x, size.y);
  glScissor(corner.x, corner.y, size.x, size.y);
}

void FillViewport() {
  // Made once and kept: the draw reads no attributes, but this keeps it from using those of
  // another vertex array.
  static const uint32_t nothing = [] {
    uint32_t array = 0;
    glGenVertexArrays(1, &array);
    return array;
  }();
  glBindVertexArray(nothing);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

SharedValues::~SharedValues() {
  if (_buffer) glDeleteBuffers(1, &_buffer);
}

void SharedValues::Set(std::span<const std::byte> data) {
  if (!_buffer) glGenBuffers(1, &_buffer);
  // This also binds the buffer to the general target, which is why the upload below reaches it.
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, _buffer);
  glBufferData(GL_UNIFORM_BUFFER, GLsizeiptr(data.size()), data.data(), GL_STREAM_DRAW);
}

}  // namespace engine::gpu
