#pragma once
#include "core/lifecycle/ExtController.h"
#include "levels/LevelInfos.h"
#include "levels/camera/CameraController.h"

namespace engine {
class RectTransform;
}

namespace game {

class CommonLevel;

/// Gives a level a behaviour of its own at the steps of its life.
class CommonLevelExt : public Object {
  FIELDS(CommonLevelExt, Object, _isDisabled)
 public:
  bool IsDisabled() const { return _isDisabled; }
  void Create(CommonLevel& level) {
    Level = &level;
    if (!_isDisabled) CreateImpl();
  }
  void Initialize() {
    if (!_isDisabled) InitializeImpl();
  }
  void Dispose() {
    if (!_isDisabled) DisposeImpl();
  }
  virtual void StartLevel() {}

 protected:
  virtual void CreateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  Ref<CommonLevel> Level;

 private:
  bool _isDisabled = false;
};

/// Switches the level's camera rig, for places that bring their own.
class SwitchLevelActivityLevelExt : public CommonLevelExt {
  FIELDS(SwitchLevelActivityLevelExt, CommonLevelExt)
 public:
  void SwitchLevelActivity(bool isActive);
};

enum class CommonLevelState : int32_t { None = 0, Initialized = 1, Started = 2, Finished = 3, Disposed = 4 };

/// A playable place, at the root of its template.
class CommonLevel : public Component {
  FIELDS(CommonLevel, Component, _levelType, _levelDifficulty, _levelGameMode, _cameraController, _spawnObjectsRoot,
         _canvasUiSpawnObjectsRoot, _exts)
 public:
  Event<> OnLevelStarted;
  Event<> OnLevelDisposed;

  const std::string& LevelType() const { return _levelType; }
  const std::string& LevelDifficulty() const { return _levelDifficulty; }
  const std::string& LevelGameMode() const { return _levelGameMode; }
  bool IsBossLevel() const { return _levelType == "Boss"; }
  bool IsNormalLevel() const { return _levelType == "Normal"; }

  game::CameraController* CameraController() const { return _cameraController; }
  Transform* SpawnObjectsRoot() const { return _spawnObjectsRoot; }
  RectTransform* CanvasUiSpawnObjectsRoot() const;
  virtual Transform* PlayableGameCenterPoint() const;
  ExtController<CommonLevelExt>& Exts() { return _extController; }
  CommonLevelState CurrentState() const { return _state; }
  const std::shared_ptr<CommonCreateLevelInfo>& CreateLevelInfo() const { return _createLevelInfo; }

  // By its provider, in this order.
  void Create(std::shared_ptr<CommonCreateLevelInfo> createLevelInfo);
  void Initialize();
  void StartLevel();
  void Dispose();

 private:
  std::string _levelType = "Normal";
  std::string _levelDifficulty = "normal";
  std::string _levelGameMode = "classic";
  Ref<game::CameraController> _cameraController;
  Ref<Transform> _spawnObjectsRoot;
  Ref<RectTransform> _canvasUiSpawnObjectsRoot;
  std::vector<std::unique_ptr<CommonLevelExt>> _exts;

  ExtController<CommonLevelExt> _extController{this};
  std::shared_ptr<CommonCreateLevelInfo> _createLevelInfo;
  CommonLevelState _state = CommonLevelState::None;
};

}  // namespace game
