#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/time/TimeUtils.h"
#include "core/values/ChangeableValue.h"
#include "levels/model/CommonLevelExt.h"
#include "levels/model/CommonLevelFinishInfo.h"
#include "levels/model/CommonLevelInfoImpl.h"
#include "levels/model/LevelTypes.h"
#include "levels/provider/CommonCreateLevelInfo.h"
#include "levels/provider/LevelProgress.h"

namespace engine {
class Canvas;
class RectTransform;
}  // namespace engine

namespace game {

class CameraController;
class CommonLevelChildLoader;
struct ICommonLevelEntity;
class LevelProvider;

enum class CommonLevelState : int32_t { None = 0, Initialized = 1, Started = 2, Finished = 3, Disposed = 4 };
ENUM(CommonLevelState, None, Initialized, Started, Finished, Disposed)

/// A playable place, at the root of its template. Its provider takes it through its life; everybody else only calls
/// `FinishLevel`. Behaviour comes from extensions, and from classes that derive from it.
class CommonLevel : public Component {
  FIELDS(CommonLevel, Component, _levelType, _levelDifficulty, _levelGameMode, _tutorialType, _levelInfoImpl,
         _cameraController, _spawnObjectsRoot, _canvasUiSpawnObjectsRoot, _levelChildLoader, _levelTimeType, _ext1,
         _ext2, _ext3)
 public:
  Event<> OnLevelStarted;
  /// After all that the level itself does at its end.
  Event<const CommonLevelFinishInfo&> OnLevelFinished;
  Event<> OnLevelDisposed;
  /// Only the level itself writes it.
  ChangeableValue<CommonLevelState> CurrentState;

  // What its template says.
  const std::string& LevelType() const { return _levelType; }
  virtual const std::string& LevelDifficulty() const { return _levelDifficulty; }
  const std::string& LevelGameMode() const { return _levelGameMode; }
  const std::string& TutorialType() const { return _tutorialType; }
  bool IsTutorial() const { return _tutorialType != LevelTutorialTypes::None; }
  bool IsBossLevel() const { return _levelType == LevelTypes::Boss; }
  bool IsNormalLevel() const { return _levelType == LevelTypes::Normal; }
  bool IsBonusLevel() const { return _levelType == LevelTypes::Bonus; }
  const CommonLevelInfoImpl* LevelInfoImpl() const { return _levelInfoImpl.get(); }
  game::CameraController* CameraController() const { return _cameraController; }
  CommonLevelChildLoader* LevelChildLoader() const { return _levelChildLoader; }

  /// Where objects go that are made while it is played.
  virtual Transform* SpawnObjectsRoot() const { return _spawnObjectsRoot; }
  virtual RectTransform* CanvasUiSpawnObjectsRoot() const;
  virtual Canvas* CanvasUiSpawnObjects() const;
  virtual Transform* PlayableGameCenterPoint() const;
  /// Through which marks on the screen follow objects of the level; none when it has none of this type and class.
  template <class TConnector>
  TConnector* GetWorldObjectConnector(const std::string& type) const {
    return dynamic_cast<TConnector*>(WorldObjectConnector(type));
  }

  ExtController<CommonLevelExt>& Exts();

  // What its provider tells it.
  virtual int LevelIndex() const { return _levelIndex; }  // from 0; the number that is shown is one more
  virtual void SetLevelIndex(int index) { _levelIndex = index; }
  virtual const std::string& Name() const { return _name; }
  virtual void SetName(std::string name) { _name = std::move(name); }
  Ref<CommonLevelInfo> LevelInfo;
  Ref<CommonLocationInfo> LocationInfo;
  std::shared_ptr<CommonCreateLevelInfo> CreateLevelInfo;
  Ref<LevelProvider> Provider;
  CommonLevelSaveInfo LevelProgress;
  int StartAttemptsTime = 0;  // seconds of earlier attempts

  /// 0 to 1; decided at the finish.
  virtual float Progress() const { return _defaultProgress; }
  /// Brings `LevelProgress` up to now.
  const CommonLevelSaveInfo& ActualLevelProgress();
  const CommonLevelFinishInfo& FinishInfo() { return ChangeableFinishInfo(); }
  virtual bool IsLevelFinished() const { return CurrentState.Value() == CommonLevelState::Finished; }

  // By its provider, in this order.
  void Create();
  void FinishSetup();
  void Initialize();
  void StartLevel();
  /// Only the first one counts. An empty type is an ordinary end.
  void FinishLevel(bool isWin, const std::string& finishType = {});
  void Dispose();

  void OnFrame() override;

 protected:
  virtual std::unique_ptr<CommonLevelFinishInfo> DefaultFinishInfo() const;
  CommonLevelFinishInfo& ChangeableFinishInfo();
  virtual Component* WorldObjectConnector(const std::string& /*type*/) const { return nullptr; }
  virtual bool GetExtPredicateImpl(const CommonLevelExt&) const { return true; }

  virtual void CreateImpl() {}
  virtual void FinishSetupImpl() {}
  virtual void InitializeImpl() {}
  virtual void PreStartLevelImpl() {}
  virtual void StartLevelImpl() {}
  // Who overrides these three calls the base first.
  virtual void PreFinishImpl(bool isWin);
  virtual void PostFinishImpl(bool isWin);
  virtual void DisposeImpl();

  Listeners _heard;  // from its initialization to its end

 private:
  void InitializeExt(CommonLevelExt& ext);
  void OnExtAdded(CommonLevelExt& ext);
  template <class F>
  void EachExt(F&& visit);
  template <class F>
  void EachEntity(F&& visit);

  std::string _levelType = LevelTypes::Normal;
  std::string _levelDifficulty = "normal";
  std::string _levelGameMode = "classic";
  std::string _tutorialType = LevelTutorialTypes::None;
  std::unique_ptr<CommonLevelInfoImpl> _levelInfoImpl;
  Ref<game::CameraController> _cameraController;
  Ref<Transform> _spawnObjectsRoot;
  Ref<RectTransform> _canvasUiSpawnObjectsRoot;
  Ref<CommonLevelChildLoader> _levelChildLoader;
  TimeUpdateType _levelTimeType = TimeUpdateType::Default;
  // One list each for the template of all levels, for that of a mode, and for the level itself.
  std::vector<std::unique_ptr<CommonLevelExt>> _ext1, _ext2, _ext3;

  std::unique_ptr<ExtController<CommonLevelExt>> _exts;
  std::vector<Ref<ICommonLevelEntity>> _levelEntities;
  std::unique_ptr<CommonLevelFinishInfo> _finishInfo;
  std::string _name;
  int _levelIndex = 0;
  float _defaultProgress = 0;
  double _timeStart = 0;
  // The steps that an extension has to catch up with when it comes late.
  bool _isExtFinishSetup = false, _isExtInitializeProcessing = false, _isExtPostInitialize = false,
       _isExtStarted = false, _isExtPreFinish = false;
};

}  // namespace game
