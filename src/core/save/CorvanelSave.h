#pragma once
#include <future>

#include "core/lifecycle/Singleton.h"
#include "core/save/CloudSaveProxy.h"
#include "core/save/FileSaveProxy.h"
#include "core/values/BoolValuesList.h"

namespace game {

/// Owns the one save object of every save class, loads all of them at the start and writes them when the game pauses.
///
///   WalletSaveData& wallet = *CorvanelSave::Instance().GetData<WalletSaveData>();
///   wallet.Coins += 5;
///
/// Who has an account finds the game in the cloud on every machine, as in a repository that all share:
///   - A save's date says when it was played, not when it was written: to open the game does not make it the newer one.
///   - The cloud takes a game only instead of the one that it continues. While it cannot be read it gets nothing.
///   - A game that another machine has put there since takes the place of the one here: at the start, or in the menu.
///   - Whatever ends or hides the game uploads it, and the program waits for that a moment. A game that is left open is
///     uploaded now and then.
/// So what has reached the cloud, as all that was paid for, stays. Of two machines that go on from the same game
/// without hearing of each other the first to reach the cloud wins; the other's files are kept with ".replaced".
class CorvanelSave : public Singleton<CorvanelSave> {
 public:
  CorvanelSave();
  ~CorvanelSave() override;

  /// Raised at the start of every save of all classes.
  Event<> OnStartSavingEvent;
  /// The game pauses: the moment to put last values into save objects.
  Event<> OnExitSavingEvent;
  /// Something could not be written: the player may lose what he reaches.
  Event<> OnSavingFailedEvent;
  /// What is played from now on is in vain, until the game restarts.
  Event<> OnOutdatedEvent;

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
  /// it is on the disk. An upload goes on after it.
  bool SaveAll(SaveType saveType);
  void SaveAllForce(SaveType saveType) { SaveAll(saveType); }
  /// All files, without a frame that waits for the disk: in the middle of the game.
  void SaveInBackground();
  /// True when every chosen place has it, so that neither a crash nor another machine can take it away. The cloud is a
  /// place for who has an account only.
  Task<bool> SaveAllAsync(SaveType saveType);
  bool IsUploading() const { return bool(_upload); }
  /// All that was played up to the last save.
  bool IsInCloud() const;
  /// Another machine has played on, or the account has a game of its own: the next start takes it from there.
  bool IsOutdated() const { return _isOutdated; }

  /// Deletes everything that is stored, preferences included. `GetData` gives none from then on.
  Task<> ClearAllData();
  /// After a deletion that could not be completed elsewhere: all data is back, and saving open again.
  void RestoreClearedData();
  /// The game here belongs to no account: the copy in the cloud wins at the next start. Works also while saving is
  /// closed. False when it could not be noted.
  bool ClearLocalSaveDate();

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
  Task<> Load();
  Task<bool> HasFiles();
  Task<> LoadInfos(ISaveProxy& from, ISaveProxy& other);
  void ProcessVersions();
  void SaveExit();
  /// The same while the game goes on: a desktop's may run for hours without a pause, and then be killed, or left as it
  /// is for another machine.
  void SaveNowAndThen();
  /// Between two levels the cloud gets what was played, or it turns out that something newer is there. Several calls
  /// during one level count as one.
  void KeepUp();
  Task<> AskCloud();
  /// To be called before anything else touches the files.
  void WaitForFiles();
  void NoteFiles();
  bool CanSave() const { return _isLoaded && !_infos.empty() && IsSaveAvailable.Result(); }
  /// The texts of all classes. If something was played since the last time, the game has a new date.
  std::vector<std::string> TakeTexts();
  bool WriteFiles(std::span<const std::string> texts);
  /// Whether another machine has put the game with this date there.
  bool IsFromElsewhere(DateTime inCloud) const;
  Task<bool> Upload(Task<bool> earlier);

  Infos _infos;  // the save system's own comes last
  bool _isLoaded = false;
  std::future<bool> _filesWritten;  // of the save that still runs; false when something could not be written
  std::unique_ptr<FileSaveProxy> _files;
  std::unique_ptr<CloudSaveProxy> _cloud;
  std::vector<std::string> _played;  // what the date of the game belongs to
  Task<bool> _upload;                // the last one
  Task<> _keepingUp;
  bool _isOutdated = false;
  bool _isMigrationLaunch = false;

  struct Cleared;
  std::shared_ptr<Cleared> _cleared;
};

}  // namespace game
