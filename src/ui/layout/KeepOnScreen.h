#pragma once
#include "core/Engine.h"

namespace engine {
class RectTransform;
}

namespace game {

/// Keeps all of its rectangle on the screen. What stands beside something goes to the other side of that when there is
/// no room; else it moves aside as far as it must. Where it would stand otherwise is the place that its asset gives it.
class KeepOnScreen : public Component {
  FIELDS(KeepOnScreen, Component, _margin)
 public:
  void OnFieldsSet() override;
  void OnCreated() override;
  void OnLateFrame() override;

 private:
  /// From where it stands, until all of it is on the screen.
  glm::vec3 WayBack(const RectTransform& screen) const;

  float _margin = 24;
  glm::vec3 _place{0};
};

}  // namespace game
