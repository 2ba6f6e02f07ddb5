#include "core/save/CorvanelSave.h"

#include "accounts/AuthService.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/save/SaveUtils.h"
#include "core/states/GameStateManager.h"
#include "core/time/CommonDateManager.h"
#include "core/utils/EnumUtils.h"
#include "engine/loop/Workers.h"
#include "engine/platform/App.h"
#include "engine/platform/Preferences.h"

namespace game {
namespace {

// A copy in the cloud must be newer than the local one by more than this to be preferred.
constexpr TimeSpan kCloudLead(0, 0, 0, 5);
constexpr TimeSpan kClearlyLater(0, 0, 0, 6);
constexpr const char* kDeletionGate = "delete_account";

/// Without what is different at each start, though nobody has touched anything.
std::vector<std::string> PlayedTexts(std::span<const CorvanelSaveInfo> infos, std::vector<std::string> texts) {
  for (size_t i = 0; i < infos.size(); ++i)
    if (infos[i].Data->ChangesByItself()) texts[i].clear();
  return texts;
}

/// After a change of the save system's own data, which comes last.
void RefreshOwnText(std::span<const CorvanelSaveInfo> infos, std::vector<std::string>& texts) {
  texts.back() = SaveUtils::GetSaveJSON(infos.back());
}

bool IsInLevel() {
  return GameStateManager::IsCreated() && GameStateManager::Instance().State() == GameState::Game;
}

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

CorvanelSave::CorvanelSave() = default;
CorvanelSave::~CorvanelSave() = default;

Task<> CorvanelSave::LoadingAwait() {
  MainGameBehaviour::Instance().ApplicationTryExitEventForSaving.Add(this,
                                                                     &CorvanelSave::ApplicationTryExitEventForSaving);
  MainGameBehaviour::Instance().RarelyUpdateEvent.Add(this, &CorvanelSave::SaveNowAndThen);
  MainGameBehaviour::Instance().ApplicationReturnEvent.Add(this, &CorvanelSave::KeepUp);
  CreateInfos();
  _files = std::make_unique<BinaryFileSaveProxy>();
  _cloud = std::make_unique<CloudSaveProxy>();
  co_await Load();
  for (CorvanelSaveInfo& info : _infos) info.Data->Create();
  ProcessVersions();
  for (CorvanelSaveInfo& info : _infos) info.Data->PostCreate();
  _played = PlayedTexts(_infos, SaveUtils::GetSaveJSONs(_infos));
  _isLoaded = true;
  SaveAll(SaveType::All);
  _cloud->Forget();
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

Task<> CorvanelSave::Load() {
  OwnCorvanelSaveData& own = *OwnSaveData();
  const bool isDated = co_await SaveUtils::LoadInfo(_infos.back(), *_files);
  const DateTime inCloud = co_await SaveUtils::LoadSaveDate(*_cloud, &_infos.back());
  // Only the file with the date is lost: the game that is here stays.
  if (!isDated && co_await HasFiles()) own.SaveDate = std::max(inCloud, CommonDateManager::Instance().Now());
  const bool wasInCloud = IsInCloud();
  if (own.CloudDate == DateTime::Maximum()) own.CloudDate = own.SaveDate;

  const DateTime here = own.SaveDate;
  const DateTime continued = _cloud->IsKnown() ? inCloud : own.CloudDate;
  if (IsFromElsewhere(inCloud)) {
    // One that the cloud has had need not be kept, and would push out one that it has not.
    if (!wasInCloud)
      for (const CorvanelSaveInfo& info : _infos) SaveUtils::KeepReplaced(info);
    co_await LoadInfos(*_cloud, *_files);
    own.SaveDate = inCloud;
  } else {
    co_await LoadInfos(*_files, *_cloud);
    own.SaveDate = here;
  }
  own.CloudDate = continued;
}

bool CorvanelSave::IsInCloud() const {
  const OwnCorvanelSaveData* own = OwnSaveData();
  return own && own->SaveDate == own->CloudDate;
}

bool CorvanelSave::IsFromElsewhere(DateTime inCloud) const {
  const OwnCorvanelSaveData& own = *OwnSaveData();
  return inCloud != own.SentDate && inCloud - own.CloudDate > kCloudLead;
}

Task<bool> CorvanelSave::HasFiles() {
  for (const CorvanelSaveInfo& info : _infos)
    if (&info != &_infos.back() && !(co_await _files->Load(&info)).empty()) co_return true;
  co_return false;
}

Task<> CorvanelSave::LoadInfos(ISaveProxy& from, ISaveProxy& other) {
  // What is missing or damaged in the one place is taken from the other, before the next save makes both the same.
  // Without a date they may belong to different accounts.
  const bool isSameGame = OwnSaveData()->CloudDate != DateTime::Minimum();
  for (CorvanelSaveInfo& info : _infos) {
    // `Load` has read the own file already, and told what is wrong with it.
    const bool isTried = &info == &_infos.back() && &from == _files.get();
    const bool isRead = isTried ? info.IsLoaded : co_await SaveUtils::LoadInfo(info, from);
    if (!isRead && isSameGame) co_await SaveUtils::LoadInfo(info, other);
  }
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

std::vector<std::string> CorvanelSave::TakeTexts() {
  std::vector<std::string> texts = SaveUtils::GetSaveJSONs(_infos);
  std::vector<std::string> played = PlayedTexts(_infos, texts);
  OwnCorvanelSaveData& own = *OwnSaveData();
  if (own.SaveDate != DateTime::Minimum() && played == _played) return texts;
  // Also after a clock was set back: the newest game must have the newest date, and one that no other machine gives.
  const CommonDateManager& clock = CommonDateManager::Instance();
  own.SaveDate = std::max(clock.Now(), own.SaveDate + kClearlyLater + clock.RoundOffset());
  _played = std::move(played);
  RefreshOwnText(_infos, texts);
  return texts;
}

bool CorvanelSave::SaveAll(SaveType saveType) {
  if (!CanSave()) return false;
  OnStartSavingEvent();
  const std::vector<std::string> texts = TakeTexts();
  const bool isWritten = !EnumUtils::ContainsFlag(saveType, SaveType::FileSystem) || WriteFiles(texts);
  if (!isWritten) OnSavingFailedEvent();
  if (EnumUtils::ContainsFlag(saveType, SaveType::Remote)) _upload = Upload(_upload);
  return isWritten;
}

Task<bool> CorvanelSave::SaveAllAsync(SaveType saveType) {
  if (!CanSave()) co_return false;
  const bool isWritten = SaveAll(saveType);
  if (!EnumUtils::ContainsFlag(saveType, SaveType::Remote)) co_return isWritten;
  const Task<bool> upload = _upload;
  co_return co_await upload&& isWritten;
}

Task<bool> CorvanelSave::Upload(Task<bool> earlier) {
  if (earlier) co_await earlier;  // the newer game is to arrive last
  if (!_cloud->IsSignedIn()) co_return !AuthService::HasAccount();
  const DateTime inCloud = co_await SaveUtils::LoadSaveDate(*_cloud, &_infos.back());
  const bool isKnown = _cloud->IsKnown();
  _cloud->Forget();
  if (!isKnown || !CanSave()) co_return false;
  _isOutdated = IsFromElsewhere(inCloud);
  if (_isOutdated) {
    log::Warning("{}The account was played on another machine; the next start takes the game from there",
                 SaveUtils::Tag);
    co_return false;
  }
  std::vector<std::string> texts = TakeTexts();
  OwnCorvanelSaveData& own = *OwnSaveData();
  own.CloudDate = inCloud;
  if (IsInCloud()) co_return true;
  own.SentDate = own.SaveDate;
  RefreshOwnText(_infos, texts);
  // Noted here before the cloud has it: killed in between, the game must know its own copy again.
  WriteFiles(texts);
  _cloud->SaveInfos(texts, _infos);
  if (!co_await _cloud->SaveFinishAsync()) co_return false;
  if (!CanSave()) co_return true;
  OwnSaveData()->CloudDate = OwnSaveData()->SentDate;
  SaveInBackground();
  co_return true;
}

bool CorvanelSave::WriteFiles(std::span<const std::string> texts) {
  WaitForFiles();
  return SaveUtils::SaveJSONs(*_files, texts, _infos);
}

void CorvanelSave::SaveExit() {
  if (!_isLoaded) return;
  OnExitSavingEvent();
  SaveAll(SaveType::All);
}

void CorvanelSave::SaveNowAndThen() {
  if (!CanSave()) return;
  OnExitSavingEvent();
  SaveInBackground();
  if (!IsInCloud()) KeepUp();
}

void CorvanelSave::KeepUp() {
  if (!_keepingUp) _keepingUp = AskCloud();
}

Task<> CorvanelSave::AskCloud() {
  co_await Until([] { return !IsInLevel(); });  // no level waits for the disk
  if (!CanSave()) co_return;
  _upload = Upload(_upload);
  co_await _upload;
  if (!_isOutdated) co_return;
  OnOutdatedEvent();
  co_await Until([this] { return !_isOutdated; });
}

void CorvanelSave::SaveInBackground() {
  if (!CanSave()) return;
  WaitForFiles();
  OnStartSavingEvent();
  const auto written = std::make_shared<std::promise<bool>>();
  _filesWritten = written->get_future();
  Run([this, self = Ref(this), written, texts = TakeTexts()] {
    written->set_value(SaveUtils::SaveJSONs(*_files, texts, _infos));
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

Task<> CorvanelSave::ClearAllData() {
  WaitForFiles();
  for (ISaveProxy* proxy : std::initializer_list<ISaveProxy*>{_files.get(), _cloud.get()}) {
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

bool CorvanelSave::ClearLocalSaveDate() {
  OwnCorvanelSaveData* own = OwnSaveData();
  if (!own) return true;
  own->SaveDate = own->CloudDate = own->SentDate = DateTime::Minimum();
  _isOutdated = false;
  WaitForFiles();
  const std::string text = SaveUtils::GetSaveJSON(_infos.back());
  return SaveUtils::SaveJSONs(*_files, {&text, 1}, {&_infos.back(), 1});
}

}  // namespace game
