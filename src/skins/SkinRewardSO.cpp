#include "skins/SkinRewardSO.h"

#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/text/Sprite.h"
#include "skins/views/SkinUiInfo.h"

namespace game {

REGISTER(SkinConfigExt)
REGISTER(SkinRewardSO)
REGISTER(SkinInfo)
REGISTER(RendererSkinInfo)
REGISTER(ObjectSkinInfo)

const SkinUiInfo& SkinRewardSO::SkinUiInfo(const std::string& tag) const {
  return SkinUiInfoContainer::Instance().GetInfo(Id(), tag, _uiInfoSetups.get());
}

bool SkinRewardSO::CanCollect() const {
  return SkinHandler().CanCollectDuplicate() || !SkinHandler().HasResource(*this);
}

void SkinRewardSO::CollectValueImpl(double, const ResourceChangeInfo& changeInfo) {
  SkinHandler().AddSkin(*LockedData(), changeInfo);
}

void SkinRewardSO::UnCollectValueImpl(double, const ResourceChangeInfo& changeInfo) {
  SkinHandler().RemoveSkin(*LockedData(), changeInfo);
}

}  // namespace game
