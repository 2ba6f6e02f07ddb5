#include "levels/map/LevelMap.h"

#include "characters/Character.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Layers.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"

namespace game {

REGISTER(LevelMapPieces)
REGISTER(LevelMapSurfaces)
REGISTER(LevelMapColumn)
REGISTER(LevelMap)

namespace {

constexpr char kAir = '.', kLedge = '=', kStone = '#', kWall = '\0';  // the last one is never drawn
constexpr int kCeiling = 1;                                           // free rows above the drawn ones
constexpr int kDepth = 6;                                             // rows of ground that a near camera sees
constexpr float kThick = 4;         // nothing is fast enough to pass through what bounds the level
constexpr float kWide = 2.4f;       // so that a winner can step in front of the beaten
constexpr float kFromWall = 0.25f;  // nobody's hat is in it

/// Somebody, or a point where he goes. All else, such as a laser, may be made to touch the wall.
bool IsForPeople(const Transform& place) {
  const SceneObject& object = place.Owner();
  return object.Get<Character>() || (object.Components().size() == 1 && object.ChildCount() == 0);
}

const std::map<std::string, Ref<CollisionEffectSettings>>& Surfaces() {
  return Assets::Load<LevelMapSurfaces>("configs/levels/Surfaces").Surfaces;
}

}  // namespace

void LevelMapColumn::SetRows(int rows) {
  glm::vec3 scale = _stretched->LocalScale();
  scale.y *= float(rows) / _height;
  _stretched->SetLocalScale(scale);
}

// A letter that nobody knows is a slip that shows only in play: a guard who stands inside the player.
void LevelMap::OnFieldsSet() {
  const auto fail = [](const std::string& place, const std::string& why) {
    throw std::runtime_error(fmt::format("{}: {}", place, why));
  };
  if (!Surfaces().contains(_place)) {
    std::vector<std::string_view> names;
    for (const auto& [name, surface] : Surfaces()) names.push_back(name);
    fail("place", fmt::format("configs/levels/Surfaces does not say what the ground of \"{}\" is made of{}", _place,
                              DidYouMean(_place, names)));
  }
  std::map<std::string, int> drawn;
  for (size_t i = 0; i < _rows.size(); ++i) {
    const std::string row = fmt::format("rows/{}", i);
    if (int(_rows[i].size()) != Width()) fail(row, "is not as long as the first one");
    for (const char one : _rows[i]) {
      const std::string letter(1, one);
      if (one == kAir || one == kLedge || one == kStone || IsPiece(letter)) continue;
      if (!_places.contains(letter)) fail(row, fmt::format("\"{}\" is neither one of the places nor a piece", letter));
      if (++drawn[letter] > 1) fail(row, fmt::format("\"{}\" is there for the second time", letter));
    }
  }
  for (const auto& [letter, object] : _places) {
    if (IsPiece(letter)) fail("places/" + letter, "is a piece, too");
    if (!drawn.contains(letter)) fail("places/" + letter, "is in no row");
  }
}

char LevelMap::At(int row, int column) const {
  if (row >= Height()) return kStone;
  if (column < 0 || column >= Width()) return _hasWalls ? kWall : kAir;
  if (row < 0) return kAir;
  return _rows[size_t(row)][size_t(column)];
}

bool LevelMap::IsSolid(int row, int column) const {
  const char letter = At(row, column);
  return letter == kStone || letter == kWall;
}

glm::vec3 LevelMap::CellToWorld(int row, int column) const {
  // The screen's left is +x.
  return GetTransform().PointToWorld({float(Width() - 1) / 2 - float(column), float(Height() - 1 - row), 0});
}

Bounds LevelMap::Room() const {
  const glm::vec3 middle = GetTransform().Position();
  const float half = float(Width()) / 2;
  return {middle + glm::vec3(-half, 0, -1), middle + glm::vec3(half, float(Height() + kCeiling), 1)};
}

bool LevelMap::IsPiece(const std::string& letter) const { return _pieces && _pieces->Pieces.contains(letter); }

glm::vec3 LevelMap::FromWalls(int row, int column) const {
  const bool isLeft = column == 0;
  if (!_hasWalls || (!isLeft && column != Width() - 1)) return glm::vec3(0);
  // Nobody takes a key by standing there.
  if (IsPiece(std::string(1, At(row, column + (isLeft ? 1 : -1))))) return glm::vec3(0);
  return {isLeft ? -kFromWall : kFromWall, 0, 0};
}

std::vector<glm::vec3> LevelMap::PointsOf(char letter) const {
  std::vector<glm::vec3> points;
  for (int row = 0; row < Height(); ++row)
    for (int column = 0; column < Width(); ++column)
      if (At(row, column) == letter) points.push_back(CellToWorld(row, column));
  return points;
}

void LevelMap::OnCreated() {
  BuildGround();
  PutObjects();
}

// ---- Ground

void LevelMap::BuildGround() {
  std::vector<std::pair<const MeshData*, glm::mat4>> pieces;
  const auto draw = [&](const char* look, int row, int column, bool isMirrored = false) {
    const glm::vec3 place(float(Width() - 1) / 2 - float(column), float(Height() - 1 - row), 0);
    pieces.emplace_back(&Assets::Load<Mesh>("meshes/places/" + _place + "/" + look).Data(),
                        glm::scale(glm::translate(glm::mat4(1), place), {isMirrored ? -1 : 1, 1, 1}));
  };
  for (int row = -kCeiling; row <= Height(); ++row)
    for (int column = -1; column <= Width(); ++column) {
      const char letter = At(row, column);
      if (letter == kLedge) {
        draw("platform", row, column);
        const auto isOpen = [&](int side) { return At(row, side) != kLedge && !IsSolid(row, side); };
        if (isOpen(column - 1)) draw("platformEnd", row, column);
        if (isOpen(column + 1)) draw("platformEnd", row, column, true);
      }
      if (letter == kWall) draw((5 * (row + 99) + 3 * (column + 99)) % 7 % 3 == 2 ? "wall2" : "wall", row, column);
      if (letter != kStone) continue;
      const bool isTop = !IsSolid(row - 1, column);
      draw(!isTop ? "fill" : column % 2 ? "top2" : "top", row, column);
      for (int below = 1; row == Height() && below < kDepth; ++below) draw("fill", row + below, column);
    }
  MeshData ground;
  size_t room = 0;
  for (const auto& [piece, place] : pieces) room += piece->vertices.size();
  ground.vertices.reserve(room);
  for (const auto& [piece, place] : pieces) ground.Add(*piece, place);
  _ground = std::make_unique<Mesh>(std::move(ground));
  SceneObject& drawn = Owner().AddChild(SceneObject::Make("Ground"));
  drawn.SetLayer(Layers::Find("Wall"));
  auto& renderer = drawn.Add<MeshRenderer>();
  renderer.SetMesh(_ground.get());
  renderer.SetCastsShadow(false);  // it would darken the scenery behind

  // Neighbours share one collider, so that nothing stumbles over seams.
  for (int row = 0; row < Height(); ++row)
    for (int column = 0; column < Width(); ++column) {
      const char letter = At(row, column);
      if ((letter != kLedge && letter != kStone) || At(row, column - 1) == letter) continue;
      int end = column;
      while (end < Width() && At(row, end) == letter) ++end;
      const float length = float(end - column);
      const float x = float(Width()) / 2 - float(column) - length / 2, y = float(Height() - 1 - row);
      if (letter == kLedge)
        BuildCollider("Ledge", {x, y + 0.9f, 0}, {length, 0.2f, kWide});
      else
        BuildCollider("Stone", {x, y + 0.5f, 0}, {length, 1, kWide});
    }
  const float width = float(Width()) + 2 * kThick, height = float(Height() + kCeiling);
  BuildCollider("Floor", {0, -kThick / 2, 0}, {width, kThick, kWide});
  BuildCollider("Ceiling", {0, height + kThick / 2, 0}, {width, kThick, kWide});
  for (const int side : {-1, 1})
    BuildCollider("Side", {float(side) * (float(Width()) + kThick) / 2, height / 2, 0}, {kThick, height, kWide});
}

void LevelMap::BuildCollider(const char* name, const glm::vec3& center, const glm::vec3& size) {
  SceneObject& object = Owner().AddChild(SceneObject::Make(name));
  object.SetLayer(Layers::Find("Wall"));
  object.GetTransform().SetLocalPosition(center);
  object.Add<BoxCollider>().SetSize(size);
  const auto& surfaces = Surfaces();
  const auto ofPart = surfaces.find(_place + name);
  object.Add<CollisionSurface>().SetEffectSettings((ofPart == surfaces.end() ? surfaces.find(_place) : ofPart)->second);
}

// ---- What stands on it

void LevelMap::PutObjects() {
  for (int row = 0; row < Height(); ++row)
    for (int column = 0; column < Width(); ++column) {
      const std::string letter(1, At(row, column));
      const glm::vec3 place = CellToWorld(row, column);
      if (const auto known = _places.find(letter); known != _places.end() && known->second)
        known->second->SetPosition(IsForPeople(*known->second) ? place + FromWalls(row, column) : place);
      if (!_pieces) continue;
      const auto piece = _pieces->Pieces.find(letter);
      if (piece == _pieces->Pieces.end() || !piece->second) continue;
      const Transform& original = piece->second->GetTransform();
      const bool isColumn = piece->second->Get<LevelMapColumn>();
      if (isColumn && At(row + 1, column) == letter[0]) continue;  // the lowest stands for all
      SceneObject& made =
          Instantiate(*piece->second, place + original.LocalPosition(), original.LocalRotation(), &Owner());
      int top = row;
      while (At(top - 1, column) == letter[0]) --top;
      if (isColumn) made.Get<LevelMapColumn>()->SetRows(row - top + 1);
    }
}

}  // namespace game
