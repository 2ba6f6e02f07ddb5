#pragma once
#include "core/events/Listeners.h"

namespace game {

class Character;
class EnemyImplementationBase;

/// Whether an opponent sees the one he is after.
class CharacterTargetingControllerBase : public Component {
  FIELDS(CharacterTargetingControllerBase, Component, _character)
 public:
  Event<Character&, bool> OnSwitchTargeting;

  game::Character* CurrentTarget() const { return _currentTarget; }
  /// On his feet; who lies stunned sees nothing.
  bool IsAwake() const;
  bool IsTargetVisible() const { return _isTargetVisible; }
  virtual float VisionDistance() const { return 0; }
  virtual float FovAngle() const { return 0; }

  virtual void Initialize() { _isStop = false; }
  virtual void Dispose() {}
  /// From here on he believes what he saw last.
  virtual void Stop() { _isStop = true; }

 protected:
  EnemyImplementationBase& OwnerImplementation() const { return *_character; }
  game::Character& OwnerCharacter() const;
  void SetIsTargetVisible(bool isVisible);
  /// None ends it.
  void Follow(game::Character* target);
  /// Looks there while he aims.
  void LookAtTarget();
  void LoseSight();

 private:
  void TargetKilled();

  Ref<EnemyImplementationBase> _character;
  Ref<game::Character> _currentTarget;
  bool _isTargetVisible = false;
  bool _isStop = false;
  Listeners _followed;  // heard of the target
};

}  // namespace game
