#include "modes/stealth/ItemEntity.h"

#include "modes/stealth/StealthModeManager.h"
#include "screens/conditions/CommonConditionsUtils.h"

namespace game {

ChangeableValue<bool>& ItemEntity::IsOverrideEvent() const { return Manager().SaveData().IsOverrideEvent; }

CommonRewardEntity& ItemEntity::Reward() const {
  if (IsOverrideEvent().Value()) return Info().OverrideReward;
  return State().Value() == ItemState::Completed ? Info().AdReward : Info().Reward;
}
const std::string& ItemEntity::NameText() const {
  return IsOverrideEvent().Value() ? Info().OverrideBossName : Info().BossName;
}

void ItemEntity::Initialize() {
  CommonConditionsUtils::AddListener(Info().OpenItemConditions, _heard.Listener(this, &ItemEntity::TryOpen));
  TryOpen();
}

void ItemEntity::TryOpen() {
  if (State().Value() == ItemState::Locked && CommonConditionsUtils::IsConditionsSuccess(Info().OpenItemConditions))
    State().SetValue(ItemState::Current);
}

void ItemEntity::FinishLevel(bool isWin) {
  SaveInfo().IsPlayed = true;
  if (!isWin) return;
  State().SetValue(ItemState::Completed);
  SaveInfo().ShouldCollectBarReward = true;
}

}  // namespace game
