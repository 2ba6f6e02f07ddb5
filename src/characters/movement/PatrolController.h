#pragma once
#include "core/Engine.h"

namespace game {

class MovementControllerBase;

enum class EnemyPatrolType : int32_t {
  Rewind = 0,  // there and back
  None = 1,
  Loop = 2,
  FacingOnly = 5,  // stands, and looks from point to point
};
ENUM(EnemyPatrolType, Rewind, None, Loop, FacingOnly)

/// Leads a mover from point to point, with a wait at each. It can be broken off, and goes on to the same point later.
/// Whom something holds up on his way, such as a weapon at his feet, waits there instead.
class PatrolController : public Component {
  FIELDS(PatrolController, Component, _shouldAddStartPoint, _movementController, _type, _waitTime, _patrolPoints,
         _defaultRotatePoint)
 public:
  EnemyPatrolType Type() const { return _type; }
  const std::vector<glm::vec3>& Positions() const { return _positions; }
  bool IsContinued() const { return _isContinued; }
  void SetIsContinued(bool isContinued);

  void Initialize();
  void Dispose();
  void RefreshPatrol(const std::vector<Ref<SceneObject>>& points, float waitTime);
  void ContinuePatrol();
  void BreakPatrol();
  /// Each frame while it patrols.
  void UpdatePatrol();
  void GoToNextPath(bool shouldIncrement);
  void SwitchActive(bool isActive) { _isActive = isActive; }
  /// Moves the whole way aside, for who has to stand beside it. It begins anew.
  void AddXOffsetToPatrolPoint(float xOffset);

 private:
  bool IsOverrideRotatePoint() const { return _defaultRotatePoint && !IsFacing(); }
  bool IsFacing() const { return _type == EnemyPatrolType::FacingOnly; }
  bool IsNone() const { return _type == EnemyPatrolType::None; }
  /// Each frame on the way: whether he has walked on the spot for a while.
  bool NoteHoldUp();
  /// Whoever only looks round does so from here on, others go on to their next point.
  void StayHere();
  int NextIndex();
  Task<> Wait();

  bool _shouldAddStartPoint = true;
  Ref<MovementControllerBase> _movementController;
  EnemyPatrolType _type = EnemyPatrolType::Rewind;
  float _waitTime = 1;
  std::vector<Ref<SceneObject>> _patrolPoints;
  Ref<Transform> _defaultRotatePoint;  // looked at on the way

  std::vector<glm::vec3> _positions;
  glm::vec3 _startPosition{0};
  int _currentIndex = 0;
  int _pathChangeValue = 1;
  float _currentWaitTime = 1;
  bool _isActive = true;
  bool _isWaiting = false;
  bool _isContinued = false;
  glm::vec3 _lastPlace{0};  // where he last came on, and for how long he has not
  float _heldUp = 0;
  Task<> _wait;
};

}  // namespace game
