#pragma once
#include "core/Engine.h"

namespace game {

/// Moves its rectangle aside as far as it must, so that all of it stays on the screen. Where it would stand otherwise
/// is the place that its asset gives it.
class KeepOnScreen : public Component {
  FIELDS(KeepOnScreen, Component, _margin)
 public:
  void OnFieldsSet() override;
  void OnCreated() override;
  void OnLateFrame() override;

 private:
  float _margin = 24;
  glm::vec3 _place{0};
};

}  // namespace game
