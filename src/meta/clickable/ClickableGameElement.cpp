/*
 * Turns a press and release on a scene object into animator triggers, calls to its implementation
 * and events. ButtonDown and ButtonUp have to alternate, and a repeated call is ignored. The click
 * implementation casts a second ray on release to see whether the pointer is still on the object.
 */
#include "meta/clickable/ClickableGameElement.h"

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace game {

REGISTER(CommonClickableGameElementImplementation)
REGISTER(CommonClickableGameElement)
REGISTER(CommonClickableGameElementClickImplementation)

namespace {

bool HasTouch(std::initializer_list<TouchPhase> phases) {
  const auto& touches = Input::Touches();
  // Looks at the first touch alone, so further fingers are ignored.
  return !touches.empty() && std::find(phases.begin(), phases.end(), touches.front().phase) != phases.end();
}

}  // namespace

bool ScenePointer::IsDown() { return HasTouch({TouchPhase::Began}); }
bool ScenePointer::IsUp() { return HasTouch({TouchPhase::Ended, TouchPhase::Cancelled}); }
glm::vec2 ScenePointer::Position() {
  return Input::Touches().empty() ? Input::MousePosition() : Input::Touches().front().position;
}
std::optional<RayHit> ScenePointer::Hit(const Camera& camera, float length, LayerMask layers) {
  const Camera::Ray ray = camera.ScreenRay(Position());
  // A length of INFINITY, the default of an implementation, thus ends at the camera's far plane.
  return Physics::Ray(ray.from, ray.direction, std::min(length, camera.Far()), layers);
}

CommonClickableGameElement& CommonClickableGameElementImplementation::ClickableGameElement() const {
  BindOwn(_clickableGameElement);
  return *_clickableGameElement;
}
// Turns the layer's number into a mask: layer 5 becomes bit 5, or 32.
void CommonClickableGameElementImplementation::Initialize() { _currentLayer = {1U << Owner().Layer()}; }

CommonClickableGameElementImplementation& CommonClickableGameElement::Implementation() {
  BindOwn(_implementation);
  return *_implementation;
}

void CommonClickableGameElement::Play(const char* trigger) {
  if (!_animator) return;
  // Both are cleared first, so a trigger still waiting from a quick tap cannot fire after the new
  // one.
  _animator->ResetTrigger("Down");
  _animator->ResetTrigger("Up");
  _animator->SetTrigger(trigger);
}

void CommonClickableGameElement::ButtonDown() {
  if (_isDown) return;
  Initialize();
  _isDown = true;
  _isUp = false;
  Play("Down");
  Implementation().Down();
  OnDownEvent();
}

void CommonClickableGameElement::ButtonUp() {
  if (!_isDown || _isUp) return;
  // Runs before Up, so Up must not rely on anything that an implementation's Dispose lets go.
  Dispose();
  _isDown = false;
  _isUp = true;
  Play("Up");
  Implementation().Up();
  OnUpEvent();
}

void CommonClickableGameElementClickImplementation::Up() {
  // Needs ClickCamera to be set. The mask holds just the object's own layer, so things on other
  // layers do not block the click.
  const auto hit = ScenePointer::Hit(*ClickableGameElement().ClickCamera, RayDistance(), CurrentLayer());
  if (hit && &hit->collider->Owner() == &Owner()) Complete();
}

}  // namespace game
