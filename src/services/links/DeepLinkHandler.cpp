/*
 * Turns the text of a link into a gift. Open waits until the player is free in the menu, then
 * HandleDeepLink looks the text up among the configured implementations and calls Apply on the
 * match. Which gifts were given is kept in the save by key, so a gift link opened again does
 * nothing.
 */
#include "services/links/DeepLinkHandler.h"

#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "engine/text/Localization.h"
#include "engine/ui/events/EventSystem.h"
#include "resources/ResourceUtils.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/ScreensManager.h"
#include "screens/toasts/ToastManager.h"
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
  CommonRewardEntity(_reward).TryPlayAnimation({RewardCollectType::Immediate, ResourceChangeInfo::At(Placement)},
                                               CurrencyAnimationSpawnInfo::FromMiddleOfScreen());
  // The cast gives null for a reward that is no skin, and this step is then skipped.
  if (const auto* skin = dynamic_cast<const ISkinReward*>(_reward.Reward()); skin && _shouldUse)
    skin->SkinHandler().Use(skin->Id(), 0);
  // Must come before SaveAll, or the written save would lack the flag and the link could give its
  // gift again.
  SetCollected(true);
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);  // the gift and that it was given
  _toast.Text = Localization::Translate("Your gift:") + ResourceUtils::ToMarkup({_reward});
  _toast.DelayToHide = 3;
  ToastManager::Instance().ShowToast(&_toast);
}

DeepLinkImplementation* DeepLinkHandler::GetImplementation(const std::string& key) const {
  // The match is exact, and of two implementations with the same key the first wins.
  for (const auto& implementation : _implementations)
    if (implementation->Key() == key) return implementation;
  return nullptr;
}

// The link is taken by value, because the coroutine goes on after the caller's own string may be
// gone.
Task<> DeepLinkHandler::Open(std::string link) {
  const auto isFree = [] {
    return EventSystem::Current() && GameStateManager::Instance().State() == GameState::Menu &&
           ScreensManager::Instance().IsPlayerFree();
  };
  // The state is tested again after the pause: if a screen opens within that second, the wait
  // starts over.
  do {
    co_await Until(isFree);
    co_await UnscaledSeconds(1);  // the counters are there, or something else that greets him
  } while (!isFree());
  HandleDeepLink(link);
}

void DeepLinkHandler::HandleDeepLink(const std::string& value) {
  if (DeepLinkImplementation* implementation = GetImplementation(value)) implementation->Apply();
}

}  // namespace game
