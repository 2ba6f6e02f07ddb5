#include "audio/sources/AudioSourceStates.h"

#include "audio/AudioSystemUnit.h"
#include "audio/sources/AudioSystemSource.h"
#include "engine/sound/AudioSource.h"

namespace game {
namespace {

bool IsBlockedBy(const AudioSystemSource& source, GroupSwitchType type) {
  return source.IsBlocked() && source.LastChangeActivity().SwitchType == type;
}

}  // namespace

void SourceState::Create(AudioSourceStateController& controller, std::vector<SourceState*> nextStates) {
  _controller = &controller;
  _nextStates = std::move(nextStates);
  CreateImpl();
}
AudioSystemSource& SourceState::Source() const { return _controller->Source(); }
AudioSource& SourceState::Sound() const { return _controller->Sound(); }

bool PlayingSourceState::CanEntry() const { return !Source().IsBlocked(); }
void PlayingSourceState::StateEntryImpl() {
  SetCanExit(true);
  if (!Sound().IsPlaying()) Sound().Play();
}

bool StoppedSourceState::CanEntry() const { return IsBlockedBy(Source(), GroupSwitchType::Full); }
void StoppedSourceState::StateEntryImpl() {
  SetCanExit(true);
  Sound().Stop();
}

void SmoothDisableSourceState::ResetImpl() {
  _isStopping = false;
  Source().Volumes.SetValue(StoppingVolumeKey, 1);
}
void SmoothDisableSourceState::StateEntryImpl() {
  _isStopping = true;
  Source().ApplyVolume(
      {StoppingVolumeKey, 0, Source().Unit()->StopDuration, Curve(), {&Source(), [this] { Finish(); }}});
}
void SmoothDisableSourceState::Finish() {
  _isStopping = false;
  SetCanExit(true);
  Controller().TryChangeState();
}

void DisableSourceState::CreateImpl() { _smoothDisable = Controller().GetState<SmoothDisableSourceState>(); }
void DisableSourceState::StateEntryImpl() {
  Sound().Stop();
  _smoothDisable->ResetImpl();
}

bool PauseSourceState::CanEntry() const { return IsBlockedBy(Source(), GroupSwitchType::Temporary); }
void PauseSourceState::StateEntryImpl() {
  SetCanExit(true);
  Controller().SavePauseTime();
  Sound().Pause();
}

bool ResumeSourceState::CanEntry() const { return !Source().IsBlocked(); }
void ResumeSourceState::StateEntryImpl() {
  SetCanExit(true);
  Controller().ApplyPauseTime();
  Sound().Unpause();
  Controller().TryChangeState();
}

template <class T>
T& AudioSourceStateController::Add() {
  return static_cast<T&>(*_states.emplace_back(std::make_unique<T>()));
}

AudioSourceStateController::AudioSourceStateController(AudioSystemSource& source) : _source(source) {
  auto& start = Add<StartSourceState>();
  auto& playing = Add<PlayingSourceState>();
  auto& stopped = Add<StoppedSourceState>();
  auto& smoothDisable = Add<SmoothDisableSourceState>();
  auto& disable = Add<DisableSourceState>();
  auto& pause = Add<PauseSourceState>();
  auto& resume = Add<ResumeSourceState>();
  start.Create(*this, {&playing});
  playing.Create(*this, {&stopped, &smoothDisable, &pause});
  stopped.Create(*this, {&playing});
  smoothDisable.Create(*this, {&disable});
  disable.Create(*this, {});
  pause.Create(*this, {&stopped, &resume});
  resume.Create(*this, {&playing});
  _start = &start;
  _smoothDisable = &smoothDisable;
  _disable = &disable;
}

AudioSource& AudioSourceStateController::Sound() const { return _source.Sound(); }

void AudioSourceStateController::Reset() {
  for (const auto& state : _states) state->ResetImpl();
  ChangeState(*_start);
}

void AudioSourceStateController::ChangeState(SourceState& state) {
  if (_current) _current->StateExitImpl();
  _current = &state;
  state.SetCanExit(false);
  state.StateEntryImpl();
}

bool AudioSourceStateController::TryChangeState() {
  if (!_current || !_current->CanExit()) return false;
  for (SourceState* next : _current->NextStates()) {
    if (!next->CanEntry()) continue;
    ChangeState(*next);
    return true;
  }
  return false;
}

void AudioSourceStateController::SavePauseTime() { _pauseTime = float(Sound().Position()); }
void AudioSourceStateController::ApplyPauseTime() { Sound().SetPosition(double(std::exchange(_pauseTime, -1.f))); }

}  // namespace game
