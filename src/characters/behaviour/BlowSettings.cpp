#include "characters/behaviour/BlowSettings.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "levels/damage/IDamageable.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(BlowSettings)

const BlowInfo& BlowSettings::Of(const DamageInfo& info, const LevelBase& level) const {
  const SceneObject* hit = info.Damageable ? info.Damageable->OwnerObject() : nullptr;
  const auto* victim = hit ? hit->Get<Character>() : nullptr;
  if (victim && !victim->HealthComponent()->IsAlive()) return level.Enemies().empty() ? Last : Kill;
  if (victim && victim->HealthComponent()->IsHeadShot()) return Head;
  return info.Force > MinDamageForceForAffect ? Heavy : Light;
}

}  // namespace game
