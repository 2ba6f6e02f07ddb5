#include "skins/kinds/CharacterSkins.h"

#include "core/save/CorvanelSave.h"
#include "engine/animation/Avatar.h"

namespace game {

REGISTER(CharacterSkinInfo)
REGISTER(CharacterSkinReward)
REGISTER(CharacterSkinSaveData)

ISkinHandler& CharacterSkinReward::SkinHandler() const { return CharacterSkinHandler::Instance(); }

void CharacterSkinReward::SkinCollected() { CharacterSkinHandler::Instance().Use(Id(), 0); }

SkinsResourcesSaveData* CharacterSkinHandler::SaveDataImpl() const {
  return CorvanelSave::Instance().GetData<CharacterSkinSaveData>();
}

}  // namespace game
