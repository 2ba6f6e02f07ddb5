#include "levels/exts/PickupsLevelExt.h"

#include "engine/render/MeshRenderer.h"
#include "levels/model/CommonLevel.h"
#include "levels/objects/pickups/PlayerDamagedTrigger.h"

namespace game {

REGISTER(PickupsLevelExt)

void PickupsLevelExt::InitializeImpl() {
  _hidden.clear();
  for (PlayerDamagedTrigger* pickup : Level()->Owner().GetAllInTree<PlayerDamagedTrigger>())
    if (auto* renderer = pickup->Owner().Get<MeshRenderer>()) _hidden.emplace_back(renderer)->SetEnabled(false);
}

Task<> PickupsLevelExt::Show() {
  constexpr double kFirst = 0.2, kAll = 0.5;
  const std::vector<Ref<MeshRenderer>> pickups = std::exchange(_hidden, {});
  co_await UnscaledSeconds(kFirst);
  for (const Ref<MeshRenderer>& one : pickups) {
    if (one) one->SetEnabled(true);
    co_await UnscaledSeconds(kAll / double(pickups.size()));
  }
}

}  // namespace game
