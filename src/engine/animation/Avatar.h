#pragma once
#include "engine/assets/Asset.h"

namespace engine {

/// What poses call the parts of a figure, and how each part turns. Parts in pairs end in L and R.
class Avatar : public Asset {
  FIELDS(Avatar, Asset, _parts)
 public:
  struct Part {
    VALUE(Part, object, signs, moves)
    std::string object;  // a name or path below the animator
    // Of the three angles in a pose: forward (about x), to the side (about z), turned (about y).
    glm::vec3 signs{1};
    bool moves = false;  // its numbers are a way from the place at rest, not angles
  };

  /// Throws with the nearest name when there is none.
  const Part& Find(std::string_view name) const;
  /// The other one of a pair, or the same.
  static std::string Mirrored(const std::string& name);

 private:
  std::map<std::string, Part, std::less<>> _parts;
};

}  // namespace engine
