/*
 * Fills the resource bar of the universal screen and lets other canvases place a further widget in
 * it. The spawning extension finds the bar through the screens manager, takes a widget for its
 * template from the pool under the bar's root, and hands it back on dispose.
 */
#include "resources/overlay/UniversalResources.h"

#include "core/pools/PoolUtils.h"
#include "engine/ui/RectTransform.h"
#include "resources/overlay/ResourceContainerViewExts.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(CurrencyRootUniversalExt)
REGISTER(SpawnInUniversalResourceVisualExt)

void CurrencyRootUniversalExt::InitializeImpl() {
  if (_resourceContainer) _resourceContainer->Initialize(_rewards->RewardsEnumerable(), UniversalScreen());
}
void CurrencyRootUniversalExt::DisposeImpl() {
  if (_resourceContainer) _resourceContainer->Dispose();
}

void SpawnInUniversalResourceVisualExt::InitializeImpl() {
  ScreensManager& screens = ScreensManager::Instance();
  screens.RefreshUniversalOrder();  // the bar's own counters must be there to make room
  auto* universal = screens.GetUniversalScreen<CommonUniversalScreen>();
  const auto* bar = universal ? universal->UniversalExts().GetExt<CurrencyRootUniversalExt>() : nullptr;
  if (!bar || !bar->Root()) return;
  ResourceContainerView& widget = PoolUtils::GetFromPool(*_templateContainerView, &bar->Root()->Owner());
  _spawnedContainerView = &widget;
  // -1 must be sorted out before the cast, as size_t would turn it into a huge index.
  if (_siblingIndex != -1) widget.Owner().SetSiblingIndex(size_t(_siblingIndex));
  widget.TryCreate();
  if (auto* parent = widget.Exts().GetExt<ParentContainerViewExt>()) parent->ParentContainer = bar->ResourceContainer();
  widget.Initialize(_rewards->RewardsEnumerable(), Host());
}

void SpawnInUniversalResourceVisualExt::DisposeImpl() {
  // Emptied first, so a second dispose, or one after an initialize that found no bar, does
  // nothing.
  ResourceContainerView* widget = std::exchange(_spawnedContainerView, {});
  if (!widget) return;
  widget->Dispose();
  PoolUtils::ReturnObject(*widget);
}

}  // namespace game
