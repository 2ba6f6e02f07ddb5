#pragma once
#include "core/save/CorvanelSaveData.h"

namespace game {

/// The places where save data is kept.
enum class SaveType : int32_t { None = 0, FileSystem = 1, Remote = 2, All = -1 };
ENUM(SaveType, None, FileSystem, Remote, All)

/// What the save system knows of one save class.
struct CorvanelSaveInfo {
  const ClassInfo* Type = nullptr;
  std::string Key;  // short name
  std::unique_ptr<CorvanelSaveData> Data;
  std::string FilePath;
  std::vector<const FieldInfo*> Fields;
  bool IsLoaded = false;  // in this launch, from stored text
};

/// One such place. It gets the texts of all classes, then `SaveFinish`.
class ISaveProxy : public Object {
 public:
  virtual game::SaveType SaveType() const = 0;
  virtual std::string Name() const = 0;
  virtual void SaveInfo(const std::string& json, const CorvanelSaveInfo& info) = 0;
  /// Those of one moment, which belong together. It takes all of them or, with an exception, none.
  virtual void SaveInfos(std::span<const std::string> jsons, std::span<const CorvanelSaveInfo> infos) {
    for (size_t i = 0; i < infos.size(); ++i) SaveInfo(jsons[i], infos[i]);
  }
  virtual void SaveFinish() {}
  /// Whether it has arrived.
  virtual Task<bool> SaveFinishAsync() { co_return true; }
  /// The stored text; empty when there is none.
  virtual Task<std::string> Load(const CorvanelSaveInfo* info) = 0;
  virtual Task<> Delete(const CorvanelSaveInfo* info) = 0;
  virtual Task<> DeleteAll() = 0;
};

/// Keeps nothing.
class DummySaveProxy : public ISaveProxy {
 public:
  bool CanIdleSave() const { return false; }
  game::SaveType SaveType() const override { return SaveType::None; }
  std::string Name() const override { return "DummySaveProxy"; }
  void SaveInfo(const std::string&, const CorvanelSaveInfo&) override {}
  Task<std::string> Load(const CorvanelSaveInfo*) override { co_return ""; }
  Task<> Delete(const CorvanelSaveInfo*) override { co_return; }
  Task<> DeleteAll() override { co_return; }
};

}  // namespace game
