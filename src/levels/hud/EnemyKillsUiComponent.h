#pragma once
#include "engine/loop/Task.h"
#include "engine/tween/Tween.h"
#include "ui/IScreenComponent.h"
#include "ui/animation/TweenInfoBase.h"

namespace game {

class AudioSystemUnit;
class Character;
class ImageUniversal;

/// Announces kills that follow each other quickly, and those by a hit on the head. All its times are real.
class EnemyKillsUiComponent : public Component, public IScreenComponent {
  FIELDS(EnemyKillsUiComponent, Component, _headShotKillInfo, _killInfos, _killInfoImage, _killInfoRoot,
         _zeroKillsDelay, _hideDelay, _maxScale, _showCurve, _showDuration, _hideCurve, _hideDuration,
         _additionalSpriteDelay, _additionalSpriteScaleShowTween, _additionalSpriteScaleHideTween,
         _additionalSpriteRoot)
 public:
  struct KillInfo {
    VALUE(KillInfo, Count, ImageKey, Audio)
    int32_t Count = 0;  // from so many kills on
    std::string ImageKey;
    Ref<AudioSystemUnit> Audio;
  };

  float Order() const override { return 10; }
  void Show() override;
  void Hide() override;

 private:
  void OnEnemyKilled(Character& enemy);
  KillInfo InfoFor(const Character& enemy) const;
  void ShowKill(const KillInfo& info);
  void ResetKills() { _prevKillsCount = _currentKillsCount = 0; }
  void StopAnimation();

  KillInfo _headShotKillInfo;
  std::vector<KillInfo> _killInfos;
  Ref<ImageUniversal> _killInfoImage;
  Ref<Transform> _killInfoRoot;
  float _zeroKillsDelay = 3;
  float _hideDelay = 1;
  float _maxScale = 1;
  Curve _showCurve;
  float _showDuration = 0.2f;
  Curve _hideCurve;
  float _hideDuration = 0.2f;
  float _additionalSpriteDelay = 0;
  TweenInfo _additionalSpriteScaleShowTween;
  TweenInfo _additionalSpriteScaleHideTween;
  Ref<Transform> _additionalSpriteRoot;

  int _prevKillsCount = 0;  // as it was last announced
  int _currentKillsCount = 0;
  Task<> _resetProgressRoutine;
  Sequence _killsTweener, _additionalSpriteTweener;
};

}  // namespace game
