/*
 * Measures how much processor time each frame costs the thread that runs it, splits it among named
 * causes and keeps the costly frames for a text report. Watches nest: each hands its whole time to
 * the one around it, so that a cause counts only its own work. EndFrame takes off what is usual,
 * compares the rest with the limit given to Begin and starts the next frame's count. Before Begin,
 * watches and EndFrame do nothing.
 */
#include "engine/loop/LongFrames.h"

#include <unistd.h>

#include <ctime>
#include <fstream>

namespace engine {
namespace {

constexpr double kWorthNaming = 0.0002;
constexpr size_t kCauses = 5, kShown = 40;
constexpr int kEnoughPictures = 4;
constexpr double kDrawingIsForgotten = 0.98;  // a frame: not each one is drawn

struct Cause {
  // Only a view, kept until the report, so the text must live that long; `which` is copied.
  std::string_view what;
  std::string which{};
  double seconds = 0;
  int times = 0;
  double longest = 0;
};

struct LongFrame {
  double seconds = 0;
  std::string moment;
  std::vector<Cause> causes;
};

struct Pictures {
  std::string moment;
  double seconds = 0;
  int count = 0;
  size_t memory = 0;  // in MB, at the last one
};

struct State {
  double least = 0;
  double begin = 0;
  double usualDrawing = 0;
  LongFrames::Watch* innermost = nullptr;
  std::vector<Cause> causes;  // of the frame that runs
  std::vector<LongFrame> frames;
  std::vector<Pictures> pictures;
};

State& The() {
  static State& state = *new State;
  return state;
}

/// Only the main thread's, so that a busy machine changes little.
double WorkedSeconds() {
  // The clock belongs to the calling thread and stands still while it sleeps, so Begin, the
  // watches and EndFrame must share one thread.
  timespec time{};
  ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

size_t UsedMegabytes() {
  size_t all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  // The file counts in pages. If it cannot be read, the result is 0.
  return resident * size_t(::sysconf(_SC_PAGESIZE)) / 1'000'000;
}

std::string Describe(const Cause& cause) {
  // Three runs of "tasks", 0.0123 seconds in all and the longest in Door, give "tasks 12.3 (3
  // times, Door)".
  std::string text = fmt::format("{} {:.1f}", cause.what, cause.seconds * 1000);
  if (cause.times > 1) return text + fmt::format(" ({} times, {})", cause.times, cause.which);
  return cause.which.empty() ? text : text + fmt::format(" ({})", cause.which);
}

}  // namespace

void LongFrames::Begin(double seconds) {
  _isOn = true;
  The().least = seconds;
  The().begin = WorkedSeconds();
}

void LongFrames::Watch::Start(std::string_view what, std::string_view which) {
  _isStarted = true;
  _what = what;
  _which = which;
  _outer = std::exchange(The().innermost, this);
  _begin = WorkedSeconds();
}

void LongFrames::Watch::Stop() {
  const double all = WorkedSeconds() - _begin;
  State& state = The();
  state.innermost = _outer;
  // Passes on the whole time, inner watches included. If a watch takes 5 ms and one inside it 3,
  // the outer one counts 2.
  if (_outer) _outer->_inner += all;
  const double own = all - _inner;
  // The name of the longest stands for all of a kind.
  const auto same = std::ranges::find(state.causes, _what, &Cause::what);
  Cause& cause = same == state.causes.end() ? state.causes.emplace_back(Cause{_what}) : *same;
  if (own > cause.longest && !_which.empty()) {
    cause.longest = own;
    cause.which = _which;
  }
  cause.seconds += own;
  ++cause.times;
}

void LongFrames::EndFrame(std::string_view moment) {
  if (!_isOn) return;
  State& state = The();
  const double now = WorkedSeconds();
  // Runs from the last EndFrame or from Begin, so work outside of any watch counts too.
  double seconds = now - std::exchange(state.begin, now);
  for (Cause& cause : state.causes) {
    double usual = cause.what == kElsewhere ? cause.seconds : 0;
    if (cause.what == kDrawing) {
      // With 10 ms as usual, a drawing of 4 vanishes entirely and the usual sinks to 9.8; one of
      // 15 leaves 5 and raises the usual to 15.
      usual = std::min(cause.seconds, state.usualDrawing);
      state.usualDrawing = std::max(cause.seconds, state.usualDrawing * kDrawingIsForgotten);
    }
    cause.seconds -= usual;
    seconds -= usual;
  }
  if (seconds >= state.least) {
    std::ranges::sort(state.causes, std::ranges::greater(), &Cause::seconds);
    // Sorted just before, so the cut drops the smallest causes.
    state.causes.resize(std::min(state.causes.size(), kCauses));
    state.frames.push_back({seconds, std::string(moment), state.causes});
  }
  state.causes.clear();
}

void LongFrames::AddPicture(std::string_view moment, double seconds) {
  auto& pictures = The().pictures;
  // Only neighbours are joined: a moment that comes back later gets an entry of its own.
  if (pictures.empty() || pictures.back().moment != moment) pictures.push_back({.moment = std::string(moment)});
  pictures.back().seconds += seconds;
  ++pictures.back().count;
  pictures.back().memory = UsedMegabytes();
}

std::string LongFrames::Report() {
  auto& frames = The().frames;
  std::ranges::sort(frames, std::ranges::greater(), &LongFrame::seconds);
  std::string text =
      fmt::format("Frames that took the game longer than {} ms: {}\n", The().least * 1000, frames.size());
  // The heading gives the number of all frames kept, even when fewer are listed.
  for (const LongFrame& frame : std::span(frames).first(std::min(frames.size(), kShown))) {
    text += fmt::format("{:6.1f}  {:<34}", frame.seconds * 1000, frame.moment);
    for (const Cause& cause : frame.causes)
      if (cause.seconds >= kWorthNaming) text += "  " + Describe(cause);
    text += "\n";
  }
  text += "What a picture takes of all processors, in ms; the game's memory, in MB\n";
  for (const Pictures& some : The().pictures)
    if (some.count >= kEnoughPictures)
      text += fmt::format("{:6.1f} {:4}  {}\n", some.seconds / some.count * 1000, some.memory, some.moment);
  return text;
}

}  // namespace engine
