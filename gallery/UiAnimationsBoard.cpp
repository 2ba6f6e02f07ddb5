#include "engine/objects/Method.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/Handlers.h"
#include "flow/ConfigCacheManager.h"
#include "levels/camera/CameraController.h"
#include "ui/animation/DynamicUiElementsSequence.h"

namespace gallery {
namespace {

using namespace game;

/// Plays the animation inside it when it is touched: there, and the next time back.
class AnimationCell : public Component, public IPointerClickHandler {
  FIELDS(AnimationCell, Component, _element)
 public:
  /// Its own, when unset.
  DynamicUiElement* Element() {
    if (!_element) _element = Owner().GetInTree<DynamicUiElement>();
    return _element;
  }
  void OnPointerClick(PointerEvent&) override {
    _isShown = !_isShown;
    using enum AnimationTargetValueType;
    Element()->StartAnimation(_isShown ? Start : Target, _isShown ? Target : Start);
  }
  void SetShown(bool isShown) { _isShown = isShown; }

 private:
  Ref<DynamicUiElement> _element;
  bool _isShown = false;
};
REGISTER(AnimationCell)

/// Plays all cells below it as one group, to and fro until somebody asks for one way.
class UiAnimationsBoard : public Component {
  FIELDS(UiAnimationsBoard, Component, _group, _delayBetween, _pause)
 public:
  void OnFirstFrame() override {
    ConfigCacheManager::Instance().DummyCall();  // impacts are heard from now on
    float delay = 0;
    for (AnimationCell* cell : Owner().GetAllInTree<AnimationCell>()) {
      _group->SequenceInfo().ElementInfos.push_back({cell->Element(), delay});
      delay += _delayBetween;
    }
    _next = Sequence::After(this, 0.1, {this, &UiAnimationsBoard::PlayOn});  // all cells have their places then
  }
  void Show() { Play(true, {}); }
  void Hide() { Play(false, {}); }
  void PlayOn() {
    Play(!_isShown, {this, [this] { _next = Sequence::After(this, _pause, {this, &UiAnimationsBoard::PlayOn}); }});
  }

 private:
  void Play(bool isShown, const Callback<>& ended) {
    _next.Kill();
    _isShown = isShown;
    for (AnimationCell* cell : Owner().GetAllInTree<AnimationCell>()) cell->SetShown(isShown);
    if (isShown)
      _group->AnimateShow(ended);
    else
      _group->AnimateHide(ended);
  }

  Ref<DynamicUiElementsSequence> _group;
  float _delayBetween = 0.02f;
  float _pause = 0.7f;
  bool _isShown = false;
  Sequence _next;
};
REGISTER(UiAnimationsBoard)
METHOD(UiAnimationsBoard, Show)
METHOD(UiAnimationsBoard, Hide)
METHOD(UiAnimationsBoard, PlayOn)

/// Keeps a thing of the world behind a rectangle of the canvas; a camera sees through the rectangle.
class BehindCell : public Component {
  FIELDS(BehindCell, Component, _cell, _camera)
 public:
  void OnFirstFrame() override {
    if (auto* controller = Owner().Get<CameraController>()) controller->Initialize();
  }
  void OnLateFrame() override {
    const Canvas& canvas = *Canvas::Of(_cell->Owner());
    const auto corners = _cell->WorldCorners();
    const glm::vec3 low = _camera->ScreenToViewport({canvas.WorldToScreen(corners[0]), 10});
    const glm::vec3 high = _camera->ScreenToViewport({canvas.WorldToScreen(corners[2]), 10});
    if (auto* window = Owner().Get<Camera>())
      window->SetViewport({low.x, low.y, high.x - low.x, high.y - low.y});
    else
      GetTransform().SetPosition(_camera->ViewportToWorld((low + high) / 2.f));
  }

 private:
  Ref<RectTransform> _cell;
  Ref<Camera> _camera;
};
REGISTER(BehindCell)

}  // namespace
}  // namespace gallery
