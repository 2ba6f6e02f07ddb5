#pragma once
#include "core/Engine.h"

namespace game {

/// Records the worst frame rate of each second of a stretch of play.
class FpsTracker : public Component {
  FIELDS(FpsTracker, Component, _isDebug, _debugTrackTime)
 public:
  void StartTrack();
  void FinishTrack();
  /// Of the worst rates of all seconds.
  uint32_t AvgFps() const { return _fpsCount ? _fpsSum / _fpsCount : 0; }
  uint32_t MinFps() const { return _minFps; }
  /// Writes the record to the log, once.
  void TrySendDebug();
  void OnFrame() override;

 private:
  static constexpr uint32_t kNone = std::numeric_limits<uint32_t>::max();

  bool _isDebug = false;
  float _debugTrackTime = 60;

  bool _isTrack = false;
  bool _isSend = false;
  uint32_t _fpsCount = 0;
  uint32_t _fpsSum = 0;
  uint32_t _minFps = kNone;
  uint32_t _minFpsPerRange = kNone;
  float _fpsTimer = 0;
  float _trackTimer = 0;
  int _timeIndex = 0;
  std::string _record;
};

}  // namespace game
