#include "skins/progress/OneProgressSkinHandlerExt.h"

#include "analytics/AnalyticsKeys.h"
#include "core/collections/ListUtills.h"

namespace game {

REGISTER(OneProgressHandlerConfigExt)

std::unique_ptr<SkinHandlerExt> OneProgressHandlerConfigExt::CreateExt() const {
  return std::make_unique<OneProgressSkinHandlerExt>(*this);
}

void OneProgressHandlerConfigExt::ValidateImpl(const SkinsResourcesConfig& config, std::string& errors) const {
  const auto* first =
      config.AvailableSkins.empty() ? nullptr : dynamic_cast<const ISkinReward*>(config.AvailableSkins.front().Get());
  if (!first || first->SkinType().empty()) return;
  for (const auto* list : {&FirstPriorityProgressSkins, &AvailableProgressSkins})
    for (const RewardSO* reward : *list)
      if (!dynamic_cast<const ISkinReward*>(reward))
        errors += fmt::format("Progress skin {} is not SKIN!\n", reward ? reward->FileName() : "");
}

ProgressHandlerSaveData& OneProgressSkinHandlerExt::Save() const { return Handler().ProgressSaveData(); }

void OneProgressSkinHandlerExt::SetupSkinsLists(const std::vector<Ref<RewardSO>>& first,
                                                const std::vector<Ref<RewardSO>>& available, const std::string& key) {
  _currentListKey = key;
  _firstPriorityProgressSkins = first;
  _availableProgressSkins = available;
  InitSkins(_firstPriorityProgressSkins);
  InitSkins(_availableProgressSkins);
}

void OneProgressSkinHandlerExt::ResetSkinsLists() {
  SetupSkinsLists(_config->FirstPriorityProgressSkins, _config->AvailableProgressSkins, DefaultSkinsListKey);
}

void OneProgressSkinHandlerExt::InitSkins(const std::vector<Ref<RewardSO>>& skins) {
  for (RewardSO* reward : skins) {
    const auto* skin = dynamic_cast<const ISkinReward*>(reward);
    SkinRewardEntity* entity = skin ? Handler().GetEntityForId(skin->Id()) : nullptr;
    if (entity && !entity->Exts().Contains<OneProgressSkinExt>())
      entity->Exts().AddExt(*_marks.emplace_back(std::make_unique<OneProgressSkinExt>()));
  }
}

ISkinReward* OneProgressSkinHandlerExt::GetProgressSkin() {
  const std::string& id = Save().LastProgressRewardId;
  if (!id.empty())
    for (const auto* list : {&_firstPriorityProgressSkins, &_availableProgressSkins})
      for (RewardSO* reward : *list)
        if (auto* skin = dynamic_cast<ISkinReward*>(reward); skin && skin->Id() == id && skin->CanCollect())
          return skin;
  return RefreshProgressSkin();
}

ISkinReward* OneProgressSkinHandlerExt::RefreshProgressSkin() {
  std::string& id = Save().LastProgressRewardId;
  ISkinReward* current = nullptr;
  const auto candidates = [&](const std::vector<Ref<RewardSO>>& list) {
    std::vector<ISkinReward*> found;
    for (RewardSO* reward : list)
      if (auto* skin = dynamic_cast<ISkinReward*>(reward); skin && skin->CanCollect()) {
        if (skin->Id() == id)
          current = skin;
        else
          found.push_back(skin);
      }
    return found;
  };
  const std::vector<ISkinReward*> first = candidates(_firstPriorityProgressSkins);
  std::vector<ISkinReward*> others = candidates(_availableProgressSkins);
  // The same one again only when there is no other.
  if (others.empty() && current) others.push_back(current);
  ISkinReward* chosen = ListUtills::GetRandomElement(first.empty() ? others : first);
  id = chosen ? chosen->Id() : "";
  return chosen;
}

void OneProgressSkinHandlerExt::AddProgress(int points) {
  Save().OwedProgress = 0;
  Save().CurrentProgress.SetValue(CurrentValue() + points);
}

void OneProgressSkinHandlerExt::Owe(int points) {
  AddOwed();
  Save().OwedProgress = points;
}

void OneProgressSkinHandlerExt::AddOwed() {
  if (const int owed = Save().OwedProgress) AddProgress(owed);
}

void OneProgressSkinHandlerExt::ResetProgressSkin() {
  Save().CurrentProgress.SetValue(0);
  Save().LastProgressRewardId.clear();
}

ISkinReward* SkinUtils::TryGetOneProgressSkin(ISkinHandler& handler) {
  auto* ext = handler.Exts().GetExt<OneProgressSkinHandlerExt>();
  return ext ? ext->GetProgressSkin() : nullptr;
}

void SkinUtils::CollectFilledProgressSkin(ISkinHandler& handler) {
  auto* ext = handler.Exts().GetExt<OneProgressSkinHandlerExt>();
  if (!ext) return;
  ext->AddOwed();
  if (ext->CurrentValue() < OneProgressSkinHandlerExt::TargetValue) return;
  if (const ISkinReward* reward = ext->GetProgressSkin()) {
    SkinRewardEntity& skin = *reward->LockedData();
    skin.Collect(ResourceChangeInfo::At(AnalyticsKeys::Skins::UnlockSkinTypes::PercentProgress));
    skin.Use();
  }
  ext->ResetProgressSkin();
}

}  // namespace game
