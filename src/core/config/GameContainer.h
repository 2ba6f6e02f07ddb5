/*
 * Declares the one place that other code asks for the camera, the spawn roots and the shared
 * settings. Some of its state is listed as fields, and the rest is set while the game runs. The
 * virtual getters put the two sources, a set value and the current level, behind one call.
 */
#pragma once
#include "core/config/DeviceSettings.h"
#include "core/config/TextsSettings.h"
#include "core/lifecycle/SingletonBehaviour.h"

namespace engine {
class Camera;
class RectTransform;
}  // namespace engine

namespace game {

class CameraController;

/// What the game looks through and where its new objects go. What no state of the game has set comes from the current
/// level.
class GameContainer : public SingletonBehaviourResource<GameContainer> {
  // Only the settings are listed here; the camera, its controller, the roots and the weak device
  // flag are not.
  FIELDS(GameContainer, SingletonBehaviourResource<GameContainer>, _textsSettings, _deviceSpecificSettings,
         _shouldChangeFixedDeltaTimeInTimeManager)
 public:
  virtual Camera* MainCamera() const;
  virtual void SetMainCamera(Camera* camera);
  virtual Transform* DefaultSpawnObjectsRoot() const;
  virtual void SetDefaultSpawnObjectsRoot(Transform* root);
  virtual RectTransform* DefaultUiSpawnObjectsRoot() const;
  virtual void SetDefaultUiSpawnObjectsRoot(RectTransform* root);
  /// Always that of the current level.
  virtual Transform* PlayableGameCenterPoint() const;
  // Inside this class the plain name means this method, so the type needs its `game::` prefix.
  virtual game::CameraController* CameraController() const;
  virtual void SetCameraController(game::CameraController* controller);

  game::TextsSettings* TextsSettings() const { return _textsSettings; }
  // Null when no settings are assigned for this platform, which `Initialize` allows for.
  DeviceSpecificSettingsStorage* DeviceSpecificSettings() const { return _deviceSpecificSettings.AndroidValue(); }
  // False until `Initialize` has run.
  bool IsWeakDevice() const { return _isWeakDevice; }
  bool ShouldChangeFixedDeltaTimeInTimeManager() const { return _shouldChangeFixedDeltaTimeInTimeManager; }

  void Initialize() override;

 private:
  Ref<game::TextsSettings> _textsSettings;
  MultiPlatformDeviceSpecificSettingsStorage _deviceSpecificSettings;
  bool _shouldChangeFixedDeltaTimeInTimeManager = true;

  // From here on, an empty reference means that nothing was set and the level is asked.
  Ref<Camera> _mainCamera;
  Ref<game::CameraController> _cameraController;
  Ref<Transform> _defaultSpawnObjectsRoot;
  Ref<RectTransform> _defaultUiSpawnObjectsRoot;
  bool _isWeakDevice = false;
};

}  // namespace game
