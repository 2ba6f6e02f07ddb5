#include "levels/hud/EnemyKillsUiComponent.h"

#include "audio/AudioUtils.h"
#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "core/time/DelayManager.h"
#include "levels/hud/GameScreen.h"
#include "ui/texts/ImageUniversal.h"

namespace game {

REGISTER(EnemyKillsUiComponent)

void EnemyKillsUiComponent::Show() {
  _killInfoRoot->SetLocalScale(glm::vec3(0));
  _additionalSpriteRoot->SetLocalScale(glm::vec3(0));
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(VisualRoot()->ShowData());
  if (!info || !info->HasAnnouncers) return;
  for (const auto& enemy : info->Enemies)
    if (enemy) _shown.Hear(enemy->OnKilled, this, &EnemyKillsUiComponent::OnEnemyKilled);
}

void EnemyKillsUiComponent::Hide() {
  _resetProgressRoutine.Stop();
  StopAnimation();
  ResetKills();
}

void EnemyKillsUiComponent::OnEnemyKilled(Character& enemy) {
  ++_currentKillsCount;
  const KillInfo info = InfoFor(enemy);
  if (info.Count > 0 && info.Count != _prevKillsCount) ShowKill(info);
  _resetProgressRoutine.Stop();
  _resetProgressRoutine =
      DelayManager::Instance().ExecuteInTimeUnscaled(_zeroKillsDelay, {this, &EnemyKillsUiComponent::ResetKills});
}

EnemyKillsUiComponent::KillInfo EnemyKillsUiComponent::InfoFor(const Character& enemy) const {
  if (enemy.HealthComponent()->IsHeadShot()) {
    KillInfo info = _headShotKillInfo;
    info.Count = _currentKillsCount;
    return info;
  }
  KillInfo best;
  for (const KillInfo& info : _killInfos)
    if (info.Count <= _currentKillsCount && info.Count > best.Count) best = info;
  return best;
}

void EnemyKillsUiComponent::ShowKill(const KillInfo& info) {
  StopAnimation();
  _prevKillsCount = info.Count;
  _killInfoImage->SetKey(info.ImageKey);
  AudioUtils::Play(info.Audio);

  const auto scale = [](Transform& root, float from, float to, double seconds, const Curve& curve) {
    return Tween::Between(&root, glm::vec3(from), glm::vec3(to), seconds,
                          [&root](const glm::vec3& value) { root.SetLocalScale(value); })
        .Ease(curve);
  };
  _killsTweener = Sequence(this)
                      .Append(scale(*_killInfoRoot, 0, _maxScale, double(_showDuration), _showCurve))
                      .Wait(double(std::max(0.f, _hideDelay - _showDuration)))
                      .Append(scale(*_killInfoRoot, _maxScale, 0, double(_hideDuration), _hideCurve));
  _killsTweener.Unscaled();
  const TweenInfo& show = _additionalSpriteScaleShowTween;
  const TweenInfo& hide = _additionalSpriteScaleHideTween;
  _additionalSpriteTweener =
      Sequence(this)
          .Wait(double(_additionalSpriteDelay))
          .Append(scale(*_additionalSpriteRoot, 0, show.Value, double(show.Duration), show.Curve))
          .Wait(double(std::max(0.f, _hideDelay - _additionalSpriteDelay - show.Duration)))
          .Append(scale(*_additionalSpriteRoot, show.Value, hide.Value, double(hide.Duration), hide.Curve));
  _additionalSpriteTweener.Unscaled();
}

void EnemyKillsUiComponent::StopAnimation() {
  _killsTweener.Kill();
  _additionalSpriteTweener.Kill();
}

}  // namespace game
