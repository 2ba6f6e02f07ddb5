#include "core/loading/GameInitializeEntityBase.h"

namespace game {

REGISTER(GameInitializeEntityBase)
REGISTER(GameInitializeSettings)

std::string GameInitializeEntityBase::ToString() const {
  return fmt::format("{}.\tWeight:{}. Time: {:.5f}", LoadingInfo(), _weight, _loadingTime);
}

Task<> GameInitializeEntityBase::TryLoad() {
  for (const auto& entity : _awaitEntities) {
    const Signal isLoaded = entity->_entityTask;
    co_await isLoaded;
  }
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
