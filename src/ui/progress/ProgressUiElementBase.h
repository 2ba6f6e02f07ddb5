#pragma once
#include "ui/IScreenComponent.h"

namespace game {

/// Shows a value from 0 to 1 in its own way. What a kind needs is taken from its own object, when unset.
class ProgressUiElementBase : public Component, public IScreenComponent {
  FIELDS(ProgressUiElementBase, Component)
 public:
  virtual void ApplyProgress(float progress) = 0;
};

}  // namespace game
