/*
 * Decides which haptics may be felt and plays them. `Initialize` loads the save, makes a container
 * for each id of the tree, links them and then sets the switches; a container passes its state
 * down to its children. What is to be played first goes through `TryPlay`, which asks the
 * container of its id. Effects and the player's switches write to the same containers under
 * different keys.
 */
#include "feedback/HapticManager.h"

#include "core/config/GameConfigsProvider.h"
#include "core/save/EarlierStorage.h"

namespace game {

REGISTER(HapticId)
REGISTER(HapticConfig)
REGISTER(HapticEffectExtBase)
REGISTER(OnOffHapticEffectExt)
REGISTER(HapticEffectConfig)
REGISTER_AS(HapticManagerSaveData, "HapticPlugin.HapticManagerSaveData")

void OnOffHapticEffectExt::Apply(bool) {
  if (HapticId) HapticManager::Instance().SetContainerAvailability(*HapticId, ValueKey, _isActive);
}
void OnOffHapticEffectExt::Reset(bool) {
  // Writes the opposite value instead of removing the key: an effect that sets false leaves true
  // behind.
  if (HapticId) HapticManager::Instance().SetContainerAvailability(*HapticId, ValueKey, !_isActive);
}

void HapticManagerSaveData::SaveMigrate() { IsEnabled = EarlierStorage::Get("is_haptic_enabled", true); }

void HapticContainer::Initialize(std::vector<Ref<HapticContainer>> children) {
  _children = std::move(children);
  _isActive.OnValueRefreshed.Add(this, &HapticContainer::Refresh);
  // Passes the state down once now, since children otherwise hear of it only at the next change.
  Refresh();
}

void HapticContainer::Refresh() {
  // The parent's state is stored under the parent's id, beside the child's own keys, so switching
  // the parent on again does not overwrite what the child was set to.
  for (const auto& child : _children)
    if (child) child->SetValue(_id->Id, IsActive());
  _onStateChanged(IsActive());
}

void HapticManager::Initialize() {
  _saveData.Load();
  _config = GameConfigsProvider::Instance().GetConfig<HapticConfig>();
  if (!_config || !_config->Main) return;
  AddContainers(*_config->Main);
  // A second pass, since children can only be looked up when all containers have been made.
  for (const auto& container : _containers) {
    std::vector<Ref<HapticContainer>> children;
    for (const auto& child : container->Id().Children) children.emplace_back(FindContainer(child));
    container->Initialize(std::move(children));
  }
  // Comes last, so that each switch set here already reaches the children.
  ReadSwitches();
}

void HapticManager::AddContainers(HapticId& id) {
  // An id that is reached twice gets one container, and a loop in the tree comes to an end.
  if (FindContainer(&id)) return;
  _containers.push_back(std::make_unique<HapticContainer>(id));
  for (const auto& child : id.Children) AddContainers(*child);
}

void HapticManager::ReadSwitches() {
  // A save at version 0 may hold one switch for everything. Where an id has no stored value, that
  // switch is used: with `IsEnabled` false it starts off, even if its default is on.
  const bool hasOldSwitch = _saveData->LastVersion == 0;
  for (const SavableInfo& info : _config->IdInfos) {
    // A stored value counts only for ids that the player may switch; the rest take their default
    // at each start and are not written to the save.
    const auto stored = _saveData->IsKeyEnabled.find(info.Id->Id);
    if (!info.ShouldSave)
      SetContainerAvailability(*info.Id, DefaultKey, info.IsDefaultEnabled);
    else if (stored != _saveData->IsKeyEnabled.end())
      SetContainerAvailability(*info.Id, DefaultKey, stored->second);
    else
      SetSaveAvailability(*info.Id, hasOldSwitch ? _saveData->IsEnabled : info.IsDefaultEnabled);
  }
}

HapticContainer* HapticManager::FindContainer(const HapticId* id) const {
  for (const auto& container : _containers)
    if (&container->Id() == id) return container.get();
  return nullptr;
}

bool HapticManager::TryPlay(const HapticId* id) const {
  // No id means the main one. Without a config the search is for null, finds no container and
  // nothing plays.
  const HapticContainer* container = FindContainer(id ? id : _config ? _config->Main.Get() : nullptr);
  return CanPlayHaptic() && container && container->IsActive();
}

void HapticManager::Impact(ImpactFeedback type, const HapticId* id) const {
  if (TryPlay(id)) HapticPlugin::Impact(type);
}
void HapticManager::Vibrate(const HapticId* id) const {
  if (TryPlay(id)) HapticPlugin::Vibrate();
}
void HapticManager::CustomImpact(float amplitude, float duration, const HapticId* id) const {
  if (TryPlay(id)) HapticPlugin::CustomImpact(amplitude, duration);
}

void HapticManager::StartImpactLoop(const LoopImpactInfo& info, const HapticId* id) {
  // There is one loop for each kind. The old one ends even if the new one may not play.
  StopImpactLoop(info.Kind);
  if (TryPlay(id)) _loops[info.Kind] = Loop(info, id);
}

void HapticManager::StopImpactLoop(ImpactFeedback type) {
  if (const auto loop = _loops.find(type); loop != _loops.end()) {
    loop->second.Stop();
    _loops.erase(loop);
  }
}

// Takes its arguments by value, because the loop outlives the call that started it.
Task<> HapticManager::Loop(LoopImpactInfo info, Ref<const HapticId> id) {
  for (;;) {
    // Asks anew each time, so the loop goes quiet while its id is off and is felt again
    // afterwards.
    Impact(info.Kind, id);
    co_await Seconds(info.Delay);
  }
}

Task<> HapticManager::Play(HapticSequence sequence, const HapticId* id) {
  if (!TryPlay(id)) co_return;
  // Element times count from the start of the sequence: 0.2 and 0.5 mean waits of 0.2 and then
  // 0.3.
  float now = 0;
  for (const HapticSequence::Element& element : sequence.elements) {
    if (element.time > now)
      co_await (sequence.isUnscaled ? RealSeconds(element.time - now) : Seconds(element.time - now));
    // An element earlier than the one before it plays at once and does not turn the time back,
    // which would make later waits too long.
    now = std::max(now, element.time);
    Impact(element.kind);
  }
}

void HapticManager::SwitchSaveAvailability(const HapticId& id) {
  // An id without a stored value counts as off, so this turns it on.
  SetSaveAvailability(id, !_saveData->IsKeyEnabled[id.Id]);
}

void HapticManager::SetSaveAvailability(const HapticId& id, bool value) {
  _saveData->IsKeyEnabled[id.Id] = value;
  // Touches `DefaultKey` alone; what an effect has set under a key of its own stays.
  SetContainerAvailability(id, DefaultKey, value);
}

void HapticManager::SetContainerAvailability(const HapticId& id, const std::string& key, bool value) {
  if (HapticContainer* container = FindContainer(&id))
    container->SetValue(key, value);
  else
    log::Error("{} is not below the main haptic id", id.Path());
}

void HapticManager::ApplyEffect(const HapticEffectConfig& config, bool flag) const {
  for (const auto& effect : config.Effects) effect->Apply(flag);
}
void HapticManager::ResetEffect(const HapticEffectConfig& config, bool flag) const {
  for (const auto& effect : config.Effects) effect->Reset(flag);
}

}  // namespace game
