/*
 * Writes level numbers and experience into texts, from the level and the total experience handed
 * to RefreshForLevel. The experience texts take the level's bounds from the controller's current
 * progression, so one must be set first. One add-on writes nothing and sets the value the display
 * starts from.
 */
#include "meta/progression/CommonProgressionUiExts.h"

#include "core/utils/StringUtils.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(CurrentLevelTextProgressionUiExt)
REGISTER(NextLevelTextProgressionUiExt)
REGISTER(ExpNextExpProgressionUiExt)
REGISTER(ExpRangeCommonProgressionUiExt)
REGISTER(OverrideStartValueProgressionUiExt)

void CurrentLevelTextProgressionUiExt::RefreshForLevel(int level, float) {
  // Levels count from 0 inside and from 1 on screen: level 0 reads 1 here, and 2 as the next one.
  _currentLevelText->SetText(_currentLevelTextFormat, level + 1);
}
void NextLevelTextProgressionUiExt::RefreshForLevel(int level, float) {
  _nextLevelText->SetText(_nextLevelTextFormat, level + 2);
}

void ExpNextExpProgressionUiExt::RefreshForLevel(int level, float exp) {
  const CommonProgressionController& progression = *Controller()->ProgressionController();
  _rangeText->SetText(_rangeFormat, FormatNumber(exp - progression.ValueForLevel(level), _expFormat),
                      FormatNumber(progression.ExpForLevelUp(level + 1), _expFormat));
}

void ExpRangeCommonProgressionUiExt::RefreshForLevel(int level, float exp) {
  const CommonProgressionController& progression = *Controller()->ProgressionController();
  float current = exp, target = progression.ValueForLevel(level + 1);
  if (_rangeType == ExpRangeType::CurrentLevelRange) {
    // The top level has no next one, so the range before it stands in: with 2 on top and level 1
    // from 100 to 250, a total of 250 shows 150 of 150.
    const MinMaxFloat range = progression.MinMaxForLevel(level >= progression.MaxLevel() ? level - 1 : level);
    current = exp - range.Min;
    target = range.Size();
  }
  _rangeText->SetText(_rangeFormat, StringUtils::BigNumberToString(current, _rangeAmountNumbers),
                      StringUtils::BigNumberToString(target, _rangeAmountNumbers));
}

void OverrideStartValueProgressionUiExt::SetNewController(CommonProgressionController&) {
  const ICanvasVisual* visual = Controller()->Visual();
  // Without a visual, or with show data of another kind, the value stays as it was.
  if (const auto* info = visual ? dynamic_cast<IOverrideProgressionStartValue*>(visual->ShowData().get()) : nullptr)
    Controller()->RefreshValue(info->OverrideProgressionStartValue, false);
}

}  // namespace game
