/*
 * Writes a duration as text by a description of units, names and separators. TimeToString first
 * settles the units, in automatic mode from the duration itself, then goes through them from days
 * to seconds. The largest unit shown takes the whole duration, each smaller one just its own part.
 * DataForType gives the settings of a unit: the common ones with its overrides laid on top. The
 * automatic choice is stored in the caller's description.
 */
#include "core/time/TimeVisualize.h"

#include "core/config/GameContainer.h"
#include "core/utils/EnumUtils.h"
#include "core/utils/TextFormat.h"

namespace game {

REGISTER(TimeVisualizeInfoConfig)

namespace {

// Largest first: the automatic choice, the first and last unit and the order of the text depend on
// it.
constexpr TimeSpanType kUnits[] = {TimeSpanType::Days, TimeSpanType::Hours, TimeSpanType::Minutes,
                                   TimeSpanType::Seconds};

TimeSpanType NextSmaller(TimeSpanType unit) {
  // The units are powers of two, so half of Hours (4) is Minutes (2). Seconds returns itself, and
  // adding it again changes nothing.
  return int32_t(unit) > int32_t(TimeSpanType::Seconds) ? TimeSpanType(int32_t(unit) / 2) : unit;
}

// Expects a single unit; a combination would count as seconds.
double Total(TimeSpan duration, TimeSpanType unit) {
  switch (unit) {
    case TimeSpanType::Days:
      return duration.TotalDays();
    case TimeSpanType::Hours:
      return duration.TotalHours();
    case TimeSpanType::Minutes:
      return duration.TotalMinutes();
    default:
      return duration.TotalSeconds();
  }
}

int Component(TimeSpan duration, TimeSpanType unit) {
  switch (unit) {
    case TimeSpanType::Days:
      return duration.Days();
    case TimeSpanType::Hours:
      return duration.Hours();
    case TimeSpanType::Minutes:
      return duration.Minutes();
    default:
      return duration.Seconds();
  }
}

TimeSpan One(TimeSpanType unit) {
  // Each comparison gives 1 for the wanted part and 0 for the others.
  return TimeSpan(unit == TimeSpanType::Days, unit == TimeSpanType::Hours, unit == TimeSpanType::Minutes,
                  unit == TimeSpanType::Seconds);
}

TimeSpanType AutomaticUnits(TimeSpan duration, const TimeVisualizeInfo& description) {
  const auto isAboveOne = [&](TimeSpanType unit) { return Total(duration, unit) > 1; };
  // The search ends at Seconds itself, so it points to a unit even when none is above one. Exactly
  // one hour is not above one and begins with minutes.
  const auto largest = std::find_if(std::begin(kUnits), std::end(kUnits) - 1, isAboveOne);
  // By the default settings 45 seconds begin with Minutes instead of Seconds; the two further
  // steps add Seconds just once.
  TimeSpanType unit = *largest == TimeSpanType::Seconds ? description.MinAutomaticFormat : *largest;
  TimeSpanType units = unit;
  for (int i = 1; i < description.AutomaticFormatTypeCount; ++i) units = units | (unit = NextSmaller(unit));
  return units;
}

}  // namespace

TimeVisualizeTypeData TimeVisualizeInfo::DataForType(TimeSpanType type) const {
  // TimeNameText has no common setting and stays empty unless overridden. Selector stays None in
  // the result.
  TimeVisualizeTypeData data{.Type = type,
                             .ShouldAddTimeName = ShouldAddTimeName,
                             .TimeNameText = "",
                             .TimeNameFormat = TimeNameFormat,
                             .TimeNameCase = TimeNameCase,
                             .Separator = Separator,
                             .TimeTextFormat = TimeTextFormat,
                             .ValueFormat = ValueFormat,
                             .TotalRoundInfo = TotalRoundInfo};
  const auto special = std::find_if(OverrideData.begin(), OverrideData.end(),
                                    [&](const TimeVisualizeTypeData& one) { return one.Type == type; });
  if (special == OverrideData.end()) return data;
  const auto take = [&](TimeVisualizeTypeDataSelector bit, auto TimeVisualizeTypeData::* member) {
    // A field of the override counts only when its bit is set; otherwise the common value stays,
    // even if the field is filled.
    if (EnumUtils::ContainsFlag(special->Selector, bit)) data.*member = (*special).*member;
  };
  using enum TimeVisualizeTypeDataSelector;
  // Each bit must stand beside the member of its own name. A new setting needs a line here, or its
  // override has no effect.
  take(ShouldAddTimeName, &TimeVisualizeTypeData::ShouldAddTimeName);
  take(TimeNameText, &TimeVisualizeTypeData::TimeNameText);
  take(TimeNameFormat, &TimeVisualizeTypeData::TimeNameFormat);
  take(TimeNameCase, &TimeVisualizeTypeData::TimeNameCase);
  take(Separator, &TimeVisualizeTypeData::Separator);
  take(TimeTextFormat, &TimeVisualizeTypeData::TimeTextFormat);
  take(ValueFormat, &TimeVisualizeTypeData::ValueFormat);
  take(TotalRoundInfo, &TimeVisualizeTypeData::TotalRoundInfo);
  return data;
}

TimeVisualizeInfo& TimeVisualizeInfoConfigContainer::TimeVisualize() {
  // Made once, at the first call. Without a config the default description takes its place, so
  // there is always one to return.
  if (!_visualizeInfo) _visualizeInfo = _config ? _config->VisualizeInfo.CreateCopy() : TimeVisualizeInfo();
  return *_visualizeInfo;
}

std::string TimeSpanUtils::TimeToString(TimeSpan duration, TimeVisualizeInfo& description) {
  if (description.IsAutomaticFormat) description.Format = AutomaticUnits(duration, description);
  const auto isShown = [&](TimeSpanType unit) { return EnumUtils::ContainsFlag(description.Format, unit); };
  TimeSpanType first = TimeSpanType::None, last = TimeSpanType::None;
  for (const TimeSpanType unit : kUnits) {
    if (!isShown(unit)) continue;
    if (first == TimeSpanType::None) first = unit;
    last = unit;
  }
  if (first == TimeSpanType::None) return "";
  // A countdown shows its last second until it is over.
  if (Total(duration, last) < 1) duration += One(last);

  std::string text;
  // By the default settings 3903 seconds are 1.08 hours, rounded down to 1; the parts 5 and 3
  // follow in two digits, which gives "1:05:03".
  for (const TimeSpanType unit : kUnits) {
    if (!isShown(unit)) continue;
    const TimeVisualizeTypeData data = description.DataForType(unit);
    // The first unit is not cut at its usual range: 26 hours without days begin with 26, where
    // Component would give 2. Negative values are shown as 0.
    std::string value = unit == first
                            ? data.TotalRoundInfo.Round(std::max(Total(duration, unit), 0.0))
                            : FormatNumber(double(std::max(Component(duration, unit), 0)), data.TimeTextFormat);
    if (value.empty()) value = data.TotalRoundInfo.Round(std::max(duration.TotalDays(), 0.0));
    text += FormatText(data.ValueFormat, value);
    if (data.ShouldAddTimeName) {
      std::string name = data.TimeNameText;
      // The common texts are asked only when the unit has no name of its own. With neither, the
      // name is empty, but its format still applies.
      const TextsSettings* texts = name.empty() ? GameContainer::Instance().TextsSettings() : nullptr;
      if (texts) name = texts->GetTimeName(unit);
      name = StringUtils::ToCase(name, data.TimeNameCase);
      text += data.TimeNameFormat.empty() ? name : FormatText(data.TimeNameFormat, name);
    }
    // The separator belongs to the unit before it: an override for Hours changes what stands
    // between hours and minutes.
    if (unit != last) text += data.Separator;
  }
  return text;
}

}  // namespace game
