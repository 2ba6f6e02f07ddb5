#pragma once
#include "core/utils/MinMax.h"
#include "engine/maths/Color.h"
#include "engine/maths/Within.h"
#include "feedback/GameImpactInfo.h"
#include "levels/damage/DamageInfo.h"

namespace game {

class AudioSystemUnit;
class CharacterLocalSlicer;
class CollisionEntity;
class DamageInfoUiElement;

/// How much a figure can still bear.
class CharacterHealthComponent : public Component {
  FIELDS(CharacterHealthComponent, Component, _startHealth, _hitFeedback, _damageNumber, _headNumber, _head,
         _localSlicer, _damageSound, _killSound, _fakeDamageOffset)
 public:
  Event<float> OnHealthChanged;
  Event<> OnDamaged;  // and still alive
  Event<> OnKilled;

  float CurrentHealth() const { return _currentHealth; }
  void SetCurrentHealth(float value);
  /// With which it begins. One that is set before the figure is initialized goes before its own.
  float CurrentStartHealth() const { return _currentStartHealth; }
  void SetCurrentStartHealth(float value) { _currentStartHealth = value; }
  float HealthRatio() const { return _currentHealth / _startHealth; }
  bool IsAlive() const { return _currentHealth > 0; }
  /// Of the last hit.
  const DamageInfo* LastDamageInfo() const { return _lastDamageInfo ? &*_lastDamageInfo : nullptr; }
  const glm::vec3& LastForce() const { return _lastForce; }
  const glm::vec3& DamagedPoint() const { return _damagedPoint; }
  bool IsHeadShot() const { return _isHeadShot; }
  /// Cuts the figure when a blade has killed it; none for one that stays whole.
  CharacterLocalSlicer* LocalSlicer() const { return _localSlicer; }
  /// Of the numbers that fly up.
  virtual Color CharacterColor() const;

  virtual void Initialize(Character& character);
  void Dispose() {}
  /// False when nothing could hurt it now.
  bool TryDamage(DamageInfo& info);
  void ForceKill();
  void ShowDamage(float value, const Color& color);

 protected:
  Character* OwnerCharacter() const { return _character; }

 private:
  void Cry(AudioSystemUnit* cry) const;

  Within<1.f, 1000000.f> _startHealth = 100;
  ImpactFeedback _hitFeedback = ImpactFeedback::Light;
  Ref<DamageInfoUiElement> _damageNumber;
  Ref<DamageInfoUiElement> _headNumber;  // for hits on the head, where they have their own
  Ref<CollisionEntity> _head;
  Ref<CharacterLocalSlicer> _localSlicer;
  Ref<AudioSystemUnit> _damageSound, _killSound;
  MinMaxInt _fakeDamageOffset;  // what is shown differs a little

  Ref<Character> _character;
  float _currentHealth = 0;
  float _currentStartHealth = -1;
  std::optional<DamageInfo> _lastDamageInfo;
  glm::vec3 _lastForce{0};
  glm::vec3 _damagedPoint{0};
  bool _isHeadShot = false;
};

}  // namespace game
