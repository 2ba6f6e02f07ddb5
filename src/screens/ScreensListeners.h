#pragma once
#include "core/values/ChangeableValue.h"

namespace game {

class ScreensManager;

/// Tells conditions that something on the screen has changed.
class ScreensManagerListener : public Object, public IConditionController {
 public:
  void AddConditionRefresh(const Callback<>& handler) override { OnConditionRefresh.Add(handler); }
  void RemoveConditionRefresh(const Callback<>& handler) override { OnConditionRefresh.Remove(handler); }
  void Refresh() { OnConditionRefresh(); }

 private:
  Event<> OnConditionRefresh;
};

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
