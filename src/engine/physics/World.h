#pragma once
// The library's side of the physics: for the sources of this folder only.
#include <BulletDynamics/ConstraintSolver/btGeneric6DofSpring2Constraint.h>
#include <btBulletDynamicsCommon.h>

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"

namespace engine {

inline btVector3 ToBullet(const glm::vec3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
inline glm::vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline glm::quat FromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

/// One object of the library: a body with its solid colliders, or a collider that stands for itself, since it is a part
/// of the level or a trigger.
struct Solid {
  Solid();

  btRigidBody object;
  Body* body = nullptr;          // whose motion it has
  std::vector<Collider*> parts;  // those that are on, by the index of the shape's child
  uint32_t layers = 0;           // where its parts are, as bits
  uint32_t meets = 0;            // the layers that these touch
  bool isTrigger = false;
  bool isHeld = true;       // moved by its transform, never by the simulation
  bool isKinematic = true;  // and does not mind what stands in its way; a frozen body does
  bool isInWorld = false;
  bool wasMoved = false;  // by its transform since the last step
  btTransform from;       // where the last step began
  btTransform to;         // and where it ended
  btTransform Between(float part) const;
  btVector3 velocity{0, 0, 0};  // before the contacts of the current sub-step
};

struct Body::State {
  Solid solid;
  std::unique_ptr<btCompoundShape> compound;
  btVector3 center{0, 0, 0};  // of mass, in the object's frame
  btVector3 inertia{1, 1, 1};
  btVector3 force{0, 0, 0};
  btVector3 torque{0, 0, 0};
  uint32_t version = 0;    // of the transform when both had the same pose
  int depth = 0;           // in the tree
  uint32_t order = 0;      // among those that ever came
  bool isStale = true;     // the shape is to be put together anew
  bool isSwitched = true;  // mass or frozen directions have changed
  Body* above = nullptr;   // the next one up the tree
  Ref<SceneObject> passing;

  // While the picture shows it between two steps.
  bool isShown = false;
  bool isInStep = false;
  uint32_t shownVersion = 0;
  glm::vec3 truePosition, shownPosition;
  glm::quat trueRotation, shownRotation;
};

/// Another collider that this one touches.
struct TouchedCollider {
  Ref<Collider> other;
  uint32_t seen;
  bool isReported;
};

/// Waits for the end of the step.
struct Contact {
  Ref<Collider> a, b;
  bool isTrigger;
  bool isEnd;
  glm::vec3 point;
  glm::vec3 normal;  // from b to a
  glm::vec3 velocityA, velocityB;
};

struct Collider::State {
  std::unique_ptr<btCollisionShape> shape;
  std::unique_ptr<Solid> own;  // when it stands for itself
  Body* body = nullptr;        // that it belongs to
  glm::vec3 scale{0};          // that the shape was made for
  btTransform place;           // of the shape in the frame of the body, or of its own object
  uint32_t version = 0;        // of the transform that place and scale come from
  int layer = -1;
  bool isStale = true;  // its size or surface has changed
  bool isOn = false;
  bool wasTrigger = false;
  std::vector<TouchedCollider> touches;
  std::vector<Ref<Collider>> ignored;  // each of the two knows the other
};

struct Joint::State {
  std::unique_ptr<btGeneric6DofSpring2Constraint> constraint;
  Body* own = nullptr;
  Body* other = nullptr;
  Rest rest;  // with the body that is connected now
  bool isToWorld = false;
  bool isStale = true;
  glm::vec3 ownDepth{0}, otherDepth{0};  // where z lay in the two bodies when the constraint was made
};

/// All that takes part in the simulation. The library's world is made when the first part comes and goes with the last
/// one, so that a new fight begins in a fresh world.
struct PhysicsWorld {
  static PhysicsWorld& The();

  void Add(Body& body);
  void Add(Collider& collider);
  void Add(Joint& joint);
  void Remove(Body& body);
  void Remove(Collider& collider);
  void Remove(Joint& joint);

  void Step(float seconds);
  /// Brings the library up to date with what the game has changed.
  void Refresh();
  void Renew();

  /// By the last refresh.
  static Body* KnownBodyOf(const Collider& collider) { return collider._state->body; }
  /// The two colliders ignore each other now, or no more.
  void Refilter(Collider& a, Collider& b);
  /// What the body and those below it pass through has changed.
  void RefilterBelow(const Body& top);

  void ShowBetweenSteps();
  void ShowTruth();

  struct Library;
  std::unique_ptr<Library> library;
  std::vector<Body*> bodies;  // parents first
  std::vector<Collider*> colliders;
  std::vector<Joint*> joints;
  bool treeChanged = false;  // colliders may belong to other bodies now: see FindBodies

 private:
  void FindBodies();
  void Refresh(Collider& collider);
  void RefreshOwnSolid(Collider& collider, bool moved, bool changed);
  void Refresh(Body& body);
  void Refresh(Joint& joint);

  // Assemble.cpp
  void Reshape(Collider& collider);
  void Assemble(Body& body);
  void Balance(Body& body);
  void Weigh(Body& body);

  // Parts.cpp
  void PutIn(Solid& solid);
  void TakeOut(Solid& solid);
  void TakeOut(Joint& joint);
  void Refilter(Solid& solid);
  void Place(Solid& solid, const btTransform& pose);
  void WakeNeighbours(const Solid& solid);
  void RemoveLast();

  void PutIn(Joint& joint);  // Joint.cpp

  // World.cpp
  void PrepareBodies(float seconds);
  void PrepareHeld(float seconds);
  void MoveHeld(float part);
  void WritePoses();

  // Contacts.cpp
  void GatherContacts();
  void Note(const btPersistentManifold& manifold, const btManifoldPoint& point);
  void EndTouches();
  void TellContacts();
  void Tell(const Contact& contact, const Ref<Collider>& self, const Ref<Collider>& other, float side);

  bool _isShownBetween = false;       // the transforms say what the picture shows, not where the bodies are
  std::vector<Solid*> _moving;        // held solids that their transforms move
  std::vector<Collider*> _following;  // triggers of bodies
  std::vector<Contact> _contacts;
  uint32_t _subSteps = 0;
  uint32_t _bodyCount = 0;
};

}  // namespace engine
