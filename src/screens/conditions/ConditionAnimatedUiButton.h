#pragma once
#include "screens/conditions/ConditionComponents.h"
#include "screens/conditions/ConditionKinds.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

/// Tapped while its conditions fail, it says why in a bubble that goes by itself.
class ConditionAnimatedUiButton : public ButtonBase {
  FIELDS(ConditionAnimatedUiButton, ButtonBase, _conditionComponent, _hideDelay, _bubbleText, _failInfos,
         _bubbleAnimation)
 public:
  /// Which words a condition of exactly this class has for the bubble.
  struct FailInfo {
    VALUE(FailInfo, Type, FailTag)
    ClassReference Type;
    std::string FailTag = ConditionFailTag::Default;
  };
  enum class State { None = 0, Showing = 1, HideDelay = 2, Hiding = 3 };

  Event<> OnFailShownEvent;

  void Show() override;
  void Hide() override;
  /// At once, as when the player touches something else.
  void StartHide();

 protected:
  void Create() override;
  void Click() override;

 private:
  void ShowFinished();
  void HideFinished() { _currentState = State::None; }
  void HideBubble(float delay);

  Ref<UniversalConditionComponent> _conditionComponent;
  float _hideDelay = 1.5f;
  Ref<TextUniversal> _bubbleText;
  std::vector<FailInfo> _failInfos;
  DynamicShowHideUiElementsSequence _bubbleAnimation;

  State _currentState = State::None;
  Task<> _waiting;
};

}  // namespace game
