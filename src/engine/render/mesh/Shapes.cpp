/*
 * Builds boxes, lathed bodies, capsules and balls as triangles in slot 0. The detail sets how far
 * a surface may stray from the true shape, and from that follows the number of pieces in its
 * curves. Box() makes its own grids or leaves small edges to SlopedBox(), while Capsule() and
 * Ball() draw a profile and let Lathe() turn it. FaceOutwards() settles the direction of the
 * triangles at the end, so the normals must be set by then.
 */
#include "engine/render/mesh/Shapes.h"

#include <numbers>

namespace engine::shapes {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

/// How far the triangles may lie from the true surface. Large things are seen from farther away.
float Tolerance(float radius, Detail detail) {
  // The detail is the index, so its values must run from 0 to 2. Up to a radius of 0.3 the listed
  // distance holds; beyond that it grows with the root, so at 1.2 it is doubled.
  constexpr std::array<float, 3> kDistances{0.0008f, 0.003f, 0.0075f};
  return kDistances[size_t(detail)] * std::sqrt(std::max(1.f, radius / 0.3f));
}

/// Pieces of a full turn.
int Pieces(float radius, Detail detail) {
  const float distance = Tolerance(radius, detail);
  // So small a radius could take the arc cosine out of its range, and a radius of 0 would divide
  // by zero.
  if (radius <= distance) return 5;
  // The middle of a chord over 1/n of a circle lies radius * (1 - cos(pi / n)) inside it; this is
  // solved for n. Radius 0.3 and distance 0.003 give pi / acos(0.99) = 22.2, so 23 pieces.
  const float pieces = std::ceil(kPi / std::acos(1 - distance / radius));
  return int(std::clamp(pieces, detail == Detail::Low ? 6.f : 8.f, 96.f));
}

/// Keeps the points that the line needs to stay within the distance.
void Simplify(std::span<const glm::vec2> line, float distance, std::vector<glm::vec2>& kept) {
  // Splits the line at its farthest point until all others lie near enough. Only the last point of
  // a stretch is pushed, so a split point is not doubled, and the caller must put in the very
  // first one.
  const glm::vec2 from = line.front(), along = line.back() - from;
  const float length = glm::length(along);
  const bool isClosed = length < 1e-5f;
  size_t farthest = 0;
  float most = distance;
  for (size_t i = 1; i + 1 < line.size(); ++i) {
    const glm::vec2 way = line[i] - from;
    // A stretch that ends where it begins has no direction, so the distance from that point serves
    // instead.
    const float away = isClosed ? glm::length(way) : std::abs(along.x * way.y - along.y * way.x) / length;
    if (away > most) {
      most = away;
      farthest = i;
    }
  }
  if (!farthest) return kept.push_back(line.back());
  Simplify(line.first(farthest + 1), distance, kept);
  Simplify(line.subspan(farthest), distance, kept);
}

void AddQuad(std::vector<uint32_t>& corners, uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
  corners.insert(corners.end(), {a, b, c, a, c, d});
}

void DropEmptyTriangles(MeshData& data) {
  auto& corners = data.slots[0];
  // Moves the corners that stay forward in place. The vertices are left alone, so the indices
  // remain valid.
  size_t kept = 0;
  for (size_t i = 0; i + 2 < corners.size(); i += 3) {
    const glm::vec3 a = data.vertices[corners[i]].position;
    const glm::vec3 area =
        glm::cross(data.vertices[corners[i + 1]].position - a, data.vertices[corners[i + 2]].position - a);
    if (glm::dot(area, area) < 1e-16f) continue;
    for (size_t k = 0; k < 3; ++k) corners[kept++] = corners[i + k];
  }
  corners.resize(kept);
}

/// Flat sides joined by slopes that are shaded as if they were round: few triangles for small edges.
MeshData SlopedBox(const glm::vec3& core, float radius, const Paint& paint) {
  MeshData data;
  data.slots.resize(1);
  auto& corners = data.slots[0];
  // Each corner of the box has one vertex for each of its three sides.
  for (uint32_t corner = 0; corner < 8; ++corner)
    for (int axis = 0; axis < 3; ++axis) {
      const glm::vec3 sign(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
      Vertex vertex;
      vertex.paint = paint;
      vertex.normal = glm::vec3(0);
      vertex.normal[axis] = sign[axis];
      // Each vertex is pushed out along its own side alone, which leaves room for the slopes
      // between the three. Its index is corner * 3 + axis: corner 5, binary 101, lies at +x, -y,
      // +z, and its vertex for the z side is 17.
      vertex.position = sign * core + vertex.normal * radius;
      const int across = (axis + 1) % 3, along = (axis + 2) % 3;
      vertex.uv = {sign[across] * 0.5f + 0.5f, sign[along] * 0.5f + 0.5f};
      data.vertices.push_back(vertex);
    }
  for (uint32_t axis = 0; axis < 3; ++axis) {
    const uint32_t u = 1u << (axis + 1) % 3, v = 1u << (axis + 2) % 3;
    for (const uint32_t side : {0u, 1u << axis})
      AddQuad(corners, side * 3 + axis, (side | u) * 3 + axis, (side | u | v) * 3 + axis, (side | v) * 3 + axis);
    // Without a radius the slopes would have no area: 12 triangles do instead of 44.
    if (radius <= 0) continue;
    // The four edges along this axis lie between the sides of the other two.
    const uint32_t a = (axis + 1) % 3, b = (axis + 2) % 3;
    for (const uint32_t edge : {0u, u, v, u | v})
      AddQuad(corners, edge * 3 + a, edge * 3 + b, (edge | 1u << axis) * 3 + b, (edge | 1u << axis) * 3 + a);
  }
  if (radius > 0)
    for (uint32_t corner = 0; corner < 8; ++corner)
      corners.insert(corners.end(), {corner * 3, corner * 3 + 1, corner * 3 + 2});
  data.FaceOutwards();
  return data;
}

}  // namespace

MeshData Box(const glm::vec3& size, float radius, const Paint& paint, Detail detail) {
  const glm::vec3 half = size / 2.f;
  // More than half the shortest side would make `core` negative.
  radius = std::clamp(radius, 0.f, std::min({half.x, half.y, half.z}));
  if (detail == Detail::Low && radius < 0.03f) radius = 0;
  const glm::vec3 core = half - radius;
  constexpr std::array<float, 3> kLeastRounded{0.012f, 0.045f, 0.12f};
  if (radius < kLeastRounded[size_t(detail)]) return SlopedBox(core, radius, paint);
  // Two sides share the quarter turn at an edge, so each takes an eighth of a full turn.
  const int steps = std::max(1, Pieces(radius, detail) / 8);
  // Each side is a grid: rounded strips at both ends of each direction, and the flat part between them.
  struct Line {
    float turn;  // -1 to 1 over the quarter that belongs to this side
    float side;
  };
  std::vector<Line> lines;
  // Both runs hold a line with turn 0, and the flat part lies between these two. Three steps make
  // 8 lines, so 64 vertices for a side.
  for (int i = 0; i <= steps; ++i) lines.push_back({-1 + float(i) / float(steps), -1});
  for (int i = 0; i <= steps; ++i) lines.push_back({float(i) / float(steps), 1});

  MeshData data;
  data.slots.resize(1);
  for (int axis = 0; axis < 3; ++axis)
    for (const float sign : {-1.f, 1.f}) {
      const auto first = uint32_t(data.vertices.size());
      const int across = (axis + 1) % 3, along = (axis + 2) % 3;
      for (const Line& u : lines)
        for (const Line& v : lines) {
          Vertex vertex;
          vertex.paint = paint;
          vertex.normal[axis] = sign;
          // At turn 1 this is the tangent of 45 degrees, 1, as large as the side's own part. So
          // two sides have the same normals and places where they meet.
          vertex.normal[across] = std::tan(u.turn * kPi / 4);
          vertex.normal[along] = std::tan(v.turn * kPi / 4);
          vertex.normal = glm::normalize(vertex.normal);
          glm::vec3 corner;
          corner[axis] = sign * core[axis];
          corner[across] = u.side * core[across];
          corner[along] = v.side * core[along];
          vertex.position = corner + vertex.normal * radius;
          const glm::vec3 place = vertex.position / glm::max(size, glm::vec3(1e-6f)) + 0.5f;
          vertex.uv = {place[across], place[along]};
          data.vertices.push_back(vertex);
        }
      const auto count = uint32_t(lines.size());
      for (uint32_t i = 0; i + 1 < count; ++i)
        for (uint32_t k = 0; k + 1 < count; ++k) {
          const uint32_t at = first + i * count + k;
          AddQuad(data.slots[0], at, at + 1, at + count + 1, at + count);
        }
    }
  // When the radius takes up half a side, the flat part has no width and its triangles no area.
  DropEmptyTriangles(data);
  data.FaceOutwards();
  return data;
}

MeshData Lathe(std::span<const glm::vec2> described, const Paint& paint, Detail detail) {
  MeshData data;
  data.slots.resize(1);
  if (described.size() < 2) return data;
  float widest = 0;
  for (const glm::vec2& point : described) widest = std::max(widest, point.x);
  std::vector<glm::vec2> profile{described.front()};
  // Simplify() leaves out the first point, so the profile starts with it.
  Simplify(described, Tolerance(widest, detail) * 0.7f, profile);
  const int pieces = Pieces(widest, detail);
  constexpr float kSmooth = 0.76f;  // cosine of 40 degrees

  const auto outwards = [&](size_t i) {
    const glm::vec2 along = profile[i + 1] - profile[i];
    // Points outwards for a profile that runs from top to bottom: straight down, (0, -1), gives
    // (1, 0).
    const glm::vec2 normal(-along.y, along.x);
    return glm::length(normal) > 1e-7f ? glm::normalize(normal) : glm::vec2(0, 1);
  };
  // Each stretch has two rings of its own, so a sharp bend stays an edge. At a gentle bend both
  // stretches take the same mean normal and look round.
  for (size_t i = 0; i + 1 < profile.size(); ++i) {
    const glm::vec2 here = outwards(i);
    glm::vec2 top = here, bottom = here;
    if (i > 0 && glm::dot(outwards(i - 1), here) > kSmooth) top = glm::normalize(here + outwards(i - 1));
    if (i + 2 < profile.size() && glm::dot(outwards(i + 1), here) > kSmooth)
      bottom = glm::normalize(here + outwards(i + 1));
    // The poles of a ball: straight up and down.
    const bool fromPole = profile[i].x < 1e-5f, toPole = profile[i + 1].x < 1e-5f;
    // Holds for caps that are nearly level; the tip of a steep cone keeps its slanted normals.
    if (fromPole && here.y > 0.8f) top = {0, 1};
    if (toPole && here.y < -0.8f) bottom = {0, -1};

    const auto first = uint32_t(data.vertices.size());
    // One column more than there are pieces: the last meets the first in place but needs u = 1
    // where that has 0.
    for (int k = 0; k <= pieces; ++k) {
      const float turn = 2 * kPi * float(k) / float(pieces);
      const float x = std::cos(turn), z = std::sin(turn);
      for (const bool low : {false, true}) {
        const glm::vec2 point = profile[i + low], normal = low ? bottom : top;
        Vertex vertex;
        vertex.position = {point.x * x, point.y, point.x * z};
        vertex.normal = {normal.x * x, normal.y, normal.x * z};
        vertex.uv = {float(k) / float(pieces), float(i + low) / float(profile.size() - 1)};
        vertex.paint = paint;
        data.vertices.push_back(vertex);
      }
    }
    for (uint32_t k = 0; k < uint32_t(pieces); ++k) {
      const uint32_t at = first + k * 2;
      // `at` is the upper vertex of a column, `at + 1` the lower, and the next column follows. At
      // a pole one of the two triangles would have two corners in one place, so it is left out.
      if (!fromPole) data.slots[0].insert(data.slots[0].end(), {at, at + 2, at + 1});
      if (!toPole) data.slots[0].insert(data.slots[0].end(), {at + 2, at + 3, at + 1});
    }
  }
  data.FaceOutwards();
  return data;
}

MeshData Capsule(float topRadius, float bottomRadius, float length, const Paint& paint, Detail detail) {
  // Where the cone between the balls touches them.
  const float slope = std::asin(std::clamp((topRadius - bottomRadius) / std::max(length, 1e-4f), -1.f, 1.f));
  // Radii of 0.2 and 0.1 over a length of 0.2 give a slope of 30 degrees: the upper arc runs from
  // 90 to -30 degrees, the lower from -30 to -90. The cone is the stretch between the arcs.
  const int steps = std::max(2, Pieces(std::max(topRadius, bottomRadius), detail) / 4);
  std::vector<glm::vec2> profile;
  for (int i = 0; i <= steps; ++i) {
    const float angle = kPi / 2 - (kPi / 2 + slope) * float(i) / float(steps);
    profile.emplace_back(topRadius * std::cos(angle), topRadius * std::sin(angle));
  }
  for (int i = 0; i <= steps; ++i) {
    const float angle = -slope - (kPi / 2 - slope) * float(i) / float(steps);
    profile.emplace_back(std::max(0.f, bottomRadius * std::cos(angle)), -length + bottomRadius * std::sin(angle));
  }
  // Rounding can leave the cosine beside zero at the ends, where Lathe() looks for poles.
  profile.front().x = profile.back().x = 0;
  return Lathe(profile, paint, detail);
}

MeshData Ball(const glm::vec3& size, const Paint& paint, Detail detail) {
  // Turned as a ball of the largest size, which must be above zero, and then squeezed: size (2, 1,
  // 1) gives radius 1 and a stretch of 1, 0.5, 0.5. Add() corrects the normals for it.
  const float radius = std::max({size.x, size.y, size.z}) / 2;
  const int steps = std::max(4, Pieces(radius, detail) / 2);
  std::vector<glm::vec2> profile;
  for (int i = 0; i <= steps; ++i) {
    const float angle = kPi / 2 - kPi * float(i) / float(steps);
    profile.emplace_back(i == 0 || i == steps ? 0 : radius * std::cos(angle), radius * std::sin(angle));
  }
  MeshData data;
  glm::mat4 stretch(1);
  for (int i = 0; i < 3; ++i) stretch[i][i] = size[i] / (2 * radius);
  data.Add(Lathe(profile, paint, detail), stretch);
  return data;
}

}  // namespace engine::shapes
