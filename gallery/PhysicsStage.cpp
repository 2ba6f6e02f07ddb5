#include "engine/input/Input.h"
#include "engine/loop/Task.h"
#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/objects/Method.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/events/EventSystem.h"

namespace gallery {
namespace {

using namespace engine;

/// Tells what its object hits.
class Feeler : public Component {
  FIELDS(Feeler, Component)
 public:
  void OnCollisionEnter(const Collision& collision) override { onHit(collision); }
  Event<const Collision&> onHit;
};
REGISTER(Feeler)

/// A figure to play with: drag it and throw it; a tap beside it throws an axe from there, and buttons do the rest.
/// Until somebody touches, it all happens by itself.
class PhysicsStage : public Component {
  FIELDS(PhysicsStage, Component, _figure, _axe, _knife, _carrier)
 public:
  void OnFirstFrame() override {
    _carrierStart = _carrier->GetTransform().Position();
    StartAgain();
    _show = Demonstrate();
  }

  void OnPhysicsStep() override {
    const float time = float(Time::PhysicsTime());
    _carrier->GetTransform().SetPosition(_carrierStart +
                                         glm::vec3(std::sin(time * 0.8f) * 1.2f, std::sin(time * 2) * 0.1f, 0));
    if (!_grip) return;
    // Follows the pointer with some weight, so that the figure swings.
    Transform& grip = _grip->GetTransform();
    const glm::vec3 way = (_pointer - grip.Position()) * 0.25f;
    grip.SetPosition(grip.Position() + way * std::min(1.f, 0.5f / std::max(glm::length(way), 1e-6f)));
  }

  void StartAgain() {
    LetGo();
    if (_victim) Destroy(*_victim);
    _victim = &Instantiate(*_figure, {-0.4f, 0.02f, 0}, FromAngles({0, 58, 0}));
    const auto parts = _victim->GetAllInTree<Collider>();
    for (Collider* a : parts)
      for (Collider* b : parts)
        if (a != b) a->Ignore(*b);
    _isFrozen = false;
    FreezeOrWake();  // stands until something happens
  }

  void OnFrame() override {
    if (Input::Touches().empty()) return;
    const Touch& touch = Input::Touches().front();
    const Camera::Ray ray = Camera::All().front()->ScreenRay(touch.position);
    const glm::vec3 point = ray.from - ray.direction * (ray.from.z / ray.direction.z);
    if (touch.phase == TouchPhase::Began && !EventSystem::Raycast(touch.position).object) Press(point);
    _pointer = point;
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled) LetGo();
  }

  /// What a button is called.
  void Do(const std::string& action) {
    _show.Stop();
    if (action == "Axe") ThrowAxe(kCorner);
    if (action == "Knife") ThrowKnife();
    if (action == "Hang") HangUp();
    if (action == "Freeze") FreezeOrWake();
    if (action == "Break") BreakApart();
    if (action == "New") StartAgain();
  }

  void ThrowKnife() { Throw(*_knife, kCorner, 24, 0); }

  void HangUp() {
    Wake();
    Body& hand = Part("Hips/Spine/UpperArmL/LowerArmL/HandL");
    if (_hold) return DestroyNow(*_hold);
    const glm::vec3 place = _carrier->GetTransform().Position() - glm::vec3(0, 0.45f, 0);
    _victim->GetTransform().SetPosition(_victim->GetTransform().Position() + place - hand.GetTransform().Position());
    _hold = &hand.Owner().Add<LinkJoint>();
    _hold->SetLimits(-180, 180);
    _hold->SetAngularXDrive({0, 4});
    _hold->SetConnectedBody(_carrier);
  }

  void FreezeOrWake() {
    _isFrozen = !_isFrozen;
    for (Body* body : _victim->GetAllInTree<Body>()) body->SetKinematic(_isFrozen);
  }

