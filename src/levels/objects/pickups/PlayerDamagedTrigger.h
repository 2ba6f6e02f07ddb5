#pragma once
#include "engine/assets/Asset.h"
#include "engine/tween/Tween.h"
#include "feedback/GameImpactInfo.h"
#include "levels/objects/TriggerBase.h"

namespace game {

class EffectSpawner;

/// How what falls out of a crate flies about and comes to the player.
class MagnetConfig : public Asset {
  FIELDS(MagnetConfig, Asset, ScatterDuration, ScatterRadius, DelayToMagnet, ScatterCurve, MagnetSpeed,
         MagnetCollectDistance)
 public:
  // Seconds are real ones: slow motion does not hold it up.
  float ScatterDuration = 0.35f;
  float ScatterRadius = 1;
  float DelayToMagnet = 0.25f;
  Curve ScatterCurve;
  float MagnetSpeed = 14;  // units a second
  float MagnetCollectDistance = 0.5f;
};

/// Something to pick up: by the player's body, or by any weapon that flies through it.
class PlayerDamagedTrigger : public TriggerBase {
  FIELDS(PlayerDamagedTrigger, TriggerBase, _effect, _impact, _magnetConfig)
 public:
  bool IsCollected() const { return _isCollected; }
  void TryCollect();
  /// It flies out of something that broke; from now on it can only come to the player.
  void Scatter();
  void StartMagnet();

  void CharacterTrigger(Character& character) override;
  void TriggerDamaged(Character&) override { TryCollect(); }
  void OnFrame() override;
  void OnDisabled() override { _currentTween.Kill(); }

 protected:
  virtual void Collect();

 private:
  Ref<EffectSpawner> _effect;
  GameImpactInfo _impact;
  Ref<MagnetConfig> _magnetConfig;

  bool _isCollected = false;
  bool _isMagneting = false;
  float _collectDistance = 0;  // squared
  Sequence _currentTween;
};

}  // namespace game
