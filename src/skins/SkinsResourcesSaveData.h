#pragma once
#include "core/save/CorvanelSaveData.h"
#include "skins/SkinExtendData.h"

namespace game {

/// How far the bar towards the next skin is.
class ProgressHandlerSaveData {
 public:
  VALUE(ProgressHandlerSaveData, LastProgressRewardId, CurrentProgress, OwedProgress)
  ProgressHandlerSaveData() = default;
  std::string LastProgressRewardId;
  ChangeableValue<int32_t> CurrentProgress;
  int32_t OwedProgress = 0;  // of the last win, until its bar has shown it
};

/// The player's skins of one kind.
class SkinsResourcesSaveData : public CorvanelSaveData {
  FIELDS(SkinsResourcesSaveData, CorvanelSaveData, PurchasedSkinsData, UsedSkin, UsedSkinIndex, ProgressSave,
         PurchasedSkins, IsNewSkins)
 public:
  using Copies = std::vector<std::unique_ptr<SkinExtendData>>;

  std::map<std::string, Copies> PurchasedSkinsData;  // by the skin's id
  std::string UsedSkin;
  int32_t UsedSkinIndex = 0;
  ProgressHandlerSaveData ProgressSave;
  // Of earlier saves: taken over at the next start, and empty from then on.
  std::vector<std::string> PurchasedSkins;
  std::map<std::string, bool> IsNewSkins;

  void SaveMigrate() override;

 protected:
  /// Begins the names under which the earlier storage knows this kind.
  virtual std::string OldKey() const = 0;
};

}  // namespace game
