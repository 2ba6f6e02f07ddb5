#pragma once
#include "core/states/GameStateManager.h"
#include "core/time/DelayManager.h"
#include "ui/IScreenComponent.h"

namespace game {

/// An object of a screen that is there in some states only. The class of a kind lists the field:
///
///   class GameStateSwitchableUiElement : public StateSwitchableUiElement<GameState> {
///     FIELDS(GameStateSwitchableUiElement, Component, _activeStates)
///   };
template <class TState>
class StateSwitchableUiElement : public Component {
 public:
  bool IsActive() const { return _isActive; }

  virtual void ApplyNewState(TState state) {
    _isActive = std::ranges::count(_activeStates, state) > 0;
    if (_isInitialized) SwitchActivity(_isActive);
  }
  /// Lets what is below it be made now: it is on for one frame, far outside the picture.
  virtual void CreateInitialize() {
    _isInitialized = false;
    const glm::vec3 place = GetTransform().LocalPosition();  // its screen may slide in meanwhile
    GetTransform().SetLocalPosition(place + glm::vec3(100000, 0, 0));
    SwitchActivity(true);
    DelayManager::Instance().ExecuteInOneFrame({this, [this, place] {
                                                  _isInitialized = true;
                                                  SwitchActivity(_isActive);
                                                  GetTransform().SetLocalPosition(place);
                                                }});
  }

 protected:
  virtual void SwitchActivity(bool isActive) { Owner().SetActive(isActive); }

  std::vector<TState> _activeStates;

 private:
  bool _isActive = false;
  bool _isInitialized = true;
};

/// Drives all of them that are there when its screen is made.
template <class TState, class TElement>
class StateSwitchableController : public Component, public IScreenComponent {
 protected:
  void Create() override {
    for (TElement* element : Owner().template GetAllInTree<TElement>())
      if (element->Owner().IsActive()) _switchableUiElements.emplace_back(element);
  }
  void Apply(TState state) {
    for (const auto& element : _switchableUiElements)
      if (element) element->ApplyNewState(state);
    if (std::exchange(_isStatesInitialized, true)) return;
    for (const auto& element : _switchableUiElements)
      if (element && !element->IsActive()) element->CreateInitialize();
  }

 private:
  std::vector<Ref<TElement>> _switchableUiElements;
  bool _isStatesInitialized = false;
};

class GameStateSwitchableUiElement : public StateSwitchableUiElement<GameState> {
  FIELDS(GameStateSwitchableUiElement, Component, _activeStates)
};
class GameStateSwitchableController : public StateSwitchableController<GameState, GameStateSwitchableUiElement> {
  FIELDS(GameStateSwitchableController, Component)
 public:
  void Show() override;
};

}  // namespace game
