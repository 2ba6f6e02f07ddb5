#pragma once
#include "core/scene/RendererUtils.h"
#include "core/states/GameStateManager.h"
#include "core/utils/EnumUtils.h"
#include "engine/ui/RectTransform.h"
#include "levels/camera/CameraController.h"

namespace game {

/// What a state of the game takes over from the scene.
enum class GameStateEntityApplyInfo : int32_t {
  None = 0,
  HasCamera = 1,  // without it, none of the next four counts
  Camera = 2,
  CameraController = 4,
  CameraType = 8,
  CameraTargetPoint = 16,
  Fog = 1024,
  SkyboxMaterial = 2048,
  Ambient = 4096,
  SpawnRoot = 32768,
  SpawnUiRoot = 65536,
};
ENUM(GameStateEntityApplyInfo, None, HasCamera, Camera, CameraController, CameraType, CameraTargetPoint, Fog,
     SkyboxMaterial, Ambient, SpawnRoot, SpawnUiRoot)

class GameStateEntityInfo {
 public:
  VALUE(GameStateEntityInfo, ApplyInfo, Camera, CameraController, CameraType, CameraPoint, Fog, SkyboxMaterial, Ambient,
        SpawnRoot, UiSpawnRoot)
  GameStateEntityApplyInfo ApplyInfo = GameStateEntityApplyInfo::None;
  Ref<engine::Camera> Camera;
  Ref<game::CameraController> CameraController;
  std::string CameraType;      // one of the controller's ways of looking
  Ref<Transform> CameraPoint;  // what the controller follows
  FogConfiguration Fog;
  Ref<Material> SkyboxMaterial;
  AmbientConfiguration Ambient;
  // Where new objects go.
  Ref<Transform> SpawnRoot;
  Ref<RectTransform> UiSpawnRoot;

  bool Applies(GameStateEntityApplyInfo what) const { return EnumUtils::ContainsFlag(ApplyInfo, what); }
  void Apply() const;
  /// Gives back camera and roots. Fog, sky and light stay until the next state brings its own.
  void Clear() const;
};

/// A part of the scene that belongs to one state of the game: it is there while that state is, and brings its camera
/// and light along. Derived classes name T, and these three fields, for their assets.
template <class T>
class GameStateEntity : public SingletonBehaviour<T> {
 public:
  bool IsActive() const { return _isActive; }
  const game::GameStateEntityInfo& GameStateEntityInfo() const { return _gameStateEntityInfo; }

  /// When its state is there already, it is switched on and takes nothing over.
  void Initialize() override {
    SingletonBehaviour<T>::Initialize();
    GameStateManager& states = GameStateManager::Instance();
    states.OnPreGameStateChanged.Add(this, &GameStateEntity::OnPreGameStateChanged);
    states.OnGameStateChanged.Add(this, &GameStateEntity::OnGameStateChanged);
    SwitchActivity(states.State() == _gameState, true);
  }
  void TryShow() {
    if (!_isActive) Show();
  }
  void TryHide() {
    if (_isActive) Hide();
  }

 protected:
  virtual void Show() {
    SwitchActivity(true, false);
    _gameStateEntityInfo.Apply();
  }
  virtual void Hide() {
    SwitchActivity(false, false);
    _gameStateEntityInfo.Clear();
  }
  virtual void SwitchActivity(bool isActive, bool /*isInitialize*/) {
    _isActive = isActive;
    if (_stateObject) _stateObject->SetActive(isActive);
  }

  Ref<SceneObject> _stateObject;
  GameState _gameState = GameState::None;
  game::GameStateEntityInfo _gameStateEntityInfo;

 private:
  // The old state lets go before the new one takes over.
  void OnPreGameStateChanged(GameState state) {
    if (state != _gameState) TryHide();
  }
  void OnGameStateChanged(GameState state) {
    if (state == _gameState) TryShow();
  }

  bool _isActive = false;
};

}  // namespace game
