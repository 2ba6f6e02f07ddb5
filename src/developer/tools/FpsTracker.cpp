#include "developer/tools/FpsTracker.h"

#include "developer/tools/FpsCounterScreen.h"
#include "engine/loop/Time.h"
#include "engine/objects/Method.h"

namespace game {

REGISTER(FpsTracker)
METHOD(FpsTracker, StartTrack)
METHOD(FpsTracker, FinishTrack)

void FpsTracker::StartTrack() {
  FpsCounterManager::Instance();  // which has to see some frames first
  _isTrack = true;
}

void FpsTracker::FinishTrack() {
  _isTrack = false;
  if (_isDebug) TrySendDebug();
}

void FpsTracker::TrySendDebug() {
  if (!std::exchange(_isSend, true)) log::Info("==========\n{}", _record);
}

void FpsTracker::OnFrame() {
  if (!_isTrack) return;
  const auto fps = uint32_t(FpsCounterManager::Instance().CurrentFps());
  if (!fps) return;
  _minFps = std::min(_minFps, fps);
  _minFpsPerRange = std::min(_minFpsPerRange, fps);
  _fpsTimer += Time::Delta();
  _trackTimer += Time::Delta();
  if (_fpsTimer >= 1) {
    _fpsTimer -= 1;
    ++_timeIndex;
    ++_fpsCount;
    _fpsSum += _minFpsPerRange;
    if (_isDebug) _record += fmt::format("{}, {}\n", _timeIndex, _minFpsPerRange);
    _minFpsPerRange = kNone;
  }
  if (_isDebug && _trackTimer >= _debugTrackTime) TrySendDebug();
}

}  // namespace game
