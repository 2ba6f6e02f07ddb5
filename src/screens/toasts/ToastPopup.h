#pragma once
#include "screens/PopupBase.h"
#include "screens/toasts/ToastInfos.h"

namespace engine {
class Animator;
class RectTransform;
class Text;
}  // namespace engine

namespace game {

/// One line of a toast, which comes and goes by its animator.
class ToastUiElement : public Component {
  FIELDS(ToastUiElement, Component, _animator, _text)
 public:
  Event<ToastUiElement&> OnShowed;

  void Show(const TextualToastInfo& info, const ToastExtendedTextInfo& textInfo);
  /// Before its time.
  void Leave() { _isLeaving = true; }
  /// The look of its text.
  ToastExtendedTextInfo Current() const;
  void ApplyRect(const RectTransform& rect);

 private:
  Task<> Play(float delayToHide, float hideDuration);

  Ref<Animator> _animator;
  Ref<engine::Text> _text;
  bool _isLeaving = false;
};

class ToastPopupBase : public PopupBase {
  FIELDS(ToastPopupBase, PopupBase)
 public:
  virtual void ShowToast(TextualToastInfo* info) = 0;
  bool IsPassedByBack() const override { return true; }
};

/// Shows lines one after another, each only once at a time, and goes with the last one, or when a new window covers
/// what they were about.
class ToastPopup : public ToastPopupBase {
  FIELDS(ToastPopup, ToastPopupBase, _elementsRoot, _uiElementTemplate)
 public:
  void ShowToast(TextualToastInfo* info) override;
  void Create() override;

 protected:
  void ShowImpl() override;

 private:
  void ElementOnShowed(ToastUiElement& element);
  void LeaveWhenCovered(int nesting);

  Ref<SceneObject> _elementsRoot;
  Ref<ToastUiElement> _uiElementTemplate;
  Ref<TextualToastInfo> _currentToast;
  Ref<ToastUiElement> _currentElement;
  std::vector<Ref<TextualToastInfo>> _toastQueue;
  int _nesting = 0;
  ToastExtendedTextInfo _defaultTextInfo;
};

}  // namespace game
