#include "modes/stealth/level/LevelStealth.h"

#include "characters/Character.h"
#include "characters/behaviour/EnemyImplementation.h"
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "profile/StatisticsData.h"

namespace game {

REGISTER(LevelStealth)

template <class F>
void LevelStealth::EachSight(F&& visit) {
  for (const auto& enemy : std::vector(Enemies()))
    if (auto* implementation = enemy ? dynamic_cast<EnemyImplementation*>(enemy->CharacterImplementation()) : nullptr)
      visit(*implementation->CharacterTargetingController());
}

void LevelStealth::StartLevelImpl() {
  LevelBase::StartLevelImpl();
  StartFight();
}

void LevelStealth::InitCharacters() {
  LevelBase::InitCharacters();
  EachSight([this](CharacterTargetingControllerBase& sight) {
    _heard.Hear(sight.OnSwitchTargeting, this, &LevelStealth::EnemyTargetingControllerOnOnSwitchTargeting);
  });
}

void LevelStealth::EnemyTargetingControllerOnOnSwitchTargeting(Character& character, bool isVisible) {
  if (CurrentState.Value() > CommonLevelState::Started || !isVisible || !Player() || Player()->IsImmortally()) return;
  if (CharactersLevelExt()->IsBoss(character)) return FinishLevel(false, FinishTypes::BossFoundPlayer);
  _enemyFoundPlayer = &character;
  FinishLevel(false, FinishTypes::EnemyFoundPlayer);
}

void LevelStealth::FoundPlayer(VisionTargetingObstacleExt& obstacle) {
  if (CurrentState.Value() > CommonLevelState::Started) return;
  _obstacleFoundPlayer = &obstacle;
  FinishLevel(false, FinishTypes::EnemyFoundPlayer);
}

void LevelStealth::CharacterOnKilled(Character& character) {
  LevelBase::CharacterOnKilled(character);
  if (CurrentState.Value() > CommonLevelState::Started) return;
  if (CharactersLevelExt()->IsPlayer(character))
    LoseWith(character, FinishTypes::PlayerKilled);
  else if (CharactersLevelExt()->IsBoss(character))
    WinWith(*Player(), &character);
}

}  // namespace game
