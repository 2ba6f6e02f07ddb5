#pragma once
#include "levels/markers/WocConnectorBase.h"
#include "ui/IScreenComponent.h"

namespace game {

/// Shows a mark for each target that the current level has of one kind.
class WocUiControllerBase : public Component, public IScreenComponent {
  FIELDS(WocUiControllerBase, Component, _rootRect, _offscreenRect, _type, _elementTemplate, _targetsRoot,
         _isInstantiateAsFirstSibling)
 public:
  const WocBounds& PositionBounds() const { return _positionBounds; }
  const WocBounds& OffscreenBounds() const { return _offscreenBounds; }
  const std::vector<Ref<WocView>>& TargetsUi() const { return _targetsUi; }

  virtual WocView* Template() const { return _elementTemplate; }
  virtual void AddCharacterTarget(IWocTarget& target);

  void Show() override;
  void Hide() override;

 private:
  void Measure();
  void MeasureLater();
  void RemoveTarget(IWocTarget& target);
  void End(WocView& view);

  Ref<RectTransform> _rootRect;       // marks stay in here
  Ref<RectTransform> _offscreenRect;  // what is outside is out of sight
  std::string _type = WocTypes::Default;
  Ref<WocView> _elementTemplate;
  Ref<Transform> _targetsRoot;
  bool _isInstantiateAsFirstSibling = false;  // below those that were there before

  WocBounds _positionBounds, _offscreenBounds;
  Ref<WocConnectorBase> _targetsController;
  std::vector<Ref<WocView>> _targetsUi;
};

}  // namespace game
