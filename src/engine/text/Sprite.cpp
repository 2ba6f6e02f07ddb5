#include "engine/text/Sprite.h"

#include "engine/assets/Assets.h"
#include "engine/loop/Workers.h"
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

Pixels ShrinkTo(const glm::ivec2& size, Pixels pixels) {
  while (pixels.size.x > size.x || pixels.size.y > size.y) pixels = pixels.Halved();
  return pixels;
}

/// Nothing, with a message, when the file cannot be drawn. For any thread.
Pixels Draw(const std::filesystem::path& file, const glm::ivec2& size) {
  try {
    return file.extension() == ".svg" ? Pixels::Read(file, size) : ShrinkTo(size, Pixels::Read(file));
  } catch (const std::exception& error) {
    log::Error("{}: {}", file.string(), error.what());
    return {size, std::vector<uint8_t>(size_t(size.x) * size_t(size.y) * 4)};
  }
}

std::future<Pixels> DrawInBackground(const std::filesystem::path& file, const glm::ivec2& size) {
  return Workers::Ask([=] { return Draw(file, size); });
}

}  // namespace

Sprite::Sprite(std::filesystem::path file) : _file(std::move(file)), _isDrawing(_file.extension() == ".svg") {
  if (_isDrawing) {
    const Drawing drawing = Drawing::Read(SafeFile::Read(_file).value());
    SetSize(drawing.size);
    _border = drawing.border;
    _isSharp = !drawing.isSoft;
  } else {
    SetSize(Pixels::SizeOfPng(_file));
  }
}

void Sprite::Prepare() {
  if (!_isDrawing && _parts.empty() && !_prepared.valid()) _prepared = DrawInBackground(_file, Size());
}

void Sprite::Forget() {
  Atlas& atlas = Atlas::Pictures();
  for (const Part& part : _parts)
    if (part.version == atlas.Version()) atlas.Remove(glm::vec2(part.place.x, part.place.w));
  _parts.clear();
}

std::vector<uint8_t> Sprite::FirstBytes() const {
  return (_prepared.valid() ? _prepared.get() : Draw(_file, Size())).rgba;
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
  const int exact = int(std::ceil(std::log2(wanted) * kStepsPerOctave - 0.01f));
  // What cannot be drawn in any size is halved while nobody sees the difference.
  const int halved = std::min(int(std::ceil(float(exact) / kStepsPerOctave)), 0) * int(kStepsPerOctave);
  const int step = _isSharp ? exact : _isDrawing ? 0 : halved;
  std::erase_if(_parts, [&](const Part& part) { return part.version != atlas.Version(); });
  for (const Part& part : _parts)
    if (part.step == step || (part.step > step && !_isSharp)) return part.place;

  const glm::ivec2 size = glm::ceil(own * std::exp2(float(step) / kStepsPerOctave));
  const auto drawSoon = [&] {
    if (!_prepared.valid()) return DrawInBackground(_file, size);
    return Workers::Ask([=, whole = std::move(_prepared)]() mutable { return ShrinkTo(size, whole.get()); });
  };
  // What is seen already must not vanish for a moment, only because it grows.
  const glm::vec2 corner = _parts.empty() ? atlas.Add(size, drawSoon()) : atlas.Add(size, Draw(_file, size).rgba);
  const glm::vec2 end = corner + glm::vec2(size);
  return _parts.emplace_back(Part{step, atlas.Version(), {corner.x, end.y, end.x, corner.y}}).place;
}

}  // namespace engine
