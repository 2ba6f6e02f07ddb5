#include "engine/tween/Play.h"

#include "engine/Modules.h"
#include "engine/loop/Frame.h"
#include "engine/loop/Task.h"
#include "engine/loop/Time.h"
#include "engine/platform/Log.h"

namespace engine {
namespace {

constexpr double kEndless = 1e9;  // loops

/// In the order of their starts. Places of ended and taken ones are cleared after each frame.
std::vector<std::unique_ptr<Play>>& Outermost() {
  static auto& plays = *new std::vector<std::unique_ptr<Play>>;
  return plays;
}

}  // namespace

void modules::Tweens() { Frame::On(Phase::Tweens, &Play::AdvanceAll); }

double Play::LoopCount() const { return loops < 0 ? kEndless : double(std::max(loops, 1)); }
double Play::TotalLength() const { return length * LoopCount(); }

float Play::Eased(float part) const { return curve ? (*curve)(part) : engine::Eased(ease, part); }

void Play::GoTo(double time) {
  const bool atEnd = time >= TotalLength();
  if (_ended && atEnd) return;
  if (!_begun) {
    _begun = true;
    _loop = 0;
    Begin();
  }
  const int loop = atEnd ? std::max(loops, 1) - 1 : int(std::min(time / length, LoopCount() - 1));
  for (; _loop < loop && !IsRetired(); ++_loop) StartOver();
  const float part = atEnd ? 1 : float(time / length - loop);
  if (!IsRetired()) Show(part, Eased(part));
  if (!IsRetired()) onStep();
  if (IsRetired()) return;
  _ended = atEnd;
  if (atEnd && loops >= 0) onComplete();
}

void Play::Complete() {
  // Called by a callback on the way there: it is under way already.
  if (std::exchange(_completing, true)) return;
  GoTo(TotalLength());
  End();
}

void Play::Rewind() {
  if (!_begun || IsRetired()) return;
  ShowStart();
  _begun = _ended = false;
}

void Play::Advance() {
  if (!owner) return End();
  if (paused) return;
  // The frame in which it was started had gone on before.
  if (_startFrame != Time::FrameCount()) {
    const float longest = Time::MaximumDelta();  // or what begins while a scene loads would be over at once
    _time += double((unscaled ? std::min(Time::UnscaledDelta(), longest) : Time::Delta()) * timeScale);
  }
  if (_time < delay) return;
  GoTo(_time - delay);
  if (_ended) End();
}

Ref<Play> Play::Start(std::unique_ptr<Play> play) {
  play->_startFrame = Time::FrameCount();
  return Outermost().emplace_back(std::move(play)).get();
}

std::unique_ptr<Play> Play::Take(Play& play) {
  play._begun = play._ended = false;
  for (auto& one : Outermost())
    if (one.get() == &play) return std::move(one);
  return nullptr;
}

void Play::AdvanceAll() {
  auto& plays = Outermost();
  const size_t count = plays.size();  // those started meanwhile wait for the next frame
  for (size_t i = 0; i < count; ++i) {
    Play* play = plays[i].get();
    if (!play || play->IsRetired()) continue;
    try {
      play->Advance();
    } catch (...) {
      const Object* owner = play->owner;
      log::Error("A tween of {}: {}", owner ? owner->Class().name : "nobody", Describe(std::current_exception()));
      play->End();
    }
  }
  std::erase_if(plays, [](const auto& play) { return !play || play->IsRetired(); });
}

template <class F>
void Play::EachOutermost(F&& visit) {
  const size_t count = Outermost().size();  // not what callbacks start meanwhile: it could go on for ever
  for (size_t i = 0; i < count; ++i)
    if (Play* play = Outermost()[i].get(); play && !play->IsRetired()) visit(*play);
}

void Tween::KillAll(const Object& target, bool complete) {
  Play::EachOutermost([&](Play& play) {
    if (play.target.Get() != &target) return;
    if (complete)
      play.Complete();
    else
      play.End();
  });
}

void Tween::KillAll() {
  Play::EachOutermost([](Play& play) { play.End(); });
}

}  // namespace engine
