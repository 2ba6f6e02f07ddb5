#pragma once
#include "skins/SkinsResourcesConfig.h"
#include "skins/SkinsResourcesSaveData.h"

namespace game {

/// Which copy is put on when the worn one is taken away.
enum class RemoveUsedSkinType : int32_t {
  Default = 0,
  FirstSkin = 1,  // another copy of the same skin
  LastSkin = 2,
};

/// What all handlers of skins have in common; see `SkinsResourcesHandler`.
class SkinsResourcesHandlerBase : public ISkinHandler {
 public:
  static constexpr const char* OpenedDivider = "/";
  static constexpr const char* NoneUnlockPlacement = "untracked";

  Event<> OnPreChangeUsedSkin;
  /// `Use` was called for the copy that is worn already.
  Event<SkinRewardEntity&> OnTrySelectUsedSkin;
  Event<SkinRewardEntity&>& OnDisuseSkin() override { return _onDisuseSkin; }
  Event<SkinRewardEntity&>& OnChangeUsedSkin() override { return _onChangeUsedSkin; }
  Event<>& OnChangeAnyNew() override { return _onChangeAnyNew; }
  Event<SkinRewardEntity&>& OnAddNewSkin() override { return _onAddNewSkin; }
  Event<SkinRewardEntity&>& OnRemoveSkin() override { return _onRemoveSkin; }

  const PurchasedEntities& PurchasedSkinEntities() const override { return _purchasedSkinEntities; }
  const std::vector<Ref<RewardSO>>& AvailableSkins() const override { return _config->AvailableSkins; }
  const std::map<std::string, Ref<ISkinReward>>& AvailableSkinsRewards() const override { return _availableSkins; }
  std::vector<ISkinReward*> NotPurchasedSkins() const override;
  game::ProgressHandlerSaveData& ProgressSaveData() override { return _saveData->ProgressSave; }
  SkinsResourcesConfig& Config() const override { return *_config; }
  const std::string& SkinType() const override { return _skinType; }
  bool HasAnyNewSkin() const override;
  SkinRewardEntity* UsedSkinEntity() override;
  SkinRewardEntity* DefaultSkinEntity() const override { return _defaultSkinEntity; }
  ExtController<SkinHandlerExt>& Exts() override { return _exts; }
  const std::string& UsedSkin() const { return _saveData->UsedSkin; }
  int UsedSkinIndex() const { return _saveData->UsedSkinIndex; }
  const std::map<std::string, SkinsResourcesSaveData::Copies>& PurchasedSkinsData() const {
    return _saveData->PurchasedSkinsData;
  }
  ISkinReward* DefaultSkin() const;
  bool IsUseDefaultSkin() const { return DefaultSkin() && UsedSkin() == DefaultSkin()->Id(); }

  void CheckDefaultPurchased() override;
  void UseDefault() override;
  bool HasResource(const SkinRewardEntity& entity) const override { return HasResource(entity.Id(), entity.Index()); }
  bool HasResource(const ISkinReward& reward) const override { return HasResource(reward.Id(), -1); }
  /// Below 0 any copy will do.
  bool HasResource(const std::string& id, int index) const;
  void Use(const std::string& skinId, int index) override;
  bool IsNewSkin(const std::string& skinId, int index) const override;
  void SetNew(const std::string& skinId, int index, bool value) override;
  using ISkinHandler::GetEntityForId;
  SkinRewardEntity* GetEntityForId(const std::string& id, int index) override;

  void UnlockAll() override { _config->UnlockAll(); }
  void AddAll() override { _config->AddAll(); }
  void ResetToDefault() override;
  void ReturnSkinsToDefault() override;
  std::string ValidateSkins() const override { return _config->ValidateSkinsListWithResult(); }
  bool CanCollectDuplicate() const override { return false; }
  virtual RemoveUsedSkinType UsedRemoveType() const { return RemoveUsedSkinType::Default; }
  /// How many copies the player has of each skin: "Rookie:1/Chef:1".
  std::string OpenedSkinsAnalytics() const;

