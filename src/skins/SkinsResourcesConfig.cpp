#include "skins/SkinsResourcesConfig.h"

namespace game {

REGISTER(SkinHandlerConfigExt)
REGISTER(SkinsResourcesConfig)

const ResourceChangeInfo SkinsResourcesConfig::DebugSkinChangeInfo{"debug", "", ""};

void SkinsResourcesConfig::UnlockAll() const {
  for (RewardSO* reward : AvailableSkins)
    if (const auto* skin = dynamic_cast<ISkinReward*>(reward); skin && !skin->SkinHandler().HasResource(*skin))
      skin->LockedData()->Collect(DebugSkinChangeInfo);
}

void SkinsResourcesConfig::AddAll() const {
  for (RewardSO* reward : AvailableSkins)
    if (const auto* skin = dynamic_cast<ISkinReward*>(reward)) skin->LockedData()->Collect(DebugSkinChangeInfo);
}

std::string SkinsResourcesConfig::ValidateSkinsListWithResult() const {
  std::string errors;
  std::map<std::string, const ISkinReward*> known;
  for (size_t i = 0; i < AvailableSkins.size(); ++i) {
    const RewardSO* reward = AvailableSkins[i];
    const auto* skin = dynamic_cast<const ISkinReward*>(reward);
    if (!skin) {
      errors += fmt::format("{} in index {} in not SkinRewardSO\n", reward ? reward->FileName() : "", i);
      continue;
    }
    if (const auto [first, isNew] = known.emplace(skin->Id(), skin); !isNew)
      errors +=
          fmt::format("Duplicate id: {} in '{}' and '{}'\n", skin->Id(), first->second->FileName(), skin->FileName());
  }
  for (const auto& ext : ConfigExts) ext->Validate(*this, errors);
  return errors;
}

void SkinsResourcesConfig::ValidateSkinsList() const {
  const std::string errors = ValidateSkinsListWithResult();
  if (errors.empty())
    log::Info("All Right");
  else
    log::Error("{}", errors);
}

}  // namespace game
