#include "characters/exts/AdditionalRotationCharacterExt.h"

#include "characters/Character.h"
#include "levels/fights/LevelBase.h"
#include "profile/StatisticsData.h"

namespace game {

REGISTER(AdditionalRotationCharacterExt)

void AdditionalRotationCharacterExt::InitializeImpl() {
  _heard.Hear(Character().Level()->OnLevelFinished, this, &AdditionalRotationCharacterExt::LevelFinished);
  Rotate();
  _isActive = true;
}

void AdditionalRotationCharacterExt::DisposeImpl() { _rotation.Kill(); }

void AdditionalRotationCharacterExt::Refresh(float) {
  if (_isActive) SetIsLeft(_root->Forward().x > 0);
}

void AdditionalRotationCharacterExt::SetIsLeft(bool isLeft) {
  if (std::exchange(_isLeft, isLeft) != isLeft) Rotate();
}

void AdditionalRotationCharacterExt::LevelFinished(const CommonLevelFinishInfo& info) {
  if (info.FinishType != FinishTypes::EnemyFoundPlayer && info.FinishType != FinishTypes::PlayerKilled) return;
  _isActive = false;
  Turn(0);
}

void AdditionalRotationCharacterExt::Turn(float angle) {
  _rotation.Kill();
  _rotation = Tween::RotateLocal(*_target, {0, angle, 0}, double(_duration));
}

}  // namespace game