 protected:
  /// "char": its configuration has it in its name.
  virtual std::string Prefix() const = 0;
  virtual SkinsResourcesSaveData* SaveDataImpl() const = 0;
  virtual void SkinEntityCreateImpl(SkinRewardEntity&) {}
  virtual void SkinCollected(SkinRewardEntity& entity) { entity.Reward().SkinCollected(); }
  virtual void FailCollectDuplicate(SkinRewardEntity&, const ResourceChangeInfo&) {}
  virtual void FillUseAnalyticsImpl(const SkinRewardEntity&, AnalyticsParameters&) const {}

  void Load();
  void CreateExts();
  void AddData(SkinExtendData& data, const ResourceChangeInfo& changeInfo);
  void RemoveData(SkinExtendData& data, const ResourceChangeInfo& changeInfo);
  void UseData(SkinExtendData& data);

 private:
  using Copies = SkinsResourcesSaveData::Copies;

  void ReplaceOldData();
  SkinExtendData* Copy(const std::string& id, int index) const;
  SkinExtendData& LockedSkinData(const std::string& id);
  std::string GetIdForData(const SkinExtendData& data) const;
  SkinRewardEntity* EntityForData(SkinExtendData& data);
  SkinRewardEntity& CreateEntity(SkinExtendData& data, ISkinReward& skin);
  void AddSkinInternal(SkinRewardEntity& entity, const ResourceChangeInfo& changeInfo);
  void RefreshSkinState(SkinRewardEntity& entity) const;
  void RefreshRemovedUsedSkin();
  void FixIndexes(const std::string& id, const Copies& copies);

  Event<SkinRewardEntity&> _onDisuseSkin, _onChangeUsedSkin, _onAddNewSkin, _onRemoveSkin;
  Event<> _onChangeAnyNew;
  Ref<SkinsResourcesConfig> _config;
  Ref<SkinsResourcesSaveData> _saveData;
  std::string _skinType;
  std::map<std::string, Ref<ISkinReward>> _availableSkins;
  std::map<std::string, std::unique_ptr<SkinExtendData>> _lockedSkinData;  // of skins that were asked for
  std::map<const SkinExtendData*, std::unique_ptr<SkinRewardEntity>> _skinEntities;
  PurchasedEntities _purchasedSkinEntities;  // beside the saved copies, in the same order
  Ref<SkinRewardEntity> _defaultSkinEntity;
  std::vector<std::unique_ptr<SkinExtendData>> _removedData;  // views may still show them
  std::vector<std::unique_ptr<SkinHandlerExt>> _ownExts;

 protected:
  ExtController<SkinHandlerExt> _exts;
};

/// Base of the handlers, a singleton for each kind of skins:
///
///   CharacterSkinHandler::Instance().Use(chef.Id(), 0);
///
/// Skins come and go as rewards; what the player has and wears is saved, and "skin_unlock" and "skin_change" tell of
/// it.
template <class U>
class SkinsResourcesHandler : public ResourceHandler<U, SkinExtendData*, SkinsResourcesHandlerBase> {
  using Base = ResourceHandler<U, SkinExtendData*, SkinsResourcesHandlerBase>;

 public:
  std::string MarketingName() const override {
    if (!this->Config().MarketingName.empty()) return this->Config().MarketingName;
    std::string name(describe::name_of<U>);
    if (const size_t at = name.find("Handler"); at != name.npos) name.erase(at, 7);
    return name;
  }
  void AddSkin(SkinRewardEntity& entity, const ResourceChangeInfo& changeInfo) override {
    this->AddResource(&entity.SaveData(), changeInfo);
  }
  void RemoveSkin(SkinRewardEntity& entity, const ResourceChangeInfo& changeInfo) override {
    this->RemoveResource(&entity.SaveData(), changeInfo);
  }

  void Initialize() override {
    this->Load();
    this->_exts = ExtController<SkinHandlerExt>(this);
    this->CreateExts();
    Base::Initialize();
  }

 protected:
  void PostInitialize() override { this->_exts.Initialize(); }
  void AddResourceImpl(SkinExtendData* const& data, const ResourceChangeInfo& changeInfo) override {
    this->AddData(*data, changeInfo);
  }
  void RemoveResourceImpl(SkinExtendData* const& data, const ResourceChangeInfo& changeInfo) override {
    this->RemoveData(*data, changeInfo);
  }
  void SetResourceImpl(SkinExtendData* const& data, const ResourceChangeInfo&) override { this->UseData(*data); }
};

}  // namespace game
