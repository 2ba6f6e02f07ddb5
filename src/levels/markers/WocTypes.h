#pragma once
#include "core/Engine.h"
#include "engine/maths/Bounds.h"
#include "levels/model/LevelTypes.h"

namespace engine {
class RectTransform;
}

namespace game {

/// Something in the world over which marks on the screen stand.
struct IWocTarget {
  virtual ~IWocTarget() = default;
  virtual glm::vec3 WorldObjectPosition() const = 0;
};

class WocView;

/// A target that brings the template of its own mark.
struct IWocOverrideView {
  virtual ~IWocOverrideView() = default;
  virtual WocView* OverrideWocView() const = 0;
};

/// The kind that connectors and their marks have when their asset says nothing.
struct WocTypes {
  static constexpr const char* Default = WorldObjectConnectorTypes::Default;
};

/// A rectangle of the interface in pixels of the screen.
struct WocBounds {
  engine::Bounds Bounds;
  float Scale = 1;  // pixels for each unit of its canvas

  WocBounds() = default;
  explicit WocBounds(const RectTransform& rect);
  /// Smaller by so many units of the canvas.
  engine::Bounds CopyWithSizeOffset(float sizeOffset) const;
};

/// Where a mark belongs, in pixels of the screen.
struct RefreshPositionData {
  glm::vec3 SourceScreenPosition{0};
  glm::vec3 ResultScreenPosition{0};  // after all that moves it
};

}  // namespace game
