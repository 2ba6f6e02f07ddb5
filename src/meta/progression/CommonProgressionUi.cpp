/*
 * Shows a progression as level texts, an experience text and one or two fill bars, and animates
 * its changes. SetController binds a controller and shows its value at once; later values arrive
 * through ProgressChanged and go to RefreshValue, which either sets the view directly or starts
 * Change. Extensions follow the same steps, and are created once before their first use.
 * CurrentValue holds what is on screen, which lags behind the controller during an animation.
 */
#include "meta/progression/CommonProgressionUi.h"

#include "engine/ui/graphics/Image.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(CommonProgressionUiExt)
REGISTER(CommonProgressionUiControllerBase)
REGISTER(CommonProgressionUiScreenComponent)

void CommonProgressionUiExt::Create(CommonProgressionUiControllerBase& controller) { _controller = &controller; }

void CommonProgressionUiControllerBase::TryCreate() {
  // Initialize and SetController both call this, so either may come first.
  if (std::exchange(_isCreated, true)) return;
  for (const auto& ext : _exts) ext->Create(*this);
}

void CommonProgressionUiControllerBase::Initialize(CommonProgressionController& controller, ICanvasVisual* visual) {
  TryCreate();
  _visual = visual;
  // The controller is bound before the extensions initialize, so they can already use it.
  SetController(&controller);
  for (const auto& ext : _exts) ext->Initialize();
}

void CommonProgressionUiControllerBase::Dispose() {
  for (const auto& ext : _exts) ext->Dispose();
  SetController(nullptr);
}

void CommonProgressionUiControllerBase::SetController(CommonProgressionController* controller) {
  TryCreate();
  if (CommonProgressionController* old = _controller) {
    // The running animation and the listening end first, so nothing of the old controller reaches
    // the view after the change.
    StopAll();
    _heard.End();
    for (const auto& ext : _exts) ext->RemoveOldController(*old);
  }
  _controller = controller;
  if (!controller) return;
  _heard.Hear(controller->OnProgressChanged, this, &CommonProgressionUiControllerBase::ProgressChanged);
  RefreshValue(controller->CurrentValue(), false);
  for (const auto& ext : _exts) ext->SetNewController(*controller);
}

void CommonProgressionUiControllerBase::ProgressChanged(float value) { RefreshValue(value, true); }

bool CommonProgressionUiControllerBase::IsMaxLevel(int level) const {
  // With a fillable top, reaching the last level is not enough: the value must reach the maximum
  // too. That reads CurrentValue, so it has to be set before RefreshForLevel is called.
  return _isFillableMaxLevel ? _controller->IsMaxValue(CurrentValue.Value()) : level >= _controller->MaxLevel();
}

void CommonProgressionUiControllerBase::RefreshForLevel(int level, float exp) {
  const bool isTop = IsMaxLevel(level);
  if (_maxLevelSwitcher) _maxLevelSwitcher->SwitchActivity(isTop);
  // Levels count from 0 but are shown from 1: level 0 shows 1 here and 2 as the next.
  if (_currentLevelText) _currentLevelText->SetText(isTop ? _maxLevelTextFormat : _defaultLevelTextFormat, level + 1);
  if (_nextLevelText)
    _nextLevelText->SetText(IsMaxLevel(level + 1) ? _maxNextLevelTextFormat : _defaultLevelTextFormat, level + 2);
  // Rounded down, so 99.7 shows as 99 and a goal of 100 does not look reached too early.
  if (_experienceText)
    _experienceText->SetText(_experienceTextFormat, MathUtils::RoundToInt(exp, ValueRoundType::RoundDown),
                             MathUtils::RoundToInt(_controller->ValueForLevel(level + 1), ValueRoundType::Round));
  CurrentVisualLevel.SetValue(level);
  for (const auto& ext : _exts) ext->RefreshForLevel(level, exp);
}

void CommonProgressionUiControllerBase::SetBars(float front, float falling) {
  if (_currentFillBar) _currentFillBar->SetFillAmount(front);
  if (_fallingFillBar) _fallingFillBar->SetFillAmount(falling);
}

