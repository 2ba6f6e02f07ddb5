/*
 * Splits a triangle mesh along a plane into two meshes and closes both with new faces. The
 * vertices are posed by their bones first, and these posed places are compared with the plane,
 * while the results stay in the mesh's own space. A triangle goes whole to one side or is split in
 * three, and a split one leaves a directed line between two crossings. Once all triangles are
 * through, the lines are chained into loops, filled and added to both sides, so a Cutter serves
 * for one cut.
 */
#include "engine/render/mesh/MeshCut.h"

#include <set>

#include "engine/render/mesh/Polygon.h"

namespace engine {
namespace {

constexpr uint32_t kNone = ~0u;

/// The vertex on the way from one to the other.
Vertex Between(const Vertex& a, const Vertex& b, float part) {
  // Paint and looseness are not mixed but come whole from the nearer end, so a cut makes no new
  // colours.
  Vertex vertex = part < 0.5f ? a : b;  // for its paint
  vertex.position = glm::mix(a.position, b.position, part);
  const glm::vec3 normal = glm::mix(a.normal, b.normal, part);
  // Opposite normals cancel out halfway and cannot be normalized; the nearer end's normal then
  // stays.
  if (glm::length(normal) > 1e-5f) vertex.normal = glm::normalize(normal);
  vertex.uv = glm::mix(a.uv, b.uv, part);
  return vertex;
}

BoneWeights Between(const BoneWeights& a, const BoneWeights& b, float part) {
  // Two vertices can name up to eight bones, and one that both name must count once, so weights
  // are summed by bone. Halfway between {1: 1.0} and {1: 0.5, 2: 0.5} this gives 0.75 for bone 1
  // and 0.25 for bone 2.
  std::map<uint8_t, float> sums;
  for (size_t i = 0; i < 4; ++i) {
    sums[a.bones[i]] += a.weights[i] * (1 - part);
    sums[b.bones[i]] += b.weights[i] * part;
  }
  std::vector<std::pair<float, uint8_t>> strongest;
  for (const auto& [bone, weight] : sums) strongest.push_back({weight, bone});
  std::ranges::sort(strongest, std::greater());
  // Pads with weight 0 on bone 0 when there are fewer than four bones and drops the weakest when
  // there are more; dividing by the sum brings the rest back to one.
  strongest.resize(4);
  float sum = 0;
  for (const auto& [weight, bone] : strongest) sum += weight;
  BoneWeights result;
  for (size_t i = 0; i < 4; ++i) {
    result.bones[i] = strongest[i].second;
    result.weights[i] = strongest[i].first / sum;
  }
  return result;
}

class Cutter {
 public:
  Cutter(const MeshData& mesh, const Plane& plane, const Paint& inside, std::span<const glm::mat4> bones)
      : _mesh(mesh), _plane(plane), _inside(inside), _bones(bones) {
    for (Side& side : _sides) {
      side.places.resize(mesh.vertices.size(), kNone);
      side.data.slots.resize(mesh.slots.size());
    }
    _posed.reserve(mesh.vertices.size());
    for (size_t i = 0; i < mesh.vertices.size(); ++i)
      _posed.push_back(Pose(mesh.vertices[i].position, mesh.weights.empty() ? nullptr : &mesh.weights[i]));
  }

  MeshCut Cut() {
    for (size_t slot = 0; slot < _mesh.slots.size(); ++slot) {
      const auto& corners = _mesh.slots[slot];
      for (size_t i = 0; i + 2 < corners.size(); i += 3) CutTriangle(slot, &corners[i]);
    }
    MeshCut cut;
    // Must run before the sides are moved out, since it appends the new faces to them.
    cut.edges = Close();
    cut.below = std::move(_sides[0].data);
    cut.above = std::move(_sides[1].data);
    return cut;
  }

 private:
  struct Side {
    MeshData data;
    std::vector<uint32_t> places;  // of the old vertices
    // New vertices by the edge they lie on, lower vertex first, so that neighbouring triangles
    // share them.
    std::map<std::pair<uint32_t, uint32_t>, uint32_t> onEdges;
  };
  /// A place on the plane where a triangle's edge crosses it.
  struct Crossing {
    // `posed` is where the bones hold it and serves for welding and filling; `position` is in the
    // mesh's own space and goes into the results.
    glm::vec3 posed{0};
    glm::vec3 position{0};
    BoneWeights weights;
  };

