/*
 * Asks ICU for the first weekday of the device's locale and falls back to Sunday on failure.
 */
#include "core/time/Week.h"

#include <unicode/gregocal.h>

#include "engine/platform/Device.h"

namespace game {

DayOfWeek FirstDayOfWeek() {
  const Device::Locale locale = Device::SystemLocale();
  UErrorCode error = U_ZERO_ERROR;
  const icu::GregorianCalendar calendar(icu::Locale(locale.language.c_str(), locale.country.c_str()), error);
  const UCalendarDaysOfWeek first = calendar.getFirstDayOfWeek(error);
  // ICU counts from Sunday as 1, so Monday, its 2, becomes 1.
  return U_FAILURE(error) ? DayOfWeek::Sunday : DayOfWeek(first - UCAL_SUNDAY);
}

}  // namespace game