void CommonProgressionUiControllerBase::RefreshValue(float newValue, bool isAnimate) {
  StopAll();
  const bool canAnimate = isAnimate && _currentFillBar && IsRunning() &&
                          !MathUtils::IsEquals(CurrentValue.Value(), newValue, MathUtils::kTolerance);
  if (canAnimate) {
    // Starts from the value on screen, so a change that interrupts another goes on from where the
    // bar stands.
    _changing = Change(CurrentValue.Value(), newValue);
    return;
  }
  CurrentValue.SetValue(newValue);
  RefreshForLevel(_controller->LevelForValue(newValue), newValue);
  const float ratio = _controller->RatioForValue(newValue);
  SetBars(ratio, ratio);
}

Task<> CommonProgressionUiControllerBase::Change(float from, float to) {
  const bool isRising = to > from;
  const int endLevel = _controller->LevelForValue(to);
  const float endRatio = _controller->RatioForValue(to);
  int level = _controller->LevelForValue(from);
  float ratio = _controller->RatioForValue(from);
  // The way in bars: from level 1 at 0.5 to level 3 at 0.25 it is 1.75. With a duration of 3.5
  // seconds each bar takes 2, so the whole change keeps its length however many levels it crosses.
  const float bars = std::abs(endRatio - ratio + float(endLevel - level));
  const float secondsPerBar = _changeFillDuration / std::max(bars, MathUtils::kTolerance);

  // With a second bar, one bar stands at the target and the other moves to it: the front bar moves
  // when rising, the falling bar when sinking.
  const auto show = [&](float target) {
    CurrentValue.SetValue(_controller->ValueForRatio(ratio, level));
    RefreshForLevel(level, CurrentValue.Value());
    if (_fallingFillBar && isRising)
      SetBars(ratio, target);
    else if (_fallingFillBar)
      SetBars(target, ratio);
    else
      SetBars(ratio, ratio);
  };
  // Levels on the way are run through to their end, 1 or 0; the last one stops at the final ratio.
  const auto targetOf = [&] { return level == endLevel ? endRatio : isRising ? 1.f : 0.f; };
  show(targetOf());
  if (_changeFillDelay > 0) co_await RealSeconds(double(_changeFillDelay));
  // What a frame has left over goes to the next level: there may be many of them in one frame.
  for (float seconds = 0;; level += isRising ? 1 : -1) {
    const float target = targetOf();
    // The top has no length, so nothing is to be emptied there.
    if (!isRising && level >= _controller->MaxLevel() && level != endLevel) ratio = target;
    while (ratio != target) {
      // Waits for a frame just when the time of the last one is used up.
      if (seconds <= 0) {
        show(target);
        co_await NextFrame();
        seconds = Time::UnscaledDelta();
      }
      // A duration of 0 covers the whole way in one step.
      const float left = std::abs(target - ratio), way = secondsPerBar > 0 ? seconds / secondsPerBar : left;
      // At 0.5 seconds a bar, a frame of 0.1 covers 0.2. With 0.05 left it uses 0.025 and carries
      // 0.075 on to the next level.
      seconds -= std::min(way, left) * secondsPerBar;
      // Sets the target itself on arrival, so the exact comparison of the loop ends.
      ratio = way >= left ? target : ratio + (isRising ? way : -way);
    }
    if (level == endLevel) break;
    // The next level is entered empty when rising and full when sinking.
    ratio = isRising ? 0.f : 1.f;
  }
  // Ends on the given value itself, not on one worked back from a ratio.
  CurrentValue.SetValue(to);
  RefreshForLevel(endLevel, to);
  SetBars(endRatio, endRatio);
}

void CommonProgressionUiScreenComponent::Show() {
  // A screen shown without a progression leaves this view unbound.
  const auto* info = dynamic_cast<IProgressionScreenShowInfo*>(VisualRoot()->ShowData().get());
  if (info && info->ProgressionController) Initialize(*info->ProgressionController, VisualRoot());
}

}  // namespace game
