#include "levels/model/CommonLevel.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "levels/camera/CameraController.h"
#include "levels/model/CommonLevelChildLoader.h"
#include "levels/model/ICommonLevelEntity.h"

namespace game {

REGISTER(CommonLevel)

template <class F>
void CommonLevel::EachExt(F&& visit) {
  // By position, with the length read anew: an extension that joins during a walk is part of it.
  for (size_t i = 0; i < Exts().Count(); ++i) visit(Exts()[i]);
}

template <class F>
void CommonLevel::EachEntity(F&& visit) {
  for (size_t i = 0; i < _levelEntities.size(); ++i)
    if (ICommonLevelEntity* entity = _levelEntities[i]) visit(*entity);
}

RectTransform* CommonLevel::CanvasUiSpawnObjectsRoot() const { return _canvasUiSpawnObjectsRoot; }

Canvas* CommonLevel::CanvasUiSpawnObjects() const {
  const RectTransform* root = CanvasUiSpawnObjectsRoot();
  return root ? root->Owner().Get<Canvas>() : nullptr;
}

Transform* CommonLevel::PlayableGameCenterPoint() const {
  return _cameraController ? &_cameraController->GetTransform() : nullptr;
}

ExtController<CommonLevelExt>& CommonLevel::Exts() {
  if (_exts) return *_exts;
  _exts = std::make_unique<ExtController<CommonLevelExt>>(
      Callback<CommonLevelExt&>(this, [this](CommonLevelExt& ext) { ext.Create(*this); }),
      Callback<CommonLevelExt&>(this, &CommonLevel::InitializeExt),
      Callback<CommonLevelExt&>(this, [](CommonLevelExt& ext) { ext.Dispose(); }),
      Function<bool(const CommonLevelExt&)>(
          this, [this](const CommonLevelExt& ext) { return !ext.IsDisabled() && GetExtPredicateImpl(ext); }));
  for (const auto* list : {&_ext1, &_ext2, &_ext3}) _exts->AddExts(*list);
  _exts->OnExtAddedEvent.Add(this, &CommonLevel::OnExtAdded);
  return *_exts;
}

void CommonLevel::Create() {
  _isExtFinishSetup = _isExtInitializeProcessing = _isExtPostInitialize = _isExtStarted = _isExtPreFinish = false;
  Exts();
  CreateImpl();
  Exts().Create();
}

void CommonLevel::FinishSetup() {
  FinishSetupImpl();
  EachExt([](CommonLevelExt& ext) { ext.FinishSetup(); });
  _isExtFinishSetup = true;
}

void CommonLevel::Initialize() {
  if (_levelChildLoader) _levelChildLoader->LoadTemplatesToLevel();
  CurrentState.SetValue(CommonLevelState::Initialized);
  if (_cameraController) _cameraController->Initialize();
  for (ICommonLevelEntity* entity : Owner().GetAllInTree<ICommonLevelEntity>()) {
    _levelEntities.emplace_back(entity);
    entity->SetLevel(this);
    entity->LevelInitialize();
  }
  _isExtInitializeProcessing = true;
  Exts().Initialize();
  _isExtInitializeProcessing = false;
  InitializeImpl();
  EachExt([](CommonLevelExt& ext) { ext.PostInitialize(); });
  _isExtPostInitialize = true;
}

// One that joins after the set-up, but before the level is initialized, catches up here.
void CommonLevel::InitializeExt(CommonLevelExt& ext) {
  if (_isExtFinishSetup && !_isExtInitializeProcessing) ext.FinishSetup();
  ext.Initialize();
}

void CommonLevel::OnExtAdded(CommonLevelExt& ext) {
  if (_isExtFinishSetup && !Exts().IsInitialized()) ext.FinishSetup();
  if (_isExtPostInitialize) ext.PostInitialize();
  if (_isExtStarted) ext.StartLevel();
  if (_isExtPreFinish) ext.PreFinishLevel();
}

void CommonLevel::StartLevel() {
  PreStartLevelImpl();
  CurrentState.SetValue(CommonLevelState::Started);
  _timeStart = TimeUtils::CurrentTime(_levelTimeType);
  OnLevelStarted();
  EachEntity([](ICommonLevelEntity& entity) { entity.LevelStart(); });
  EachExt([](CommonLevelExt& ext) { ext.StartLevel(); });
  _isExtStarted = true;
  StartLevelImpl();
}

void CommonLevel::OnFrame() {
  if (_exts) EachExt([](CommonLevelExt& ext) { ext.OnFrame(); });
}

void CommonLevel::FinishLevel(bool isWin, const std::string& finishType) {
  if (CurrentState.Value() >= CommonLevelState::Finished) return;
  ChangeableFinishInfo().FinishType = finishType.empty() ? CommonLevelFinishInfo::DefaultFinishType : finishType;
  PreFinishImpl(isWin);
  PostFinishImpl(isWin);
}

void CommonLevel::PreFinishImpl(bool isWin) {
  ChangeableFinishInfo().IsWin = isWin;
  _defaultProgress = isWin ? 1 : 0;
  CurrentState.SetValue(CommonLevelState::Finished);
  EachExt([](CommonLevelExt& ext) { ext.PreFinishLevel(); });
  _isExtPreFinish = true;
}

void CommonLevel::PostFinishImpl(bool isWin) {
  EachEntity([isWin](ICommonLevelEntity& entity) { entity.LevelFinish(isWin); });
  OnLevelFinished(FinishInfo());
}

void CommonLevel::Dispose() {
  if (CurrentState.Value() == CommonLevelState::Disposed) return;
  CurrentState.SetValue(CommonLevelState::Disposed);
  EachEntity([](ICommonLevelEntity& entity) { entity.LevelDispose(); });
  Exts().Dispose();
  DisposeImpl();
  _heard.End();
  OnLevelDisposed();
}

void CommonLevel::DisposeImpl() {
  if (_cameraController) _cameraController->Dispose();
}

std::unique_ptr<CommonLevelFinishInfo> CommonLevel::DefaultFinishInfo() const {
  return std::make_unique<CommonLevelFinishInfo>();
}

CommonLevelFinishInfo& CommonLevel::ChangeableFinishInfo() {
  if (!_finishInfo) _finishInfo = DefaultFinishInfo();
  return *_finishInfo;
}

const CommonLevelSaveInfo& CommonLevel::ActualLevelProgress() {
  LevelProgress.Progress = Progress();
  // One that was never started has taken no time.
  LevelProgress.Time = _isExtStarted ? int(TimeUtils::CurrentTime(_levelTimeType) - _timeStart) : 0;
  LevelProgress.AttemptsTime = LevelProgress.Time + StartAttemptsTime;
  return LevelProgress;
}

}  // namespace game
