/*
 * Declares the card that shows one upgrade model and the controller that creates, binds and
 * redraws such cards on a screen. The controller calls SetModel, Setup and UpdateCard in this
 * order, and Clear when it hides. Both can be extended through their virtual methods, as long as
 * that order is kept.
 */
#pragma once
#include "core/events/Listeners.h"
#include "meta/idleProgression/IdleProgressionManager.h"
#include "ui/ScreenComponentCaller.h"

namespace engine {
class Button;
class RectTransform;
}  // namespace engine

namespace game {

class CustomContentSizeFitter;
class EffectSpawner;
class SwitchableUiElementBase;
class SwitchableUiImageElement;
class TextUniversal;

/// For a screen that shows the upgrades.
struct IIdleProgressionUiShowInfo {
  // The controller looks for this type with a dynamic_cast on the screen's show data, so that data
  // has to derive from it.
  virtual ~IIdleProgressionUiShowInfo() = default;
  Ref<IIdleProgressionManager> ProgressionManager;
};

/// How an upgrade looks. A tap buys its next level.
class IdleProgressionUiElement : public Component {
  FIELDS(IdleProgressionUiElement, Component, _button, _headerText, _levelInfoText, _priceTexts, _valueText,
         _adSwitcher, _maxSwitcher, _lockedSwitcher, _contentSizeFitters, _iconSwitcher, _backgroundSwitcher,
         _upgradeEffect, _componentCaller)
 public:
  IdleProgressionUiModel* Model() const { return _model; }
  // Only stores the model; Setup does the listening and UpdateCard the drawing.
  void SetModel(IdleProgressionUiModel& model) { _model = &model; }

  virtual void Setup(IScreenComponent& controller);
  virtual void Clear();
  // The model passes the tap on to the manager, which decides what happens.
  virtual void ClickButton() { _model->TryBuy(); }
  virtual void UpdateCard();

 private:
  void SuccessUpgrade();

  Ref<Button> _button;
  Ref<TextUniversal> _headerText;
  Ref<TextUniversal> _levelInfoText;
  std::vector<Ref<TextUniversal>> _priceTexts;
  // May be left empty, as may the background switcher and the effect. The other parts are used
  // without a check.
  Ref<TextUniversal> _valueText;
  Ref<SwitchableUiElementBase> _adSwitcher;
  Ref<SwitchableUiElementBase> _maxSwitcher;
  Ref<SwitchableUiElementBase> _lockedSwitcher;  // on while it can be had
  std::vector<Ref<CustomContentSizeFitter>> _contentSizeFitters;
  Ref<SwitchableUiImageElement> _iconSwitcher;
  Ref<SwitchableUiImageElement> _backgroundSwitcher;
  Ref<EffectSpawner> _upgradeEffect;
  ScreenComponentCaller _componentCaller;
  Ref<IdleProgressionUiModel> _model;
  // Keeps Clear from hiding what was never set up.
  bool _isSetUp = false;
  // The button and the model's success event, both let go in Clear.
  Listeners _heard;
};

/// All upgrades, or some of them, each made from its own template.
class IdleProgressionUiController : public Component, public IScreenComponent {
  FIELDS(IdleProgressionUiController, Component, _elementsSpawnRoot, _specificShowTypes)
 public:
  void Show() override;
  void Hide() override;
  // Does nothing once there are cards.
  virtual void TryCreateElements(const std::vector<IdleProgressionUiModel*>& models);
  virtual void Setup(const std::vector<IdleProgressionUiModel*>& models);
  bool TryGetElement(IdleProgressionType type, IdleProgressionUiElement*& element) const;

 private:
  void UpdateCards();

  Ref<RectTransform> _elementsSpawnRoot;
  std::vector<IdleProgressionType> _specificShowTypes;  // empty for all
  // Filled on the first Show and kept when hidden. A card's place decides which model it gets.
  std::vector<Ref<IdleProgressionUiElement>> _elements;
};

}  // namespace game
