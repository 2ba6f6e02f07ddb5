#pragma once
#include "resources/ResourceHandler.h"
#include "skins/SkinRewardEntity.h"

namespace game {

class ProgressHandlerSaveData;
class RewardSO;
class SkinHandlerExt;
class SkinsResourcesConfig;

/// Knows all skins of one kind: which there are, which the player has, which one is worn.
struct ISkinHandler : IResourceHandler<SkinExtendData*> {
  using PurchasedEntities = std::map<std::string, std::vector<Ref<SkinRewardEntity>>>;

  virtual Event<SkinRewardEntity&>& OnDisuseSkin() = 0;
  virtual Event<SkinRewardEntity&>& OnChangeUsedSkin() = 0;
  virtual Event<>& OnChangeAnyNew() = 0;
  virtual Event<SkinRewardEntity&>& OnAddNewSkin() = 0;
  virtual Event<SkinRewardEntity&>& OnRemoveSkin() = 0;

  /// The player's copies, by the skin's id.
  virtual const PurchasedEntities& PurchasedSkinEntities() const = 0;
  virtual const std::vector<Ref<RewardSO>>& AvailableSkins() const = 0;
  virtual const std::map<std::string, Ref<ISkinReward>>& AvailableSkinsRewards() const = 0;
  virtual std::vector<ISkinReward*> NotPurchasedSkins() const = 0;
  virtual game::ProgressHandlerSaveData& ProgressSaveData() = 0;
  virtual SkinsResourcesConfig& Config() const = 0;
  virtual const std::string& SkinType() const = 0;
  virtual bool HasAnyNewSkin() const = 0;
  /// In the developer's panel.
  virtual std::string MarketingName() const = 0;
  virtual SkinRewardEntity* UsedSkinEntity() = 0;
  virtual SkinRewardEntity* DefaultSkinEntity() const = 0;
  virtual ExtController<SkinHandlerExt>& Exts() = 0;

  virtual void AddSkin(SkinRewardEntity& entity, const ResourceChangeInfo& changeInfo) = 0;
  virtual void RemoveSkin(SkinRewardEntity& entity, const ResourceChangeInfo& changeInfo) = 0;
  /// Gives the player what everybody has.
  virtual void CheckDefaultPurchased() = 0;
  virtual void UseDefault() = 0;
  virtual bool HasResource(const SkinRewardEntity& entity) const = 0;
  virtual bool HasResource(const ISkinReward& reward) const = 0;
  /// Puts a copy on; whoever calls knows that the player has it.
  virtual void Use(const std::string& skinId, int index) = 0;
  virtual bool IsNewSkin(const std::string& skinId, int index) const = 0;
  virtual void SetNew(const std::string& skinId, int index, bool value) = 0;
  /// The copy, or the skin itself where there is no such copy; none for unknown skins.
  virtual SkinRewardEntity* GetEntityForId(const std::string& id, int index) = 0;
  SkinRewardEntity* GetEntityForId(const std::string& id) { return GetEntityForId(id, 0); }

  // For developers.
  virtual void UnlockAll() = 0;
  virtual void AddAll() = 0;
  virtual void ResetToDefault() = 0;
  virtual void ReturnSkinsToDefault() = 0;
  /// What is wrong with the configuration; empty when nothing is.
  virtual std::string ValidateSkins() const = 0;

  virtual bool CanCollectDuplicate() const = 0;
};

}  // namespace game
