#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

namespace engine {
class Sprite;
}

namespace game {

enum class PlayerCharacteristicsType : int32_t { None = 0, Speed = 1, Damage = 2, Health = 3 };
ENUM(PlayerCharacteristicsType, None, Speed, Damage, Health)

/// Where a part of a characteristic comes from: the player himself, or something that he wears.
class PlayerCharacteristicsId : public Asset {
  FIELDS(PlayerCharacteristicsId, Asset, _key)
 public:
  const std::string& Key() const { return _key; }

 private:
  std::string _key;
};

struct PlayerCharacteristicsInfo {
  VALUE(PlayerCharacteristicsInfo, Type, Value, Id)
  PlayerCharacteristicsType Type = PlayerCharacteristicsType::None;
  float Value = 0;
  Ref<PlayerCharacteristicsId> Id;

  PlayerCharacteristicsInfo Copy() const { return {Type, Value, {}}; }
};

/// One characteristic, with the part that everybody has.
class PlayerCharacteristicsConfigEntity : public Asset {
  FIELDS(PlayerCharacteristicsConfigEntity, Asset, DefaultInfo, Sprite, Name, MaxValue)
 public:
  PlayerCharacteristicsInfo DefaultInfo;
  Ref<engine::Sprite> Sprite;
  std::string Name;
  float MaxValue = 100;
};

class PlayerCharacteristicsConfig : public Asset {
  FIELDS(PlayerCharacteristicsConfig, Asset, _entities)
 public:
  const std::vector<Ref<PlayerCharacteristicsConfigEntity>>& Entities() const { return _entities; }

 private:
  std::vector<Ref<PlayerCharacteristicsConfigEntity>> _entities;
};

}  // namespace game
