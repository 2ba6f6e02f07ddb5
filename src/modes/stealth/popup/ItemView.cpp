/*
 * Shows one level as a card and keeps it in step with that level's state, override flag and open
 * conditions. Show listens for a change of Entity, and EntitySet then moves the listeners in
 * _heard from the old level to the new one. The exts are initialized after the card itself is set
 * up. Hide drops the level's listeners, while LeaveSight disposes the exts and lets go of the
 * level.
 */
#include "modes/stealth/popup/ItemView.h"

#include "engine/ui/graphics/Image.h"
#include "modes/stealth/popup/StealthExts.h"
#include "modes/stealth/popup/StealthModePopup.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ItemViewExt)
REGISTER(ItemView)

ItemEntity* ItemViewExt::Entity() const { return Host()->Entity.Value(); }

void ItemView::Create() {
  _bounceAnimation->Create();
  for (const auto* list : {&_exts, &_exts1, &_exts2, &_exts3}) _extController.AddExts(*list);
  _extController.Create();
}

void ItemView::Show() {
  _shown.Hear(Entity.OnValueChangedEvent, this, &ItemView::EntitySet);
  if (_bubbleButton) _shown.Hear(_bubbleButton->OnFailShownEvent, this, &ItemView::BubbleFailShown);
  // The level can be set before the card is shown, and the listener above tells of changes, so the
  // first value is applied by hand.
  EntitySet(Entity.Value());
  RefreshFullComplete();
  _extController.Initialize();
}

void ItemView::Hide() {
  _heard.End();
  _bounceAnimation->Close();
}
void ItemView::LeaveSight() {
  // The exts go before the level is cleared, since their refresh handlers use Entity() without a
  // null check.
  _extController.Dispose();
  Entity.SetValue(nullptr);
}

void ItemView::EntitySet(ItemEntity* entity) {
  // Drop the old level's listeners first, or the card would go on reacting to it. With no level
  // the card is switched off and hears nothing more.
  _heard.End();
  Owner().SetActive(entity);
  if (!entity) return;
  _image->SetSprite(entity->Info().Icon);
  _heard.Hear(entity->State().OnValueChangedEvent, this, &ItemView::StateChanged);
  _heard.Hear(entity->IsOverrideEvent().OnValueChangedEvent, this, &ItemView::RefreshFullComplete);
  const Conditions& conditions = entity->Info().OpenItemConditions;
  CommonConditionsUtils::AddListener(conditions, _heard.Listener(this, &ItemView::RefreshOpenConditions));
  if (_openItemUniversalCondition) {
    ConditionRefs refs;
    // The refs point to conditions that the level's Info owns; nothing is copied.
    for (const auto& condition : conditions) refs.emplace_back(condition.get());
    _openItemUniversalCondition->SetCustomConditions(std::move(refs));
  }
  StateChanged(entity->State().Value());
  RefreshOpenConditions();
}

void ItemView::StateChanged(ItemState state) {
  _stateContainer.ApplyState(state);
  _adSwitcher.SwitchActivity(Entity.Value()->SaveInfo().IsPlayed);
  RefreshFullComplete();
}

void ItemView::RefreshOpenConditions() {
  const CommonConditionBase* fail = nullptr;
  bool isShown = false;
  if (Entity.Value() && !CommonConditionsUtils::IsConditionsSuccess(Entity.Value()->Info().OpenItemConditions, fail)) {
    // The match is by exact class, so a condition of a derived class doesn't count, and the first
    // fitting entry gives the tag. When none fits, the text stays as it was and the context is
    // switched off.
    const auto info =
        std::ranges::find_if(_failInfos, [&](const FailInfo& one) { return one.Type.Info() == &fail->Class(); });
    isShown = info != _failInfos.end();
    if (isShown) CommonConditionsUtils::SetCondition(*_defaultOpenItemConditionsText, *fail, info->FailTag, false);
  }
  if (_openItemContextSwitcher) _openItemContextSwitcher->SwitchActivity(isShown);
}

void ItemView::RefreshFullComplete() {
  const ItemEntity* entity = Entity.Value();
  if (_fullCompleteSwitcher && entity)
    _fullCompleteSwitcher->SwitchActivity(entity->State().Value() == ItemState::Completed &&
                                          entity->IsOverrideEvent().Value());
}

// The current card bounces when the "current level" condition is the one thing that fails. If
// another condition fails as well, playing the current level wouldn't open this card, so the
// method returns without a bounce.
void ItemView::BubbleFailShown() {
  if (!Entity.Value()) return;
  bool isCurrentLevelMissing = false;
  const CommonConditionBase* last = nullptr;
  for (const auto& condition : Entity.Value()->Info().OpenItemConditions) {
    const bool isFail = !condition->IsSuccess(last);
    if (&condition->Class() == _bounceCurrentLevelFailInfo.Type.Info())
      isCurrentLevelMissing = isFail;
    else if (isFail)
      return;
  }
  if (isCurrentLevelMissing) ItemsViewController->PlayBounceAnimationCurrentEntity();
}

}  // namespace game
