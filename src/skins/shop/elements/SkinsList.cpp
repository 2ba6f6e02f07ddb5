#include "skins/shop/elements/SkinsList.h"

#include "engine/ui/RectTransform.h"
#include "skins/shop/ShopManager.h"

namespace game {

REGISTER(SkinsListInfo)
REGISTER(LocalSkinShopSection)

void SkinsListInfo::FillExts(EntityExts& extensions) const {
  extensions.push_back(std::make_unique<SkinsListSectionEntity>(*this));
  extensions.push_back(std::make_unique<NotificationEntityExt>());
}

std::vector<SkinRewardEntity*> SkinsListSectionEntity::Skins() const {
  std::vector<SkinRewardEntity*> skins;
  for (RewardSO* reward : SkinsInfos->Rewards)
    if (const auto* skin = dynamic_cast<const ISkinReward*>(reward))
      if (SkinRewardEntity* entity = skin->SkinEntity(0)) skins.push_back(entity);
  return skins;
}

// A skin asks for no attention by itself.
void SkinsListSectionEntity::InitializeImpl() {
  if (auto* notification = Entity().Exts().GetExt<NotificationEntityExt>())
    notification->IsNotification.SetValue(Key, false);
}

void LocalSkinShopSection::CreateImpl() {
  _sectionController = &ShopManager::Instance().GetSection(*_config);
  SkinShopSectionBase::CreateImpl();
  _skinsEntity = _sectionController->GetEntityExt<SkinsListSectionEntity>();
}

void LocalSkinShopSection::InitializeShopButtonsImpl() {
  for (SkinRewardEntity* skin : _skinsEntity->Skins()) CreateSkinButton(*skin, *_skinsRoot, _skinUiTag);
}

void LocalSkinShopSection::SwitchSectionActivity(bool isActive, bool withPartial, bool isForce) {
  SkinShopSectionBase::SwitchSectionActivity(isActive, withPartial, isForce);
  // Who has been here has seen them.
  for (const auto& [id, copies] : SkinHandler().PurchasedSkinEntities()) SkinHandler().SetNew(id, 0, false);
}

}  // namespace game
