#pragma once
#include "core/lifecycle/Singleton.h"
#include "resources/looks/UiInfoSetups.h"

namespace game {

/// Keeps how things look, by their ids and the tags of places. What was made for one of them once stays until the game
/// restarts.
///
///   class RewardUiInfoContainer : public UiInfoContainer<RewardUiInfo, RewardUiInfoContainer> {};
template <class TInfo, class TContainer>
class UiInfoContainer : public Singleton<TContainer> {
 public:
  /// The steps fill in a new one; what they leave open is as `usual` has it.
  TInfo& GetInfo(const std::string& id, const std::string& tag, const UiInfoSetups* setups,
                 const TInfo* usual = nullptr) {
    const auto [place, isNew] = _infos[id].try_emplace(tag);
    if (isNew && setups) setups->Setup(place->second, tag);
    if (isNew && usual) place->second.SetupFromInfo(*usual);
    return place->second;
  }

 private:
  std::map<std::string, std::map<std::string, TInfo>> _infos;
};

}  // namespace game
