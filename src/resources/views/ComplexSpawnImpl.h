#pragma once
#include "core/config/ClassReference.h"
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

/// Says for which rewards a spawner is there.
class ComplexSpawnImpl : public Object {
  FIELDS(ComplexSpawnImpl, Object)
 public:
  virtual bool CanSpawn(const CommonRewardEntity& rewardEntity) const = 0;
};

class DefaultComplexSpawnImpl : public ComplexSpawnImpl {
  FIELDS(DefaultComplexSpawnImpl, ComplexSpawnImpl)
 public:
  bool CanSpawn(const CommonRewardEntity&) const override { return true; }
};

/// Those of the same class as this one.
class RewardAssemblyTypeComplexSpawnImpl : public ComplexSpawnImpl {
  FIELDS(RewardAssemblyTypeComplexSpawnImpl, ComplexSpawnImpl, _reward)
 public:
  bool CanSpawn(const CommonRewardEntity& rewardEntity) const override;

 private:
  Ref<RewardSO> _reward;
};

/// Those of the same `RewardType`.
class RewardTypeComplexSpawnImpl : public ComplexSpawnImpl {
  FIELDS(RewardTypeComplexSpawnImpl, ComplexSpawnImpl, _reward)
 public:
  bool CanSpawn(const CommonRewardEntity& rewardEntity) const override;

 private:
  Ref<RewardSO> _reward;
};

class SkinComplexSpawnImpl : public ComplexSpawnImpl {
  FIELDS(SkinComplexSpawnImpl, ComplexSpawnImpl)
 public:
  bool CanSpawn(const CommonRewardEntity& rewardEntity) const override;
};

/// Those of exactly this class.
class TypeComplexSpawnImpl : public ComplexSpawnImpl {
  FIELDS(TypeComplexSpawnImpl, ComplexSpawnImpl, _type)
 public:
  bool CanSpawn(const CommonRewardEntity& rewardEntity) const override;

 private:
  ClassReference _type;
};

}  // namespace game
