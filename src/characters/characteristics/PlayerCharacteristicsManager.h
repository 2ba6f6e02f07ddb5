#pragma once
#include "characters/characteristics/PlayerCharacteristicsConfig.h"
#include "core/lifecycle/Singleton.h"
#include "core/values/NumbersValuesList.h"

namespace game {

/// One characteristic as it is: the sum of its parts, and what a part that is only looked at would change.
class CurrentPlayerCharacteristicsInfo : public Object {
 public:
  explicit CurrentPlayerCharacteristicsInfo(PlayerCharacteristicsConfigEntity& config) : _config(&config) {}

  Event<CurrentPlayerCharacteristicsInfo&> OnValueAdded;

  const PlayerCharacteristicsConfigEntity& Config() const { return *_config; }
  PlayerCharacteristicsType Type() const { return _config->DefaultInfo.Type; }
  float FullValue() const { return _fullValue; }
  float ClampedValue() const { return _clampedValue; }  // from 0 to the greatest one
  float ValueOffset = 0;
  float VisibleValue() const { return _clampedValue + ValueOffset; }

  /// Takes the place of the part that was there.
  void SetValueForKey(const std::string& key, float value);
  float GetValueForKey(const std::string& key) const { return _valuesList.GetValue(key); }
  void SetValue(float value);

 private:
  Ref<PlayerCharacteristicsConfigEntity> _config;
  FloatValuesList _valuesList;
  float _fullValue = 0;
  float _clampedValue = 0;
};

struct IPlayerCharacteristicsManager {
  virtual ~IPlayerCharacteristicsManager() = default;
  using Characteristics = std::map<PlayerCharacteristicsType, std::unique_ptr<CurrentPlayerCharacteristicsInfo>>;
  virtual Event<CurrentPlayerCharacteristicsInfo&>& OnStatChangedEvent() = 0;
  virtual const Characteristics& PlayerCharacteristics() const = 0;
};

/// For looks that change the player.
struct IPlayerCharacteristicsSkinInfo {
  virtual ~IPlayerCharacteristicsSkinInfo() = default;
  virtual const std::vector<PlayerCharacteristicsInfo>& PlayerCharacteristics() const = 0;
};

/// How fast, strong and healthy the player is. Equipment adds parts under keys of its own.
class PlayerCharacteristicsManager : public Singleton<PlayerCharacteristicsManager>,
                                     public IPlayerCharacteristicsManager {
 public:
  Event<CurrentPlayerCharacteristicsInfo&>& OnStatChangedEvent() override { return _onStatChangedEvent; }
  const Characteristics& PlayerCharacteristics() const override { return _playerCharacteristics; }

  void SetPartCharacteristics(const PlayerCharacteristicsInfo& info);
  void SetPartCharacteristics(const std::vector<PlayerCharacteristicsInfo>& infos);
  void RemovePartCharacteristics(const std::string& key, PlayerCharacteristicsType type);
  void RemoveCharacteristics(const PlayerCharacteristicsInfo& info);
  void RemoveCharacteristics(const std::vector<PlayerCharacteristicsInfo>& infos);
  float ValueForType(PlayerCharacteristicsType type) const;

  // What the player would gain or lose by it; nothing changes.
  void AddTemporary(const PlayerCharacteristicsInfo& info);
  void AddOneTemporary(const PlayerCharacteristicsInfo& info);
  void AddListTemporary(const std::vector<PlayerCharacteristicsInfo>& infos);
  void CleanTemporary(bool silent);

  void Initialize() override;

 private:
  CurrentPlayerCharacteristicsInfo& Info(PlayerCharacteristicsType type) const;

  Characteristics _playerCharacteristics;
  Event<CurrentPlayerCharacteristicsInfo&> _onStatChangedEvent;
};

}  // namespace game
