#pragma once
#include "resources/spends/SpendSettings.h"

namespace game {

class SkinConfigExt;
class SkinInfo;
class SkinUiInfo;
class SkinRewardEntity;
struct ISkinHandler;

/// What a skin's handler and the game's views know of a skin.
struct ISkinReward {
  virtual ~ISkinReward() = default;

  virtual std::string SkinType() const = 0;
  virtual std::string Id() const = 0;
  /// Under which earlier saves know it.
  virtual const std::string& OldSkinId() const = 0;
  virtual std::string AnalyticsName() const = 0;
  virtual const std::string& FileName() const = 0;
  virtual std::string ValueText() const = 0;
  virtual std::string RewardType() const = 0;
  virtual const CommonSpendInfo& PurchaseSpendInfo() const = 0;
  virtual std::string SkinRarity() const = 0;
  virtual std::string AnalyticsRarity() const = 0;
  virtual float RewardWeight() const = 0;
  /// Every player has it.
  virtual bool IsDefault() const = 0;
  virtual void SetIsDefault(bool isDefault) = 0;
  virtual bool CanCollect() const = 0;
  virtual engine::Sprite* Sprite() const = 0;
  /// While it is locked.
  virtual engine::Sprite* InactiveSprite() const = 0;
  virtual const game::SkinInfo* SkinInfo() const = 0;
  /// Its button in the place that the tag names.
  virtual const game::SkinUiInfo& SkinUiInfo(const std::string& tag) const = 0;
  virtual ISkinHandler& SkinHandler() const = 0;
  virtual const std::vector<std::unique_ptr<SkinConfigExt>>& SkinConfigExts() const = 0;
  virtual SkinRewardEntity* SkinEntity(int index) const = 0;
  SkinRewardEntity* LockedData() const { return SkinEntity(-1); }
  virtual std::string ExtendAnalyticsName(const SkinRewardEntity& entity) const = 0;
  /// The player has just got a copy.
  virtual void SkinCollected() = 0;

  /// The first of this kind; none when there is none.
  template <class T>
  T* GetSkinConfigExt() const {
    return ListUtills::GetTElement<T>(SkinConfigExts());
  }
};

}  // namespace game
