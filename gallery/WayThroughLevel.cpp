#include "WayThroughLevel.h"

#include "engine/physics/Physics.h"
#include "levels/damage/LayerNames.h"
#include "levels/map/LevelMap.h"

namespace gallery {
namespace {

using namespace game;

/// Whether what is thrown there arrives, a little above or below its way, too.
bool IsOpen(const glm::vec2& from, const glm::vec2& to) {
  const glm::vec2 way = to - from;
  const float length = glm::length(way);
  if (length < 0.1f) return true;
  const glm::vec2 side = glm::vec2(-way.y, way.x) / length * 0.3f;
  for (const glm::vec2& off : {glm::vec2(0), side, -side})
    if (Physics::Ray({from + off, 0}, {way / length, 0}, length, LayerNames::AllGround())) return false;
  return true;
}

}  // namespace

WayThroughLevel::WayThroughLevel(const LevelMap& map) {
  const Bounds room = map.Room();
  _corner = room.min;
  _width = int(std::round(room.Size().x));
  _height = int(std::round(room.Size().y));
  for (int cell = 0; cell < _width * _height; ++cell) {
    const auto touched = Physics::OverlapSphere({MiddleOf(cell), 0}, 0.35f, LayerNames::AllGround());
    _isFree.push_back(std::ranges::all_of(touched, &Collider::IsTrigger));
  }
}

int WayThroughLevel::CellAt(const glm::vec2& place) const {
  const glm::ivec2 cell(glm::floor(place - _corner));
  return std::clamp(cell.y, 0, _height - 1) * _width + std::clamp(cell.x, 0, _width - 1);
}
glm::vec2 WayThroughLevel::MiddleOf(int cell) const { return _corner + glm::vec2(cell % _width, cell / _width) + 0.5f; }
std::vector<int> WayThroughLevel::Neighbours(int cell) const {
  std::vector<int> cells;
  if (cell % _width > 0) cells.push_back(cell - 1);
  if (cell % _width < _width - 1) cells.push_back(cell + 1);
  if (cell >= _width) cells.push_back(cell - _width);
  if (cell < _width * (_height - 1)) cells.push_back(cell + _width);
  return cells;
}

std::optional<glm::vec2> WayThroughLevel::NextPlace(const glm::vec2& from, const glm::vec2& to) const {
  if (IsOpen(from, to)) return to;
  const int begin = CellAt(from), end = CellAt(to);
  std::vector<int> next(_isFree.size(), kNowhere);  // from each cell towards the end
  next[size_t(end)] = end;
  for (std::vector<int> open{end}; !open.empty() && next[size_t(begin)] == kNowhere;) {
    std::vector<int> reached;
    for (const int cell : open)
      for (const int neighbour : Neighbours(cell)) {
        if (next[size_t(neighbour)] != kNowhere || (!_isFree[size_t(neighbour)] && neighbour != begin)) continue;
        next[size_t(neighbour)] = cell;
        reached.push_back(neighbour);
      }
    open = std::move(reached);
  }
  if (next[size_t(begin)] == kNowhere) return {};
  glm::vec2 place = MiddleOf(next[size_t(begin)]);
  for (int cell = begin; cell != end; cell = next[size_t(cell)])
    if (IsOpen(from, MiddleOf(cell))) place = MiddleOf(cell);
  return place;
}

}  // namespace gallery
