#pragma once
#include "levels/markers/WocUiControllerBase.h"
#include "levels/markers/WocView.h"

namespace game {

// Marks over plain objects.

class WocTransformTarget : public Component, public IWocTarget {
  FIELDS(WocTransformTarget, Component)
 public:
  glm::vec3 WorldObjectPosition() const override { return GetTransform().Position(); }
};
class TransformWocConnector : public WocConnector<WocTransformTarget> {
  FIELDS(TransformWocConnector, WocConnectorBase)
};
class TransformWocUiController : public WocUiControllerBase {
  FIELDS(TransformWocUiController, WocUiControllerBase)
};
class TransformWocView : public WocView {
  FIELDS(TransformWocView, WocView)
};

}  // namespace game
