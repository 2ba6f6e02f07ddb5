#pragma once
#include "levels/camera/CameraHelpers.h"
#include "meta/clickable/ScenePresses.h"

namespace game {

/// Lets the player touch objects of the scene, where no part of the interface is in the way.
class CommonClickableGameElementsController : public ScenePresses<CommonClickableGameElement> {
  FIELDS(CommonClickableGameElementsController, Component, _rayDistance, _clickableLayers, _cameraType)
 public:
  Event<> OnMissClickEvent;
  Ref<Camera> ClickCamera;

  void Initialize();

 private:
  void Press() override;

  float _rayDistance = INFINITY;
  LayerMask _clickableLayers;
  ProjectCameraType _cameraType = ProjectCameraType::Default;
};

}  // namespace game
