#include "engine/text/DistanceField.h"

#include <numbers>

namespace engine {
namespace {

/// From a pixel's centre to a straight edge that leaves so much of the pixel covered; below 0 when the centre is.
float ToEdge(float covered, glm::vec2 normal) {
  normal = glm::abs(normal);
  const float most = std::max(normal.x, normal.y), least = std::min(normal.x, normal.y);
  const float corner = 0.5f * least / most;  // covered while the edge cuts off a corner only
  if (covered < corner) return 0.5f * (most + least) - std::sqrt(2 * most * least * covered);
  if (covered > 1 - corner) return std::sqrt(2 * most * least * (1 - covered)) - 0.5f * (most + least);
  return (0.5f - covered) * most;
}

}  // namespace

std::vector<uint8_t> DistanceField::Of(const uint8_t* coverage, const glm::ivec2& size, int pitch, int reach) {
  const glm::ivec2 whole = size + 2 * reach;
  std::vector<float> covered(size_t(whole.x * whole.y)), nearest(covered.size(), float(reach * reach));
  for (int y = 0; y < size.y; ++y)
    for (int x = 0; x < size.x; ++x)
      covered[size_t((y + reach) * whole.x + x + reach)] = float(coverage[y * pitch + x]) / 255;

  // Each pixel on the edge holds a short straight piece of it, and tells its surroundings how far that is.
  for (int y = reach; y < size.y + reach; ++y)
    for (int x = reach; x < size.x + reach; ++x) {
      const float* here = &covered[size_t(y * whole.x + x)];
      const float left = here[-1], right = here[1], up = here[-whole.x], down = here[whole.x];
      if (*here == 0 || (*here == 1 && left > 0 && right > 0 && up > 0 && down > 0)) continue;
      const float falling = here[whole.x + 1] - here[-whole.x - 1], rising = here[1 - whole.x] - here[whole.x - 1];
      glm::vec2 normal(falling + rising + std::numbers::sqrt2_v<float> * (right - left),
                       falling - rising + std::numbers::sqrt2_v<float> * (down - up));
      const float length = glm::length(normal);
      if (length < 0.001f) continue;
      normal /= length;
      const glm::vec2 middle = glm::vec2(x, y) + normal * ToEdge(*here, normal);
      for (int atY = y - reach; atY <= y + reach; ++atY)
        for (int atX = x - reach; atX <= x + reach; ++atX) {
          const glm::vec2 away = glm::vec2(atX, atY) - middle;
          const float across = glm::dot(away, normal);
          const float along = std::max(std::abs(away.x * normal.y - away.y * normal.x) - 0.5f, 0.f);
          float& known = nearest[size_t(atY * whole.x + atX)];
          known = std::min(known, across * across + along * along);
        }
    }

  std::vector<uint8_t> field(covered.size());
  for (size_t i = 0; i < field.size(); ++i) {
    const float distance = std::sqrt(nearest[i]) / float(reach);
    field[i] = uint8_t(std::clamp(128 + 128 * (covered[i] >= 0.5f ? distance : -distance), 0.f, 255.f));
  }
  return field;
}

}  // namespace engine
