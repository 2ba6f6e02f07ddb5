#pragma once
#include "core/Engine.h"

namespace game {

/// Objects that are there while something is on, and others that are there while it is off.
struct ObjectsSwitcher {
  VALUE(ObjectsSwitcher, enabledObjects, disabledObjects)
  std::vector<Ref<SceneObject>> enabledObjects;
  std::vector<Ref<SceneObject>> disabledObjects;

  void SwitchActivity(bool isEnabled) const {
    Switch(isEnabled, enabledObjects);
    Switch(!isEnabled, disabledObjects);
  }
  void SwitchFullActivity(bool isEnabled) const {
    Switch(isEnabled, enabledObjects);
    Switch(isEnabled, disabledObjects);
  }
  static void Switch(bool isEnabled, const std::vector<Ref<SceneObject>>& objects) {
    for (const auto& object : objects)
      if (object) object->SetActive(isEnabled);
  }
};

}  // namespace game
