#include "engine/text/DistanceField.h"

namespace engine {
namespace {

constexpr float kFar = 1e12f;

/// Squared distances along one line, from those that a pass across it has found: the lower envelope of parabolas.
void TransformLine(std::span<const float> from, std::span<float> to, std::span<int> places, std::span<float> borders) {
  const int count = int(from.size());
  int last = 0;
  places[0] = 0;
  borders[0] = -kFar;
  borders[1] = kFar;
  const auto meet = [&](int a, int b) {
    return ((from[size_t(b)] + float(b) * float(b)) - (from[size_t(a)] + float(a) * float(a))) / float(2 * (b - a));
  };
  for (int i = 1; i < count; ++i) {
    float at = meet(places[size_t(last)], i);
    while (at <= borders[size_t(last)]) at = meet(places[size_t(--last)], i);
    places[size_t(++last)] = i;
    borders[size_t(last)] = at;
    borders[size_t(last) + 1] = kFar;
  }
  for (int i = 0, part = 0; i < count; ++i) {
    while (borders[size_t(part) + 1] < float(i)) ++part;
    const auto away = float(i - places[size_t(part)]);
    to[size_t(i)] = away * away + from[size_t(places[size_t(part)])];
  }
}

/// Squared distance from each pixel to the nearest one that is covered (or, turned round, free).
std::vector<float> Distances(const glm::ivec2& size, std::span<const uint8_t> picture, bool toCovered) {
  std::vector<float> field(picture.size());
  for (size_t i = 0; i < picture.size(); ++i) field[i] = (picture[i] > 127) == toCovered ? 0 : kFar;
  const auto length = size_t(std::max(size.x, size.y));
  std::vector<float> line(length), result(length), borders(length + 1);
  std::vector<int> places(length);
  const auto pass = [&](int lines, int pixels, size_t lineStep, size_t step) {
    for (int l = 0; l < lines; ++l) {
      float* at = field.data() + size_t(l) * lineStep;
      for (int i = 0; i < pixels; ++i) line[size_t(i)] = at[size_t(i) * step];
      TransformLine({line.data(), size_t(pixels)}, {result.data(), size_t(pixels)}, places, borders);
      for (int i = 0; i < pixels; ++i) at[size_t(i) * step] = result[size_t(i)];
    }
  };
  pass(size.x, size.y, 1, size_t(size.x));
  pass(size.y, size.x, size_t(size.x), 1);
  return field;
}

}  // namespace

DistanceField DistanceField::Of(const glm::ivec2& pictureSize, std::span<const uint8_t> picture, float reach) {
  const std::vector<float> outside = Distances(pictureSize, picture, true);
  const std::vector<float> inside = Distances(pictureSize, picture, false);
  DistanceField field{pictureSize / 2, {}};
  for (int y = 0; y < field.size.y; ++y)
    for (int x = 0; x < field.size.x; ++x) {
      float away = 0;
      for (const int i : {0, 1, pictureSize.x, pictureSize.x + 1}) {
        const auto at = size_t(y * 2 * pictureSize.x + x * 2 + i);
        away += outside[at] > 0 ? std::sqrt(outside[at]) - 0.5f : 0.5f - std::sqrt(inside[at]);
      }
      away /= 4 * 2;  // the mean of four, in pixels of the field
      field.bytes.push_back(uint8_t(std::lround(std::clamp(0.5f - away / (2 * reach), 0.f, 1.f) * 255)));
    }
  return field;
}

}  // namespace engine
