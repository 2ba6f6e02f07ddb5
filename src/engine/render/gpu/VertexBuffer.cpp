/*
 * Keeps vertices, instances and indices in GPU buffers and describes their layout to the shader
 * through one vertex array. The attribute lists given to the constructor determine strides,
 * offsets and locations, so the bytes passed in must be packed in just that order without gaps.
 * Each setter makes its buffer when first called; the attributes of a stream are described at the
 * same moment. Data must be set before the draw call that reads it.
 */
#include "engine/render/gpu/VertexBuffer.h"

#include <epoxy/gl.h>

namespace engine::gpu {
namespace {

struct Format {
  GLint components;
  GLenum type;
  GLboolean normalized;
  size_t bytes;
};

// Indexed by the value of `Attribute`, so both must keep the same order and length.
constexpr std::array<Format, 7> kFormats{{{1, GL_FLOAT, GL_FALSE, 4},
                                          {2, GL_FLOAT, GL_FALSE, 8},
                                          {3, GL_FLOAT, GL_FALSE, 12},
                                          {4, GL_FLOAT, GL_FALSE, 16},
                                          {4, GL_UNSIGNED_BYTE, GL_TRUE, 4},
                                          {4, GL_UNSIGNED_BYTE, GL_FALSE, 4},
                                          {4, GL_INT_2_10_10_10_REV, GL_TRUE, 4}}};

const Format& FormatOf(Attribute attribute) { return kFormats[size_t(attribute)]; }

size_t Stride(const std::vector<Attribute>& attributes) {
  size_t stride = 0;
  for (const Attribute one : attributes) stride += FormatOf(one).bytes;
  return stride;
}

}  // namespace

// Scales each part to -511 to 511 and keeps its lowest 10 bits, x lowest. 1 becomes 511.5, cut to
// 511; -1 becomes -511, stored as 513 in two's complement. The half takes the sign of the value
// because the cast cuts towards zero.
uint32_t PackNormal(const glm::vec3& normal) {
  // Rounding by a cast: a new level packs a hundred thousand vertices in one frame.
  const auto part = [](float value) {
    return uint32_t(int32_t(std::clamp(value, -1.f, 1.f) * 511.f + std::copysign(0.5f, value))) & 0x3ffu;
  };
  return part(normal.x) | part(normal.y) << 10 | part(normal.z) << 20;
}

uint32_t PackColor(const glm::vec4& color) {
  uint32_t packed = 0;
  for (int i = 0; i < 4; ++i) packed |= uint32_t(std::clamp(color[i], 0.f, 1.f) * 255.f + 0.5f) << (8 * i);
  return packed;
}

VertexBuffer::VertexBuffer(std::initializer_list<Attribute> vertex, std::initializer_list<Attribute> instance)
    : _vertex(vertex), _instance(instance) {
  glGenVertexArrays(1, &_array);
}

VertexBuffer::~VertexBuffer() {
  glDeleteVertexArrays(1, &_array);
  for (const uint32_t buffer : {_vertices.buffer, _instances.buffer, _indices}) glDeleteBuffers(1, &buffer);
}

// Describes the buffer that is bound to GL_ARRAY_BUFFER at this moment, within the vertex array
// that is bound, so bind both first. A divisor of 1 moves on once per instance, 0 once per vertex.
void VertexBuffer::Point(size_t location, const std::vector<Attribute>& attributes, uint32_t divisor,
                         size_t offset) const {
  const auto stride = GLsizei(Stride(attributes));
  for (const Attribute attribute : attributes) {
    const Format& format = FormatOf(attribute);
    const auto at = GLuint(location++);
    const void* place = reinterpret_cast<const void*>(offset);
    glEnableVertexAttribArray(at);
    // Whole numbers need the other call; this one would turn them into floats, which an integer
    // input of a shader cannot read.
    if (attribute == Attribute::Indices)
      glVertexAttribIPointer(at, format.components, format.type, stride, place);
    else
      glVertexAttribPointer(at, format.components, format.type, format.normalized, stride, place);
    glVertexAttribDivisor(at, divisor);
    offset += format.bytes;
  }
}

void VertexBuffer::Write(Stream& stream, std::span<const std::byte> data, bool changesOften) {
  const bool isNew = !stream.buffer;
  if (isNew) glGenBuffers(1, &stream.buffer);
  glBindBuffer(GL_ARRAY_BUFFER, stream.buffer);
  if (data.size() > stream.room || !changesOften) {
    // Streams that change often get twice the room: 1000 bytes reserve 2000, and later writes up
    // to that size keep the room as it is.
    stream.room = changesOften ? data.size() * 2 : data.size();
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(stream.room), nullptr, changesOften ? GL_STREAM_DRAW : GL_STATIC_DRAW);
  } else {
    // A fresh store: the GPU may still read what the last frame wrote.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(stream.room), nullptr, GL_STREAM_DRAW);
  }
  glBufferSubData(GL_ARRAY_BUFFER, 0, GLsizeiptr(data.size()), data.data());
  // The vertex array remembers the buffer's name, not its store, so later stores need no new
  // description.
  if (!isNew) return;
  const bool perInstance = &stream == &_instances;
  glBindVertexArray(_array);
  Point(perInstance ? _vertex.size() : 0, perInstance ? _instance : _vertex, perInstance ? 1 : 0, 0);
}

void VertexBuffer::SetVertices(std::span<const std::byte> data, bool changesOften) {
  Write(_vertices, data, changesOften);
}
void VertexBuffer::SetInstances(std::span<const std::byte> data) { Write(_instances, data, true); }

void VertexBuffer::SetIndices(std::span<const uint32_t> indices) {
  // The index buffer's binding belongs to the vertex array, so that array must be bound first, or
  // another one would receive these indices.
  glBindVertexArray(_array);
  if (!_indices) glGenBuffers(1, &_indices);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
  // Indices up to 65535 fit in two bytes and halve the memory. One larger index makes all of them
  // wide.
  _wide = std::any_of(indices.begin(), indices.end(), [](uint32_t index) { return index > 0xffff; });
  if (_wide) {
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size_bytes()), indices.data(), GL_STATIC_DRAW);
  } else {
    const std::vector<uint16_t> narrow(indices.begin(), indices.end());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(narrow.size() * 2), narrow.data(), GL_STATIC_DRAW);
  }
}

// Both numbers count indices, not triangles. Starting at 300 means byte 600 with narrow indices
// and byte 1200 with wide ones.
void VertexBuffer::Draw(size_t first, size_t count) const {
  glBindVertexArray(_array);
  const size_t bytes = _wide ? 4 : 2;
  glDrawElements(GL_TRIANGLES, GLsizei(count), _wide ? GL_UNSIGNED_INT : GL_UNSIGNED_SHORT,
                 reinterpret_cast<const void*>(first * bytes));
}

void VertexBuffer::DrawQuads(size_t firstInstance, size_t instances) const {
  if (!instances) return;
  glBindVertexArray(_array);
  // OpenGL ES has no first instance: the attributes begin there instead.
  glBindBuffer(GL_ARRAY_BUFFER, _instances.buffer);
  // With a stride of 20 bytes, instance 3 begins at byte 60. The offset stays in the vertex array,
  // so it is set again at each call, even for 0.
  Point(_vertex.size(), _instance, 1, firstInstance * Stride(_instance));
  glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(instances));
}

}  // namespace engine::gpu
