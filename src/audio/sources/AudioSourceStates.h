#pragma once
#include "core/Engine.h"
#include "core/collections/ListUtills.h"

namespace engine {
class AudioSource;
}

namespace game {

class AudioSourceStateController;
class AudioSystemSource;

/// What a source is doing, and where it may go from there.
class SourceState {
 public:
  virtual ~SourceState() = default;
  void Create(AudioSourceStateController& controller, std::vector<SourceState*> nextStates);

  /// Whether a source may come here by itself.
  virtual bool CanEntry() const = 0;
  virtual bool CanExit() const { return _canExit; }
  virtual void SetCanExit(bool canExit) { _canExit = canExit; }
  virtual void CreateImpl() {}
  virtual void ResetImpl() {}
  virtual void StateEntryImpl() {}
  virtual void StateExitImpl() {}

  /// In the order in which they are tried.
  const std::vector<SourceState*>& NextStates() const { return _nextStates; }

 protected:
  AudioSourceStateController& Controller() const { return *_controller; }
  AudioSystemSource& Source() const;
  AudioSource& Sound() const;

 private:
  AudioSourceStateController* _controller = nullptr;  // owns the states
  std::vector<SourceState*> _nextStates;
  bool _canExit = false;
};

class StartSourceState : public SourceState {
 public:
  bool CanEntry() const override { return false; }
  void StateEntryImpl() override { SetCanExit(true); }
};

class PlayingSourceState : public SourceState {
 public:
  bool CanEntry() const override;
  void StateEntryImpl() override;
};

/// Silenced for good: its clip starts over when the block is gone.
class StoppedSourceState : public SourceState {
 public:
  bool CanEntry() const override;
  void StateEntryImpl() override;
};

/// Fades out, and is off after that.
class SmoothDisableSourceState : public SourceState {
 public:
  static constexpr const char* StoppingVolumeKey = "Stopping";

  bool IsStopping() const { return _isStopping; }
  bool CanEntry() const override { return false; }
  void ResetImpl() override;
  void StateEntryImpl() override;

 private:
  void Finish();
  bool _isStopping = false;
};

/// Off until the next sound.
class DisableSourceState : public SourceState {
 public:
  bool CanEntry() const override { return true; }
  void CreateImpl() override;
  void StateEntryImpl() override;

 private:
  SmoothDisableSourceState* _smoothDisable = nullptr;
};

/// Silenced for a while: it goes on from the same place.
class PauseSourceState : public SourceState {
 public:
  bool CanEntry() const override;
  void StateEntryImpl() override;
};

class ResumeSourceState : public SourceState {
 public:
  bool CanEntry() const override;
  void StateEntryImpl() override;
};

class AudioSourceStateController {
 public:
  explicit AudioSourceStateController(AudioSystemSource& source);

  void Reset();
  /// Whatever the states themselves allow.
  void ChangeState(SourceState& state);
  /// To the first of the next states that may be entered now; false when the source stays where it is.
  bool TryChangeState();

  void SavePauseTime();
  void ApplyPauseTime();
  /// In seconds of the clip; -1 while the source is not paused.
  float PauseTime() const { return _pauseTime; }

  /// The first state of this kind.
  template <class T>
  T* GetState() const {
    return ListUtills::GetTElement<T>(_states);
  }
  SmoothDisableSourceState& SmoothDisable() const { return *_smoothDisable; }
  DisableSourceState& Disable() const { return *_disable; }
  bool IsEnding() const { return _current == _smoothDisable || _current == _disable; }
  AudioSystemSource& Source() const { return _source; }
  AudioSource& Sound() const;

 private:
  template <class T>
  T& Add();

  AudioSystemSource& _source;
  std::vector<std::unique_ptr<SourceState>> _states;
  SourceState* _start;
  SmoothDisableSourceState* _smoothDisable;
  DisableSourceState* _disable;
  SourceState* _current = nullptr;
  float _pauseTime = -1;
};

}  // namespace game
