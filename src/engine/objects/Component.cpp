/*
 * Takes a component through its life. SetEnabled and End go through UpdateRunning, which creates
 * it once, then compares what should run with what does and acts only on a change. CallBack logs
 * what these callbacks throw, so the steps after them still happen.
 */
#include "engine/objects/Component.h"

#include "engine/loop/Frame.h"
#include "engine/loop/Task.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Log.h"

namespace engine {

REGISTER(Component)

Transform& Component::GetTransform() const { return _owner->GetTransform(); }

void Component::CallBack(std::string_view what, void (Component::*method)()) {
  try {
    (this->*method)();
  } catch (...) {
    log::Error("{} {} of \"{}\": {}", what, Class().name, _owner->PathName(), Describe(std::current_exception()));
  }
}

void Component::SetEnabled(bool enabled) {
  _enabled = enabled;
  if (_owner) UpdateRunning();
}

void Component::UpdateRunning() {
  if (!_created && _owner->IsActive()) {
    _created = true;
    CallBack("OnCreated", &Component::OnCreated);
  }
  const bool running = _enabled && _created && _owner->IsActive() && !IsRetired();
  if (running == _running) return;
  // Set before the callback, so that a SetEnabled from inside it already compares with the new
  // state.
  _running = running;
  if (running) {
    Frame::Join(*this);
    CallBack("OnEnabled", &Component::OnEnabled);
  } else {
    Frame::Leave(*this);
    CallBack("OnDisabled", &Component::OnDisabled);
  }
}

void Component::CheckMayEnd() const {
  if (static_cast<const Component*>(&GetTransform()) == this)
    throw std::logic_error(fmt::format("\"{}\" cannot lose its transform", _owner->PathName()));
}

void Component::End() {
  _enabled = false;
  // One that was not created must not pass through UpdateRunning, which would create it now if its
  // object is active.
  if (_created) {
    UpdateRunning();
    CallBack("OnDestroyed", &Component::OnDestroyed);
  }
  Retire();
}

}  // namespace engine
