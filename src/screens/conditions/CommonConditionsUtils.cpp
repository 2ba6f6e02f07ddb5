#include "screens/conditions/CommonConditionsUtils.h"

#include "ui/texts/TextUniversal.h"

namespace game {

void CommonConditionsUtils::SetCondition(TextUniversal& text, const CommonConditionBase& condition,
                                         std::string_view failTag, bool isSwitchTextActivity) {
  const ConditionFailInfo info = condition.FailInfo(failTag);
  if (isSwitchTextActivity) text.Owner().SetActive(!info.TextFormat.empty());
  if (info.TextFormat.empty())
    text.SetPlainText("", true);
  else
    text.SetText(info.TextFormat, info.TextValues.empty() ? std::vector{info.TextValue} : info.TextValues);
}

}  // namespace game
