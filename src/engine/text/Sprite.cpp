#include "engine/text/Sprite.h"

#include "engine/assets/Assets.h"
#include "engine/platform/Log.h"
#include "engine/platform/SafeFile.h"
#include "engine/text/Atlas.h"
#include "engine/text/Drawing.h"
#include "engine/text/Quads.h"

namespace engine {

REGISTER(Sprite)

namespace {

// Drawn anew for each quarter of an octave: at most a fifth larger than needed.
constexpr float kStepsPerOctave = 4;
constexpr float kLargest = 1024;

[[maybe_unused]] const bool loadersAdded = [] {
  const Assets::Loader load = [](const std::filesystem::path& file) -> std::unique_ptr<Asset> {
    return std::make_unique<Sprite>(file);
  };
  Assets::AddLoader(".png", load);
  Assets::AddLoader(".svg", load);
  return true;
}();

}  // namespace

Sprite::Sprite(std::filesystem::path file) : _file(std::move(file)), _isDrawing(_file.extension() == ".svg") {
  if (_isDrawing) {
    const Drawing drawing = Drawing::Read(SafeFile::Read(_file).value());
    SetSize(drawing.size);
    _border = drawing.border;
  } else {
    SetSize(Pixels::SizeOfPng(_file));
  }
}

void Sprite::Prepare() {
  if (!_isDrawing && _parts.empty() && !_prepared.valid()) _prepared = Pixels::ReadAhead(_file);
}

std::vector<uint8_t> Sprite::FirstBytes() const { return Draw(Size()).rgba; }

Pixels Sprite::Draw(const glm::ivec2& size) const {
  try {
    return _prepared.valid() ? _prepared.get() : Pixels::Read(_file, size);
  } catch (const std::exception& error) {
    log::Error("{}: {}", _file.string(), error.what());
    return {Size(), std::vector<uint8_t>(size_t(Size().x) * size_t(Size().y) * 4)};
  }
}

Quad Sprite::InRect(const Rect& rect, float scale) {
  Quad quad;
  quad.shape = Quad::Shape::Picture;
  quad.SetRect(rect);
  quad.part = PartFor(rect.Size() * scale);
  return quad;
}

const glm::vec4& Sprite::PartFor(const glm::vec2& pixels) {
  Atlas& atlas = Atlas::Pictures();
  const glm::vec2 own(Size());
  const float wanted = std::clamp(std::max(pixels.x / own.x, pixels.y / own.y), 1 / own.x, kLargest / own.x);
  const int step = _isDrawing ? int(std::ceil(std::log2(wanted) * kStepsPerOctave - 0.01f)) : 0;
  for (const Part& part : _parts)
    if (part.step == step && part.version == atlas.Version()) return part.place;

  const Pixels drawn = Draw(glm::ceil(own * std::exp2(float(step) / kStepsPerOctave)));
  const glm::vec2 corner = atlas.Add(drawn.size, drawn.rgba);
  std::erase_if(_parts, [&](const Part& part) { return part.version != atlas.Version(); });
  const glm::vec2 end = corner + glm::vec2(drawn.size);
  return _parts.emplace_back(Part{step, atlas.Version(), {corner.x, end.y, end.x, corner.y}}).place;
}

}  // namespace engine
