#pragma once
#include "levels/camera/CameraHelpers.h"
#include "meta/clickable/ClickableGameElement.h"

namespace game {

/// Lets the player touch objects of the scene, where no part of the interface is in the way.
class CommonClickableGameElementsController : public Component {
  FIELDS(CommonClickableGameElementsController, Component, _rayDistance, _clickableLayers, _cameraType)
 public:
  Event<> OnMissClickEvent;
  Ref<Camera> ClickCamera;

  void Initialize();
  void Dispose();
  /// Lets go of everything that is held.
  void SendUpEvents();

  void OnFrame() override;

 private:
  void Press();

  float _rayDistance = INFINITY;
  LayerMask _clickableLayers;
  ProjectCameraType _cameraType = ProjectCameraType::Default;
  bool _canTrackClick = false;
  std::vector<Ref<CommonClickableGameElement>> _pressedElements;
};

}  // namespace game
