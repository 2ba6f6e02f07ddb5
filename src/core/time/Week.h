#pragma once
#include "core/time/DateTime.h"

namespace game {

/// On which day the weeks begin where the player lives.
DayOfWeek FirstDayOfWeek();

}  // namespace game
