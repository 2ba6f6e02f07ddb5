#include "core/save/CorvanelSave.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/save/CloudSaveProxy.h"
#include "core/save/FileSaveProxy.h"
#include "core/save/SaveUtils.h"
#include "core/time/CommonDateManager.h"
#include "core/utils/EnumUtils.h"
#include "engine/loop/Workers.h"
#include "engine/platform/App.h"
#include "engine/platform/Preferences.h"

namespace game {
namespace {

// A copy in the cloud must be newer than the local one by more than this to be preferred.
constexpr double kCloudLead = 5;
const TimeSpan kClearlyLater = TimeSpan::FromSeconds(kCloudLead + 1);
constexpr const char* kDeletionGate = "delete_account";

/// How long a thread takes is chance, which a game with fixed clocks must not know.
void Run(std::function<void()> work) {
  if (Time::IsFixed())
    work();
  else
    Workers::Run(std::move(work));
}

}  // namespace

struct CorvanelSave::Cleared {
  Infos infos;
  Preferences::Content preferences;
};

Task<> CorvanelSave::LoadingAwait() {
  MainGameBehaviour::Instance().ApplicationTryExitEventForSaving.Add(this,
                                                                     &CorvanelSave::ApplicationTryExitEventForSaving);
  MainGameBehaviour::Instance().RarelyUpdateEvent.Add(this, &CorvanelSave::SaveNowAndThen);
  CreateInfos();
  co_await InitializeProxies();
  co_await Load();
  for (CorvanelSaveInfo& info : _infos) info.Data->Create();
  ProcessVersions();
  for (CorvanelSaveInfo& info : _infos) info.Data->PostCreate();
  _isLoaded = true;
  SaveAll(SaveType::All);
}

void CorvanelSave::CreateInfos() {
  _infos.clear();
  SaveUtils::GetSaveTypes([this](const ClassInfo& type) {
    CorvanelSaveInfo info;
    if (SaveUtils::TryCreateSaveInfo(type, info)) _infos.push_back(std::move(info));
  });
  // Written last, it vouches for all others, also when the process is killed in the middle of the first save.
  const auto own = std::find_if(_infos.begin(), _infos.end(), [](const CorvanelSaveInfo& info) {
    return info.Type == &OwnCorvanelSaveData::StaticClass();
  });
  std::rotate(own, own + 1, _infos.end());
}

Task<> CorvanelSave::InitializeProxies() {
  auto local = std::make_unique<BinaryFileSaveProxy>();
  auto cloud = std::make_unique<CloudSaveProxy>();
  const CorvanelSaveInfo& own = _infos.back();
  const std::optional<DateTime> localDate = co_await SaveUtils::LoadSaveDate(*local, &own);
  const DateTime cloudDate = (co_await SaveUtils::LoadSaveDate(*cloud, &own)).value_or(DateTime::Minimum());
  _localDate = localDate.value_or(DateTime::Minimum());
  // Only the file with the date is lost: the game that is here stays.
  if (!localDate && co_await HasFiles(*local)) _localDate = std::max(cloudDate, CommonDateManager::Instance().Now());
  // The date was cleared for another account, or there is none yet.
  _isCloudAwaited = _localDate == DateTime::Minimum() && !cloud->IsKnown() &&
                    (cloud->IsSignedIn() || !(co_await local->Load(&own)).empty());
  _loadProxy = (_localDate - cloudDate).TotalSeconds() >= -kCloudLead ? static_cast<ISaveProxy*>(local.get())
                                                                      : static_cast<ISaveProxy*>(cloud.get());
  if (_loadProxy == cloud.get())
    for (const CorvanelSaveInfo& info : _infos) SaveUtils::KeepReplaced(info);
  _allSaveProxies.clear();
  _allSaveProxies.push_back(std::move(local));
  _allSaveProxies.push_back(std::move(cloud));
}

Task<bool> CorvanelSave::HasFiles(ISaveProxy& target) {
  for (const CorvanelSaveInfo& info : _infos)
    if (&info != &_infos.back() && !(co_await target.Load(&info)).empty()) co_return true;
  co_return false;
}

Task<> CorvanelSave::Load() {
  ISaveProxy& other = *_allSaveProxies[_loadProxy == _allSaveProxies.front().get() ? 1 : 0];
  // What is missing or damaged in the one place is taken from the other, before the next save makes both the same.
  // Without a local date they may belong to different accounts.
  const bool isSameGame = _localDate != DateTime::Minimum();
  for (CorvanelSaveInfo& info : _infos)
    if (!co_await SaveUtils::LoadInfo(info, *_loadProxy) && isSameGame) co_await SaveUtils::LoadInfo(info, other);
}

void CorvanelSave::ProcessVersions() {
  OwnCorvanelSaveData& own = *OwnSaveData();
  const AppVersion current(App::Version());
  if (own.SaveVersion.empty()) {
    own.SaveVersion = current.Version();
    // The save system's own file may be lost while the others are fine: the old storage must not overwrite those.
    const auto isNew = [](const CorvanelSaveInfo& info) { return !info.IsLoaded; };
    _isMigrationLaunch = std::all_of(_infos.begin(), _infos.end(), isNew);
    for (CorvanelSaveInfo& info : _infos)
      if (isNew(info)) info.Data->SaveMigrate();
  }
  const AppVersion old(own.SaveVersion);
  if (old.CompareTo(current) >= 0) return;
  own.SaveVersion = current.Version();
  for (CorvanelSaveInfo& info : _infos) info.Data->ProcessApplicationUpdate(old, current);
}

CorvanelSaveData* CorvanelSave::Find(const ClassInfo& type) const {
  for (const CorvanelSaveInfo& info : _infos)
    if (info.Type == &type) return info.Data.get();
  return nullptr;
}

CorvanelSaveData* CorvanelSave::GetSaveInfoByType(const ClassInfo* type) const {
  if (!type) return nullptr;
  if (!type->IsA(CorvanelSaveData::StaticClass()))
    log::Error("{} must derived from SaveData. Or:\nit is no save class", type->name);
  return Find(*type);
}

bool CorvanelSave::SaveAll(SaveType saveType) {
  if (!_isLoaded || !IsSaveAvailable.Result()) {
    ReleaseWaiting();
    return false;
  }
  OnStartSavingEvent();
  SetSaveDate();
  return Write(_infos, _isCloudAwaited ? SaveType(int32_t(saveType) & int32_t(SaveType::FileSystem)) : saveType);
}

void CorvanelSave::SetSaveDate() {
  // A new game, or that of another account, must not replace one that only could not be read. Without a date it does
  // not: a later start loads from the cloud.
  OwnCorvanelSaveData* own = OwnSaveData();
  if (!own || _isCloudAwaited) return;
  // Also after a clock was set back: the newest game must have the newest date.
  const DateTime now = CommonDateManager::Instance().Now();
  own->SaveDate = now < own->SaveDate ? own->SaveDate + kClearlyLater : now;
}

Task<> CorvanelSave::SaveAllAsync(SaveType saveType) {
  if (!_saveTask) _saveTask.emplace();
  Task<> finished = _saveTask->Wait();  // two overlapping calls share it
  SaveAll(saveType);
  return finished;
}

void CorvanelSave::SaveExit() {
  if (!_isLoaded) return;
  OnExitSavingEvent();
  SaveAll(SaveType::FileSystem);
}

void CorvanelSave::SaveNowAndThen() {
  if (!_isLoaded || !IsSaveAvailable.Result()) return;
  OnExitSavingEvent();
  SaveInBackground();
}

void CorvanelSave::SaveInBackground() {
  if (!_isLoaded || !IsSaveAvailable.Result() || _infos.empty()) return;
  WaitForFiles();
  OnStartSavingEvent();
  SetSaveDate();
  const auto written = std::make_shared<std::promise<bool>>();
  _filesWritten = written->get_future();
  Run([this, self = Ref(this), written, jsons = SaveUtils::GetSaveJSONs(_infos)] {
    written->set_value(SaveUtils::SaveJSONs(*_allSaveProxies.front(), jsons, _infos));
    Tasks::Post([self] {
      if (self) self->NoteFiles();
    });
  });
}

void CorvanelSave::WaitForFiles() {
  if (_filesWritten.valid() && !_filesWritten.get()) OnSavingFailedEvent();
}

void CorvanelSave::NoteFiles() {
  // The next save may be under way already.
  if (_filesWritten.valid() && _filesWritten.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
    WaitForFiles();
}

bool CorvanelSave::Write(std::span<const CorvanelSaveInfo> infos, SaveType saveType) {
  WaitForFiles();
  std::vector<std::string> jsons = SaveUtils::GetSaveJSONs(infos);
  std::vector<ISaveProxy*> written;
  bool isEverywhere = true;
  for (const auto& target : _allSaveProxies) {
    if (!EnumUtils::ContainsFlag(target->SaveType(), saveType)) continue;
    if (SaveUtils::SaveJSONs(*target, jsons, infos)) {
      written.push_back(target.get());
      continue;
    }
    isEverywhere = false;
    // The old game stays there: the copy in the next place must be clearly newer, so that it wins.
    OwnSaveData()->SaveDate = OwnSaveData()->SaveDate + kClearlyLater;
    jsons.back() = SaveUtils::GetSaveJSON(infos.back());
  }
  if (!isEverywhere) OnSavingFailedEvent();
  Finish(std::move(written));
  return isEverywhere;
}

void CorvanelSave::Finish(std::vector<ISaveProxy*> targets) {
  if (_saveTask)
    FinishAsync(std::move(targets));
  else
    for (ISaveProxy* target : targets) target->SaveFinish();
}

Task<> CorvanelSave::FinishAsync(std::vector<ISaveProxy*> targets) {
  for (ISaveProxy* target : targets) co_await target->SaveFinishAsync();
  ReleaseWaiting();
}

void CorvanelSave::ReleaseWaiting() {
  if (const auto waiting = std::exchange(_saveTask, std::nullopt)) waiting->Set();
}

Task<> CorvanelSave::ClearAllData() {
  WaitForFiles();
  for (const auto& proxy : _allSaveProxies) {
    try {
      co_await proxy->DeleteAll();
    } catch (const std::exception& error) {
      log::Error("{}{}", SaveUtils::Tag, error.what());
    }
  }
  // A second call finds nothing left and must not forget what the first one took away.
  if (!_infos.empty()) _cleared = std::make_shared<Cleared>(std::move(_infos), Preferences::OfGame().GetAll());
  Preferences::OfGame().DeleteAll();
  _infos.clear();
}

void CorvanelSave::RestoreClearedData() {
  if (const auto cleared = std::exchange(_cleared, nullptr)) {
    _infos = std::move(cleared->infos);
    Preferences::OfGame().SetAll(std::move(cleared->preferences));
  }
  IsSaveAvailable.RemoveValue(kDeletionGate);
  SaveAll(SaveType::All);
}

void CorvanelSave::ClearLocalSaveDate() {
  OwnCorvanelSaveData* own = OwnSaveData();
  if (!own) return;
  own->SaveDate = DateTime::Minimum();
  Write({&_infos.back(), 1}, SaveType::FileSystem);
}

}  // namespace game
