/*
 * Small parts of the event's popups: they show whether there is event time and how much is left,
 * hand the levels to the cards, and open the info popup. Their work starts in PreInitializeImpl,
 * before the popup is seen, so the cards have their levels by the time they are shown. The time
 * parts listen for changes and also apply the present value at once.
 */
#include "modes/stealth/popup/StealthExts.h"

#include "engine/ui/controls/Button.h"
#include "modes/stealth/StealthModeManager.h"
#include "modes/stealth/popup/ItemView.h"
#include "modes/stealth/popup/StealthModePopup.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(StealthExtBase)
REGISTER(HasEventTimeStealthExt)
REGISTER(LeftTimeStealthExt)
REGISTER(ItemsControllerStealthExt)
REGISTER(ShowInfoPopupStealthExt)

namespace {

StealthModeManager& Stealth() { return StealthModeManager::Instance(); }

}  // namespace

void HasEventTimeStealthExt::PreInitializeImpl() {
  _heard.Hear(Stealth().HasEventTime.OnValueChangedEvent, this, &HasEventTimeStealthExt::Refresh);
  Refresh(Stealth().HasEventTime.Value());
}
void HasEventTimeStealthExt::Refresh(bool hasTime) { _hasTimeSwitcher->SwitchActivity(hasTime); }

void LeftTimeStealthExt::PreInitializeImpl() {
  _heard.Hear(Stealth().EventTime.OnValueChangedEvent, this, &LeftTimeStealthExt::Refresh);
  Refresh(Stealth().EventTime.Value());
}
void LeftTimeStealthExt::Refresh(TimeSpan left) {
  // A time that has run out may be negative; it is shown as zero.
  _text->SetPlainText(TimeSpanUtils::TimeToString(std::max(left, TimeSpan()), _timeInfo));
}

void ItemsControllerStealthExt::CreateImpl() {
  // The cards need this way back to ask for the bounce of the current level, which may be on
  // another card.
  for (const auto& item : _items) item->ItemsViewController = this;
}

void ItemsControllerStealthExt::PreInitializeImpl() {
  const auto info = std::dynamic_pointer_cast<StealthModePopupShowInfo>(Host()->ShowData());
  if (!info) return;
  // The shorter list decides: with 5 cards and 3 levels, the first three are set and the last two
  // are left as they are.
  for (size_t i = 0; i < std::min(_items.size(), info->Items.size()); ++i) _items[i]->Entity.SetValue(info->Items[i]);
}

ItemView* ItemsControllerStealthExt::GetItem(const ItemEntity& entity) const {
  const auto found = std::ranges::find_if(_items, [&](const auto& item) { return item->Entity.Value() == &entity; });
  // The fallback takes the front of the list, so _items must hold at least one card.
  return found == _items.end() ? _items.front() : *found;
}

void ItemsControllerStealthExt::PlayBounceAnimationCurrentEntity() const {
  // Stops at the first card whose level is Current; with no such card nothing happens.
  for (const auto& item : _items)
    if (item->Entity.Value() && item->Entity.Value()->State().Value() == ItemState::Current)
      return item->PlayBounceAnimation();
}

void ShowInfoPopupStealthExt::PreInitializeImpl() {
  _heard.Hear(_button->onClick, this, &ShowInfoPopupStealthExt::Click);
}
void ShowInfoPopupStealthExt::Click() { Stealth().ShowInfoPopup(); }

}  // namespace game
