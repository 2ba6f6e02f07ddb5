/*
 * Gathers the pressable elements of a panel and passes their events on to the panel's own
 * listeners. Setup comes first, then Initialize, then Activate: prizes are spawned in Setup, the
 * play element is registered in Initialize, and both take presses only from Activate on. After a
 * choice the panel switches its colliders off again.
 */
#include "meta/rewardsCase/PanelItem.h"

#include "engine/animation/Animator.h"
#include "feedback/HapticManager.h"

namespace game {

REGISTER(PanelItem)
REGISTER(RewardsPanelItem)
REGISTER(PlayPanelItem)

void PanelItem::Setup(FactoryPanelItemSetupInfoBase& info) {
  _info = &info;
  _activateSwitcher.SwitchActivity(false);
}

void PanelItem::RegisterElement(PanelItemElement& element) {
  element.OnSelected.Add(this, &PanelItem::ElementOnSelected);
  element.OnPreSelect.Add(this, &PanelItem::PreSelected);
  element.OnFinishSelect.Add(this, &PanelItem::SelectFinished);
  element.Initialize();
  _elements.emplace_back(&element);
}

void PanelItem::UnRegisterElement(PanelItemElement& element, bool shouldRemove) {
  element.OnSelected.Remove(this, &PanelItem::ElementOnSelected);
  element.OnPreSelect.Remove(this, &PanelItem::PreSelected);
  element.OnFinishSelect.Remove(this, &PanelItem::SelectFinished);
  element.Dispose();
  if (shouldRemove) std::erase_if(_elements, [&](const auto& one) { return one == &element; });
}

void PanelItem::Dispose() {
  // The list is emptied before the loop, so UnRegisterElement need not erase from it while it is
  // walked.
  for (PanelItemElement* element : std::exchange(_elements, {}))
    if (element) UnRegisterElement(*element, false);
}

void PanelItem::Activate() {
  HapticManager::Instance().Impact(_activateImpact);
  _activateSwitcher.SwitchActivity(true);
  OnPanelActivated(_info);
}

void PanelItem::ElementOnSelected(PanelItemElement& element) {
  // The info hears of the choice before the listeners do, since MenuRewardsCase disposes the panel
  // from within OnSelected.
  if (_info) _info->Select();
  HapticManager::Instance().Impact(_selectImpact);
  OnSelected(*this, element);
}

// ---- Prizes

void RewardsPanelItem::Setup(FactoryPanelItemSetupInfoBase& info) {
  PanelItem::Setup(info);
  // Old prizes are destroyed here and not in Dispose, so they still stand in the case while it
  // closes.
  for (RewardPanelItemElement* old : std::exchange(_created, {})) {
    if (!old) continue;
    UnRegisterElement(*old, true);
    Destroy(old->Owner());
  }
  const auto* rewards = dynamic_cast<RewardsFactoryPanelItemSetupInfo*>(&info);
  // The shorter list decides: five rewards on three places spawn three. Info of another kind gives
  // null and spawns nothing.
  for (size_t i = 0; rewards && i < std::min(rewards->Rewards.size(), _spawnPoints.size()); ++i)
    Spawn(rewards->Rewards[i], *_spawnPoints[i]);
}

void RewardsPanelItem::Spawn(const FactoryRewardItemInfo& info, SceneObject& place) {
  const IFactoryRewardSkinInfo* look = info.Reward ? info.Reward->FactoryRewardSkinInfo() : nullptr;
  SceneObject* original = look ? look->RewardTemplate() : nullptr;
  if (!original) return log::Error("A prize of the case has no look");
  auto* element = Instantiate(*original, &place).Get<RewardPanelItemElement>();
  // Reward and info must be in place before RegisterElement, which calls Initialize, where the
  // prize picks its look from them.
  element->SetReward(info.Reward);
  element->RewardItemInfo = info;
  element->SwitchClickableActivity(false);
  _created.emplace_back(element);
  RegisterElement(*element);
}

void RewardsPanelItem::SwitchElements(bool isActive) {
  for (RewardPanelItemElement* element : _created)
    if (element) element->SwitchClickableActivity(isActive);
}

void RewardsPanelItem::Activate() {
  PanelItem::Activate();
  SwitchElements(true);
}

void RewardsPanelItem::ElementOnSelected(PanelItemElement& element) {
  PanelItem::ElementOnSelected(element);
  // _created outlives the Dispose that a listener may just have made, so the prizes not chosen
  // stop taking presses as well.
  SwitchElements(false);
}

// ---- The way on

void PlayPanelItem::Initialize() {
  // Dispose unregisters the element, so each new round has to register it again.
  RegisterElement(*_panelItemElement);
  _panelItemElement->SwitchClickableActivity(false);
}

void PlayPanelItem::Activate() {
  PanelItem::Activate();
  if (_panelAnimator) _panelAnimator->SetTrigger("Activate");
  _panelItemElement->SwitchClickableActivity(true);
}

void PlayPanelItem::ElementOnSelected(PanelItemElement& element) {
  PanelItem::ElementOnSelected(element);
  _panelItemElement->SwitchClickableActivity(false);
  // Called last, when the element no longer takes presses.
  if (auto* info = dynamic_cast<PlayFactoryPanelItemSetupInfo*>(Info())) info->PlayCallback();
}

}  // namespace game
