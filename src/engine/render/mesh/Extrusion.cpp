/*
 * Turns the text of a flat path into an outline, and an outline into a solid with two faces,
 * bevels and a side wall. `ReadPath` flattens curves, turns y upwards and returns the corners
 * counter-clockwise without repeats. `Extrusion` relies on that order for its outward normals and
 * on distinct neighbours for their length. It insets the outline for each ring of the bevel, joins
 * the rings by bands and closes both ends with the same triangles.
 */
#include <charconv>

#include "engine/render/mesh/Polygon.h"
#include "engine/render/mesh/Shapes.h"

namespace engine::shapes {
namespace {

struct PathReader {
  std::string_view text;
  size_t at = 0;

  void SkipSpace() {
    while (at < text.size() && (text[at] == ' ' || text[at] == ',' || text[at] == '\n')) ++at;
  }
  bool IsAtEnd() {
    SkipSpace();
    return at >= text.size();
  }
  // Stops at the first character that cannot belong to the number, so "1-2" reads as 1 and then -2
  // without a separator.
  float Number() {
    SkipSpace();
    float value = 0;
    const auto [end, error] = std::from_chars(text.data() + at, text.data() + text.size(), value);
    if (error != std::errc())
      throw std::runtime_error(fmt::format("the path needs a number at \"{}\"", text.substr(at, 12)));
    at = size_t(end - text.data());
    return value;
  }
};

}  // namespace

// `scale` applies to the finished points, so the path keeps its own units while it is read. Throws
// on bad syntax and when fewer than three distinct points remain.
std::vector<glm::vec2> ReadPath(std::string_view path, Detail detail, float scale) {
  PathReader reader{path};
  std::vector<glm::vec2> points;
  glm::vec2 here(0), start(0);
  char command = 0;
  constexpr std::array<int, 3> kSteps{12, 8, 5};
  // Straight pieces for each curve; lower detail takes fewer.
  const int steps = kSteps[size_t(detail)];
  while (!reader.IsAtEnd()) {
    // Without a new letter the last command repeats, as in "L 1 0 1 1", which draws two lines.
    if (std::isalpha(static_cast<unsigned char>(path[reader.at]))) command = path[reader.at++];
    const bool isRelative = std::islower(static_cast<unsigned char>(command));
    // `here` moves only after a whole command, so in a relative curve all control points count
    // from the curve's start.
    const auto point = [&] {
      const float x = reader.Number(), y = reader.Number();
      return glm::vec2(x, y) + (isRelative ? here : glm::vec2(0));
    };
    switch (std::toupper(static_cast<unsigned char>(command))) {
      case 'M':
        points.push_back(here = start = point());
        // Further pairs after a move are lines: "M0 0 5 0 5 5" moves once and draws twice.
        command = isRelative ? 'l' : 'L';
        break;
      case 'L':
        points.push_back(here = point());
        break;
      case 'H':
        here.x = reader.Number() + (isRelative ? here.x : 0);
        points.push_back(here);
        break;
      case 'V':
        here.y = reader.Number() + (isRelative ? here.y : 0);
        points.push_back(here);
        break;
      case 'C': {
        const glm::vec2 from = here, a = point(), b = point(), to = point();
        // Starts at 1 because the curve's first point is already in the list as the end of the
        // previous command.
        for (int i = 1; i <= steps; ++i) {
          const float t = float(i) / float(steps), u = 1 - t;
          points.push_back(u * u * u * from + 3 * u * u * t * a + 3 * u * t * t * b + t * t * t * to);
        }
        here = to;
        break;
      }
      case 'Q': {
        const glm::vec2 from = here, a = point(), to = point();
        for (int i = 1; i <= steps; ++i) {
          const float t = float(i) / float(steps), u = 1 - t;
          points.push_back(u * u * from + 2 * u * t * a + t * t * to);
        }
        here = to;
        break;
      }
      case 'Z':
        here = start;
        // Numbers straight after closing have no command to repeat and run into the error below.
        command = 0;
        break;
      case 0:
        throw std::runtime_error(fmt::format("the path needs a letter at \"{}\"", path.substr(reader.at, 12)));
      default:
        throw std::runtime_error(fmt::format("the path has an unknown command \"{}\"", command));
    }
  }
  std::vector<glm::vec2> outline;
  for (const glm::vec2& one : points) {
    const glm::vec2 upright(one.x * scale, -one.y * scale);
    // Points closer than 0.0001 are merged, since an edge without length has no direction and
    // would give normals that are not numbers.
    if (outline.empty() || glm::distance(outline.back(), upright) > 1e-4f) outline.push_back(upright);
  }
  // The outline closes by itself from last to first, so a repeated starting point would be such an
  // edge too.
  if (outline.size() > 1 && glm::distance(outline.front(), outline.back()) < 1e-4f) outline.pop_back();
  if (outline.size() < 3) throw std::runtime_error("the path encloses nothing");
  float area = 0;
  for (size_t i = 0; i < outline.size(); ++i) {
    const glm::vec2 &a = outline[i], &b = outline[(i + 1) % outline.size()];
    area += a.x * b.y - a.y * b.x;
  }
  // Twice the signed area is positive for counter-clockwise corners. The square (0,0), (1,0),
  // (1,1), (0,1) gives 2; the other way round it gives -2 and is reversed.
  if (area < 0) std::reverse(outline.begin(), outline.end());
  return outline;
}

// The solid is centred on z = 0 and reaches depth / 2 to both sides. `face` paints the two ends,
// `edge` the bevels and the wall.
MeshData Extrusion(std::span<const glm::vec2> outline, float depth, const Bevel& wanted, const Paint& face,
                   const Paint& edge, Detail detail) {
  const Bevel bevel = detail == Detail::Low && wanted.width < 0.008f ? Bevel() : wanted;
  const size_t count = outline.size();
  std::vector<glm::vec2> normals(count), inwards(count);
  for (size_t i = 0; i < count; ++i) {
    const glm::vec2 along = glm::normalize(outline[(i + 1) % count] - outline[i]);
    // A lower edge running along (1, 0) gets (0, -1), which points out of a counter-clockwise
    // outline.
    normals[i] = {along.y, -along.x};
  }
  for (size_t i = 0; i < count; ++i) {
    const glm::vec2 sum = normals[(i + count - 1) % count] + normals[i];
    // Moving a corner by this times an inset keeps both its edges at that distance. At a square's
    // lower left corner the sum is (-1, -1), the divisor 1 and the result (1, 1). The lower bound
    // of 0.35 limits how far very sharp corners shoot inwards.
    inwards[i] = -sum / std::max(0.35f, glm::dot(sum, sum) / 2);
  }

  // Rings from the widest one to the face.
  struct Ring {
    float inset, height;
    glm::vec2 normal;  // sideways and towards the face
  };
  std::vector<Ring> rings;
  // Half the height of the straight wall, which is what the bevels at both ends leave over.
  const float flat = depth / 2 - (bevel.width > 0 ? bevel.depth : 0);
  if (bevel.round) {
    constexpr std::array<int, 3> kSteps{5, 3, 2};
    const int steps = kSteps[size_t(detail)];
    // A quarter of an ellipse: it begins at the wall with no inset and ends at the face, inset by
    // the full width.
    for (int i = 0; i <= steps; ++i) {
      const float angle = float(i) / float(steps) * glm::half_pi<float>();
      const float cosine = std::cos(angle), sine = std::sin(angle);
      rings.push_back({bevel.width * (1 - cosine), flat + bevel.depth * sine, {cosine, sine}});
    }
  } else if (bevel.width > 0) {
    // The normal is perpendicular to the slope, so width and depth change places: a wide, shallow
    // bevel faces mostly forwards.
    const glm::vec2 slope = glm::normalize(glm::vec2(bevel.depth, bevel.width));
    rings = {{0, flat, slope}, {bevel.width, depth / 2, slope}};
  }

  MeshData data;
  data.slots.resize(1);
  auto& corners = data.slots[0];
  const auto addBand = [&](const Ring& from, const Ring& to) {
    // The cosine of about 37 degrees. Edges that turn by less share a blended normal and look
    // round; sharper corners keep their own and stay hard.
    constexpr float kSmooth = 0.8f;
    for (size_t i = 0; i < count; ++i) {
      const size_t next = (i + 1) % count;
      const auto blend = [&](size_t other) {
        return glm::dot(normals[i], normals[other]) > kSmooth ? glm::normalize(normals[i] + normals[other])
                                                              : normals[i];
      };
      const glm::vec2 left = blend((i + count - 1) % count), right = blend(next);
      // Each piece has four vertices of its own, because neighbouring pieces may need different
      // normals at the same point.
      const auto first = uint32_t(data.vertices.size());
      const auto add = [&](size_t point, const Ring& ring, const glm::vec2& normal) {
        Vertex vertex;
        vertex.position = glm::vec3(outline[point] + inwards[point] * ring.inset, ring.height);
        vertex.normal = glm::normalize(glm::vec3(normal * ring.normal.x, ring.normal.y));
        vertex.paint = edge;
        data.vertices.push_back(vertex);
      };
      add(i, from, left);
      add(next, from, right);
      add(next, to, right);
      add(i, to, left);
      corners.insert(corners.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
  };
  std::vector<glm::vec2> inner(count);
  // The same inset as the last ring of the bevel, so the face meets it without a gap.
  for (size_t i = 0; i < count; ++i) inner[i] = outline[i] + inwards[i] * bevel.width;
  const std::vector<uint32_t> triangles = CutCorners(inner);
  for (const float side : {-1.f, 1.f}) {
    // Written as i + 1 because without a bevel there are no rings, and size() - 1 would wrap
    // around.
    for (size_t i = 0; i + 1 < rings.size(); ++i) {
      const auto turned = [&](Ring ring) {
        ring.height *= side;
        ring.normal.y *= side;
        return ring;
      };
      addBand(turned(rings[i]), turned(rings[i + 1]));
    }
    const auto first = uint32_t(data.vertices.size());
    for (const glm::vec2& point : inner) {
      Vertex vertex;
      vertex.position = glm::vec3(point, side * depth / 2);
      vertex.normal = {0, 0, side};
      vertex.uv = point;
      vertex.paint = face;
      data.vertices.push_back(vertex);
    }
    // Both ends take the triangles in the same order, although seen from outside one of them runs
    // the other way round.
    for (const uint32_t corner : triangles) corners.push_back(first + corner);
  }
  // Left out when the bevels meet in the middle: a depth of 0.2 with bevels 0.1 deep leaves a wall
  // of no height.
  if (flat > 1e-5f) addBand({0, -flat, {1, 0}}, {0, flat, {1, 0}});
  // Comes last, when the triangles of both ends, the bevels and the wall are all in place.
  data.FaceOutwards();
  return data;
}

}  // namespace engine::shapes
