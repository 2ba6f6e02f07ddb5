#include "standins/EventCollector.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "core/time/DateTime.h"
#include "engine/platform/Folders.h"

namespace game {
namespace {

constexpr size_t kKept = 50;
std::deque<EventCollector::Event> last;

}  // namespace

void EventCollector::Send(Event event) {
  nlohmann::ordered_json line{{"time", DateTime::UtcNow().ToText()}, {"service", event.service}, {"event", event.name}};
  if (event.isWithheld) line["withheld"] = true;
  auto& values = line["parameters"] = nlohmann::ordered_json::object();
  for (const auto& [key, value] : event.parameters) std::visit([&](const auto& plain) { values[key] = plain; }, value);
  std::ofstream(Folders::Services() / "events.jsonl", std::ios::app)
      << line.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace) << "\n";
  last.push_front(std::move(event));
  if (last.size() > kKept) last.pop_back();
  Received()();
}

engine::Event<>& EventCollector::Received() {
  static engine::Event<> event;
  return event;
}

const std::deque<EventCollector::Event>& EventCollector::Last() { return last; }

}  // namespace game
