/*
 * Runs tweens as parts of a sequence. A handle takes a tween out of the frame's list, and from
 * then on the sequence's play owns it and moves it by its own clock. The parts are kept by start
 * time: they are shown in that order and rewound in the opposite one. `length` is the end so far,
 * where the next appended part goes.
 */
#include "engine/tween/Play.h"

namespace engine {
namespace {

/// A moment of a sequence.
class CallPlay : public Play {
 public:
  explicit CallPlay(const Callback<>& callback) : Play(callback.Owner(), 0) { onComplete.Add(callback); }

 protected:
  // With a length of 0 the first `GoTo` is already at the end, so the callback runs from
  // `onComplete`.
  void Show(float, float) override {}
};

}  // namespace

// The part's delay becomes part of its start: placed at 1 with a delay of 0.5 and a length of 2,
// it starts at 1.5 and the sequence lasts at least 3.5.
void SequencePlay::Place(std::unique_ptr<Play> part, double time) {
  _lastStart = time + std::exchange(part->delay, 0);
  length = std::max(length, _lastStart + part->TotalLength());
  // Parts with equal starts stay in the order in which they were placed.
  const auto after = std::upper_bound(_parts.begin(), _parts.end(), _lastStart,
                                      [](double start, const Part& other) { return start < other.start; });
  _parts.insert(after, {_lastStart, std::move(part)});
}

void SequencePlay::PlaceCall(const Callback<>& callback) {
  const double lastStart = _lastStart;
  Place(std::make_unique<CallPlay>(callback), length);
  _lastStart = lastStart;
}

void SequencePlay::SetDelay(double seconds) {
  for (Part& part : _parts) part.start += seconds;
  length += seconds;
  _lastStart = 0;
}

void SequencePlay::End() {
  Retire();
  for (const Part& part : _parts) part.play->End();
}

void SequencePlay::ShowAt(double time) {
  // By index, because a callback may place another part meanwhile and move the storage.
  for (size_t i = 0; i < _parts.size() && !IsRetired(); ++i) {
    Play& play = *_parts[i].play;
    const double since = time - _parts[i].start;
    if (!play.IsRetired() && (since >= 0 || play.HasBegun())) play.GoTo(std::max(since, 0.0));
  }
}

void SequencePlay::Show(float part, float progress) {
  ShowAt(length * double(part >= 1 ? 1 : std::clamp(progress, 0.f, 1.f)));
}

void SequencePlay::StartOver() {
  // Parts still under way reach their ends, callbacks included, before they are rewound.
  ShowAt(length);
  if (!IsRetired()) ShowStart();
}

void SequencePlay::ShowStart() {
  // Backwards, so that of several parts that change one value the earliest has the last word.
  for (size_t i = _parts.size(); i-- > 0 && !IsRetired();) _parts[i].play->Rewind();
}

Sequence::Sequence(Object* owner) : Tween(std::make_unique<SequencePlay>(owner)) {}

Sequence Sequence::After(Object* owner, double seconds, const Callback<>& callback) {
  return Sequence(owner).Wait(seconds).Call(callback);
}

Sequence Sequence::Append(const Tween& tween) const { return Place(tween, true); }
Sequence Sequence::Join(const Tween& tween) const { return Place(tween, false); }

Sequence Sequence::Place(const Tween& tween, bool atEnd) const {
  auto* sequence = static_cast<SequencePlay*>(_play.Get());
  if (!sequence || !tween || tween._play.Get() == sequence) return *this;
  if (auto part = Play::Take(*tween._play))
    sequence->Place(std::move(part), atEnd ? sequence->length : sequence->LastStart());
  return *this;
}

Sequence Sequence::Wait(double seconds) const {
  if (_play) _play->length += seconds;
  return *this;
}

Sequence Sequence::Call(const Callback<>& callback) const {
  if (auto* sequence = static_cast<SequencePlay*>(_play.Get())) sequence->PlaceCall(callback);
  return *this;
}

}  // namespace engine
