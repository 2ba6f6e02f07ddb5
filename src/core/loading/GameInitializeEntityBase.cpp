/*
 * Runs a start task once those it depends on are finished, with `_entityTask` as the mark of
 * completion. `TryLoad` awaits the signals of `_awaitEntities`, then runs `Load`; `FinishLoading`
 * sets the task's own signal, and the dependants go on.
 */
#include "core/loading/GameInitializeEntityBase.h"

#include <set>

namespace game {

REGISTER(GameInitializeEntityBase)
REGISTER(GameInitializeSettings)

std::string GameInitializeEntityBase::ToString() const {
  return fmt::format("{}.\tWeight:{}. Time: {:.5f}", LoadingInfo(), _weight, _loadingTime);
}

// Takes out one task at a time whose awaited tasks all end, and searches anew after each; what is
// left can never begin. If B waits for A, and C and D for each other, A and B go, while C and D
// are logged.
void GameInitializeEntityBase::CheckOrder(std::vector<Ref<GameInitializeEntityBase>> entities) {
  std::set<const GameInitializeEntityBase*> ending;
  const auto ends = [&](const auto& entity) { return entity->_entityTask.IsSet() || ending.contains(entity.Get()); };
  const auto canBegin = [&](const auto& entity) { return std::ranges::all_of(entity->_awaitEntities, ends); };
  for (auto next = entities.begin(); (next = std::ranges::find_if(entities, canBegin)) != entities.end();) {
    ending.insert(next->Get());
    entities.erase(next);
  }
  for (const auto& entity : entities)
    for (const auto& awaited : entity->_awaitEntities)
      if (!ends(awaited)) log::Error("The start has no end: {} waits for {} in vain", entity->Path(), awaited->Path());
}

Task<> GameInitializeEntityBase::TryLoad() {
  for (const auto& entity : _awaitEntities) {
    const Signal isLoaded = entity->_entityTask;
    co_await isLoaded;
  }
  // Taken after the waits, so that `_loadingTime` covers only the task's own work.
  _startLoadingTime = Time::Real();
  try {
    co_await Load();
  } catch (const std::exception& error) {
    // Others need what it did not do, so it stays unfinished.
    log::Error("The start stops at \"{}\": {}", LoadingInfo(), error.what());
  }
}

Task<> GameInitializeEntityBase::Load() {
  FinishLoading();
  co_return;
}

void GameInitializeEntityBase::FinishLoading() {
  _loadingTime = float(Time::Real() - _startLoadingTime);
  _entityTask.Set();
  OnLoaded.RaiseOnce(this);
}

}  // namespace game
