#include "resources/views/exts/LookRewardUiExts.h"

#include "core/utils/MathUtils.h"
#include "resources/views/RewardView.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/ImageUniversal.h"

namespace game {

REGISTER(IconScaleRewardUiExt)
REGISTER(ImageSetterRewardUiExt)
REGISTER(CountSwitcherRewardUiExt)
REGISTER(ConditionRewardViewExt)

void IconScaleRewardUiExt::CreateImpl() { _defaultScale = View().ImageTransform().LocalScale().x; }
void IconScaleRewardUiExt::InitializeImpl() {
  const auto* scaled = View().UIInfo()->GetExt<IconScaleRewardUiInfoExt>();
  View().ImageTransform().SetLocalScale(glm::vec3(scaled ? scaled->IconScale : _defaultScale));
}

void ImageSetterRewardUiExt::Refresh() {
  if (_icon) _icon->SetSprite(View().UIInfoByOverrideTag(_tag)->Sprite());
}

void CountSwitcherRewardUiExt::Refresh() {
  _countSwitcher->SwitchActivity(
      MathUtils::IsEquals(View().RewardEntity()->Value(), _switchCount, double(MathUtils::kTolerance)));
}

void ConditionRewardViewExt::Refresh() {
  Forget();
  if (!_switcher) return;
  _info = View().UIInfoByOverrideTag(_tag)->GetExt<ConditionRewardUiInfo>();
  if (!_info) return;
  CommonConditionsUtils::AddListener(_info->Conditions,
                                     _heard.Listener(this, &ConditionRewardViewExt::RefreshSwitcher));
  RefreshSwitcher();
}
void ConditionRewardViewExt::RefreshSwitcher() {
  _switcher->SwitchActivity(CommonConditionsUtils::IsConditionsSuccess(_info->Conditions));
}
void ConditionRewardViewExt::Forget() {
  _heard.End();
  _info = nullptr;
}

}  // namespace game
