/*
 * Runs each frame as a fixed sequence of input, clocks, physics steps, component callbacks, tasks,
 * module work and freeing. Components enter one list per class and callback through Join; Leave
 * only punches a hole, and EndFrame closes the holes once no list is being walked. Modules hang
 * their work on phases with On. Exceptions from callbacks and phase work are logged where they are
 * caught, so the rest of the frame goes on. Objects to be destroyed or freed are collected until
 * EndFrame.
 */
#include "engine/loop/Frame.h"

#include "engine/loop/LongFrames.h"
#include "engine/loop/Outside.h"
#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Log.h"

namespace engine {
namespace {

struct ClassList {
  const ClassInfo* info;
  // The ClassInfo keeps a bare pointer to this list. Sorting moves only the owner, so that pointer
  // stays valid.
  std::unique_ptr<CallList> list;
};

struct Work {
  int order;
  std::function<void()> run;
};

struct DelayedEnd {
  Ref<Object> object;
  double due;
};

struct State {
  std::array<std::vector<ClassList>, kFrameCalls> lists;     // by order, then name
  // Kept apart because Join may be called while Call walks `lists`, and adding there would break
  // that loop.
  std::array<std::vector<ClassList>, kFrameCalls> newLists;  // of classes that first ran since the last call
  std::array<std::vector<Work>, size_t(Phase::End) + 1> work;
  std::vector<Ref<Component>> starting;
  std::vector<DelayedEnd> ending;
  // EndFrame swaps this out before clearing it, since a destructor may bury further objects
  // meanwhile.
  std::vector<std::unique_ptr<Object>> buried;
  bool paused = false;
};

State& The() {
  static State& state = *new State;
  return state;
}

constexpr std::string_view kCallNames[] = {"OnPhysicsStep", "OnFrame", "OnLateFrame"};
constexpr std::string_view kPhaseNames[] = {"input", "physics", "tweens", "animators", "layout", LongFrames::kDrawing,
                                            "end"};

void Report(std::string_view where, const Component* component) {
  const std::string name =
      component ? fmt::format("{} of \"{}\"", component->Class().name, component->Owner().PathName()) : "";
  log::Error("{} {}: {}", where, name, Describe(std::current_exception()));
}

}  // namespace

void Frame::On(Phase phase, std::function<void()> work, int order) {
  auto& list = The().work[size_t(phase)];
  // Stops at the first greater order, so work of equal order runs as it was added: a new 0 among
  // 0, 0, 5 becomes the third.
  const auto after = std::find_if(list.begin(), list.end(), [&](const Work& other) { return other.order > order; });
  list.insert(after, {order, std::move(work)});
}

void Frame::Join(Component& component) {
  const ClassInfo& info = component.Class();
  if (info.hasFirstFrame && !component._started) The().starting.push_back(&component);
  for (size_t call = 0; call < kFrameCalls; ++call) {
    if (!info.run[call]) continue;
    if (!info.lists[call]) {
      auto list = std::make_unique<CallList>();
      info.lists[call] = list.get();
      The().newLists[call].push_back({&info, std::move(list)});
    }
    info.lists[call]->components.push_back(&component);
    // The index plus one, so that 0 can mean "not in this list". The first component gets 1.
    component._places[call] = uint32_t(info.lists[call]->components.size());
  }
}

void Frame::Leave(Component& component) {
  const ClassInfo& info = component.Class();
  for (size_t call = 0; call < kFrameCalls; ++call) {
    if (!component._places[call]) continue;
    // Erasing would shift the places of all behind it, perhaps in the middle of a walk by Call.
    info.lists[call]->components[component._places[call] - 1] = nullptr;
    ++info.lists[call]->holes;
    component._places[call] = 0;
  }
}

void Frame::Call(FrameCall call) {
  State& state = The();
  auto& lists = state.lists[size_t(call)];
  if (auto& fresh = state.newLists[size_t(call)]; !fresh.empty()) {
    for (ClassList& one : fresh) lists.push_back(std::move(one));
    fresh.clear();
    // Sorting by order and name makes the sequence independent of which class happened to join
    // first.
    std::sort(lists.begin(), lists.end(), [](const ClassList& a, const ClassList& b) {
      return std::tie(a.info->order, a.info->name) < std::tie(b.info->order, b.info->name);
    });
  }
  for (const ClassList& one : lists) {
    const LongFrames::Watch watch(kCallNames[size_t(call)], one.info->name);
    const size_t end = one.list->components.size();  // who joins meanwhile runs from the next time on
    for (size_t at = 0; at < end; ++at) {
      // Caught inside the loop, so that the places after the one that threw still get their turn.
      // The component may have left by then; its place is null, which Report accepts.
      try {
        one.info->run[size_t(call)](*one.list, end, at);
      } catch (...) {
        Report(kCallNames[size_t(call)], one.list->components[at]);
      }
    }
  }
}

void Frame::RunFirstFrames() {
  // By index: a first frame may wake others.
  auto& starting = The().starting;
  for (size_t i = 0; i < starting.size(); ++i) {
    Component* component = starting[i];
    // One that is not running is dropped here. Join lists it again later, as it has not started
    // yet.
    if (!component || !component->_running || component->_started) continue;
    // Set before the call, so a first frame that throws is not tried again.
    component->_started = true;
    const LongFrames::Watch watch("OnFirstFrame", component->Class().name);
    try {
      component->OnFirstFrame();
    } catch (...) {
      Report("OnFirstFrame", starting[i]);
    }
  }
  starting.clear();
}

void Frame::RunPhase(Phase phase) {
  const LongFrames::Watch watch(kPhaseNames[size_t(phase)]);
  for (const Work& work : The().work[size_t(phase)]) {
    try {
      work.run();
    } catch (...) {
      Report("A module of the engine", nullptr);
    }
  }
}

void Frame::RunPhysics() {
  // Catches up with scaled time, in none, one or several steps. With physics time 0.04 and a step
  // of 0.02, a scaled time of 0.05 runs nothing and 0.06 runs a step; the tiny addition keeps
  // rounding from putting that step off.
  while (Time::PhysicsTime() + double(Time::PhysicsStep()) <= Time::Scaled() + 1e-9 && Time::Scale() > 0) {
    RunFirstFrames();
    Call(FrameCall::PhysicsStep);
    RunPhase(Phase::Simulate);
    Time::AdvancePhysics();
  }
}

void Frame::Run(double seconds) {
  RunPhase(Phase::Input);
  // Asked after the input phase, so a pause set there already stops this frame.
  if (The().paused) return PassPaused(seconds);
  Time::Advance(seconds, false);
  {
    const LongFrames::Watch watch("scenes");
    Scenes::Advance();
  }
  RunPhysics();
  // Needed again here, since a frame may hold no physics step at all.
  RunFirstFrames();
  Call(FrameCall::Frame);
  {
    const LongFrames::Watch watch("tasks");
    Outside::Advance();
    Tasks::Advance();
  }
  RunPhase(Phase::Tweens);
  RunPhase(Phase::Animators);
  // Whoever joined during OnFrame or in a task gets its first frame before its first OnLateFrame.
  RunFirstFrames();
  Call(FrameCall::LateFrame);
  RunPhase(Phase::Layout);
  RunPhase(Phase::Draw);
  Tasks::AdvanceEndOfFrame();
  RunPhase(Phase::End);
  EndFrame();
}

void Frame::DestroyLater(Object& object, float seconds) {
  // A due time of 0 has always passed, so the object goes at the end of this frame. With 2 seconds
  // at scaled time 10 it is due at 12.
  The().ending.push_back({&object, seconds > 0 ? Time::Scaled() + double(seconds) : 0});
}

void Frame::Bury(std::unique_ptr<Object> object) { The().buried.push_back(std::move(object)); }

void Frame::EndFrame() {
  const LongFrames::Watch watch("freeing");
  State& state = The();
  // By index, because destroying may add entries. The reference is emptied before DestroyNow, and
  // the empty entries are erased afterwards.
  for (size_t i = 0; i < state.ending.size(); ++i)
    if (state.ending[i].due <= Time::Scaled())
      if (Object* object = std::exchange(state.ending[i].object, nullptr)) DestroyNow(*object);
  std::erase_if(state.ending, [](const DelayedEnd& one) { return !one.object; });

  for (auto& lists : state.lists)
    for (ClassList& one : lists) {
      if (!one.list->holes) continue;
      const size_t call = size_t(&lists - state.lists.data());
      // Closing the holes shifts the components, so their places are numbered anew. This must not
      // happen while Call is walking a list.
      std::erase(one.list->components, nullptr);
      for (size_t i = 0; i < one.list->components.size(); ++i) one.list->components[i]->_places[call] = uint32_t(i + 1);
      one.list->holes = 0;
    }
  Scenes::ThinOut();
  // Freeing may bury more: an owned object can own others.
  while (!state.buried.empty()) std::exchange(state.buried, {}).clear();
}

namespace {

template <class F>
void TellAll(std::string_view what, F&& tell) {
  for (Component* component : Scenes::FindAll<Component>()) {
    // Checked for each one just before its call, as an earlier callback may have retired or
    // stopped it.
    if (component->IsRetired() || !component->IsRunning()) continue;
    try {
      tell(*component);
    } catch (...) {
      Report(what, component);
    }
  }
}

}  // namespace

void Frame::SetPaused(bool paused) {
  // Setting the same value again tells nobody. The new value already holds while OnPause runs.
  if (std::exchange(The().paused, paused) == paused) return;
  TellAll("OnPause", [&](Component& component) { component.OnPause(paused); });
}
bool Frame::IsPaused() { return The().paused; }
void Frame::PassPaused(double seconds) {
  Time::Advance(seconds, true);
  Outside::AdvancePaused();
}
void Frame::SetFocus(bool focused) {
  TellAll("OnFocus", [&](Component& component) { component.OnFocus(focused); });
}
void Frame::Quit() {
  TellAll("OnQuit", [](Component& component) { component.OnQuit(); });
}

void Frame::Start(bool fixed, int64_t utcMicroseconds) {
  Time::Reset(fixed, utcMicroseconds);
  // After the reset, since the seed comes from the clock that the reset has just set.
  Random::Seed(uint64_t(Time::UtcMicroseconds()));
}

void Frame::Clear() {
  Tasks::Clear();
  Scenes::Clear();
  The().starting.clear();
  The().ending.clear();
  // Set directly, so no component hears of it through OnPause.
  The().paused = false;
  // Frees at once what ending the scenes has buried.
  EndFrame();
}

}  // namespace engine
