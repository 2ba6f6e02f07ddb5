#pragma once
#include "core/Engine.h"

namespace game {

class MultiButtonStateComponent;
class MultiStateUiController;

/// Says in a configuration how something is had: which state of a multi-state button stands for it, with which price.
class MultiButtonStateInfo : public Object {
  FIELDS(MultiButtonStateInfo, Object)
 public:
  /// Whether the player could have it now.
  virtual bool CanPurchase() const { return true; }
  /// None when the button has no such state.
  virtual MultiButtonStateComponent* MultiStateComponent(MultiStateUiController& controller) const = 0;
  /// Prepares the state and shows it.
  void FullInitState(MultiStateUiController& controller) const {
    InitializeSelfState(controller);
    ActivateSelfState(controller);
  }
  virtual void InitializeSelfState(MultiStateUiController& /*controller*/) const {}
  virtual void ActivateSelfState(MultiStateUiController& controller) const;
};

class FreeMultiStateInfo : public MultiButtonStateInfo {
  FIELDS(FreeMultiStateInfo, MultiButtonStateInfo)
 public:
  MultiButtonStateComponent* MultiStateComponent(MultiStateUiController& controller) const override;
};
class AdMultiStateInfo : public MultiButtonStateInfo {
  FIELDS(AdMultiStateInfo, MultiButtonStateInfo)
 public:
  MultiButtonStateComponent* MultiStateComponent(MultiStateUiController& controller) const override;
};
class LockedMultiStateInfo : public MultiButtonStateInfo {
  FIELDS(LockedMultiStateInfo, MultiButtonStateInfo)
 public:
  MultiButtonStateComponent* MultiStateComponent(MultiStateUiController& controller) const override;
};

}  // namespace game
