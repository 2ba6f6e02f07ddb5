#include "engine/assets/Layers.h"
#include "engine/loop/Task.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Library.h"
#include "engine/platform/Log.h"

namespace engine {

bool MayMeet(const Collider& a, const Collider& b) {
  if (!(Layers::Touching(a.Owner().Layer()) >> b.Owner().Layer() & 1) || a.Ignores(b)) return false;
  // The library asks in the midst of its own changes: nothing may be brought up to date now.
  const Body *first = PhysicsWorld::KnownBodyOf(a), *second = PhysicsWorld::KnownBodyOf(b);
  return !(first && first->Passes(b)) && !(second && second->Passes(a));
}

bool MayMeet(const Solid& a, const Solid& b) {
  if (!(a.meets & b.layers) || (a.body && a.body == b.body)) return false;
  if (a.isTrigger || b.isTrigger) {
    // Something has to come along with a body.
    if ((a.isTrigger && b.isTrigger) || (!a.body && !b.body)) return false;
  } else if (a.isKinematic && b.isKinematic) {
    return false;
  }
  for (const Collider* one : a.parts)
    for (const Collider* other : b.parts)
      if (MayMeet(*one, *other)) return true;
  return false;
}

void PhysicsWorld::GatherContacts() {
  btDispatcher& dispatcher = *library->getDispatcher();
  for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
    const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
    for (int p = 0; p < manifold.getNumContacts(); ++p) Note(manifold, manifold.getContactPoint(p));
  }
}

void PhysicsWorld::Note(const btPersistentManifold& manifold, const btManifoldPoint& point) {
  const Solid& a = SolidOf(*manifold.getBody0());
  const Solid& b = SolidOf(*manifold.getBody1());
  Collider& first = PartOf(a, point.m_index0);
  Collider& second = PartOf(b, point.m_index1);
  // Remembered at the one with a body: a floor would have a long list.
  Collider& keeper = a.body ? first : second;
  Collider& other = a.body ? second : first;
  auto& touches = keeper._state->touches;
  auto touch = std::find_if(touches.begin(), touches.end(),
                            [&](const TouchedCollider& one) { return one.other.Get() == &other; });
  if (touch == touches.end()) touch = touches.insert(touches.end(), {&other, 0, false});
  touch->seen = _subSteps;
  // The library pairs what is only near. A touch is an overlap, or a push.
  if (touch->isReported || (point.getDistance() > 0 && point.m_appliedImpulse <= 0)) return;
  touch->isReported = true;
  _contacts.push_back({&first, &second, a.isTrigger || b.isTrigger, false, FromBullet(point.getPositionWorldOnB()),
                       FromBullet(point.m_normalWorldOnB), FromBullet(a.velocity), FromBullet(b.velocity)});
}

void PhysicsWorld::EndTouches() {
  for (Collider* collider : colliders) {
    std::erase_if(collider->_state->touches, [&](const TouchedCollider& touch) {
      if (touch.seen == _subSteps) return false;
      Collider* other = touch.other;
      // Switched off is not gone away.
      if (touch.isReported && other && collider->_state->isOn && other->_state->isOn &&
          (collider->_isTrigger || other->_isTrigger))
        _contacts.push_back({collider, other, true, true, {}, {}, {}, {}});
      return true;
    });
  }
}

namespace {

template <class F>
void TellAll(SceneObject& object, F&& tell) {
  object.VisitComponents([&](Component& component) {
    try {
      tell(component);
    } catch (...) {
      log::Error("Contact, {} of \"{}\": {}", component.Class().name, object.PathName(),
                 Describe(std::current_exception()));
    }
  });
}

SceneObject& ObjectOf(const Collider& collider, const Body* body) { return body ? body->Owner() : collider.Owner(); }

}  // namespace

void PhysicsWorld::TellContacts() {
  // By index and by value: handlers may destroy anything, the colliders included.
  for (size_t i = 0; i < _contacts.size(); ++i) {
    const Contact contact = _contacts[i];
    Tell(contact, contact.a, contact.b, 1);
    Tell(contact, contact.b, contact.a, -1);
  }
  _contacts.clear();
}

void PhysicsWorld::Tell(const Contact& contact, const Ref<Collider>& self, const Ref<Collider>& other, float side) {
  // Who is back in its pool hears of nothing more; the other one still learns what hit it.
  if (!self || !other) return;
  Body* body = self->_state->body;
  SceneObject& object = contact.isTrigger && self->_isTrigger ? self->Owner() : ObjectOf(*self, body);
  if (!object.IsActive()) return;
  TellAll(object, [&](Component& component) {
    if (!self || !other) return;
    if (contact.isTrigger) return contact.isEnd ? component.OnTriggerExit(*other) : component.OnTriggerEnter(*other);
    Body* otherBody = other->_state->body;
    const glm::vec3& velocity = side > 0 ? contact.velocityA : contact.velocityB;
    component.OnCollisionEnter({*other, ObjectOf(*other, otherBody), otherBody, *self, contact.point,
                                contact.normal * side, velocity, side * (contact.velocityA - contact.velocityB)});
  });
}

}  // namespace engine
