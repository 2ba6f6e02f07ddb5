#pragma once
#include "engine/objects/Event.h"
#include "engine/tween/Tween.h"

namespace engine {

/// What a `Tween` stands for: something that can be put at any time of its length. Ended ones are retired at once, so
/// that all handles read as none, and freed when no tween is on the stack.
class Play : public Object {
 public:
  Play(Object* itsOwner, double seconds)
      : owner(itsOwner), target(itsOwner), length(std::max(0.0, seconds)) {}  // no number counts as 0

  Ref<Object> owner;
  Ref<Object> target;
  double length;  // of one loop
  double delay = 0;
  int loops = 1;
  float timeScale = 1;
  bool unscaled = false;
  bool paused = false;
  bool relative = false;
  bool snap = false;
  AxisConstraint axes = AxisConstraint::None;
  engine::Ease ease = engine::Ease::OutQuad;
  std::optional<Curve> curve;
  Callback<> onStep;
  Event<> onComplete;

  /// All loops, without the delay.
  double TotalLength() const;
  bool HasBegun() const { return _begun; }
  /// Shows how things stand this long after the start, beginning and ending on the way as due.
  void GoTo(double time);
  void Complete();
  /// Back to how things were before the start.
  void Rewind();
  /// Stops it where it is.
  virtual void End() { Retire(); }
  virtual void SetDelay(double seconds) { delay = seconds; }

  // The outermost ones, moved by the frame.
  static Ref<Play> Start(std::unique_ptr<Play> play);
  /// Out of the frame's hands, for a sequence.
  static std::unique_ptr<Play> Take(Play& play);
  static void AdvanceAll();
  template <class F>
  static void EachOutermost(F&& visit);

 protected:
  /// Reads the start value.
  virtual void Begin() {}
  /// `part` is that of the time, `progress` the eased one, which may leave 0 to 1.
  virtual void Show(float part, float progress) = 0;
  /// Between two loops.
  virtual void StartOver() {}
  virtual void ShowStart() { Show(0, Eased(0)); }

 private:
  double LoopCount() const;
  float Eased(float part) const;
  void Advance();

  double _time = 0;  // of an outermost one, delay included
  uint64_t _startFrame = 0;
  int _loop = 0;
  bool _begun = false;
  bool _ended = false;
  bool _completing = false;
};

/// Places its parts on a line of time; see `Sequence`.
class SequencePlay : public Play {
 public:
  explicit SequencePlay(Object* itsOwner) : Play(itsOwner, 0) { ease = engine::Ease::Linear; }

  /// Takes the part over; it starts its own delay after `time`.
  void Place(std::unique_ptr<Play> part, double time);
  /// A step at the end so far; joined parts do not take its place for their start.
  void PlaceCall(const Callback<>& callback);
  double LastStart() const { return _lastStart; }
  void SetDelay(double seconds) override;
  void End() override;

 protected:
  void Show(float part, float progress) override;
  void StartOver() override;
  void ShowStart() override;

 private:
  struct Part {
    double start;
    std::unique_ptr<Play> play;
  };
  void ShowAt(double time);

  std::vector<Part> _parts;  // by start
  double _lastStart = 0;
};

}  // namespace engine
