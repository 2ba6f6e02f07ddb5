/*
 * Hands a state's camera, fog, sky, light and spawn roots over to the shared container and the
 * renderer. The ApplyInfo flags decide what is touched, so a set flag with an empty reference
 * passes on null. Clear of the old state has to run before Apply of the new one, or its nulls
 * would wipe the camera and roots just set.
 */
#include "levels/GameStateEntity.h"

#include "core/config/GameContainer.h"

namespace game {

using Bits = GameStateEntityApplyInfo;

void GameStateEntityInfo::Apply() const {
  GameContainer& container = GameContainer::Instance();
  if (Applies(Bits::HasCamera)) {
    if (Applies(Bits::Camera)) container.SetMainCamera(Camera);
    if (Applies(Bits::CameraController)) {
      container.SetCameraController(CameraController);
      if (CameraController) CameraController->Initialize();
    }
    // Read back from the container, so a state that brings no controller of its own can still
    // steer the one already there.
    game::CameraController* controller = container.CameraController();
    if (controller && Applies(Bits::CameraType)) controller->SetNewCameraInfo(CameraType);
    if (controller && Applies(Bits::CameraTargetPoint)) controller->SetCurrentTarget(CameraPoint);
  }
  if (Applies(Bits::Fog)) RendererUtils::Apply(Fog);
  if (Applies(Bits::SkyboxMaterial)) Surroundings::Current().sky = SkyboxMaterial;
  if (Applies(Bits::Ambient)) Ambient.Apply();
  if (Applies(Bits::SpawnRoot)) container.SetDefaultSpawnObjectsRoot(SpawnRoot);
  if (Applies(Bits::SpawnUiRoot)) container.SetDefaultUiSpawnObjectsRoot(UiSpawnRoot);
}

void GameStateEntityInfo::Clear() const {
  GameContainer& container = GameContainer::Instance();
  if (Applies(Bits::HasCamera)) {
    if (Applies(Bits::Camera)) container.SetMainCamera(nullptr);
    if (Applies(Bits::CameraController)) {
      container.SetCameraController(nullptr);
      if (CameraController) CameraController->Dispose();
    }
  }
  if (Applies(Bits::SpawnRoot)) container.SetDefaultSpawnObjectsRoot(nullptr);
  if (Applies(Bits::SpawnUiRoot)) container.SetDefaultUiSpawnObjectsRoot(nullptr);
}

}  // namespace game
