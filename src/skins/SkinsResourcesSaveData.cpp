#include "skins/SkinsResourcesSaveData.h"

#include "core/save/EarlierStorage.h"

namespace game {

REGISTER(SkinsResourcesSaveData)

void SkinsResourcesSaveData::SaveMigrate() {
  CorvanelSaveData::SaveMigrate();
  // What is not there changes nothing: this also runs when only the save system's own file was lost.
  PurchasedSkins = EarlierStorage::Get(OldKey() + "_purchased_skins_key", PurchasedSkins);
  UsedSkin = EarlierStorage::Get(OldKey() + "_used_skins_key", UsedSkin);
}

}  // namespace game
