/*
 * Turns rewards into what the player and analytics see: looks, pooled views, animations, merged
 * lists and text. CreateUiElements fills a list of views that TryPlayAnimation reads and
 * DisposeUiElements gives back to the pool, so a list should go through them in that order. The
 * functions keep no state here, but GetUiInfo stores the looks it combines in
 * RewardUiInfoContainer and finds them there again.
 */
#include "resources/ResourceUtils.h"

#include "core/pools/PoolUtils.h"
#include "core/utils/StringUtils.h"
#include "engine/text/Localization.h"
#include "engine/text/Sprite.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "ui/GuiUtils.h"
#include "ui/layout/CustomContentSizeFitter.h"

namespace game {

const RewardUiInfo& ResourceUtils::GetUiInfo(const RewardSO& reward, const std::string& tag,
                                             const RewardUiInfo& overrideInfo, const std::string& infoId,
                                             const std::vector<OverrideRewardInfo>& overrideByReward) {
  const RewardUiInfo& own = reward.UiInfo(tag);
  const auto isFor = [&](const OverrideRewardInfo& one) {
    return one.RewardContainer && one.RewardContainer->HasReward(reward.Id());
  };
  // Only the first override whose container has this reward counts. If its selection is None,
  // later ones are not tried and the common override decides.
  const auto found = std::find_if(overrideByReward.begin(), overrideByReward.end(), isFor);
  const bool hasOwn = found != overrideByReward.end() && found->OverrideInfo.Selection() != RewardUiInfoSelection::None;
  const bool hasCommon = overrideInfo.Selection() != RewardUiInfoSelection::None;
  // Without any override the reward's own look is returned, and nothing is stored.
  if (!hasOwn && !hasCommon) return own;

  const std::string& key = hasOwn ? found->InfoId : infoId;
  if (key.empty()) reward.UiInfo();  // an override that was given no id must not become the usual look
  RewardUiInfo& combined = RewardUiInfoContainer::Instance().GetInfo(reward.Id(), key, nullptr);
  // An entry already filled by an earlier call is returned as it is. The key is the reward's id
  // with the override's id, so different overrides need different ids, or the second would get the
  // look of the first.
  if (combined.Selection() != RewardUiInfoSelection::None) return combined;
  // The sources go in from the most specific to the usual look; keep this order.
  if (hasOwn) combined.SetupFromInfo(found->OverrideInfo);
  if (hasCommon) combined.SetupFromInfo(overrideInfo);
  combined.SetupFromInfo(own);
  return combined;
}

void ResourceUtils::CreateUiElements(std::vector<Ref<RewardView>>& views,
                                     const std::vector<CommonRewardEntity*>& rewards, SceneObject& root,
                                     const std::string& tag, ICanvasVisual* visual,
                                     const std::vector<Ref<CustomContentSizeFitter>>& sizeFitters) {
  for (CommonRewardEntity* reward : rewards) {
    const RewardUiInfo& info = reward->UiInfo(tag);
    // A reward without a UI element gets no view, so the list can be shorter than the rewards and
    // their indexes need not match. New views are appended to those already in the list.
    if (!info.UIElement()) continue;
    RewardView& view = PoolUtils::GetFromPool(*info.UIElement(), &root);
    view.Initialize(*reward, visual, &info);
    views.emplace_back(&view);
  }
  GuiUtils::ForceRefresh(sizeFitters);
}

void ResourceUtils::DisposeUiElements(std::vector<Ref<RewardView>>& views) {
  // The caller's list is emptied first, so a second call finds nothing and no view goes back to
  // the pool twice.
  for (const auto& view : std::exchange(views, {})) {
    if (!view) continue;
    view->Dispose();
    PoolUtils::ReturnObject(*view);
  }
}

void ResourceUtils::TryPlayAnimation(const std::vector<Ref<RewardView>>& views,
                                     const RewardAnimationInfo& animationInfo,
                                     const std::function<bool(const RewardView&)>& filter,
                                     const std::function<CurrencyAnimationSpawnInfo()>& createSpawnInfo) {
  // Runs over a copy, so the caller's list may change while animations start.
  for (const auto& view : std::vector(views)) {
    if (!view || !view->RewardEntity() || (filter && !filter(*view))) continue;
    CurrencyAnimationSpawnInfo info;
    info.ShouldOverrideSpawnCount = false;
    if (createSpawnInfo) info = createSpawnInfo();
    // Set last because createSpawnInfo replaces the whole info: each animation starts at its view,
    // whatever position was given.
    info.SetPosition(view->GetTransform().Position());
    view->RewardEntity()->TryPlayAnimation(animationInfo, info);
  }
}

std::vector<CommonRewardEntity> ResourceUtils::UniqueRewardsList(const std::vector<CommonRewardEntity>& rewards,
                                                                 const RewardFilter& filter) {
  std::vector<CommonRewardEntity> unique;
  // Rewards of one kind are summed at the place of the first: 100 coins, a skin and 50 coins
  // become 150 coins and the skin. The filter sees each reward before it is added, not the sums.
  for (const CommonRewardEntity& reward : rewards) Combine(unique, reward, filter);
  return unique;
}

void ResourceUtils::Combine(std::vector<CommonRewardEntity>& unique, const CommonRewardEntity& reward,
                            const RewardFilter& filter) {
  if (filter && !filter(reward)) return;
  const auto same = std::find_if(unique.begin(), unique.end(),
                                 [&](const CommonRewardEntity& one) { return one.Reward() == reward.Reward(); });
  if (same == unique.end())
    unique.push_back(reward);
  else
    same->SetValue(same->Value() + reward.Value());
}

std::string ResourceUtils::ToMarkup(const std::vector<CommonRewardEntity>& rewards) {
  std::string text;
  for (const CommonRewardEntity& reward : rewards) {
    const Sprite* picture = reward.UiInfo().Sprite();
    // Each reward begins with a space, with or without a picture, so the text does too; no rewards
    // give an empty text.
    text +=
        (picture ? fmt::format(" <sprite={}>", picture->Path()) : " ") + Localization::Translate(reward.ValueText());
  }
  return text;
}

std::string ResourceUtils::AnalyticsRewardConvert(const CommonRewardEntity& reward) {
  // Gives name and amount with a colon between them, the form that AnalyticsText joins for a whole
  // list.
  return reward.AnalyticsName() + ":" + StringUtils::BigNumberToString(reward.Value(), 3, true);
}
std::string ResourceUtils::AnalyticsText(const std::vector<CommonRewardEntity>& rewards, std::string_view separator) {
  return ListUtills::ToJoinedString(rewards, AnalyticsRewardConvert, separator);
}

}  // namespace game
