#include "engine/loop/Task.h"
#include "engine/loop/Time.h"
#include "engine/objects/Method.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"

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

/// A figure to play with: grab it and throw it, throw weapons at it, hang it up, freeze it, take it apart.
class PhysicsStage : public Component {
  FIELDS(PhysicsStage, Component, _figure, _axe, _knife, _carrier)
 public:
  void OnFirstFrame() override {
    _carrierStart = _carrier->GetTransform().Position();
    StartAgain();
    Demonstrate();
  }

  void OnPhysicsStep() override {
    const float time = float(Time::PhysicsTime());
    _carrier->GetTransform().SetPosition(_carrierStart + glm::vec3(std::sin(time * 0.8f) * 1.2f, std::sin(time * 2) * 0.1f, 0));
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

  void ThrowAxe() { Throw(*_axe, 13, 700); }
  void ThrowKnife() { Throw(*_knife, 24, 0); }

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
  }

  /// Points are in the plane of play.
  void Grab(const glm::vec3& point) {
    LetGo();
    const auto hit = Physics::Ray(point + glm::vec3(0, 0, 5), {0, 0, -1}, 10);
    Body* body = hit ? hit->collider->GetBody() : nullptr;
    if (!body) return;
    if (body->Owner().IsBelow(*_victim)) Wake();
    _pointer = point;
    SceneObject& grip = Scenes::Active().Add("Grip");
    grip.GetTransform().SetPosition(point);
    _grip = &grip.Add<Body>();
    _grip->SetKinematic(true);
    _gripJoint = &body->Owner().Add<LinkJoint>();
    _gripJoint->SetAnchor(body->GetTransform().PointToLocal(point));
    _gripJoint->SetLimits(-180, 180);
    _gripJoint->SetConnectedBody(_grip);
  }
  void Pull(const glm::vec3& point) { _pointer = point; }
  void LetGo() {
    if (_gripJoint) DestroyNow(*_gripJoint);
    if (_grip) DestroyNow(_grip->Owner());
  }

 private:
  Body& Part(std::string_view path) { return *_victim->FindChild(path)->Get<Body>(); }
  void Wake() {
    if (_isFrozen) FreezeOrWake();
  }

  /// From the left wall, so that it meets the chest.
  void Throw(const SceneObject& weapon, float speed, float spin) {
    const glm::vec3 from(2.4f, 4.2f, 0), way = Part("Hips/Spine").GetTransform().Position() + glm::vec3(0, 0.3f, 0) - from;
    const float seconds = glm::length(way) / speed;
    const glm::vec3 velocity = way / seconds - Physics::Gravity() * seconds / 2.f;
    SceneObject& thrown = Instantiate(weapon, from, FromToRotation({0, 1, 0}, velocity));
    thrown.Get<Body>()->SetVelocity(velocity);
    thrown.Get<Body>()->SetAngularVelocity({0, 0, spin});
    thrown.Add<Feeler>().onHit.Add(this, &PhysicsStage::OnHit);
    Destroy(thrown, 6);
  }

  /// Plays by itself until somebody touches.
  Task<> Demonstrate() {
    while (true) {
      co_await Seconds(1);
      ThrowAxe();
      co_await Seconds(3);
      StartAgain();
      co_await Seconds(0.6);
      ThrowKnife();
      co_await Seconds(2);
      HangUp();
      co_await Seconds(4);
      ThrowAxe();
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
};
REGISTER(PhysicsStage)
METHOD(PhysicsStage, StartAgain)
METHOD(PhysicsStage, ThrowAxe)
METHOD(PhysicsStage, ThrowKnife)
METHOD(PhysicsStage, HangUp)
METHOD(PhysicsStage, FreezeOrWake)
METHOD(PhysicsStage, BreakApart)

}  // namespace
}  // namespace gallery
