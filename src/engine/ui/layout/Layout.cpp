#include "engine/ui/layout/Layout.h"

#include "engine/loop/Task.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Log.h"
#include "engine/ui/RectTransform.h"

namespace engine {
namespace {

// A rebuild may ask for others; those that still wait after so many rounds go on in the next frame.
constexpr int kRounds = 8;

struct State {
  std::vector<Ref<RectTransform>> marked, rebuilt;
  std::vector<Ref<IRebuildable>> joined, taking;
  Event<> willRender;
  RectTransform* current = nullptr;
  int depth = 0;
};

State& The() {
  static State& state = *new State;
  return state;
}

template <class T>
bool HasRunning(const SceneObject& object) {
  return object.EachRunning<T>([](T&) {});
}

// What has no part in the layout ends the walk: groups further down are roots of their own.
void Measure(const SceneObject& object, void (ILayoutElement::*measure)()) {
  if (!object.IsActive() || !RectOf(object)) return;
  if (object.ChildCount() > 0 && HasRunning<ILayoutElement>(object))
    object.EachChild([&](SceneObject& child) { Measure(child, measure); });
  object.EachRunning<ILayoutElement>([&](ILayoutElement& element) { (element.*measure)(); });
}

void Control(const SceneObject& object, void (ILayoutController::*control)()) {
  if (!object.IsActive() || !RectOf(object)) return;
  bool hasOthers = false;
  // The own size first: it decides what the children get.
  const bool any = object.EachRunning<ILayoutController>([&](ILayoutController& one) {
    if (one.IsSelfController())
      (one.*control)();
    else
      hasOthers = true;
  });
  if (!any) return;
  if (hasOthers)
    object.EachRunning<ILayoutController>([&](ILayoutController& one) {
      if (!one.IsSelfController()) (one.*control)();
    });
  object.EachChild([&](SceneObject& child) { Control(child, control); });
}

int DepthOf(const RectTransform& rect) {
  int depth = 0;
  for (const SceneObject* object = &rect.Owner(); object; object = object->Parent()) ++depth;
  return depth;
}

template <class F>
void Guarded(const char* what, F&& work) {
  try {
    work();
  } catch (...) {
    log::Error("{}: {}", what, Describe(std::current_exception()));
  }
}

void RebuildMarked() {
  State& state = The();
  for (int round = 0; round < kRounds && !(state.marked.empty() && state.joined.empty()); ++round) {
    state.taking.swap(state.joined);
    const auto tell = [&](RebuildStage stage) {
      for (const Ref<IRebuildable>& one : state.taking)
        if (one) Guarded("A rebuild", [&] { one->Rebuild(stage); });
    };
    tell(RebuildStage::BeforeLayout);
    tell(RebuildStage::Layout);
    state.rebuilt.swap(state.marked);
    std::sort(state.rebuilt.begin(), state.rebuilt.end(), [](const auto& a, const auto& b) {
      const int first = a ? DepthOf(*a) : 0, second = b ? DepthOf(*b) : 0;  // parents first
      return std::pair(first, a.Slot()) < std::pair(second, b.Slot());
    });
    for (size_t i = 0; i < state.rebuilt.size(); ++i)
      if (RectTransform* rect = state.rebuilt[i]; rect && (i == 0 || rect != state.rebuilt[i - 1].Get()))
        Guarded("A layout", [&] { Layout::RebuildNow(*rect); });
    state.rebuilt.clear();
    tell(RebuildStage::AfterLayout);
    state.taking.clear();
  }
}

/// The word of the highest priority that has something to say, and among equal ones the largest.
struct Answer {
  float value = 0;
  int priority = std::numeric_limits<int>::min();
  void Hear(float other, int otherPriority) {
    if (other < 0 || otherPriority < priority) return;
    value = otherPriority > priority ? other : std::max(value, other);
    priority = otherPriority;
  }
};

}  // namespace

void Layout::MarkForRebuild(RectTransform& rect) {
  RectTransform* root = &rect;
  for (RectTransform* parent = rect.ParentRect(); parent && HasRunning<ILayoutGroup>(parent->Owner());
       parent = parent->ParentRect())
    root = parent;
  if (root == &rect && !HasRunning<ILayoutController>(rect.Owner())) return;
  State& state = The();
  // Whoever is being rebuilt changes its own size; that is no news.
  if (root == state.current || (!state.marked.empty() && state.marked.back() == root)) return;
  state.marked.push_back(root);
}

void Layout::RebuildNow(RectTransform& rect) {
  State& state = The();
  RectTransform* outer = std::exchange(state.current, &rect);
  ++state.depth;
  const auto end = [&] {
    --state.depth;
    state.current = outer;
  };
  try {
    Measure(rect.Owner(), &ILayoutElement::MeasureHorizontal);
    Control(rect.Owner(), &ILayoutController::SetLayoutHorizontal);
    Measure(rect.Owner(), &ILayoutElement::MeasureVertical);
    Control(rect.Owner(), &ILayoutController::SetLayoutVertical);
  } catch (...) {
    end();
    throw;
  }
  end();
}

void Layout::Join(IRebuildable& element) {
  State& state = The();
  Leave(element);
  state.joined.emplace_back(&element);
}

void Layout::Leave(IRebuildable& element) {
  for (auto* list : {&The().joined, &The().taking})
    for (Ref<IRebuildable>& one : *list)
      if (one == &element) one = nullptr;
}

bool Layout::IsRebuilding() { return The().depth > 0; }

Event<>& Layout::CanvasesWillRender() { return The().willRender; }

void Layout::UpdateCanvases() {
  RebuildMarked();
  Guarded("Before the canvases are drawn", [] { The().willRender(); });
  RebuildMarked();  // what the listeners resized is shown in this frame, too
}

Layout::Wish Layout::WishOf(const RectTransform& rect, int axis) {
  Answer min, preferred, flexible;
  rect.Owner().EachRunning<ILayoutElement>([&](const ILayoutElement& one) {
    const int priority = one.LayoutPriority();
    min.Hear(axis == 0 ? one.MinWidth() : one.MinHeight(), priority);
    preferred.Hear(axis == 0 ? one.PreferredWidth() : one.PreferredHeight(), priority);
    flexible.Hear(axis == 0 ? one.FlexibleWidth() : one.FlexibleHeight(), priority);
  });
  return {min.value, std::max(min.value, preferred.value), flexible.value};
}

}  // namespace engine
