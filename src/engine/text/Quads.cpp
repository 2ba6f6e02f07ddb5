#include "engine/text/Quads.h"

#include "engine/render/gpu/Program.h"
#include "engine/render/gpu/State.h"
#include "engine/render/gpu/VertexBuffer.h"
#include "engine/text/Atlas.h"
#include "engine/text/QuadShader.h"

namespace engine {
namespace {

using gpu::Attribute;
// The GPU reads quads as they are; the shader's inputs follow the members in pairs.
static_assert(std::is_trivially_copyable_v<Quad> && sizeof(Quad) == 124 && offsetof(Quad, colors) == 72 &&
              offsetof(Quad, radius) == 92 && offsetof(Quad, shape) == 120);

struct Shader {
  gpu::Program program;
  int view = program.Find("view");

  explicit Shader(std::string_view shape)
      : program("quads", sources::kQuadVertex, sources::kQuadFragment, fmt::format("#define {}\n", shape)) {
    program.Use();
    gpu::Program::Set(program.Find("atlas"), shape == "GLYPH" ? kGlyphs : kPictures);
  }
  static constexpr int kPictures = 0, kGlyphs = 1;
};

/// One for each shape: a processor that draws in place of a graphics card works out all branches of a shader.
const Shader& ShaderOf(Quad::Shape shape) {
  static const auto& shaders =
      *new std::array{Shader("PICTURE"), Shader("GLYPH"), Shader("BOX"), Shader("HOLE"), Shader("CUT")};
  return shaders[size_t(shape)];
}

}  // namespace

ByteColor::ByteColor(const Color& color) {
  const uint32_t packed = gpu::PackColor(color);
  std::memcpy(this, &packed, sizeof(packed));
}

void Quad::CutTo(const Rect& rect) {
  const glm::vec2 min = center - half, size = half * 2.f;
  if (size.x <= 0 || size.y <= 0) return;
  const glm::vec2 low = glm::clamp((rect.Min() - min) / size, 0.f, 1.f);
  const glm::vec2 high = glm::max(glm::clamp((rect.Max() - min) / size, 0.f, 1.f), low);
  const glm::vec2 from(part), to(part.z, part.w);
  part = {glm::mix(from, to, low), glm::mix(from, to, high)};
  SetRect(Rect::Between(min + low * size, min + high * size));
}

void Quad::CutOutOf(const Rect& rect) {
  const glm::vec2 from(part), perUnit = (glm::vec2(part.z, part.w) - from) / (half * 2.f), min = center - half;
  part = {from + (rect.Min() - min) * perUnit, from + (rect.Max() - min) * perUnit};
  // Where the picture is: it has no need of the lengths.
  const glm::vec2 place = center - rect.Center();
  std::tie(radius, border, soft, grow) = std::tuple(place.x, place.y, half.x, half.y);
  SetRect(rect);
  shape = Shape::Cut;
}

QuadBatch::QuadBatch() = default;
QuadBatch::~QuadBatch() = default;

void QuadBatch::Set(std::span<const Quad> quads) {
  _shapes.clear();
  for (const Quad& quad : quads) _shapes.push_back(quad.shape);
  if (quads.empty()) return;
  if (!_buffer)
    _buffer = std::make_unique<gpu::VertexBuffer>(
        std::initializer_list<Attribute>{},
        std::initializer_list<Attribute>{Attribute::Float4, Attribute::Float4, Attribute::Float2, Attribute::Float4,
                                         Attribute::Float4, Attribute::Bytes, Attribute::Bytes, Attribute::Bytes,
                                         Attribute::Bytes, Attribute::Bytes, Attribute::Float4, Attribute::Float3,
                                         Attribute::Indices});
  _buffer->SetInstances(std::as_bytes(quads));
}

void QuadBatch::Draw(const glm::mat4& view, size_t first, size_t count) const {
  if (!count) return;
  gpu::State{.mixing = gpu::Mixing::Over, .faces = gpu::Faces::Both, .testsDepth = false, .writesDepth = false}.Use();
  Atlas::Pictures().GetTexture().Bind(Shader::kPictures);
  Atlas::Glyphs().GetTexture().Bind(Shader::kGlyphs);
  for (size_t end = first + count, next = first; first < end; first = next) {
    const Shader& shader = ShaderOf(_shapes[first]);
    while (next < end && _shapes[next] == _shapes[first]) ++next;
    shader.program.Use();
    gpu::Program::Set(shader.view, view);
    _buffer->DrawQuads(first, next - first);
  }
}

}  // namespace engine
