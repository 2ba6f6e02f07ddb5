#pragma once
#include "core/Engine.h"

namespace game {

/// A state that others show and follow, such as the switch of a channel.
template <class T>
struct IStateController {
  virtual ~IStateController() = default;
  /// Tells the new state.
  virtual Event<T>& OnStateChangedEvent() = 0;
  virtual T StateValue() const = 0;
};

}  // namespace game
