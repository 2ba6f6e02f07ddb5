/*
 * Describes how a duration is shown and where that description comes from. TimeVisualizeInfo holds
 * the common settings and the overrides for single units; through ITimeVisualize a caller gets a
 * description to pass on to TimeToString, be it a plain one, that of an asset or a private copy.
 * It is handed out as changeable because the automatic mode stores the chosen units in it.
 */
#pragma once
#include "core/time/TimeSpan.h"
#include "core/time/TimeSpanType.h"
#include "core/utils/MathUtils.h"
#include "core/utils/StringUtils.h"
#include "engine/assets/Asset.h"

namespace game {

/// Which settings of one unit differ from those of the whole text.
enum class TimeVisualizeTypeDataSelector : int32_t {
  // The values are single bits, so that one override can select several settings; a new one takes
  // the next free power of two.
  None = 0,
  ShouldAddTimeName = 1,
  TimeNameText = 2,
  TimeNameFormat = 4,
  Separator = 8,
  TimeTextFormat = 16,
  ValueFormat = 32,
  TimeNameCase = 64,
  TotalRoundInfo = 128,
};
ENUM(TimeVisualizeTypeDataSelector, None, ShouldAddTimeName, TimeNameText, TimeNameFormat, Separator, TimeTextFormat,
     ValueFormat, TimeNameCase, TotalRoundInfo)

struct TimeVisualizeTypeData {
  VALUE(TimeVisualizeTypeData, Type, Selector, ShouldAddTimeName, TimeNameText, TimeNameFormat, TimeNameCase, Separator,
        TimeTextFormat, ValueFormat, TotalRoundInfo)
  TimeSpanType Type = TimeSpanType::None;
  // Tells which of the fields below count when this is an entry of OverrideData. In the result of
  // DataForType all of them hold.
  TimeVisualizeTypeDataSelector Selector = TimeVisualizeTypeDataSelector::None;
  bool ShouldAddTimeName = false;
  std::string TimeNameText;  // the unit's name itself
  std::string TimeNameFormat;
  StringCaseType TimeNameCase = StringCaseType::None;
  std::string Separator;
  std::string TimeTextFormat;
  std::string ValueFormat;
  InStringRoundInfo TotalRoundInfo;
};

// Declared ahead because the interface returns a reference to the very type that derives from it.
struct TimeVisualizeInfo;
struct ITimeVisualize {
  virtual ~ITimeVisualize() = default;
  /// The automatic mode writes into it.
  virtual TimeVisualizeInfo& TimeVisualize() = 0;
};

/// How a duration is shown: "1:05:03" as it stands.
struct TimeVisualizeInfo : ITimeVisualize {
  VALUE(TimeVisualizeInfo, Format, MinAutomaticFormat, ShouldAddTimeName, TimeNameFormat, TimeNameCase, Separator,
        TimeTextFormat, ValueFormat, IsAutomaticFormat, AutomaticFormatTypeCount, TotalRoundInfo, OverrideData)
  TimeSpanType Format = TimeSpanType::Hours | TimeSpanType::Minutes | TimeSpanType::Seconds;
  // The unit to begin with when no unit above Seconds is more than one.
  TimeSpanType MinAutomaticFormat = TimeSpanType::Minutes;
  bool ShouldAddTimeName = false;
  std::string TimeNameFormat = "{0}";
  StringCaseType TimeNameCase = StringCaseType::None;
  std::string Separator = ":";
  std::string TimeTextFormat = "00";
  std::string ValueFormat = "{0}";
  bool IsAutomaticFormat = false;  // the units follow from the duration
  // Counted from the largest unit down and ending at Seconds: 3 from Minutes on gives two units.
  // With 0 or less there is still one.
  int32_t AutomaticFormatTypeCount = 3;
  // Rounded down because the smaller units show the rest: 1 hour 40 minutes rounded to 2 would
  // count the 40 minutes twice.
  InStringRoundInfo TotalRoundInfo = InStringRoundInfo::Down();
  // The first entry for a unit counts, later ones for the same unit are ignored.
  std::vector<TimeVisualizeTypeData> OverrideData;

  TimeVisualizeInfo& TimeVisualize() override { return *this; }
  TimeVisualizeInfo CreateCopy() const { return *this; }
  /// What holds for one unit.
  TimeVisualizeTypeData DataForType(TimeSpanType type) const;
};

class TimeVisualizeInfoConfig : public Asset, public ITimeVisualize {
  FIELDS(TimeVisualizeInfoConfig, Asset, VisualizeInfo)
 public:
  TimeVisualizeInfo VisualizeInfo;
  // This is the asset's own description, so the automatic mode changes it for everyone who uses
  // the asset.
  TimeVisualizeInfo& TimeVisualize() override { return VisualizeInfo; }
};

/// A copy of a shared description, which the automatic mode may change.
class TimeVisualizeInfoConfigContainer : public ITimeVisualize {
 public:
  VALUE(TimeVisualizeInfoConfigContainer, _config)
  TimeVisualizeInfo& TimeVisualize() override;

 private:
  Ref<TimeVisualizeInfoConfig> _config;
  // Empty until first asked for; from then on changes of the asset no longer reach it.
  std::optional<TimeVisualizeInfo> _visualizeInfo;
};

struct TimeSpanUtils {
  static std::string TimeToString(TimeSpan duration, TimeVisualizeInfo& description);
};

}  // namespace game
