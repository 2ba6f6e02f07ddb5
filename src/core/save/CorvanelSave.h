#pragma once
#include <future>

#include "core/lifecycle/Singleton.h"
#include "core/save/SaveProxy.h"
#include "core/values/BoolValuesList.h"

namespace game {

/// Owns the one save object of every save class, loads all of them at the start and writes them when the game pauses.
///
///   WalletSaveData& wallet = *CorvanelSave::Instance().GetData<WalletSaveData>();
///   wallet.Coins += 5;
class CorvanelSave : public Singleton<CorvanelSave> {
 public:
  /// Raised at the start of every save of all classes.
  Event<> OnStartSavingEvent;
  /// The game pauses: the moment to put last values into save objects.
  Event<> OnExitSavingEvent;
  /// Something could not be written: the player may lose what he reaches.
  Event<> OnSavingFailedEvent;

  /// Everything is there when the task has ended. Once a run, and again after each restart.
  Task<> LoadingAwait();

  /// None before loading has begun, and after all data was deleted.
  template <class T>
  T* GetData() const {
    static_assert(std::is_same_v<typename T::Described, T>, "this class lacks its FIELDS line");
    return static_cast<T*>(Find(T::StaticClass()));
  }
  /// The same for a class that is known at run time only; complains about one that is no save class.
  CorvanelSaveData* GetSaveInfoByType(const ClassInfo* type) const;

  /// Does nothing before everything is loaded: what is not yet there would be replaced by a new game. True when all of
  /// it is on the disk.
  bool SaveAll(SaveType saveType);
  void SaveAllForce(SaveType saveType) { SaveAll(saveType); }
  /// All files, without a frame that waits for the disk: in the middle of the game.
  void SaveInBackground();
  /// Ends when every chosen place has finished, or at once when saving is closed.
  [[clang::coro_wrapper]] Task<> SaveAllAsync(SaveType saveType);

  /// Deletes everything that is stored, preferences included. `GetData` gives none from then on.
  Task<> ClearAllData();
  /// After a deletion that could not be completed elsewhere: all data is back, and saving open again.
  void RestoreClearedData();
  /// Makes the copy in the cloud win at the next start. Works also while saving is closed.
  void ClearLocalSaveDate();

  OwnCorvanelSaveData* OwnSaveData() const { return GetData<OwnCorvanelSaveData>(); }
  /// No data of this save system was found at the start.
  bool IsMigrationLaunch() const { return _isMigrationLaunch; }
  /// Saving is open while all contributions are true.
  AndBoolValuesList IsSaveAvailable;

  void ApplicationTryExitEventForSaving() { SaveExit(); }

 protected:
  void DestroyImpl() override { WaitForFiles(); }

 private:
  using Infos = std::vector<CorvanelSaveInfo>;

  CorvanelSaveData* Find(const ClassInfo& type) const;
  void CreateInfos();
  Task<> InitializeProxies();
  Task<bool> HasFiles(ISaveProxy& target);
  Task<> Load();
  void ProcessVersions();
  void SaveExit();
  /// The same while the game goes on: a desktop's may run for hours without a pause, and then be killed.
  void SaveNowAndThen();
  /// To be called before anything else touches the files.
  void WaitForFiles();
  void NoteFiles();
  void SetSaveDate();
  bool Write(std::span<const CorvanelSaveInfo> infos, SaveType saveType);
  void Finish(std::vector<ISaveProxy*> targets);
  Task<> FinishAsync(std::vector<ISaveProxy*> targets);
  void ReleaseWaiting();

  Infos _infos;  // the save system's own comes last
  bool _isLoaded = false;
  std::future<bool> _filesWritten;  // of the save that still runs; false when something could not be written
  std::vector<std::unique_ptr<ISaveProxy>> _allSaveProxies;
  ISaveProxy* _loadProxy = nullptr;
  DateTime _localDate;
  bool _isCloudAwaited = false;  // it decides over what is here, and could not be read yet
  std::optional<Signal> _saveTask;
  bool _isMigrationLaunch = false;

  struct Cleared;
  std::shared_ptr<Cleared> _cleared;
};

}  // namespace game
