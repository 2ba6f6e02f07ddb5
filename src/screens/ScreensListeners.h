#pragma once
#include "core/values/ConditionListener.h"

namespace game {

class ScreensManager;

/// Tells conditions that something on the screen has changed.
class ScreensManagerListener : public ConditionListener {};

/// How deep the player is.
class ScreensManagerNestingListener : public ScreensManagerListener {
 public:
  explicit ScreensManagerNestingListener(ScreensManager& manager);
};
class ScreensManagerScreenListener : public ScreensManagerListener {
 public:
  explicit ScreensManagerScreenListener(ScreensManager& manager);
};
/// A popup was shown or hidden.
class ScreensManagerPopupsListener : public ScreensManagerListener {};

}  // namespace game
