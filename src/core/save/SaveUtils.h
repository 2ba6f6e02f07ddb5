#pragma once
#include "core/save/SaveProxy.h"
#include "core/save/SaveText.h"

namespace game {

/// How save objects become text and back, and where their files are.
struct SaveUtils {
  static constexpr std::string_view Tag = "========Save: ";
  static constexpr std::string_view FileExt = ".corvsave";

  /// Every save class of the program, the base included, in an order that is fixed for a build.
  static void GetSaveTypes(const std::function<void(const ClassInfo&)>& callback);
  /// False when no object of this class can be made.
  static bool TryCreateSaveInfo(const ClassInfo& type, CorvanelSaveInfo& info);
  static std::string GetFilePath(const ClassInfo& type);
  static std::string GetSaveJSON(const CorvanelSaveInfo& info);
  static std::vector<std::string> GetSaveJSONs(std::span<const CorvanelSaveInfo> infos);
  /// False, with the reason in the log, when this place keeps what it had.
  static bool SaveJSONs(ISaveProxy& target, std::span<const std::string> jsons,
                        std::span<const CorvanelSaveInfo> infos);

  /// None when nothing usable is stored. Broken text is reported, and its file kept beside.
  static Task<std::shared_ptr<SaveText>> TryLoadData(ISaveProxy& target, const CorvanelSaveInfo* info);
  /// Fills the object's fields; whether anything was stored.
  static Task<bool> LoadInfo(CorvanelSaveInfo& info, ISaveProxy& target);
  /// The minimum when the place holds none.
  static Task<DateTime> LoadSaveDate(ISaveProxy& target, const CorvanelSaveInfo* info);
  static DateTime SaveDateIn(const SaveText& own);

  /// Puts the file beside, before another place's copy takes over. Only the last one is kept.
  static void KeepReplaced(const CorvanelSaveInfo& info);
  /// Every file of the data folder whose name contains this.
  static void RemoveFiles(std::string_view ext);
  /// All that this device keeps of the game, preferences included.
  static void RemoveCorvanelFiles();
};

}  // namespace game
