/*
 * Fills flat polygons with triangles, holes included. FillLoops() tells holes from outlines by
 * their direction and ties each hole to the smallest outline around it by a bridge that is walked
 * both ways, so that CutCorners() gets single outlines. The triangles are indices into the given
 * points; no new points arise.
 */
#include "engine/render/mesh/Polygon.h"

namespace engine::shapes {

// Gives n - 2 triangles for n points, which must be at least three. A square 0 1 2 3 loses corner
// 0 as (3, 0, 1), and (1, 2, 3) remains.
std::vector<uint32_t> CutCorners(const std::vector<glm::vec2>& points) {
  std::vector<uint32_t> left(points.size()), triangles;
  for (size_t i = 0; i < left.size(); ++i) left[i] = uint32_t(i);
  while (left.size() > 3) {
    size_t cut = left.size();
    for (size_t i = 0; i < left.size() && cut == left.size(); ++i) {
      const uint32_t a = left[(i + left.size() - 1) % left.size()], b = left[i], c = left[(i + 1) % left.size()];
      // Hollow and straight corners have to wait until their neighbours are gone.
      if (Cross(points[a], points[b], points[c]) <= 1e-9f) continue;
      // Another corner in the triangle or on its border would mean that the cut runs across the
      // outline.
      const bool isFree = std::none_of(left.begin(), left.end(), [&](uint32_t other) {
        return other != a && other != b && other != c && Cross(points[a], points[b], points[other]) >= 0 &&
               Cross(points[b], points[c], points[other]) >= 0 && Cross(points[c], points[a], points[other]) >= 0;
      });
      if (isFree) cut = i;
    }
    if (cut == left.size()) cut = 0;  // an outline that crosses itself: any corner will do
    const size_t count = left.size();
    triangles.insert(triangles.end(), {left[(cut + count - 1) % count], left[cut], left[(cut + 1) % count]});
    left.erase(left.begin() + std::ptrdiff_t(cut));
  }
  triangles.insert(triangles.end(), left.begin(), left.end());
  return triangles;
}

namespace {

float Area(const std::vector<glm::vec2>& points, const std::vector<uint32_t>& loop) {
  // Twice the signed area: a counterclockwise unit square gives 2. Its sign and order are what
  // FillLoops() uses.
  float area = 0;
  for (size_t i = 0; i < loop.size(); ++i) area += Cross({0, 0}, points[loop[i]], points[loop[(i + 1) % loop.size()]]);
  return area;
}

bool Contains(const std::vector<glm::vec2>& points, const std::vector<uint32_t>& loop, const glm::vec2& point) {
  // Counts the sides to the right of the point; an odd number means inside. Level sides fail the
  // first test, so they never reach the division by their height of zero.
  bool isInside = false;
  for (size_t i = 0; i < loop.size(); ++i) {
    const glm::vec2 a = points[loop[i]], b = points[loop[(i + 1) % loop.size()]];
    if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x))
      isInside = !isInside;
  }
  return isInside;
}

bool Crosses(const std::vector<glm::vec2>& points, const std::vector<uint32_t>& loop, uint32_t from, uint32_t to) {
  const glm::vec2 a = points[from], b = points[to];
  for (size_t i = 0; i < loop.size(); ++i) {
    const uint32_t first = loop[i], second = loop[(i + 1) % loop.size()];
    // Sides that share an end with the bridge touch it there and must not count.
    if (first == from || second == from || first == to || second == to) continue;
    const glm::vec2 c = points[first], d = points[second];
    if (Cross(a, b, c) * Cross(a, b, d) < 0 && Cross(c, d, a) * Cross(c, d, b) < 0) return true;
  }
  return false;
}

/// Makes a hole a part of the outline, by a cut from one to the other.
void Join(const std::vector<glm::vec2>& points, std::vector<uint32_t>& outline, const std::vector<uint32_t>& hole) {
  // Looks for the shortest bridge that crosses neither loop; if there is none, the first corners
  // of both are joined.
  size_t at = 0, start = 0;
  float least = std::numeric_limits<float>::infinity();
  for (size_t i = 0; i < outline.size(); ++i)
    for (size_t k = 0; k < hole.size(); ++k) {
      const float distance = glm::distance(points[outline[i]], points[hole[k]]);
      if (distance >= least || Crosses(points, outline, outline[i], hole[k]) ||
          Crosses(points, hole, outline[i], hole[k]))
        continue;
      least = distance;
      at = i;
      start = k;
    }
  std::vector<uint32_t> way;
  // The hole's start is walked twice to close it: outline 0 1 2 3 and hole 4 5 6 with `at` 1 and
  // `start` 2 become 0 1 6 4 5 6 1 2 3.
  for (size_t k = 0; k <= hole.size(); ++k) way.push_back(hole[(start + k) % hole.size()]);
  way.push_back(outline[at]);
  outline.insert(outline.begin() + std::ptrdiff_t(at) + 1, way.begin(), way.end());
}

}  // namespace

std::vector<uint32_t> FillLoops(const std::vector<glm::vec2>& points, std::vector<std::vector<uint32_t>> loops) {
  std::vector<std::vector<uint32_t>> holes, outlines;
  for (auto& loop : loops) (Area(points, loop) < 0 ? holes : outlines).push_back(std::move(loop));
  // Smallest first, so that a hole in an island goes to the island and not to the outline around
  // both.
  std::ranges::sort(outlines, {}, [&](const auto& outline) { return Area(points, outline); });
  for (const auto& hole : holes) {
    const auto around =
        std::ranges::find_if(outlines, [&](const auto& outline) { return Contains(points, outline, points[hole[0]]); });
    // A hole that lies in no outline is dropped.
    if (around != outlines.end()) Join(points, *around, hole);
  }
  std::vector<uint32_t> triangles;
  for (const auto& outline : outlines) {
    std::vector<glm::vec2> corners;
    for (const uint32_t corner : outline) corners.push_back(points[corner]);
    // CutCorners() counts places in the outline, which must be led back to the points.
    for (const uint32_t corner : CutCorners(corners)) triangles.push_back(outline[corner]);
  }
  return triangles;
}

}  // namespace engine::shapes
