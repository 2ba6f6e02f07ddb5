/*
 * Turns the described solids of a mesh into triangles. AddTo() lets a part build itself in its own
 * space, sets its slot and looseness, and then adds it in its place and once more for each copy. A
 * group builds itself by calling AddTo() on its parts, so places and looseness nest. Paints are
 * looked up by name, and an unknown name throws.
 */
#include "engine/render/mesh/MeshParts.h"

#include "engine/render/Mesh.h"

namespace engine {

REGISTER(MeshPart)
REGISTER(BoxPart)
REGISTER(CapsulePart)
REGISTER(BallPart)
REGISTER(LathePart)
REGISTER(OutlinePart)
REGISTER(GroupPart)
REGISTER(CopyPart)

namespace {

glm::mat4 Placed(const glm::vec3& position, const glm::quat& rotation, const glm::vec3& scale) {
  glm::mat4 matrix = glm::mat4_cast(rotation);
  // Scaling the columns of the rotation stretches the part along its own axes before it is turned;
  // the position comes last.
  for (int i = 0; i < 3; ++i) matrix[i] *= scale[i];
  matrix[3] = glm::vec4(position, 1);
  return matrix;
}

}  // namespace

void MeshPart::AddTo(MeshData& data, const Paints& paints, shapes::Detail detail) const {
  MeshData built = Build(paints, detail);
  if (_slot > 0) {
    // A shape fills slot 0. Swapping it with the wanted one leaves the slots before that empty, so
    // a slot's index still names its material.
    built.slots.resize(size_t(_slot) + 1);
    std::swap(built.slots[0], built.slots[size_t(_slot)]);
  }
  // The heights may run downwards: held at 0 and loose at -0.4, a vertex at -0.1 has part 0.25 and
  // looseness 0.25 * 0.5 = 0.125. `max` keeps what the parts of a group already have. Equal
  // heights switch this off.
  if (const float length = _loose.y - _loose.x; length != 0)
    for (Vertex& vertex : built.vertices) {
      const float part = std::clamp((vertex.position.y - _loose.x) / length, 0.f, 1.f);
      vertex.looseness = std::max(vertex.looseness, part * std::sqrt(part));
    }
  const glm::mat4 place = Placed(_position, _rotation, _scale);
  data.Add(built, place);
  for (const Copy& copy : _copies) data.Add(built, place * Placed(copy.position, copy.rotation, copy.scale));
}

// The reference leads into `paints` or to a constant, so `paints` must outlive it.
const Paint& MeshPart::PaintOf(const Paints& paints, std::string_view name) const {
  if (name.empty()) return kPlainPaint;
  if (const auto found = paints.find(name); found != paints.end()) return found->second;
  std::vector<std::string_view> names;
  for (const auto& [known, paint] : paints) names.push_back(known);
  const std::string_view nearest = NearestName(name, names);
  throw std::runtime_error(nearest.empty()
                               ? fmt::format("there is no paint \"{}\"", name)
                               : fmt::format("there is no paint \"{}\"; did you mean \"{}\"?", name, nearest));
}

MeshData BoxPart::Build(const Paints& paints, shapes::Detail detail) const {
  return shapes::Box(_size, _radius, OwnPaint(paints), detail);
}

MeshData CapsulePart::Build(const Paints& paints, shapes::Detail detail) const {
  return shapes::Capsule(_top, _bottom, _length, OwnPaint(paints), detail);
}

MeshData BallPart::Build(const Paints& paints, shapes::Detail detail) const {
  return shapes::Ball(_size, OwnPaint(paints), detail);
}

MeshData LathePart::Build(const Paints& paints, shapes::Detail detail) const {
  return shapes::Lathe(_profile, OwnPaint(paints), detail);
}

MeshData OutlinePart::Build(const Paints& paints, shapes::Detail detail) const {
  const Paint& face = OwnPaint(paints);
  return shapes::Extrusion(shapes::ReadPath(_path, detail, _unit), _depth, {_bevel, _bevelDepth, _isRound}, face,
                           _edge.empty() ? face : PaintOf(paints, _edge), detail);
}

MeshData GroupPart::Build(const Paints& paints, shapes::Detail detail) const {
  MeshData data;
  for (const auto& part : _parts)
    if (part) part->AddTo(data, paints, detail);
  // Needs the box of the whole group, so it comes after the last part.
  if (_softness > 0) Soften(data);
  return data;
}

void GroupPart::Soften(MeshData& data) const {
  const Bounds box = data.Box();
  // Dividing by half the size treats a flat group like a round one: with a half of (2, 1, 1), a
  // vertex at (2, 1, 0) from the centre points along (1, 1, 0). The lower limit avoids dividing by
  // zero when the group has no depth.
  const glm::vec3 half = glm::max(box.Size() / 2.f, glm::vec3(1e-4f));
  for (Vertex& vertex : data.vertices) {
    const glm::vec3 outwards = (vertex.position - box.Center()) / half;
    if (glm::length(outwards) < 1e-3f) continue;
    vertex.normal = glm::normalize(glm::mix(vertex.normal, glm::normalize(outwards), _softness));
  }
}

MeshData CopyPart::Build(const Paints& paints, shapes::Detail detail) const {
  if (!_mesh) throw std::runtime_error("a CopyPart needs a mesh");
  MeshData data = _mesh->Build(detail);
  if (HasPaint())
    for (Vertex& vertex : data.vertices)
      if (vertex.paint.tint > 0) vertex.paint = OwnPaint(paints);
  for (Vertex& vertex : data.vertices) {
    // Comes after the repainting and takes the first match once, so red to blue and blue to red
    // can stand side by side. Gloss, glow and tint stay.
    const auto other = std::find_if(_recolored.begin(), _recolored.end(),
                                    [&](const Recolored& one) { return one.from == vertex.paint.color; });
    if (other != _recolored.end()) vertex.paint.color = other->to;
  }
  return data;
}

}  // namespace engine
