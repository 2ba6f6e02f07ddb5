#pragma once
#include "flow/GameEntryPointBase.h"

namespace game {

/// The start of the main scene: its configuration and its start-up tasks.
class MainGameEntryPoint : public GameEntryPointBase<MainGameEntryPoint>, public IAnalyticsGlobalExt {
  FIELDS(MainGameEntryPoint, SingletonBehaviour<MainGameEntryPoint>, _isLogAvailable, _initializeSettings, _gameConfigs)
 public:
  /// The scene has woken up; drops its listeners when raised.
  static Event<>& OnStartEvent();
  static constexpr const char* CheaterParam = "cheater";
  static constexpr const char* ProfileIdParam = "velor_id";
  /// The player can play.
  Event<> OnGameFullLoadedEvent;

  bool IsLaunched() const { return _isLaunched; }
  void AddMainSceneLoadingInfo(double seconds);
  void GameFinishInitialize();
  void FillGlobalParameters(AnalyticsParameters& parameters) override;

  void Initialize() override;
  void OnFirstFrame() override;

 protected:
  void FinishLoadEntities() override;
  void DestroyImpl() override;

 private:
  std::vector<Ref<Asset>> _gameConfigs;
  bool _isAutoLoad = false;
  bool _isLaunched = false;
};

}  // namespace game
