#pragma once
#include "engine/maths/Within.h"
#include "engine/objects/Class.h"
#include "engine/render/mesh/Shapes.h"

namespace engine {

class Mesh;

/// A named set of paints that the parts of one mesh share.
using Paints = std::map<std::string, Paint, std::less<>>;

/// One solid of a mesh that is written as text. A negative scale mirrors it.
class MeshPart : public Object {
  FIELDS(MeshPart, Object, _position, _rotation, _scale, _copies, _paint, _slot, _loose)
 public:
  struct Copy {
    VALUE(Copy, position, rotation, scale)
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
  };

  /// Adds itself in its place, and its copies. Throws what is wrong.
  void AddTo(MeshData& data, const Paints& paints, shapes::Detail detail) const;

 protected:
  virtual MeshData Build(const Paints& paints, shapes::Detail detail) const = 0;
  const Paint& PaintOf(const Paints& paints, std::string_view name) const;
  const Paint& OwnPaint(const Paints& paints) const { return PaintOf(paints, _paint); }
  bool HasPaint() const { return !_paint.empty(); }

 private:
  glm::vec3 _position{0};
  glm::quat _rotation{1, 0, 0, 0};
  glm::vec3 _scale{1};
  std::vector<Copy> _copies;  // further ones, each placed relative to the first
  std::string _paint;
  Within<0, 100> _slot = 0;  // of the renderer's materials
  // The height at which it is held, in its own space, and the one at which it is wholly loose: for beards and scarves.
  glm::vec2 _loose{0};
};

/// A box with round edges.
class BoxPart : public MeshPart {
  FIELDS(BoxPart, MeshPart, _size, _radius)
  MeshData Build(const Paints& paints, shapes::Detail detail) const override;
  glm::vec3 _size{1};
  float _radius = 0.05f;
};

/// Two balls and what lies between them: from the origin down along Y.
class CapsulePart : public MeshPart {
  FIELDS(CapsulePart, MeshPart, _top, _bottom, _length)
  MeshData Build(const Paints& paints, shapes::Detail detail) const override;
  float _top = 0.1f, _bottom = 0.1f, _length = 0.3f;
};

class BallPart : public MeshPart {
  FIELDS(BallPart, MeshPart, _size)
  MeshData Build(const Paints& paints, shapes::Detail detail) const override;
  glm::vec3 _size{1};
};

/// A profile of [radius, height] from top to bottom, turned about Y.
class LathePart : public MeshPart {
  FIELDS(LathePart, MeshPart, _profile)
  MeshData Build(const Paints& paints, shapes::Detail detail) const override;
  std::vector<glm::vec2> _profile;
};

/// The outline of a drawing, pushed out along Z.
class OutlinePart : public MeshPart {
  FIELDS(OutlinePart, MeshPart, _path, _unit, _depth, _bevel, _bevelDepth, _isRound, _edge)
  MeshData Build(const Paints& paints, shapes::Detail detail) const override;
  std::string _path;
  float _unit = 0.01f;  // length of one unit of the drawing
  float _depth = 0.1f;
  float _bevel = 0.02f, _bevelDepth = 0.02f;
  bool _isRound = false;
  std::string _edge;  // paint of the bevel and the sides; else the face's
};

/// Parts that are placed, copied and mirrored as one.
class GroupPart : public MeshPart {
  FIELDS(GroupPart, MeshPart, _parts, _softness)
  MeshData Build(const Paints& paints, shapes::Detail detail) const override;
  void Soften(MeshData& data) const;
  std::vector<std::unique_ptr<MeshPart>> _parts;
  float _softness = 0;  // how far light sees one ball instead of its parts: for clouds and leaves
};

/// A whole other mesh; a paint of its own replaces the other's tinted surfaces.
class CopyPart : public MeshPart {
  FIELDS(CopyPart, MeshPart, _mesh, _recolored)
  struct Recolored {
    VALUE(Recolored, from, to)
    Color from, to;
  };
  MeshData Build(const Paints& paints, shapes::Detail detail) const override;
  Ref<Mesh> _mesh;
  std::vector<Recolored> _recolored;  // the same in summer, where the other is in winter
};

}  // namespace engine
