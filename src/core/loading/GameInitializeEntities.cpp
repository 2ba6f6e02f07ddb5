/*
 * Start tasks that wait or bring in a template, each ending in the base `Load`, which marks the
 * task as finished and releases those that depend on it. Both template tasks go through
 * `LoadTemplate`, which copies the template and creates the managers found in the copy. A missing
 * template or an empty asset link is logged and the task still finishes.
 */
#include "core/loading/GameInitializeEntities.h"

#include "core/lifecycle/RestartEvent.h"

namespace game {

REGISTER(DummyGameInitializeEntity)
REGISTER(TemplateGameInitializeEntityBase)
REGISTER(TemplateGameInitializeEntity)
REGISTER(AssetGameInitializeEntity)

Task<> DummyGameInitializeEntity::Load() {
  // 250 waits a quarter of a second; the default of -1 skips the wait.
  if (_dummyDelay > 0) co_await RealSeconds(_dummyDelay / 1000.0);
  co_await GameInitializeEntityBase::Load();
}

Task<> TemplateGameInitializeEntityBase::LoadTemplate(Ref<SceneObject> original) {
  if (!original) {
    log::Error("{}: there is no template", Path());
    co_return;
  }
  SceneObject& made = Instantiate(*original);
  // With `Root` the copy is not kept here: a `SingletonBehaviourBase` on it keeps its own
  // parentless object in `FinishCreate`.
  if (_initializeEntitySearchType != InitializeEntitySearchType::Root) Scenes::Keep(made);
  if (_initializeEntitySearchType == InitializeEntitySearchType::None) co_return;
  std::vector<Ref<IGameInitializeEntity>> candidates;
  if (_initializeEntitySearchType == InitializeEntitySearchType::Root) {
    candidates.emplace_back(made.Get<IGameInitializeEntity>());
  } else {
    for (IGameInitializeEntity* found : made.GetAllInTree<IGameInitializeEntity>(true)) candidates.emplace_back(found);
    if (candidates.empty()) log::Error("The template {} holds no IGameInitializeEntity", original->Name());
  }
  // One after another: a manager that loads holds back the creation of the next.
  for (const auto& candidate : candidates) {
    if (!candidate) {
      log::Error("The template {} needs a component that implements IGameInitializeEntity", original->Name());
      continue;
    }
    candidate->CreateInitializeEntity();
    if (auto* loadable = dynamic_cast<ILoadableInitializeEntity*>(candidate.Get())) co_await loadable->LoadInitEntity();
  }
}

Task<> TemplateGameInitializeEntity::Load() {
  co_await LoadTemplate(_template);
  co_await GameInitializeEntityBase::Load();
}

Task<> AssetGameInitializeEntity::Load() {
  if (_asset.IsEmpty()) {
    log::Error("Asset is empty in {}", Name());  // the game can start without it
  } else {
    co_await _asset.LoadAsyncTask();
    co_await LoadTemplate(dynamic_cast<SceneObject*>(_asset.LoadedAsset()));
  }
  co_await GameInitializeEntityBase::Load();
}

}  // namespace game