  // Blends four matrices by weight. All four indices are looked up, even those with weight 0, so
  // `_bones` must cover them. Without weights or bones the mesh stays as it is.
  glm::mat4 MatrixOf(const BoneWeights* weights) const {
    if (!weights || _bones.empty()) return glm::mat4(1);
    glm::mat4 sum(0);
    for (size_t i = 0; i < 4; ++i) sum += _bones[weights->bones[i]] * weights->weights[i];
    return sum;
  }
  glm::vec3 Pose(const glm::vec3& position, const BoneWeights* weights) const {
    return glm::vec3(MatrixOf(weights) * glm::vec4(position, 1));
  }
  // A vertex right on the plane counts as above.
  bool IsAbove(uint32_t vertex) const { return _plane.Side(_posed[vertex]) >= 0; }

  // Copies an old vertex to a side at its first use and returns the same index from then on, so
  // shared vertices stay shared.
  uint32_t Take(Side& side, uint32_t vertex) {
    uint32_t& place = side.places[vertex];
    if (place != kNone) return place;
    place = uint32_t(side.data.vertices.size());
    side.data.vertices.push_back(_mesh.vertices[vertex]);
    if (!_mesh.weights.empty()) side.data.weights.push_back(_mesh.weights[vertex]);
    return place;
  }

  /// Always from the lower vertex on, so that both triangles at an edge are cut at the same place.
  float PartOf(uint32_t a, uint32_t b) const {
    // The ends lie on different sides, so the difference is not zero: 1 and -3 give 1 / 4 = 0.25.
    const float before = _plane.Side(_posed[a]), behind = _plane.Side(_posed[b]);
    return std::clamp(before / (before - behind), 0.f, 1.f);
  }

  uint32_t TakeBetween(Side& side, uint32_t a, uint32_t b) {
    if (a > b) std::swap(a, b);
    const auto [found, isNew] = side.onEdges.try_emplace({a, b}, uint32_t(side.data.vertices.size()));
    if (isNew) {
      const float part = PartOf(a, b);
      side.data.vertices.push_back(Between(_mesh.vertices[a], _mesh.vertices[b], part));
      if (!_mesh.weights.empty()) side.data.weights.push_back(Between(_mesh.weights[a], _mesh.weights[b], part));
    }
    return found->second;
  }

  /// Vertices that only their normals or paints keep apart meet here again.
  uint32_t CrossingAt(uint32_t a, uint32_t b) {
    if (a > b) std::swap(a, b);
    const float part = PartOf(a, b);
    Crossing crossing;
    crossing.posed = glm::mix(_posed[a], _posed[b], part);
    // Places are rounded to steps of 1/20000, and the first at a step stands for all. Otherwise
    // the lines on both sides of a seam would not join into loops.
    const glm::ivec3 key = glm::round(crossing.posed * 20000.f);
    const auto [found, isNew] = _welded.try_emplace({key.x, key.y, key.z}, uint32_t(_crossings.size()));
    if (isNew) {
      crossing.position = glm::mix(_mesh.vertices[a].position, _mesh.vertices[b].position, part);
      if (!_mesh.weights.empty()) crossing.weights = Between(_mesh.weights[a], _mesh.weights[b], part);
      _crossings.push_back(crossing);
    }
    return found->second;
  }

  void CutTriangle(size_t slot, const uint32_t* corners) {
    const std::array above{IsAbove(corners[0]), IsAbove(corners[1]), IsAbove(corners[2])};
    if (above[0] == above[1] && above[1] == above[2]) {
      Side& side = _sides[above[0]];
      for (size_t i = 0; i < 3; ++i) side.data.slots[slot].push_back(Take(side, corners[i]));
      return;
    }
    // One corner stands alone on its side.
    const size_t alone = above[0] == above[1] ? 2 : above[0] == above[2] ? 1 : 0;
    // Going on round from the lone corner keeps the triangle's direction: if corner 1 is alone, a,
    // b and c are corners 1, 2 and 0.
    const uint32_t a = corners[alone], b = corners[(alone + 1) % 3], c = corners[(alone + 2) % 3];
    Side &tip = _sides[above[alone]], &rest = _sides[!above[alone]];
    const auto add = [slot](Side& side, std::initializer_list<uint32_t> places) {
      side.data.slots[slot].insert(side.data.slots[slot].end(), places);
    };
    add(tip, {Take(tip, a), TakeBetween(tip, a, b), TakeBetween(tip, a, c)});
    const uint32_t ab = TakeBetween(rest, a, b), ac = TakeBetween(rest, a, c);
    const uint32_t second = Take(rest, b), third = Take(rest, c);
    add(rest, {ab, second, third});
    add(rest, {ab, third, ac});

    // From where the outline goes down through the plane to where it comes up: so the solid is at the left.
    const uint32_t down = above[alone] ? CrossingAt(a, b) : CrossingAt(a, c);
    const uint32_t up = above[alone] ? CrossingAt(a, c) : CrossingAt(a, b);
    // A lone corner that lies on the plane has both crossings in one place and leaves no line.
    if (down != up) _next.emplace(down, up);
  }

