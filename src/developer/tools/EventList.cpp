#include "developer/tools/EventList.h"

#include "engine/maths/Color.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Text.h"

namespace game {

REGISTER(EventRow)
REGISTER(EventList)

void EventRow::Show(const EventCollector::Event& event) {
  static const std::map<std::string_view, Color> colors{{"appmetrica", Color(0.95f, 0.45f, 0.3f)},
                                                        {"firebase", Color(0.95f, 0.65f, 0.15f)},
                                                        {"appsflyer", Color(0.35f, 0.7f, 0.3f)}};
  const auto color = event.isWithheld ? colors.end() : colors.find(event.service);
  _service->SetColor(color == colors.end() ? Color(0.5f, 0.5f, 0.6f) : color->second);
  _serviceName->SetText(event.isWithheld ? "no consent" : event.service);
  _name->SetText(event.name);
  std::string words;
  for (const auto& [key, value] : event.parameters) {
    const std::string text = ValueText(value);
    words += fmt::format("{}{}: {}", words.empty() ? "" : "   ", key, text.empty() ? "–" : text);
  }
  _parameters->SetText(words.empty() ? "no parameters" : words);
}

void EventList::OnFirstFrame() {
  EventCollector::Received().Add(this, &EventList::ShowEvents);
  ShowEvents();
}

void EventList::ShowEvents() {
  const auto& events = EventCollector::Last();
  while (_rows.size() < std::min(events.size(), size_t(_rowCount))) _rows.emplace_back(&Instantiate(*_row, _list));
  for (size_t i = 0; i < _rows.size(); ++i) _rows[i]->Show(events[i]);
}

}  // namespace game
