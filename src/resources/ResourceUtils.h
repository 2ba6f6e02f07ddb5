#pragma once
#include "resources/looks/OverrideRewardInfo.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "resources/views/RewardView.h"

namespace game {

class CustomContentSizeFitter;

/// What the game does with lists of rewards and of their views.
struct ResourceUtils {
  using RewardFilter = std::function<bool(const CommonRewardEntity&)>;

  /// The reward's look in this place, below what the first override for the reward sets, or else `overrideInfo`. What
  /// comes out of it is kept under the override's id, whatever the place.
  static const RewardUiInfo& GetUiInfo(const RewardSO& reward, const std::string& tag, const RewardUiInfo& overrideInfo,
                                       const std::string& infoId,
                                       const std::vector<OverrideRewardInfo>& overrideByReward = {});

  /// One view for each reward, from the pool; a reward without a template gets none.
  static void CreateUiElements(std::vector<Ref<RewardView>>& views, const std::vector<CommonRewardEntity*>& rewards,
                               SceneObject& root, const std::string& tag, ICanvasVisual* visual,
                               const std::vector<Ref<CustomContentSizeFitter>>& sizeFitters = {});
  static void DisposeUiElements(std::vector<Ref<RewardView>>& views);
  /// Lets all of them fly, or those that the filter wants, from where their views stand.
  static void TryPlayAnimation(const std::vector<Ref<RewardView>>& views, const RewardAnimationInfo& animationInfo,
                               const std::function<bool(const RewardView&)>& filter = {},
                               const std::function<CurrencyAnimationSpawnInfo()>& createSpawnInfo = {});

  /// One entry for each kind of reward, with all that there is of it.
  static std::vector<CommonRewardEntity> UniqueRewardsList(const std::vector<CommonRewardEntity>& rewards,
                                                           const RewardFilter& filter = {});
  static void Combine(std::vector<CommonRewardEntity>& unique, const CommonRewardEntity& reward,
                      const RewardFilter& filter = {});

  /// For a line that the player reads: each with its picture.
  static std::string ToMarkup(const std::vector<CommonRewardEntity>& rewards);
  static std::string AnalyticsText(const std::vector<CommonRewardEntity>& rewards, std::string_view separator);
  static std::string AnalyticsRewardConvert(const CommonRewardEntity& reward);

  /// Of those that the player can get, the heaviest ones.
  template <class T>
  static std::vector<T*> BestReward(const std::vector<T*>& rewards, int count) {
    return FirstByWeight(rewards, count, -1);
  }
  template <class T>
  static std::vector<T*> WorstReward(const std::vector<T*>& rewards, int count) {
    return FirstByWeight(rewards, count, 1);
  }

 private:
  template <class T>
  static std::vector<T*> FirstByWeight(const std::vector<T*>& rewards, int count, float direction) {
    std::multimap<float, T*> byWeight;  // equal ones keep their order
    for (T* reward : rewards)
      if (reward->CanCollect()) byWeight.emplace(reward->RewardWeight() * direction, reward);
    std::vector<T*> sorted;
    for (const auto& [weight, reward] : byWeight) sorted.push_back(reward);
    return ListUtills::GetFirstNElements(sorted, count);
  }
};

}  // namespace game