  /// Lines that do not close, as a ring leaves that ends a hair's breadth short, are walked from their beginning.
  auto BeginningOfLine() {
    // A start that no line reaches is the head of an open chain; beginning in its middle would
    // break the chain in two.
    std::set<uint32_t> reached;
    for (const auto& [from, to] : _next) reached.insert(to);
    const auto open = std::ranges::find_if(_next, [&](const auto& one) { return !reached.contains(one.first); });
    return open == _next.end() ? _next.begin() : open;
  }

  std::vector<std::vector<uint32_t>> Loops() {
    std::vector<std::vector<uint32_t>> loops;
    while (!_next.empty()) {
      std::vector<uint32_t> loop;
      // `erase` invalidates `at`, so its end is stored first and the next line is looked up by it.
      // Each round removes a line, so the outer loop ends.
      for (auto at = BeginningOfLine(); at != _next.end(); at = _next.find(loop.back())) {
        if (loop.empty()) loop.push_back(at->first);
        loop.push_back(at->second);
        _next.erase(at);
        if (loop.back() == loop.front()) break;
      }
      if (loop.back() == loop.front()) loop.pop_back();
      if (loop.size() > 2) loops.push_back(std::move(loop));
    }
    return loops;
  }

  std::vector<CutEdge> Close() {
    // The helper axis must not be nearly parallel to the normal, or the cross product would shrink
    // towards zero.
    const glm::vec3 along = std::abs(_plane.normal.x) < 0.7f ? glm::vec3(1, 0, 0) : glm::vec3(0, 1, 0);
    const glm::vec3 u = glm::normalize(glm::cross(along, _plane.normal)), v = glm::cross(_plane.normal, u);
    std::vector<glm::vec2> flat;
    // In the order of `_crossings`, so that the indices in the loops fit both.
    for (const Crossing& one : _crossings) flat.push_back({glm::dot(u, one.posed), glm::dot(v, one.posed)});

    const auto loops = Loops();
    std::vector<CutEdge> edges;
    for (const auto& loop : loops) {
      CutEdge& edge = edges.emplace_back();
      for (const uint32_t corner : loop) {
        edge.points.push_back(_crossings[corner].position);
        if (!_mesh.weights.empty()) edge.weights.push_back(_crossings[corner].weights);
      }
    }
    const std::vector<uint32_t> triangles = shapes::FillLoops(flat, loops);
    for (const bool isAbove : {false, true}) AddFace(_sides[isAbove].data, triangles, flat, isAbove);
    return edges;
  }

  void AddFace(MeshData& data, const std::vector<uint32_t>& triangles, const std::vector<glm::vec2>& flat,
               bool isAbove) const {
    // Where there are triangles, some slot was cut, so slot 0 exists below.
    if (triangles.empty()) return;
    const auto first = uint32_t(data.vertices.size());
    for (size_t i = 0; i < _crossings.size(); ++i) {
      const Crossing& one = _crossings[i];
      const glm::vec3 normal = isAbove ? -_plane.normal : _plane.normal;
      // The bones will turn it back.
      const glm::mat3 turn(MatrixOf(_mesh.weights.empty() ? nullptr : &one.weights));
      // The plane's normal is in posed space; for a rotation the transpose is the inverse and
      // leads back into the mesh's.
      data.vertices.push_back({one.position, glm::normalize(glm::transpose(turn) * normal), flat[i], _inside});
      if (!_mesh.weights.empty()) data.weights.push_back(one.weights);
    }
    // u, v and the plane's normal are right-handed, so counterclockwise triangles face along the
    // normal. That suits the lower side; the upper one swaps two corners.
    for (size_t i = 0; i + 2 < triangles.size(); i += 3)
      for (const size_t corner : {i, i + (isAbove ? 2 : 1), i + (isAbove ? 1 : 2)})
        data.slots[0].push_back(first + triangles[corner]);
  }

  const MeshData& _mesh;
  const Plane _plane;
  const Paint _inside;
  const std::span<const glm::mat4> _bones;
  std::vector<glm::vec3> _posed;
  std::array<Side, 2> _sides;  // below, above
  std::vector<Crossing> _crossings;
  std::map<std::array<int, 3>, uint32_t> _welded;
  // Several lines may start at one crossing, where parts touch.
  std::multimap<uint32_t, uint32_t> _next;  // crossings in the order in which they go round
};

}  // namespace

MeshCut CutMesh(const MeshData& mesh, const Plane& plane, const Paint& inside, std::span<const glm::mat4> bones) {
  return Cutter(mesh, plane, inside, bones).Cut();
}

}  // namespace engine