  void BreakApart() {
    Wake();
    for (Joint* joint : _victim->GetAllInTree<Joint>()) Destroy(*joint);
    // Else they would fall straight down through one another.
    float side = 1;
    for (Body* part : _victim->GetAllInTree<Body>()) {
      side = -side;
      part->SetVelocity(part->Velocity() + glm::vec3(side * Random::Range(1.f, 4.f), Random::Range(2.f, 6.f), 0));
      part->SetAngularVelocity({0, 0, side * -400});
    }
  }

  void LetGo() {
    if (_gripJoint) DestroyNow(*_gripJoint);
    if (_grip) DestroyNow(_grip->Owner());
  }

 private:
  static constexpr glm::vec3 kCorner{2.4f, 4.2f, 0};

  void ThrowAxe(const glm::vec3& from) { Throw(*_axe, from, 13, 700); }

  void Press(const glm::vec3& point) {
    _show.Stop();
    const auto hit = Physics::Ray(point + glm::vec3(0, 0, 5), {0, 0, -1}, 10);
    Body* body = hit ? hit->collider->GetBody() : nullptr;
    if (body) return Grab(*body, point);
    if (!hit) ThrowAxe(point);
  }

  void Grab(Body& body, const glm::vec3& point) {
    LetGo();
    if (body.Owner().IsBelow(*_victim)) Wake();
    SceneObject& grip = Scenes::Active().Add("Grip");
    grip.GetTransform().SetPosition(point);
    _grip = &grip.Add<Body>();
    _grip->SetKinematic(true);
    _gripJoint = &body.Owner().Add<LinkJoint>();
    _gripJoint->SetAnchor(body.GetTransform().PointToLocal(point));
    _gripJoint->SetLimits(-180, 180);
    _gripJoint->SetConnectedBody(_grip);
  }

  Body& Part(std::string_view path) { return *_victim->FindChild(path)->Get<Body>(); }
  void Wake() {
    if (_isFrozen) FreezeOrWake();
  }

  /// So that it meets the chest.
  void Throw(const SceneObject& weapon, const glm::vec3& from, float speed, float spin) {
    const glm::vec3 way = Part("Hips/Spine").GetTransform().Position() + glm::vec3(0, 0.3f, 0) - from;
    const float seconds = glm::length(way) / speed;
    const glm::vec3 velocity = way / seconds - Physics::Gravity() * seconds / 2.f;
    SceneObject& thrown = Instantiate(weapon, from, FromToRotation({0, 1, 0}, velocity));
    thrown.Get<Body>()->SetVelocity(velocity);
    thrown.Get<Body>()->SetAngularVelocity({0, 0, spin});
    thrown.Add<Feeler>().onHit.Add(this, &PhysicsStage::OnHit);
    Destroy(thrown, 6);
  }

  Task<> Demonstrate() {
    while (true) {
      co_await Seconds(1);
      ThrowAxe(kCorner);
      co_await Seconds(3);
      StartAgain();
      co_await Seconds(0.6);
      ThrowKnife();
      co_await Seconds(2);
      HangUp();
      co_await Seconds(4);
      ThrowAxe(kCorner);
      co_await Seconds(2);
      BreakApart();
      co_await Seconds(3);
      StartAgain();
    }
  }

  void OnHit(const Collision& collision) {
    if (!_isFrozen || !collision.object.IsBelow(*_victim)) return;
    Wake();
    Part("Hips/Spine").AddImpulse(collision.velocity * 6.f + glm::vec3(0, 40, 0));
  }

  Ref<SceneObject> _figure, _axe, _knife;
  Ref<Body> _carrier;
  Ref<SceneObject> _victim;
  Ref<Body> _grip;
  Ref<LinkJoint> _hold, _gripJoint;
  glm::vec3 _carrierStart{0}, _pointer{0};
  bool _isFrozen = false;
  Task<> _show;
};
REGISTER(PhysicsStage)
METHOD(PhysicsStage, Do)

}  // namespace
}  // namespace gallery
