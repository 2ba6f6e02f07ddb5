#include "meta/idle/IdleUi.h"

#include "engine/ui/controls/Button.h"
#include "feedback/EffectSpawner.h"
#include "meta/idle/IdleController.h"
#include "screens/toasts/ToastManager.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/switchables/Switchables.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(IdleCardUi)
REGISTER(IdleUi)

void IdleCardUi::InitCard(IdleCard& card) {
  _cardData = &card;
  _iconSwitcher->SetupCustomSprites(card.staticData.icon, card.staticData.disabledIcon);
  _headerText->SetText(card.staticData.headerText);
  _button->onClick.Add(this, &IdleCardUi::Click);
  IdleController::Instance().OnCardAddLevel.Add(this, &IdleCardUi::LevelAdded);
  if (_upgradeEffect) _upgradeEffect->Info().SourceEffect = card.staticData.effectUpgradeUi;
}

void IdleCardUi::Click() {
  if (!_cardData->TryBuyCard() && _cardData->dynamicData.state == IdleCardStates::Locked)
    ToastManager::Instance().ShowNoMainCurrency();
}

void IdleCardUi::LevelAdded(IdleCard& card) {
  if (&card == _cardData && _upgradeEffect) _upgradeEffect->Spawn();
}

void IdleCardUi::UpdateCard() {
  const IdleCardUpdateData data = _cardData->dynamicData.GetUpdateData();
  const bool isTop = data.state == IdleCardStates::LockedMax, isForVideo = data.state == IdleCardStates::ADS;
  _levelInfoText->SetText(_cardData->staticData.levelText, data.levelValue);
  for (TextUniversal* text : _priceTexts) text->SetText(data.priceText);
  if (isTop)
    _coinPriceSwitcher.SwitchFullActivity(false);
  else
    _coinPriceSwitcher.SwitchActivity(!isForVideo);
  _lockedSwitcher->SwitchActivity(data.state == IdleCardStates::Unlocked || isForVideo);
  _maxSwitcher.SwitchActivity(isTop);
  for (CustomContentSizeFitter* fitter : _contentSizeFitters) fitter->ForceRefresh();
}

void IdleUi::Create() {
  const auto& cards = IdleController::Instance().Cards();
  for (size_t i = 0; i < std::min(cards.size(), _idleCards.size()); ++i) _idleCards[i]->InitCard(*cards[i]);
}

void IdleUi::Show() {
  UpdateCards();
  _shown.Hear(IdleController::Instance().UpdateCardsEvent, this, &IdleUi::UpdateCards);
}

void IdleUi::UpdateCards() {
  for (IdleCardUi* card : _idleCards)
    if (card->CardData()) card->UpdateCard();
}

}  // namespace game
