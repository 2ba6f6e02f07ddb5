#pragma once
#include "standins/EventCollector.h"

namespace engine {
class Box;
class Text;
}  // namespace engine

namespace game {

/// One event that has arrived at a service.
class EventRow : public Component {
  FIELDS(EventRow, Component, _service, _serviceName, _name, _parameters)
 public:
  void Show(const EventCollector::Event& event);

 private:
  Ref<Box> _service;
  Ref<Text> _serviceName;
  Ref<Text> _name;
  Ref<Text> _parameters;
};

/// What the services have got, the newest first.
class EventList : public Component {
  FIELDS(EventList, Component, _row, _rowCount, _list)
 public:
  void OnFirstFrame() override;

 private:
  void ShowEvents();

  Ref<EventRow> _row;
  int32_t _rowCount = 50;
  Ref<SceneObject> _list;
  std::vector<Ref<EventRow>> _rows;
};

}  // namespace game
