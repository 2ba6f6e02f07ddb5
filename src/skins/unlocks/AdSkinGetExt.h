#pragma once
#include "core/save/CorvanelSaveData.h"
#include "skins/SkinConfigExt.h"
#include "skins/SkinRewardEntity.h"

namespace game {

/// Videos watched towards each skin, by its id.
class AdSkinGetSaveData : public CorvanelSaveData {
  FIELDS(AdSkinGetSaveData, CorvanelSaveData, SkinsProgress)
 public:
  std::map<std::string, ChangeableValue<int32_t>> SkinsProgress;
};

/// The skin is the player's after so many videos.
class AdSkinGetExt : public SkinEntityExt {
 public:
  explicit AdSkinGetExt(int targetCount) : TargetCount(targetCount) {}
  const int TargetCount;
  /// Shared by all who show this skin. None for a skin that the player had from the start.
  ChangeableValue<int32_t>* CurrentValue() const { return _currentValue; }
  bool IsCollected() const { return _currentValue && _currentValue->Value() >= TargetCount; }
  /// Gives the skin and puts it on when it was the last one.
  void AddProgress(int value, const ResourceChangeInfo& changeInfo);

 protected:
  void InitializeImpl() override;

 private:
  void BindWhenLocked(SkinState state);
  void ValueChanged(int32_t) { Skin().InvokeRefresh(); }

  Ref<ChangeableValue<int32_t>> _currentValue;
};
class AdSkinGetConfigExt : public SkinConfigExt, public ICreateSkinEntityExt {
  FIELDS(AdSkinGetConfigExt, SkinConfigExt, AdsCount)
 public:
  int32_t AdsCount = 0;
  std::unique_ptr<SkinEntityExt> CreateNewEntity() const override { return std::make_unique<AdSkinGetExt>(AdsCount); }
};

}  // namespace game
