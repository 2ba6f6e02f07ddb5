/*
 * Translates the player's default name and the short names of time units. Nothing is kept between
 * calls: each one looks up the term that the asset holds at that moment.
 */
#include "core/config/TextsSettings.h"

#include "engine/text/Localization.h"

namespace game {

REGISTER(TextsSettings)

std::string TextsSettings::PlayerDefaultNameTranslate() const { return Localization::Translate(PlayerDefaultName); }

std::string TextsSettings::GetTimeName(TimeSpanType span) const {
  switch (span) {
    case TimeSpanType::Seconds:
      return Localization::Translate(SecondsTimeName);
    case TimeSpanType::Minutes:
      return Localization::Translate(MinutesTimeName);
    case TimeSpanType::Hours:
      return Localization::Translate(HoursTimeName);
    case TimeSpanType::Days:
      return Localization::Translate(DaysTimeName);
    // No term is looked up here.
    default:
      return "";
  }
}

}  // namespace game
