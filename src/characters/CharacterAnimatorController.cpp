#include "characters/CharacterAnimatorController.h"

#include "engine/objects/Method.h"

namespace game {

REGISTER(CharacterAnimatorEventHandler)
METHOD(CharacterAnimatorEventHandler, OnAttack)
REGISTER(CharacterAnimatorController)

namespace {

const NameId kSpeed(CharacterAnimatorController::SpeedParameter);
const NameId kAttack(CharacterAnimatorController::AttackParameter);
const NameId kAiming(CharacterAnimatorController::AimingParameter);
const NameId kFalling(CharacterAnimatorController::FallingParameter);
const NameId kJoy(CharacterAnimatorController::JoyParameter);
const NameId kArenaState(CharacterAnimatorController::ArenaStateParameter);
constexpr std::string_view kGetUpBack = "GetUpBack", kGetUpBelly = "GetUpBelly";

}  // namespace

void CharacterAnimatorController::Initialize() {
  BindOwn(_animator);
  _isAttack = _animator->GetBool(kAttack);
  _hasSpeedParameter = _animator->HasParameter(kSpeed);
}

void CharacterAnimatorController::SetIsAttack(bool isAttack) {
  if (std::exchange(_isAttack, isAttack) != isAttack) _animator->SetBool(kAttack, isAttack);
}

void CharacterAnimatorController::SetIsAiming(bool isAiming) {
  if (_animator->HasParameter(kAiming)) _animator->SetBool(kAiming, isAiming);
}

void CharacterAnimatorController::SetIsFalling(bool isFalling) {
  if (std::exchange(_isFalling, isFalling) != isFalling && _animator->HasParameter(kFalling))
    _animator->SetBool(kFalling, isFalling);
}

void CharacterAnimatorController::SetAvatar(Avatar* avatar) { _animator->SetAvatar(avatar); }
void CharacterAnimatorController::SetTrigger(const std::string& name) { _animator->SetTrigger(NameId(name)); }
void CharacterAnimatorController::SwitchActivity(bool isActive) {
  if (isActive == _animator->IsEnabled()) return;
  _animator->SetEnabled(isActive);
  // Not from the pose in which it was made.
  if (isActive && Time::FrameCount() > _fellInFrame) _animator->BlendFromHere(_getUpDuration);
  if (isActive) return;
  _fellInFrame = Time::FrameCount();
  for (SceneObject* prop : _props) prop->SetActive(false);
}
void CharacterAnimatorController::GetUp(bool isOnBack) { _animator->Play(isOnBack ? kGetUpBack : kGetUpBelly); }
bool CharacterAnimatorController::IsGettingUp() const {
  const std::string_view state = _animator->State().name;
  return state == kGetUpBack || state == kGetUpBelly;
}
void CharacterAnimatorController::TakePose(const std::string& state) {
  _animator->Play(state);
  _animator->Evaluate(0);
}
void CharacterAnimatorController::SetClip(const std::string& clipName, AnimationClip* clip) {
  _animator->ReplaceClip(clipName, clip);
}
void CharacterAnimatorController::SetArenaTrigger(int positionNumber) {
  _animator->SetInt(kArenaState, positionNumber);
}

void CharacterAnimatorController::Cheer(CheerType type) {
  _targetSpeed = _currentSpeed = 0;  // a step would end it
  if (_hasSpeedParameter) _animator->SetFloat(kSpeed, 0);
  if (_animator->HasParameter(kJoy)) _animator->SetInt(kJoy, int(type));
  _animator->SetTrigger("Win");
}

void CharacterAnimatorController::OnFrame() {
  if (!_hasSpeedParameter) return;
  _currentSpeed += (_targetSpeed - _currentSpeed) * std::clamp(_speedLerp, 0.f, 1.f);
  _animator->SetFloat(kSpeed, _currentSpeed);
}

}  // namespace game
