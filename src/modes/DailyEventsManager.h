#pragma once
#include "core/lifecycle/Singleton.h"

namespace game {

/// The level of the day. Its levels are still to come.
class DailyEventsManager : public Singleton<DailyEventsManager> {};

}  // namespace game
