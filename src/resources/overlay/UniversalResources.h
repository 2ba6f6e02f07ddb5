#pragma once
#include "resources/rewards/RewardsContainer.h"
#include "screens/UniversalScreen.h"

namespace engine {
class RectTransform;
}

namespace game {

class ResourceContainerView;

/// The bar of the universal screen: how much the player has of each currency.
class CurrencyRootUniversalExt : public CommonUniversalScreenExt {
  FIELDS(CurrencyRootUniversalExt, CommonUniversalScreenExt, _root, _resourceContainer, _rewards)
 public:
  /// Where screens and popups put widgets of their own.
  RectTransform* Root() const { return _root; }
  ResourceContainerView* ResourceContainer() const { return _resourceContainer; }

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  Ref<RectTransform> _root;
  Ref<ResourceContainerView> _resourceContainer;
  Needed<RewardsContainerExt> _rewards;
};

/// Lets a screen or popup bring a widget of its own into the bar, as long as it is shown.
class SpawnInUniversalResourceVisualExt : public CanvasVisualExt {
  FIELDS(SpawnInUniversalResourceVisualExt, CanvasVisualExt, _siblingIndex, _templateContainerView, _rewards)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  int _siblingIndex = -1;  // -1: behind the others
  Ref<ResourceContainerView> _templateContainerView;
  Needed<RewardsContainerExt> _rewards;

  Ref<ResourceContainerView> _spawnedContainerView;
};

}  // namespace game
