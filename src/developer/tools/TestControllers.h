#pragma once
#include "core/Engine.h"

namespace engine {
class Button;
}

namespace game {

class CameraController;

// For scenes that try one thing.

/// Asks for a rating, however often there was one.
class RateExampleControllerUi : public Component {
  FIELDS(RateExampleControllerUi, Component, _rateButton)
 public:
  void OnFirstFrame() override;

 private:
  Ref<Button> _rateButton;
};
class RateExampleController : public Component {
  FIELDS(RateExampleController, Component)
};

class CameraTestController : public Component {
  FIELDS(CameraTestController, Component, _controller, _cameraType)
 public:
  void Refresh();
  void Shake();

 private:
  Ref<CameraController> _controller;
  std::string _cameraType;  // a preset's name
};

}  // namespace game
