#include "services/links/DeepLinkHandler.h"

#include "core/save/CorvanelSave.h"
#include "skins/SkinRewardSO.h"

namespace game {

REGISTER(ResourceDeepLinkSaveData)
REGISTER(DeepLinkImplementation)
REGISTER(ResourceDeepLinkImplementation)
REGISTER(DeepLinkHandler)

ResourceDeepLinkSaveData& DeepLinkImplementation::Data() const {
  return *CorvanelSave::Instance().GetData<ResourceDeepLinkSaveData>();
}

void ResourceDeepLinkImplementation::Apply() {
  if (IsCollected()) return;
  CommonRewardEntity(_reward).Collect(ResourceChangeInfo::At(Placement));
  if (const auto* skin = dynamic_cast<const ISkinReward*>(_reward.Reward()); skin && _shouldUse)
    skin->SkinHandler().Use(skin->Id(), 0);
  SetCollected(true);
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);  // the gift and that it was given
}

DeepLinkImplementation* DeepLinkHandler::GetImplementation(const std::string& key) const {
  for (const auto& implementation : _implementations)
    if (implementation->Key() == key) return implementation;
  return nullptr;
}

void DeepLinkHandler::HandleDeepLink(const std::string& value) {
  if (DeepLinkImplementation* implementation = GetImplementation(value)) implementation->Apply();
}

}  // namespace game
