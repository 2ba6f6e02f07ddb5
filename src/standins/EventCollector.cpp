#include "standins/EventCollector.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/platform/Folders.h"

namespace game {
namespace {

constexpr size_t kKept = 50;
constexpr uintmax_t kMostBytes = 4'000'000;
std::deque<EventCollector::Event> last;

/// Nobody else's business, and not more than two files full.
std::ofstream OpenFile() {
  const std::filesystem::path file = Folders::Services() / "events.jsonl";
  std::error_code isNew, ignored;
  if (std::filesystem::is_symlink(file, ignored)) std::filesystem::remove(file, ignored);  // it may lead anywhere
  if (std::filesystem::file_size(file, isNew) > kMostBytes && !isNew)
    std::filesystem::rename(file, Folders::Services() / "earlier-events.jsonl", isNew);
  std::ofstream stream(file, std::ios::app);
  if (isNew)
    std::filesystem::permissions(file, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write,
                                 ignored);
  return stream;
}

}  // namespace

void EventCollector::Send(Event event) {
  nlohmann::ordered_json line{{"time", event.time.ToText()}, {"service", event.service}, {"event", event.name}};
  if (event.isWithheld) line["withheld"] = true;
  auto& values = line["parameters"] = nlohmann::ordered_json::object();
  for (const auto& [key, value] : event.parameters) std::visit([&](const auto& plain) { values[key] = plain; }, value);
  OpenFile() << line.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace) << "\n";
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
