#pragma once
#include "engine/maths/Insets.h"
#include "engine/objects/Component.h"

namespace engine {

/// Shows only what lies inside its rectangle of all that stands below it, on its own canvas; the rest cannot be hit.
class Mask : public Component {
  FIELDS(Mask, Component, _padding)
 public:
  const Insets& Padding() const { return _padding; }
  void SetPadding(const Insets& padding) { _padding = padding; }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Insets _padding;
};

}  // namespace engine
