#pragma once
#include "engine/maths/Rect.h"
#include "engine/objects/SceneObject.h"

namespace engine {

/// What a player would see of an object and reach of it with a finger. A played script asks this; whoever draws and
/// hits a kind of object answers for it.
class ScriptTargets {
 public:
  struct Sight {
    Rect area;             // on the screen, in pixels
    std::string hiddenBy;  // why nobody sees it, such as "its canvas is off"; empty when it can be seen
  };

  virtual ~ScriptTargets() = default;
  /// None for objects of other kinds.
  virtual std::optional<Sight> Look(const SceneObject& object) const = 0;
  /// What keeps a tap at this point from the object: the one that takes it instead, or what blocks all input. Empty
  /// when the tap arrives. Asked for every kind of object.
  virtual std::string InTheWay(const SceneObject& object, const glm::vec2& point) const = 0;
  /// The text that this object itself shows; none when it shows no text.
  virtual std::optional<std::string> TextOf(const SceneObject& object) const = 0;

  /// Asked before the cameras.
  static void Add(std::unique_ptr<ScriptTargets> targets);
};

}  // namespace engine
