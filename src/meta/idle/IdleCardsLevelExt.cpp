#include "meta/idle/IdleCardsLevelExt.h"

#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "levels/fights/LevelBase.h"
#include "levels/model/LevelTypes.h"
#include "meta/idle/IdleController.h"

namespace game {

REGISTER(IdleCardsLevelExt)

// The menu makes the cards, so there are none in a gallery.
void IdleCardsLevelExt::StartLevel() {
  const std::string& type = Level()->LevelType();
  const bool isStory = type == LevelTypes::Normal || type == LevelTypes::Boss || type == LevelTypes::Bonus;
  const auto* level = dynamic_cast<LevelBase*>(Level());
  Character* player = level ? level->Player() : nullptr;
  if (!isStory || !player || !IdleController::IsCreated()) return;
  const auto strength = [](const char* card) { return IdleController::Instance().GetIdleInfo(card).modificator; };
  player->CharacterWeaponController()->SetStrength(strength(IdleTypes::Speed), strength(IdleTypes::Force));
}

}  // namespace game
