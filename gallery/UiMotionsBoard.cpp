#include "engine/objects/Method.h"
#include "engine/ui/graphics/Text.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/animation/DynamicUiElement.h"

namespace gallery {
namespace {

using namespace game;

/// Comes and goes by all the animations below it.
class MotionsPopup : public Component {
  FIELDS(MotionsPopup, Component, _content, _animation)
 public:
  void OnFirstFrame() override {
    auto& elements = _animation.ShowAnimation()->SequenceInfo().ElementInfos;
    for (DynamicUiElement* element : Owner().GetAllInTree<DynamicUiElement>()) elements.push_back({element});
    _animation.Create();
    _content->SetActive(false);
  }
  void Show() {
    _content->SetActive(true);
    _animation.Show();
  }
  void Hide() {
    _animation.Hide({this, [this] { _content->SetActive(false); }});
  }

 private:
  Ref<SceneObject> _content;
  DynamicShowHideUiElementsSequence _animation;
};
REGISTER(MotionsPopup)
METHOD(MotionsPopup, Show)
METHOD(MotionsPopup, Hide)

/// Counts up with a bump.
class MotionsCounter : public Component {
  FIELDS(MotionsCounter, Component, _text, _bump)
 public:
  void Add() {
    _text->SetText(std::to_string(_count += 25));
    _bump->AnimateShow();
  }

 private:
  Ref<Text> _text;
  Ref<DynamicUiElementsSequence> _bump;
  int _count = 0;
};
REGISTER(MotionsCounter)
METHOD(MotionsCounter, Add)

/// Moves its element again and again.
class MotionsAgain : public Component {
  FIELDS(MotionsAgain, Component, _element, _startsAnew)
 public:
  void OnFirstFrame() override { Play(); }

 private:
  void Play() {
    using enum AnimationTargetValueType;
    if (_startsAnew)
      _element->StartAnimation(Start, Target);
    else
      _element->Animate(Target);
    _next = Sequence::After(this, 1.2, {this, &MotionsAgain::Play});
  }
  Ref<DynamicUiElement> _element;
  bool _startsAnew = false;  // else it goes on from where it is
  Sequence _next;
};
REGISTER(MotionsAgain)

}  // namespace
}  // namespace gallery
