#pragma once
#include <deque>

#include "analytics/AnalyticsParameters.h"
#include "core/time/DateTime.h"

namespace game {

/// Where the stand-ins of analytics services send what they get: a line of JSON for each event in "events.jsonl" of the
/// services folder, which the game never deletes.
class EventCollector {
 public:
  struct Event {
    std::string service;
    std::string name;
    AnalyticsParameters parameters;
    bool isWithheld = false;             // the player has not consented to it: a real service would not send it
    DateTime time = DateTime::UtcNow();  // when it was reported; it may be sent later
  };
  static void Send(Event event);
  /// Raised after each.
  static engine::Event<>& Received();
  /// The last fifty of this run, the newest first.
  static const std::deque<Event>& Last();
};

}  // namespace game
