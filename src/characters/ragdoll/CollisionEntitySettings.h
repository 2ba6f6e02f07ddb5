#pragma once
#include "characters/CharacterState.h"
#include "engine/assets/Asset.h"
#include "engine/physics/Joint.h"

namespace game {

class CollisionEntityPhysicsSettings : public Asset {
  FIELDS(CollisionEntityPhysicsSettings, Asset, IsPhysicsActive)
 public:
  bool IsPhysicsActive = false;  // moves by itself and can be touched; else it is led
};

struct CollisionEntityStateInfo {
  VALUE(CollisionEntityStateInfo, CharacterState, PhysicsSettings, UseGravity, ShouldSetZeroVelocity, AngularJointDrive)
  game::CharacterState CharacterState = game::CharacterState::None;
  Ref<CollisionEntityPhysicsSettings> PhysicsSettings;
  bool UseGravity = true;
  bool ShouldSetZeroVelocity = false;
  JointDrive AngularJointDrive;  // how firmly a limb keeps its pose
};

/// How parts of a body behave in each state of their character. A state that is not listed changes nothing.
class CollisionEntitySettings : public Asset {
  FIELDS(CollisionEntitySettings, Asset, StateInfos)
 public:
  std::vector<CollisionEntityStateInfo> StateInfos;

  const CollisionEntityStateInfo* Find(CharacterState state) const {
    const auto found = std::find_if(StateInfos.begin(), StateInfos.end(),
                                    [&](const auto& info) { return info.CharacterState == state; });
    return found == StateInfos.end() ? nullptr : &*found;
  }
};

/// How a thrown weapon pulls the hands that hold it.
struct CollisionEntityAttachInfo {
  VALUE(CollisionEntityAttachInfo, Speed, Target, Offset, Drag)
  float Speed = -1;  // below 0 it does not
  Ref<Transform> Target;
  glm::vec3 Offset{0};
  float Drag = 0;

  static CollisionEntityAttachInfo ZeroAttach() { return {}; }
};

}  // namespace game
