#include "skins/SkinsResourcesHandler.h"

#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"

namespace game {

namespace {

const ResourceChangeInfo kDefaultSkinChangeInfo{AnalyticsKeys::Default, AnalyticsKeys::PurchaseType::Untracked,
                                                AnalyticsKeys::PurchaseType::Free};

}  // namespace

// ---- Start

void SkinsResourcesHandlerBase::Load() {
  _config = GameConfigsProvider::Instance().GetConfig<SkinsResourcesConfig>(Prefix());
  if (!_config) throw std::runtime_error("there is no configuration of skins for \"" + Prefix() + "\"");
  for (RewardSO* reward : _config->AvailableSkins) {
    auto* skin = dynamic_cast<ISkinReward*>(reward);
    if (!skin) continue;
    if (_skinType.empty()) _skinType = skin->SkinType();
    if (!_availableSkins.emplace(skin->Id(), skin).second)
      throw std::runtime_error(_config->Name() + ": " + _config->ValidateSkinsListWithResult());
  }

  _saveData = SaveDataImpl();
  ReplaceOldData();
  for (auto at = _saveData->PurchasedSkinsData.begin(); at != _saveData->PurchasedSkinsData.end();) {
    auto& [id, copies] = *at;
    std::erase(copies, nullptr);
    const auto skin = _availableSkins.find(id);
    if (skin == _availableSkins.end() || copies.empty()) {
      at = _saveData->PurchasedSkinsData.erase(at);
      continue;
    }
    FixIndexes(id, copies);
    for (const auto& data : copies) _purchasedSkinEntities[id].push_back(&CreateEntity(*data, *skin->second));
    ++at;
  }
  CheckDefaultPurchased();
}

void SkinsResourcesHandlerBase::ReplaceOldData() {
  std::map<std::string, std::string> currentIds;  // by the old one
  for (const auto& [id, skin] : _availableSkins)
    if (!skin->OldSkinId().empty() && skin->OldSkinId() != id) currentIds[skin->OldSkinId()] = id;

  auto& owned = _saveData->PurchasedSkinsData;
  for (const std::string& entry : std::exchange(_saveData->PurchasedSkins, {})) {
    const auto renamed = currentIds.find(entry);
    const std::string& id = renamed == currentIds.end() ? entry : renamed->second;
    if (!_availableSkins.contains(id) || owned.contains(id)) continue;
    auto data = std::make_unique<SkinExtendData>();
    data->Index = 0;
    data->IsNewSkin.SetValue(_saveData->IsNewSkins[entry]);
    owned[id].push_back(std::move(data));
  }
  _saveData->IsNewSkins.clear();

  for (const auto& [old, id] : currentIds) {
    if (auto copies = owned.extract(old); !copies.empty() && !owned.contains(id)) {
      copies.key() = id;
      owned.insert(std::move(copies));
    }
    if (_saveData->UsedSkin == old) _saveData->UsedSkin = id;
  }
}

void SkinsResourcesHandlerBase::CheckDefaultPurchased() {
  if (_config->DefaultSkins.empty()) return;
  const std::string defaultId = DefaultSkin() ? DefaultSkin()->Id() : "";
  _defaultSkinEntity = GetEntityForId(defaultId, 0);
  for (const auto& [id, skin] : _availableSkins) skin->SetIsDefault(false);
  for (RewardSO* reward : _config->DefaultSkins)
    if (auto* skin = dynamic_cast<ISkinReward*>(reward)) skin->SetIsDefault(true);

  const auto grant = [&](SkinRewardEntity& entity) {
    entity.SaveData().IsNewSkin.SetValue(false);
    AddSkinInternal(entity, kDefaultSkinChangeInfo);
  };
  if (_saveData->PurchasedSkinsData.empty())
    if (SkinRewardEntity* worn = UsedSkinEntity()) {
      grant(*worn);
      Use(worn->Id(), worn->Index());
    }
  for (RewardSO* reward : _config->DefaultSkins)
    if (const auto* skin = dynamic_cast<ISkinReward*>(reward); skin && !HasResource(*skin))
      if (SkinRewardEntity* entity = GetEntityForId(skin->Id(), -1)) grant(*entity);
  // Only now it is surely the player's own copy, also when he wore another skin from the start.
  _defaultSkinEntity = GetEntityForId(defaultId, 0);
  if (SkinRewardEntity* used = UsedSkinEntity()) RefreshSkinState(*used);
}

void SkinsResourcesHandlerBase::CreateExts() {
  for (const auto& config : _config->ConfigExts)
    if (const auto* creator = dynamic_cast<const ICreateHandlerExt*>(config.get()))
      _exts.AddExt(*_ownExts.emplace_back(creator->CreateExt()));
  _exts.Create();
}

// ---- What the player has

std::vector<ISkinReward*> SkinsResourcesHandlerBase::NotPurchasedSkins() const {
  std::vector<ISkinReward*> skins;
  for (RewardSO* reward : _config->AvailableSkins)
    if (auto* skin = dynamic_cast<ISkinReward*>(reward); skin && skin->CanCollect()) skins.push_back(skin);
  return skins;
}

bool SkinsResourcesHandlerBase::HasAnyNewSkin() const {
  for (const auto& [id, copies] : PurchasedSkinsData())
    for (const auto& data : copies)
      if (data->IsNewSkin.Value()) return true;
  return false;
}

ISkinReward* SkinsResourcesHandlerBase::DefaultSkin() const {
  return _config->DefaultSkins.empty() ? nullptr : dynamic_cast<ISkinReward*>(_config->DefaultSkins.front().Get());
}

SkinExtendData* SkinsResourcesHandlerBase::Copy(const std::string& id, int index) const {
  const auto copies = PurchasedSkinsData().find(id);
  if (copies == PurchasedSkinsData().end()) return nullptr;
  for (const auto& data : copies->second)
    if (data->Index == index) return data.get();
  return nullptr;
}

bool SkinsResourcesHandlerBase::HasResource(const std::string& id, int index) const {
  return index < 0 ? PurchasedSkinsData().contains(id) : Copy(id, index) != nullptr;
}

bool SkinsResourcesHandlerBase::IsNewSkin(const std::string& skinId, int index) const {
  const SkinExtendData* data = Copy(skinId, index);
  return data && data->IsNewSkin.Value();
}

void SkinsResourcesHandlerBase::SetNew(const std::string& skinId, int index, bool value) {
  if (SkinExtendData* data = Copy(skinId, index)) data->IsNewSkin.SetValue(value);
  _onChangeAnyNew();
}

std::string SkinsResourcesHandlerBase::OpenedSkinsAnalytics() const {
  std::vector<std::pair<std::string, int>> counts;
  for (const auto& [id, copies] : _purchasedSkinEntities)
    for (const SkinRewardEntity* entity : copies) {
      const std::string name = entity->Reward().ExtendAnalyticsName(*entity);
      const auto known = std::find_if(counts.begin(), counts.end(), [&](const auto& one) { return one.first == name; });
      if (known == counts.end())
        counts.emplace_back(name, 1);
      else
        ++known->second;
    }
  return ListUtills::ToJoinedString(
      counts, [](const auto& one) { return fmt::format("{}:{}", one.first, one.second); }, OpenedDivider);
}

// ---- Entities

SkinRewardEntity* SkinsResourcesHandlerBase::UsedSkinEntity() {
  SkinRewardEntity* entity = GetEntityForId(UsedSkin(), UsedSkinIndex());
  return entity ? entity : _defaultSkinEntity.Get();
}

SkinRewardEntity* SkinsResourcesHandlerBase::GetEntityForId(const std::string& id, int index) {
  if (SkinExtendData* data = index < 0 ? nullptr : Copy(id, index)) return EntityForData(*data);
  return _availableSkins.contains(id) ? EntityForData(LockedSkinData(id)) : nullptr;
}

SkinExtendData& SkinsResourcesHandlerBase::LockedSkinData(const std::string& id) {
  auto& data = _lockedSkinData[id];
  if (!data) data = std::make_unique<SkinExtendData>();
  return *data;
}

std::string SkinsResourcesHandlerBase::GetIdForData(const SkinExtendData& data) const {
  for (const auto& [id, copies] : PurchasedSkinsData())
    for (const auto& one : copies)
      if (one.get() == &data) return id;
  for (const auto& [id, one] : _lockedSkinData)
    if (one.get() == &data) return id;
  return "";
}

SkinRewardEntity* SkinsResourcesHandlerBase::EntityForData(SkinExtendData& data) {
  if (const auto known = _skinEntities.find(&data); known != _skinEntities.end()) return known->second.get();
  const auto skin = _availableSkins.find(GetIdForData(data));
  return skin == _availableSkins.end() ? nullptr : &CreateEntity(data, *skin->second);
}

SkinRewardEntity& SkinsResourcesHandlerBase::CreateEntity(SkinExtendData& data, ISkinReward& skin) {
  auto& entity = _skinEntities[&data];
  if (entity) return *entity;
  entity = std::make_unique<SkinRewardEntity>(skin, data, *this);
  SkinRewardEntity& made = *entity;
  SkinEntityCreateImpl(made);
  RefreshSkinState(made);
  made.Initialize();
  return made;
}

void SkinsResourcesHandlerBase::RefreshSkinState(SkinRewardEntity& entity) const {
  const std::string id = entity.Id();
  entity.CurrentSkinState.SetValue(!PurchasedSkinsData().contains(id)                      ? SkinState::Locked
                                   : UsedSkin() == id && UsedSkinIndex() == entity.Index() ? SkinState::Used
                                                                                           : SkinState::Unlocked);
}

// ---- Changes

void SkinsResourcesHandlerBase::AddData(SkinExtendData& data, const ResourceChangeInfo& changeInfo) {
  // A copy that the player has, or had, stays what it is: the next one comes from the skin itself.
  if (const SkinRewardEntity* entity = EntityForData(data))
    AddSkinInternal(*GetEntityForId(entity->Id(), -1), changeInfo);
}

void SkinsResourcesHandlerBase::AddSkinInternal(SkinRewardEntity& entity, const ResourceChangeInfo& changeInfo) {
  const std::string id = entity.Id();
  if (HasResource(id, -1) && !CanCollectDuplicate()) return FailCollectDuplicate(entity, changeInfo);
  Copies& copies = _saveData->PurchasedSkinsData[id];
  const int index = copies.empty() ? 0 : copies.back()->Index + 1;
  copies.push_back(std::move(_lockedSkinData.extract(id).mapped()));
  _purchasedSkinEntities[id].push_back(&entity);
  entity.SetIndex(index);
  RefreshSkinState(entity);
  if (entity.Reward().IsDefault()) return;

  SetNew(id, index, true);
  SkinCollected(entity);
  AnalyticsParameters parameters;
  entity.FillAnalytics(parameters);
  parameters.Set(AnalyticsKeys::Skins::UnlockTypeParam,
                 changeInfo.Purpose.empty() ? NoneUnlockPlacement : changeInfo.Purpose);
  AnalyticsManager::Instance().SendEvent(AnalyticsKeys::Skins::UnlockEventName, parameters,
                                         AnalyticsType::CustomEvents);
  _onAddNewSkin(entity);
}

void SkinsResourcesHandlerBase::RemoveData(SkinExtendData& data, const ResourceChangeInfo&) {
  SkinRewardEntity* asked = EntityForData(data);
  if (!asked) return;
  const std::string id = asked->Id();
  const auto owned = _saveData->PurchasedSkinsData.find(id);
  if (owned == _saveData->PurchasedSkinsData.end()) return;
  Copies& copies = owned->second;
  const auto copy = data.Index < 0
                        ? std::prev(copies.end())
                        : std::find_if(copies.begin(), copies.end(), [&](auto& one) { return one.get() == &data; });
  if (copy == copies.end()) return;

  SkinRewardEntity& removed = *EntityForData(**copy);
  const bool wasWorn = UsedSkin() == id && UsedSkinIndex() == removed.Index();
  const bool wasNew = removed.IsNewSkin();
  auto& entities = _purchasedSkinEntities[id];
  entities.erase(entities.begin() + (copy - copies.begin()));
  std::unique_ptr<SkinExtendData> taken = std::move(*copy);
  copies.erase(copy);
  FixIndexes(id, copies);
  if (copies.empty()) {
    _saveData->PurchasedSkinsData.erase(owned);
    _purchasedSkinEntities.erase(id);
  }
  // It is no copy any more; who still shows it sees a locked skin.
  taken->Index = SkinExtendData::LockedIndex;
  if (wasWorn) RefreshRemovedUsedSkin();
  if (wasNew) _onChangeAnyNew();
  _onRemoveSkin(*asked);
  removed.CurrentSkinState.SetValue(SkinState::Locked);
  asked->CurrentSkinState.SetValue(SkinState::Locked);
  _removedData.push_back(std::move(taken));
}

void SkinsResourcesHandlerBase::FixIndexes(const std::string& id, const Copies& copies) {
  bool isWornFound = false;
  for (size_t i = 0; i < copies.size(); ++i) {
    if (!isWornFound && UsedSkin() == id && UsedSkinIndex() == copies[i]->Index) {
      _saveData->UsedSkinIndex = int32_t(i);
      isWornFound = true;
    }
    copies[i]->Index = int32_t(i);
  }
}

void SkinsResourcesHandlerBase::RefreshRemovedUsedSkin() {
  const auto same = PurchasedSkinsData().find(UsedSkin());
  if (UsedRemoveType() == RemoveUsedSkinType::Default || same == PurchasedSkinsData().end()) return UseDefault();
  const bool isFirst = UsedRemoveType() == RemoveUsedSkinType::FirstSkin;
  const int index = (isFirst ? same->second.front() : same->second.back())->Index;
  _saveData->UsedSkinIndex = SkinExtendData::LockedIndex;  // another copy may have the old place by now
  Use(same->first, index);
}

void SkinsResourcesHandlerBase::Use(const std::string& skinId, int index) {
  SkinRewardEntity* old = UsedSkinEntity();
  if (UsedSkin() == skinId && UsedSkinIndex() == index) {
    if (old) OnTrySelectUsedSkin(*old);
    return;
  }
  if (old) _onDisuseSkin(*old);
  OnPreChangeUsedSkin();
  _saveData->UsedSkin = skinId;
  _saveData->UsedSkinIndex = index;
  SkinRewardEntity* now = UsedSkinEntity();
  if (!now) return;
  RefreshSkinState(*now);
  if (old) RefreshSkinState(*old);

  AnalyticsParameters parameters;
  now->FillAnalytics(parameters);
  parameters.Set(AnalyticsKeys::Skins::OpenedSkinsParam, OpenedSkinsAnalytics());
  FillUseAnalyticsImpl(*now, parameters);
  AnalyticsManager::Instance().SendEvent(AnalyticsKeys::Skins::UseEventName, parameters, AnalyticsType::CustomEvents);
  _onChangeUsedSkin(*now);
}

void SkinsResourcesHandlerBase::UseData(SkinExtendData& data) {
  if (const SkinRewardEntity* entity = EntityForData(data)) Use(entity->Id(), entity->Index());
}

void SkinsResourcesHandlerBase::UseDefault() {
  if (_defaultSkinEntity) _defaultSkinEntity->Use();
}

void SkinsResourcesHandlerBase::ResetToDefault() {
  if (SkinRewardEntity* entity = DefaultSkin() ? GetEntityForId(DefaultSkin()->Id(), 0) : nullptr) entity->Use();
}

void SkinsResourcesHandlerBase::ReturnSkinsToDefault() {
  _purchasedSkinEntities.clear();
  for (auto& [id, copies] : std::exchange(_saveData->PurchasedSkinsData, {}))
    for (auto& data : copies) {
      data->Index = SkinExtendData::LockedIndex;
      EntityForData(*data)->CurrentSkinState.SetValue(SkinState::Locked);
      _removedData.push_back(std::move(data));
    }
  _saveData->UsedSkinIndex = -1;
  _saveData->UsedSkin.clear();
  CheckDefaultPurchased();
}

}  // namespace game
