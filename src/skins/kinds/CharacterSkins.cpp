#include "skins/kinds/CharacterSkins.h"

#include "core/save/CorvanelSave.h"
#include "engine/animation/Avatar.h"
#include "engine/assets/Assets.h"
#include "engine/text/Sprite.h"

namespace game {

REGISTER(CharacterSkinInfo)
REGISTER(CharacterSkinReward)
REGISTER(CharacterSkinSaveData)

ISkinHandler& CharacterSkinReward::SkinHandler() const { return CharacterSkinHandler::Instance(); }

engine::Sprite* CharacterSkinReward::Head() const {
  return Assets::TryLoad<engine::Sprite>("pictures/heads/" + Path().substr(Path().rfind('/') + 1));
}

void CharacterSkinReward::SkinCollected() { CharacterSkinHandler::Instance().Use(Id(), 0); }

SkinsResourcesSaveData* CharacterSkinHandler::SaveDataImpl() const {
  return CorvanelSave::Instance().GetData<CharacterSkinSaveData>();
}

}  // namespace game
