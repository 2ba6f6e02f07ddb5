#pragma once
#include "meta/progression/CommonProgressionUi.h"

namespace game {

class CurrentLevelTextProgressionUiExt : public CommonProgressionUiExt {
  FIELDS(CurrentLevelTextProgressionUiExt, CommonProgressionUiExt, _currentLevelTextFormat, _currentLevelText)
 public:
  void RefreshForLevel(int level, float exp) override;

 private:
  std::string _currentLevelTextFormat = "{0}";
  Ref<TextUniversal> _currentLevelText;
};

class NextLevelTextProgressionUiExt : public CommonProgressionUiExt {
  FIELDS(NextLevelTextProgressionUiExt, CommonProgressionUiExt, _nextLevelTextFormat, _nextLevelText)
 public:
  void RefreshForLevel(int level, float exp) override;

 private:
  std::string _nextLevelTextFormat = "{0}";
  Ref<TextUniversal> _nextLevelText;
};

/// What was gained in this level, and what the next one asks for.
class ExpNextExpProgressionUiExt : public CommonProgressionUiExt {
  FIELDS(ExpNextExpProgressionUiExt, CommonProgressionUiExt, _rangeText, _rangeFormat, _expFormat)
 public:
  void RefreshForLevel(int level, float exp) override;

 private:
  Ref<TextUniversal> _rangeText;
  std::string _rangeFormat = "{0}/{1}";
  std::string _expFormat = "0";
};

enum class ExpRangeType : int32_t { FullRange = 0, CurrentLevelRange = 1 };
ENUM(ExpRangeType, FullRange, CurrentLevelRange)

/// The same in short numbers, from the very beginning or from that of the level.
class ExpRangeCommonProgressionUiExt : public CommonProgressionUiExt {
  FIELDS(ExpRangeCommonProgressionUiExt, CommonProgressionUiExt, _rangeFormat, _rangeText, _rangeAmountNumbers,
         _rangeType)
 public:
  void RefreshForLevel(int level, float exp) override;

 private:
  std::string _rangeFormat = "{0}/{1}";
  Ref<TextUniversal> _rangeText;
  int32_t _rangeAmountNumbers = -1;
  ExpRangeType _rangeType = ExpRangeType::FullRange;
};

/// Begins with the value that the screen's show data names.
class OverrideStartValueProgressionUiExt : public CommonProgressionUiExt {
  FIELDS(OverrideStartValueProgressionUiExt, CommonProgressionUiExt)
 public:
  void SetNewController(CommonProgressionController& controller) override;
};

}  // namespace game
