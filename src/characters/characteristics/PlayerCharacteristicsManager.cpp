#include "characters/characteristics/PlayerCharacteristicsManager.h"

#include "core/config/GameConfigsProvider.h"
#include "core/utils/MathUtils.h"
#include "engine/text/Sprite.h"

namespace game {

REGISTER(PlayerCharacteristicsId)
REGISTER(PlayerCharacteristicsConfigEntity)
REGISTER(PlayerCharacteristicsConfig)

void CurrentPlayerCharacteristicsInfo::SetValueForKey(const std::string& key, float value) {
  _valuesList.SetValue(key, value);
  SetValue(_valuesList.Sum());
}

void CurrentPlayerCharacteristicsInfo::SetValue(float value) {
  _fullValue = value;
  _clampedValue = std::clamp(value, 0.f, _config->MaxValue);
  OnValueAdded(*this);
}

void PlayerCharacteristicsManager::Initialize() {
  const auto* config = GameConfigsProvider::Instance().GetConfig<PlayerCharacteristicsConfig>();
  if (!config) return;
  for (PlayerCharacteristicsConfigEntity* entity : config->Entities()) {
    auto info = std::make_unique<CurrentPlayerCharacteristicsInfo>(*entity);
    info->OnValueAdded.Add(this, [this](CurrentPlayerCharacteristicsInfo& changed) { _onStatChangedEvent(changed); });
    _playerCharacteristics.emplace(entity->DefaultInfo.Type, std::move(info));
    SetPartCharacteristics(entity->DefaultInfo);
  }
}

CurrentPlayerCharacteristicsInfo& PlayerCharacteristicsManager::Info(PlayerCharacteristicsType type) const {
  return *_playerCharacteristics.at(type);
}

void PlayerCharacteristicsManager::SetPartCharacteristics(const PlayerCharacteristicsInfo& info) {
  Info(info.Type).SetValueForKey(info.Id->Key(), info.Value);
}
void PlayerCharacteristicsManager::SetPartCharacteristics(const std::vector<PlayerCharacteristicsInfo>& infos) {
  for (const PlayerCharacteristicsInfo& info : infos) SetPartCharacteristics(info);
}
void PlayerCharacteristicsManager::RemovePartCharacteristics(const std::string& key, PlayerCharacteristicsType type) {
  Info(type).SetValueForKey(key, 0);
}
void PlayerCharacteristicsManager::RemoveCharacteristics(const PlayerCharacteristicsInfo& info) {
  RemovePartCharacteristics(info.Id->Key(), info.Type);
}
void PlayerCharacteristicsManager::RemoveCharacteristics(const std::vector<PlayerCharacteristicsInfo>& infos) {
  for (const PlayerCharacteristicsInfo& info : infos) RemoveCharacteristics(info);
}
float PlayerCharacteristicsManager::ValueForType(PlayerCharacteristicsType type) const {
  return Info(type).ClampedValue();
}

void PlayerCharacteristicsManager::AddTemporary(const PlayerCharacteristicsInfo& info) {
  CurrentPlayerCharacteristicsInfo& current = Info(info.Type);
  current.ValueOffset = info.Value - current.GetValueForKey(info.Id->Key());
  _onStatChangedEvent(current);
}
void PlayerCharacteristicsManager::AddOneTemporary(const PlayerCharacteristicsInfo& info) {
  CleanTemporary(true);
  AddTemporary(info);
}
void PlayerCharacteristicsManager::AddListTemporary(const std::vector<PlayerCharacteristicsInfo>& infos) {
  CleanTemporary(true);
  for (const PlayerCharacteristicsInfo& info : infos) AddTemporary(info);
}

void PlayerCharacteristicsManager::CleanTemporary(bool silent) {
  for (const auto& [type, info] : _playerCharacteristics) {
    const float offset = std::exchange(info->ValueOffset, 0.f);
    if (!silent && std::abs(offset) > MathUtils::kTolerance) _onStatChangedEvent(*info);
  }
}

}  // namespace game
