#pragma once
#include "characters/slicing/CharacterSliceableBase.h"
#include "core/events/MulticallLocker.h"
#include "core/time/Timer.h"

namespace game {

class EffectSpawner;
class Sound3dSfxSource;

/// A figure that a blade may cut, a few times over. Its halves fall by themselves.
class CharacterLocalSlicer : public CharacterSliceableBase {
  FIELDS(CharacterLocalSlicer, CharacterSliceableBase, delayBetweenSlices, _maxSliceCount, _bloodEffect,
         _bloodDirection, _isBloodScaleAligned, _convertToRagdoll, _delayBetweenSpawnBlood, _sound3dSfxSource,
         _soundsLockerInfo)
 public:
  Event<bool> OnCharacterSlicerDead;
  // Of the hit that kills: the halves fly on that way.
  glm::vec3 SliceDirection{0};
  float SliceForce = 0;

  bool IsDead() const { return _isDead; }
  void SetDead(bool isDead);
  EffectSpawner* BloodEffect() const { return _bloodEffect; }

  /// Refused when the last cut is too short ago, or of the same swing of a blade; a swing of 0 has no name.
  void Slice(const Plane& plane, int sliceId = 0, const Callback<const SliceResult&>& callback = {});

 protected:
  std::unique_ptr<SliceData> PrepareData(const Plane& plane) override;
  void SliceFinished(const SliceResult& result) override;

 private:
  void ConvertToRagdoll(SceneObject& half);
  static void MakeBody(SceneObject& half);
  Task<> SmoothDepenetration(Ref<SceneObject> half);
  void SpawnBlood(const CutEdge& edge, const Renderer& renderer, glm::vec3 normal);

  float delayBetweenSlices = 1;  // real seconds
  int32_t _maxSliceCount = 3;    // that are left, for each piece
  Ref<EffectSpawner> _bloodEffect;
  glm::vec3 _bloodDirection{0, 1, 0};  // in which the effect sprays
  bool _isBloodScaleAligned = false;   // as large on a small figure
  bool _convertToRagdoll = true;
  float _delayBetweenSpawnBlood = 0.1f;  // real seconds
  Ref<Sound3dSfxSource> _sound3dSfxSource;
  MulticallInfo _soundsLockerInfo;

  int _sliceId = 0;
  double _lastSliceTime = -std::numeric_limits<double>::infinity();
  bool _isDead = false;
  std::unique_ptr<UnscaledTimer> _bloodDelay;
};

}  // namespace game
