#pragma once
#include "ui/IScreenComponent.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class Button;
}

namespace game {

class CustomContentSizeFitter;
class EffectSpawner;
class IdleCard;
class SwitchableUiGroupElement;
class SwitchableUiImageElement;
class TextUniversal;

/// How a card looks. A tap buys its next level.
class IdleCardUi : public Component {
  FIELDS(IdleCardUi, Component, _button, _headerText, _levelInfoText, _priceTexts, _coinPriceSwitcher, _maxSwitcher,
         _contentSizeFitters, _lockedSwitcher, _iconSwitcher, _upgradeEffect)
 public:
  IdleCard* CardData() const { return _cardData; }
  void InitCard(IdleCard& card);
  void UpdateCard();

 private:
  void Click();
  void LevelAdded(IdleCard& card);

  Ref<Button> _button;
  Ref<TextUniversal> _headerText;
  Ref<TextUniversal> _levelInfoText;
  std::vector<Ref<TextUniversal>> _priceTexts;
  ObjectsSwitcher _coinPriceSwitcher;  // coins, or something else
  ObjectsSwitcher _maxSwitcher;
  std::vector<Ref<CustomContentSizeFitter>> _contentSizeFitters;
  Ref<SwitchableUiGroupElement> _lockedSwitcher;  // on while it can be had
  Ref<SwitchableUiImageElement> _iconSwitcher;
  Ref<EffectSpawner> _upgradeEffect;
  Ref<IdleCard> _cardData;
};

/// The cards of the menu.
class IdleUi : public Component, public IScreenComponent {
  FIELDS(IdleUi, Component, _idleCards)
 public:
  void Show() override;

 protected:
  void Create() override;

 private:
  void UpdateCards();
  std::vector<Ref<IdleCardUi>> _idleCards;  // by their places
};

}  // namespace game
