#include "skins/SkinRewardSO.h"

#include "engine/assets/Assets.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/text/Sprite.h"
#include "skins/views/SkinUiInfo.h"

namespace game {

REGISTER(SkinConfigExt)
REGISTER(SkinRewardSO)
REGISTER(SkinInfo)
REGISTER(RendererSkinInfo)
REGISTER(ObjectSkinInfo)

void SkinRewardSO::OnLoaded() {
  std::string id, name;
  for (const char letter : FileName()) {
    const bool isNextWord = !id.empty() && std::isupper(letter);
    (id += isNextWord ? "_" : "") += char(std::tolower(letter));
    (name += isNextWord ? " " : "") += letter;
  }
  if (_analyticsName.empty()) _analyticsName = id;
  if (_skinName.empty()) _skinName = name;
  SetUsual(id, RewardUiInfo(Assets::TryLoad<engine::Sprite>(_pictures + "/" + FileName()), name));
}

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
