#include "meta/wheel/BaseWheel.h"

#include "engine/maths/Random.h"
#include "engine/platform/Preferences.h"

namespace game {

REGISTER(BaseWheelSliceConfiguration)
REGISTER(BaseWheelConfiguration)
REGISTER(BaseWheelSlice)
REGISTER(BaseWheel)

namespace {

constexpr float kLeastSpeed = 0.1f;  // degrees a frame: any wheel comes to its end

}  // namespace

void BaseWheelConfiguration::OnLoaded() {
  if (slicesCount < 1 || size_t(slicesCount) != sliceConfigurations.size())
    throw std::runtime_error(
        fmt::format("the wheel has {} slices, but {} are described", slicesCount, sliceConfigurations.size()));
}

void BaseWheel::Initialize(int startIndex) {
  const int count = _wheelConfiguration->slicesCount;
  _sliceAngle = FULL_ROTATION / float(count);
  _startAngle = (MAX_SINGLE_SLICE_ANGLE - _sliceAngle) * 0.5f;
  _currentSliceIndex = startIndex < 0 ? GetRandomSliceIndex() : startIndex % count;
  for (int i = 0; i < count; ++i) {
    BaseWheelSlice& slice = Instantiate(*_wheelSliceTemplate, &Owner());
    slice.GetTransform().SetLocalPosition(glm::vec3(0));
    slice.GetTransform().SetLocalAngles({0, 0, _startAngle - _sliceAngle * float(i)});
    slice.Initialize(*_wheelConfiguration->sliceConfigurations[size_t(i)], i);
    _wheelSlices.emplace_back(&slice);
  }
  GetTransform().SetLocalAngles({0, 0, _sliceAngle * float(_currentSliceIndex)});
}

int BaseWheel::GetRandomSliceIndex() const { return Random::Range(0, _wheelConfiguration->slicesCount); }

int BaseWheel::GetRandomStopIndex() const {
  const BaseWheelConfiguration& wheel = *_wheelConfiguration;
  if (!wheel.useMinLoseStreakForExceptional) return GetRandomSliceIndex();
  Preferences& preferences = Preferences::OfGame();
  const int streak = preferences.GetInt(LOSE_STREAK_COUNTER, wheel.minLoseStreak);
  if (streak >= wheel.minLoseStreak) {
    const int index = GetRandomSliceIndex();
    if (wheel.IsExceptional(index)) preferences.SetInt(LOSE_STREAK_COUNTER, 0);
    return index;
  }
  preferences.SetInt(LOSE_STREAK_COUNTER, streak + 1);
  std::vector<int> ordinary;
  for (int i = 0; i < wheel.slicesCount; ++i)
    if (!wheel.IsExceptional(i)) ordinary.push_back(i);
  return ordinary.empty() ? GetRandomSliceIndex() : Random::Element(ordinary);
}

float BaseWheel::GetAdditionalRotation(int targetIndex) const {
  const int count = _wheelConfiguration->slicesCount;
  return _sliceAngle * float((targetIndex - _currentSliceIndex + count) % count);
}

void BaseWheel::StartSpin(int spinToIndex) {
  if (_spin || _wheelSlices.empty()) return;
  _spin = Spin(spinToIndex < 0 ? GetRandomStopIndex() : spinToIndex % _wheelConfiguration->slicesCount);
}

Task<> BaseWheel::Spin(int target) {
  const float total = std::max(_wheelConfiguration->timesToRotate, 0.f) * FULL_ROTATION + GetAdditionalRotation(target);
  float speed = std::max(_wheelConfiguration->rotationStartSpeed, kLeastSpeed);
  for (float progress = 0; progress < total;) {
    progress += speed;
    if (progress < total)
      GetTransform().Turn({0, 0, speed});
    else
      GetTransform().SetLocalAngles({0, 0, _sliceAngle * float(target)});
    const float slowdown = _wheelConfiguration->curve(std::clamp(progress / total, 0.f, 1.f));
    speed = std::max(kLeastSpeed, _wheelConfiguration->rotationStartSpeed * (1 - slowdown));
    co_await NextFrame();
  }
  _currentSliceIndex = target;
  OnStoppedOnIndex(target);
}

}  // namespace game
