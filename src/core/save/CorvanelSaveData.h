#pragma once
#include "core/save/AppVersion.h"
#include "core/time/DateTime.h"

namespace game {

/// What the save system tells a save object during a launch, stage by stage over all objects.
struct ICorvanelSaveData {
  virtual ~ICorvanelSaveData() = default;
  /// Once a launch, after everything was loaded.
  virtual void Create() = 0;
  /// The fields have just been filled from stored text.
  virtual void LoadFinish() = 0;
  /// The first launch with this save system: take over what the earlier storage holds.
  virtual void SaveMigrate() = 0;
  /// The program is newer than the one that last started over this data.
  virtual void ProcessApplicationUpdate(const AppVersion& old, const AppVersion& next) = 0;
  /// Once a launch, last.
  virtual void PostCreate() = 0;
};

/// Base of everything that the game remembers: one class a subject, one object a class, which `CorvanelSave` owns and
/// the game changes in place. All described fields are saved, under their names:
///
///   class WalletSaveData : public CorvanelSaveData {
///     FIELDS(WalletSaveData, CorvanelSaveData, Coins)
///    public:
///     int32_t Coins = 100;
///   };
///   REGISTER(WalletSaveData)
class CorvanelSaveData : public Object, public ICorvanelSaveData {
  FIELDS(CorvanelSaveData, Object, SaveVersionIndex)
 public:
  /// Of the class that last stored this object.
  int32_t SaveVersionIndex = 0;
  /// The stored version before this launch brought it up to date; -1 when there was nothing to do.
  int32_t LastVersion = -1;

  /// Also when the game is only opened: does not make it a newer one.
  virtual bool ChangesByItself() const { return false; }
  /// To be raised when the layout of the stored fields changes.
  virtual int32_t CurrentVersion() const { return 0; }
  void Create() override {}
  void LoadFinish() override {}
  void SaveMigrate() override {}
  void ProcessApplicationUpdate(const AppVersion&, const AppVersion&) override {}
  void PostCreate() final;

 protected:
  /// Brings data of an older layout up to date; a fresh object comes with version 0.
  virtual void ProcessLocalUpdate(int32_t /*oldVersion*/, int32_t /*newVersion*/) {}
};

/// What the save system remembers of itself.
class OwnCorvanelSaveData : public CorvanelSaveData {
  FIELDS(OwnCorvanelSaveData, CorvanelSaveData, SaveVersion, SaveDate, CloudDate, SentDate)
 public:
  static constexpr std::string_view SaveDateKey = "SaveDate";

  /// The highest version of the program that has started over this data; empty for data older than this save system.
  std::string SaveVersion;
  /// When the game was last played, by its own clock. No two games have the same.
  DateTime SaveDate;
  /// The `SaveDate` of the game in the cloud that this one continues. Earlier versions did not note it.
  DateTime CloudDate = DateTime::Maximum();
  /// That of the last one that was sent there: nobody may have heard whether it has arrived.
  DateTime SentDate;
  bool ChangesByItself() const override { return true; }
};

/// Stores a vector by its components.
struct Vector3Save : glm::vec3 {
  using WrittenAs = glm::vec3;  // a place may be below 0, as a count may not

  Vector3Save() : glm::vec3(0) {}
  explicit Vector3Save(const glm::vec3& vector) : glm::vec3(vector) {}
  glm::vec3 ToVector3() const { return *this; }
  void OnRead() {}
};

}  // namespace game
