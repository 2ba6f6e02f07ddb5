/*
 * Ends a trigger's work together with its level: Start looks for the level among the parents and
 * hooks Dispose to its end.
 */
#include "levels/objects/TriggerBase.h"

#include "levels/fights/LevelBase.h"
#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(TriggerBase)

void TriggerBase::Start() {
  _level = Owner().GetInParents<LevelBase>();
  if (_level) _level->OnLevelDisposed.Add(this, &TriggerBase::Dispose);
}

void TriggerBase::SwitchAvailability(bool isAvailable) {
  BindOwn(_collider);
  if (_collider) _collider->SetEnabled(isAvailable);
}

}  // namespace game
