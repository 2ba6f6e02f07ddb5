#pragma once
#include "engine/objects/Component.h"

namespace engine {

class RectTransform;

/// Lies around what the keys act on, while the player uses them.
class SelectionFrame : public Component {
  FIELDS(SelectionFrame, Component, _frame, _margin)
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Follow();

  Ref<RectTransform> _frame;
  float _margin = 10;
};

}  // namespace engine
