#pragma once
#include "core/save/CorvanelSaveData.h"
#include "skins/SkinConfigExt.h"
#include "skins/SkinRewardEntity.h"

namespace game {

/// Progress towards each skin, by its id.
class FilledProgressSkinGetSaveData : public CorvanelSaveData {
  FIELDS(FilledProgressSkinGetSaveData, CorvanelSaveData, SkinsProgress)
 public:
  std::map<std::string, ChangeableValue<int32_t>> SkinsProgress;
};

/// Counts towards a skin; who counts also gives it.
class FilledProgressSkinExt : public SkinEntityExt {
 public:
  explicit FilledProgressSkinExt(int targetValue) : TargetValue(targetValue) {}
  const int TargetValue;
  ChangeableValue<int32_t>& CurrentValue() const { return *_currentValue; }
  /// While the player lacks the skin.
  bool IsEnabled() const { return _isEnabled; }
  void AddProgress(int value) { _currentValue->SetValue(_currentValue->Value() + value); }
  void ResetProgress() { _currentValue->SetValue(0); }

 protected:
  void InitializeImpl() override;

 private:
  void EntityRefreshed();
  void SkinRemoved(SkinRewardEntity& entity);

  Ref<ChangeableValue<int32_t>> _currentValue;
  bool _isEnabled = false;
};
class FilledProgressSkinConfigExt : public SkinConfigExt, public ICreateSkinEntityExt {
  FIELDS(FilledProgressSkinConfigExt, SkinConfigExt, ProgressValue)
 public:
  int32_t ProgressValue = 0;
  std::unique_ptr<SkinEntityExt> CreateNewEntity() const override {
    return std::make_unique<FilledProgressSkinExt>(ProgressValue);
  }
};

}  // namespace game
