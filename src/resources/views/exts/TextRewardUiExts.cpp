#include "resources/views/exts/TextRewardUiExts.h"

#include "core/utils/StringUtils.h"
#include "resources/looks/RewardUiInfoExts.h"
#include "resources/views/RewardView.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(RewardNameUiExt)
REGISTER(ValueRewardUiExt)
REGISTER(RewardNameAndTextValueUiExt)
REGISTER(TextRewardUiExt)
REGISTER(ColoredTextRewardViewExt)

void RewardNameUiExt::InitializeImpl() { _nameText->SetText(_nameFormat, View().UIInfo()->Name()); }

void ValueRewardUiExt::Refresh() {
  _text->SetText(_textFormat, StringUtils::BigNumberToString(View().RewardEntity()->Value(), 3, true));
}

void RewardNameAndTextValueUiExt::Refresh() {
  _nameValueText->SetText(_nameFormat, View().UIInfo()->Name(), View().RewardEntity()->ValueText());
}

void TextRewardUiExt::Refresh() {
  RewardElementBase::ShowAmount(_rewardText, *View().RewardEntity(), *View().UIInfo(), _valueRoundType);
}

void ColoredTextRewardViewExt::CreateImpl() { _ownColor = _text->Color(); }
void ColoredTextRewardViewExt::Refresh() {
  const auto* colored = View().UIInfo()->GetExt<ColoredTextRewardUiInfoExt>();
  _text->SetColor(colored ? colored->Color : _ownColor);
}

}  // namespace game
