#include "resources/views/RewardElementBase.h"

#include "engine/ui/graphics/Image.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/ImageUniversal.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(RewardElementBase)

void RewardElementBase::ShowAmount(TextUniversal* text, CommonRewardEntity& entity, const RewardUiInfo& info,
                                   ValueRoundType roundType) {
  if (!text) return;
  if (entity.Value() > 0 && roundType != ValueRoundType::None)
    entity.SetValue(MathUtils::Round(entity.Value(), roundType));
  if (info.Has(RewardUiInfoSelection::TextFormat))
    text->SetText(info.TextFormat(), entity.ValueText());
  else
    text->SetPlainText(entity.ValueText(), true);
}

void RewardElementBase::ShowReward(CommonRewardEntity& entity, const RewardUiInfo& info, ValueRoundType roundType) {
  if (!_ownLook) {
    _ownLook.emplace();
    if (_rewardImage) _ownLook->icon = _rewardImage->Sprite();
    if (const Image* pad = _padImage ? _padImage->Owner().Get<Image>() : nullptr) {
      _ownLook->pad = pad->Sprite();
      _ownLook->padColor = pad->GetColor();
    }
  }
  ShowAmount(_rewardText, entity, info, roundType);
  ShowIcon(info);
  ShowPad(info);
}

void RewardElementBase::ShowIcon(const RewardUiInfo& info) {
  if (_rewardImage)
    _rewardImage->SetSprite(info.Has(RewardUiInfoSelection::MainSprite) ? info.Sprite() : _ownLook->icon.Get());
}

void RewardElementBase::ShowPad(const RewardUiInfo& info) {
  if (!_padImage) return;
  const bool isActive = info.Has(RewardUiInfoSelection::HasPad) && info.HasPad();
  if (_padImageSwitcher)
    _padImageSwitcher->SwitchActivity(isActive);
  else
    _padImage->Owner().SetActive(isActive);
  if (!isActive) return;
  _padImage->SetSprite(info.Has(RewardUiInfoSelection::PadSprite) ? info.PadSprite() : _ownLook->pad.Get());
  _padImage->SetColor(info.Has(RewardUiInfoSelection::PadColor) ? info.PadColor() : _ownLook->padColor);
}

}  // namespace game
