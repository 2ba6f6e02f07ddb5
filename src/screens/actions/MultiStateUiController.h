#pragma once
#include "analytics/ResourceChangeInfo.h"
#include "core/collections/ListUtills.h"
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "ui/IScreenComponent.h"

namespace game {

class AdMultiButtonStateComponent;
class FreeMultiButtonStateComponent;
class InAppMultiButtonStateComponent;
class MultiButtonStateComponent;
class MultiStateUiController;
class SpendMultiButtonStateComponent;

/// Reacts to what a multi-state button does.
class MultiStateUiExt : public HostExt<MultiStateUiController> {
  FIELDS(MultiStateUiExt, Object)
 public:
  MultiStateUiController* Controller() const { return Host(); }
};

/// One button that does one thing in several ways: for free, for coins, for a video, for a ticket, or not yet. One of
/// its states is there at a time. Who owns the button says which, and grants what was asked for on success:
///
///   _button->OnSuccessEvent.Add(this, &SkinView::Unlock);
///   _unlockInfo->FullInitState(*_button);      // a `MultiButtonStateInfo` of the configuration
class MultiStateUiController : public Component, public IScreenComponent {
  FIELDS(MultiStateUiController, Component, _defaultState, _isAnalyticsEnabled, _mainPurpose, _components, _exts1)
 public:
  Event<> OnStartProcessEvent;
  Event<bool> OnPreCallbackEvent;  // with the result, before the two events of it
  Event<> OnSuccessEvent;
  Event<> OnFailedEvent;
  Event<> OnStateChangedEvent;

  /// Added to the purpose of the asset.
  std::string PurposeExt;
  /// What the last result came from: a state's prefix, or what forbade it.
  std::string InvokeEventKey;

  MultiButtonStateComponent* DefaultState() const { return _defaultState; }
  const std::vector<Ref<MultiButtonStateComponent>>& Components() const { return _components; }
  MultiButtonStateComponent* CurrentState() const { return _currentState; }
  /// None switches the button off.
  void SetCurrentState(MultiButtonStateComponent* state);
  /// The first state of this kind, or none.
  template <class T>
  void SetSpecificState() {
    SetCurrentState(TryGetState<T>());
  }
  template <class T>
  T* TryGetState() const {
    return ListUtills::GetTElement<T>(_components);
  }
  FreeMultiButtonStateComponent* FreeImpl();
  SpendMultiButtonStateComponent* SpendImpl();
  InAppMultiButtonStateComponent* InAppImpl();
  AdMultiButtonStateComponent* AdImpl();

  ResourceChangeInfo ChangeInfo() const;
  std::string AnalyticsPrefix() const;

  // By the states, from the tap to the result.
  void StartProcess();
  void InvokeFullCallback(bool isSuccess, const std::string& key);
  void InvokePreCallback(bool isSuccess, const std::string& key);
  void InvokeCallback(bool isSuccess);

  void Show() override;
  void Hide() override;
  void LeaveSight() override;

 protected:
  void Create() override { TryInitialize(); }

 private:
  void TryInitialize();
  std::string Purpose() const;

  Ref<MultiButtonStateComponent> _defaultState;
  bool _isAnalyticsEnabled = true;
  std::string _mainPurpose;
  std::vector<Ref<MultiButtonStateComponent>> _components;
  std::vector<std::unique_ptr<MultiStateUiExt>> _exts1;

  ExtController<MultiStateUiExt> _exts{this};
  Ref<MultiButtonStateComponent> _currentState;
  Ref<MultiButtonStateComponent> _leavingState;  // still seen while the button's visual leaves
  bool _isInitialized = false;
  std::string _prevAnalytics;               // of the state that was current when the button was hidden
  std::optional<std::string> _startedWith;  // the prefix of the action under way, which may change the state itself
};

}  // namespace game
