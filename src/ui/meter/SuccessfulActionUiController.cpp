#include "ui/meter/SuccessfulActionUiController.h"

#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(SuccessfulActionSettings)
REGISTER(SuccessfulActionUiController)
REGISTER(AnchoredPositionSuccessfulActionUiController)
REGISTER(RotationSuccessfulActionUiController)

const SuccessfulActionInfo* SuccessfulActionSettings::TypeForRatio(float ratio) const {
  for (const SuccessfulActionInfo& action : actions)
    if (action.MaxRatio >= ratio) return &action;
  return nullptr;
}

void SuccessfulActionUiController::Show() {
  ApplyRatio(_startRatio);
  Run();
}

void SuccessfulActionUiController::Run() {
  const float from = CurrentRatio();
  const float target = std::abs(from - 1) < 1e-6f ? 0 : 1;
  StopRunTweener();
  _tweener = Tween::To(this, &SuccessfulActionUiController::CurrentRatio, &SuccessfulActionUiController::ApplyRatio,
                       target, double(std::abs(from - target) * _runSpeed))
                 .Ease(_runEase)
                 .Unscaled()
                 .OnComplete({this, &SuccessfulActionUiController::Run});
}

void SuccessfulActionUiController::StopRunTweener() { std::exchange(_tweener, {}).Kill(); }

const SuccessfulActionInfo* SuccessfulActionUiController::CurrentBand() const {
  return _settings->TypeForRatio(_useRatioForResult ? CurrentRatio() : CurrentValue());
}
const SuccessfulActionInfo* SuccessfulActionUiController::Stop() {
  StopRunTweener();
  return CurrentBand();
}
float SuccessfulActionUiController::CurrentResult() const {
  const SuccessfulActionInfo* band = CurrentBand();
  return band ? band->ResultValue : 0;
}

void AnchoredPositionSuccessfulActionUiController::Create() { _rootRectSize = _arrowRootRect->Size().x; }
float AnchoredPositionSuccessfulActionUiController::CurrentValue() const {
  return _movingTransform->AnchoredPosition().x;
}
void AnchoredPositionSuccessfulActionUiController::SetCurrentValue(float value) {
  _movingTransform->SetAnchoredPosition({value, _movingTransform->AnchoredPosition().y});
}

void RotationSuccessfulActionUiController::SetCurrentValue(float value) {
  _angle = value;
  _movingTransform->SetLocalRotation(glm::angleAxis(glm::radians(value), glm::vec3(0, 0, 1)));
}

}  // namespace game
