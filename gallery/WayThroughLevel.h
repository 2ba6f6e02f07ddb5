#pragma once
#include <optional>

#include "core/Engine.h"

namespace game {
class LevelMap;
}

namespace gallery {

/// How somebody gets from one place of a level to another who sees the picture: around ledges, walls and closed doors.
class WayThroughLevel {
 public:
  explicit WayThroughLevel(const game::LevelMap& map);

  /// The furthest place on the way that a throw can reach from here; none when no way leads there.
  std::optional<glm::vec2> NextPlace(const glm::vec2& from, const glm::vec2& to) const;

 private:
  static constexpr int kNowhere = -1;

  int CellAt(const glm::vec2& place) const;
  glm::vec2 MiddleOf(int cell) const;
  std::vector<int> Neighbours(int cell) const;

  glm::vec2 _corner{0};  // the lowest
  int _width = 0, _height = 0;
  std::vector<bool> _isFree;
};

}  // namespace gallery
