#pragma once
#include "ui/animation/DynamicUiElementsSequence.h"

namespace game {

/// How something appears and disappears: held by value by screens, popups, bubbles and views. Without a group for
/// hiding, the one for showing runs backwards. In assets "#Window", the object with the group, or
/// { "showAnimation": "#Appear", "hideAnimation": "#Leave" }.
///
/// Without any group it is not valid: showing and hiding then call back at once and change nothing.
class DynamicShowHideUiElementsSequence {
 public:
  VALUE(DynamicShowHideUiElementsSequence, _showAnimation, _hideAnimation, _shouldAnimateHide)

  /// For owners whose assets need not name the usual group.
  void SetDefault(DynamicUiElementsSequence* animation) {
    if (!_showAnimation) _showAnimation = animation;
  }

  /// Puts the owner into its hidden look. Everything else needs it first.
  void Create();

  /// None when forced or not valid: then the callback has run before this returns. A play that something interrupts
  /// never calls back.
  Sequence Show(const Callback<>& callback = {}, bool isForce = false);
  Sequence Hide(const Callback<>& callback = {}, bool isForce = false);
  void ShowSilent() { Show(); }
  void HideSilent() { Hide(); }
  /// Jump to the end of either.
  void ForceShow();
  void ForceHide();
  /// Stops everything where it is.
  void Close();

  /// Call when the running show or hide has ended by itself; at once when none runs.
  void OnShowFinished(const Callback<>& callback);
  void OnHideFinished(const Callback<>& callback);

  bool IsValid() const { return _isCreated && _showAnimation; }
  bool IsAnimating() const;
  DynamicUiElementsSequence* ShowAnimation() const { return _showAnimation; }
  DynamicUiElementsSequence* HideAnimation() const { return _hideAnimation; }

 private:
  bool HasHideAnimation() const { return IsValid() && _hideAnimation; }

  Ref<DynamicUiElementsSequence> _showAnimation;
  Ref<DynamicUiElementsSequence> _hideAnimation;
  bool _shouldAnimateHide = true;
  bool _isCreated = false;
};

}  // namespace game
