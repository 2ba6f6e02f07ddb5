#pragma once
#include "core/config/ResourceAssetLink.h"
#include "flow/GameEntryPointBase.h"
#include "flow/LoadingSteps.h"
#include "screens/CanvasVisualBase.h"

namespace engine {
class Camera;
}

namespace game {

/// What a loading screen follows.
struct ILoadingGameController {
  virtual ~ILoadingGameController() = default;
  /// From 0 to 1.
  virtual Event<float>& OnGameLoading() = 0;
  virtual Event<>& OnSceneLoaded() = 0;
};

/// Where the program starts: takes the game from nothing to its menu, then goes with the loading scene.
class LoadingGameEntryPoint : public GameEntryPointBase<LoadingGameEntryPoint>, public ILoadingGameController {
  FIELDS(LoadingGameEntryPoint, SingletonBehaviour<LoadingGameEntryPoint>, _isLogAvailable, _initializeSettings,
         _initializeSceneProgress, _nextSceneIndex, _sceneLoadingProgress, _camera, _loadingContainers, _canvas)
 public:
  Event<float>& OnGameLoading() override { return _onGameLoading; }
  Event<>& OnSceneLoaded() override { return _onSceneLoaded; }
  float CurrentGameLoadProgress() const { return _currentGameLoadProgress; }
  CommonLoadingContainer* CurrentLoadingContainer() const { return _currentLoadingContainer; }

  /// The tasks of the loading scene.
  void StartLoading();
  /// Ends when the main scene is there and its tasks have finished.
  Task<> LoadGame();
  /// The game is the player's; ends when the loading scene is gone.
  Task<> LaunchGame();
  /// On the loading scene's own canvas. None when there is no such template.
  CanvasVisualBase* CreateScreen(ResourceAssetLink& screenAsset, const ShowInfo& showInfo);

  void Initialize() override;
  void OnFieldsSet() override;
  void OnFirstFrame() override;

 private:
  Task<> ReadAhead();
  Task<> RunLoadingSequence();
  void SetProgress(float progress);
  void RecalculateProgressWeight(float weight, float endValue);
  void EntityFinishLoading(GameInitializeEntityBase* entity);

  float _initializeSceneProgress = 0.1f;
  int _nextSceneIndex = 1;
  float _sceneLoadingProgress = 0.1f;
  Ref<Camera> _camera;
  std::vector<std::unique_ptr<CommonLoadingContainer>> _loadingContainers;
  Ref<Canvas> _canvas;

  Event<float> _onGameLoading;
  Event<> _onSceneLoaded;
  Ref<CommonLoadingContainer> _currentLoadingContainer;
  Ref<Scene> _currentScene;
  float _currentGameLoadProgress = 0;
  float _progressPerWeight = 0;
  double _loadingTimeStart = 0;
};

}  // namespace game
