#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"
#include "engine/render/Mesh.h"
#include "feedback/ObjectCollisionEffect.h"

namespace game {

/// What the letters of maps stand for: a template each, or null for a point that a level's code asks for.
class LevelMapPieces : public Asset {
  FIELDS(LevelMapPieces, Asset, Pieces)
 public:
  std::map<std::string, Ref<SceneObject>> Pieces;
};

/// What the ground of a place is made of: "canyon", and "canyonLedge" where its ledges are of other stuff.
class LevelMapSurfaces : public Asset {
  FIELDS(LevelMapSurfaces, Asset, Surfaces)
 public:
  std::map<std::string, Ref<CollisionEffectSettings>> Surfaces;
};

/// On the template of a piece: equal letters one above the other are one of it, as high as they are.
class LevelMapColumn : public Component {
  FIELDS(LevelMapColumn, Component, _stretched, _height)
 public:
  void SetRows(int rows);

 private:
  Ref<Transform> _stretched;
  float _height = 1;  // of what is stretched, as it is drawn
};

/// A level drawn in letters, as the screen shows it, a cell of 1 x 1 each; feet stand on a cell's lower edge:
///
///   "LevelMap": { "place": "garden", "places": { "P": "#Player", "A": "#Guard" }, "rows": [
///       ".........",
///       "....A....",
///       "..=====..",
///       ".........",
///       "....P...." ] }
///
/// "=" is a ledge, "#" stone, "." air. A letter of `places` puts that object there, one of `pieces` a copy of its
/// template. Floor, side walls and an unseen ceiling stand around it by themselves.
class LevelMap : public Component {
  FIELDS(LevelMap, Component, _place, _rows, _places, _pieces, _hasWalls)
 public:
  int Width() const { return _rows.empty() ? 0 : int(_rows.front().size()); }
  int Height() const { return int(_rows.size()); }
  /// The free room between floor, walls and ceiling, in the world.
  Bounds Room() const;
  /// Where the letter stands, from the top left on.
  std::vector<glm::vec3> PointsOf(char letter) const;
  /// The lower edge of a cell in the world, in its middle.
  glm::vec3 CellToWorld(int row, int column) const;

  void OnFieldsSet() override;
  void OnCreated() override;

 private:
  char At(int row, int column) const;
  bool IsSolid(int row, int column) const;
  bool IsPiece(const std::string& letter) const;
  /// How far from the middle of their cell people stand there.
  glm::vec3 FromWalls(int row, int column) const;
  void BuildGround();
  void BuildCollider(const char* name, const glm::vec3& center, const glm::vec3& size);
  void PutObjects();

  std::string _place = "garden";  // whose meshes it is built of
  std::vector<std::string> _rows;
  std::map<std::string, Ref<Transform>> _places;
  Ref<LevelMapPieces> _pieces;
  bool _hasWalls = true;

  std::unique_ptr<Mesh> _ground;  // all that is drawn of it is one mesh
};

}  // namespace game
