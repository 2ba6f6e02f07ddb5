/*
 * Checks how the two kinds of listener lists behave when they are changed, raised again or
 * destroyed while they are being raised. Listeners append their letter to a shared string, so the
 * order of calls can be read from it, and then run a closure that makes the change. Event calls
 * those that were there when the raise began, while ActionsContainer follows its list as it
 * stands.
 */
#include "core/events/ActionsContainer.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

/// Adds its letter when it is called, and then does what it was told.
class Listener : public Object {
 public:
  Listener(char name, std::string& calls) : _name(name), _calls(calls) {}
  void Call() {
    _calls += _name;
    if (then) then();
  }
  std::function<void()> then;

 private:
  char _name;
  std::string& _calls;
};

TEST(EventTest, ChangesDuringARaise) {
  // The changes are made by "a", the first to be called, so they concern listeners that are still
  // waiting.
  enum Change { kNothing, kRemoveSelf, kRemoveNext, kEndNext, kAppend, kNested };
  const struct {
    Change change;
    const char* snapshot;
    const char* live;
  } cases[] = {
      {kNothing, "abc", "abc"}, {kRemoveSelf, "abc", "abc"}, {kRemoveNext, "abc", "ac"},
      {kEndNext, "ac", "ac"},   {kAppend, "abc", "abcd"},    {kNested, "aabcbc", "aabc"},
  };
  for (const auto& [change, snapshot, live] : cases) {
    SCOPED_TRACE(change);
    // The raise comes in as a closure because the two kinds are raised by different calls.
    const auto run = [&](auto& event, auto raise) {
      std::string calls;
      auto a = std::make_unique<Listener>('a', calls), b = std::make_unique<Listener>('b', calls);
      auto c = std::make_unique<Listener>('c', calls), d = std::make_unique<Listener>('d', calls);
      for (auto* one : {&a, &b, &c}) event.Add(Callback<>(one->get(), &Listener::Call));
      a->then = [&, done = false]() mutable {
        // Acts on the first call alone; otherwise the nested raise would go on without end.
        if (std::exchange(done, true)) return;
        if (change == kRemoveSelf) event.Remove(Callback<>(a.get(), &Listener::Call));
        if (change == kRemoveNext) event.Remove(Callback<>(b.get(), &Listener::Call));
        if (change == kEndNext) b.reset();
        if (change == kAppend) event.Add(Callback<>(d.get(), &Listener::Call));
        if (change == kNested) raise();
      };
      raise();
      return calls;
    };
    Event<> event;
    EXPECT_EQ(run(event, [&] { event(); }), snapshot);
    game::ActionsContainer<> container;
    EXPECT_EQ(run(container, [&] { container.Invoke(); }), live);
  }
}

TEST(EventTest, ListenersGoWithTheirOwners) {
  std::string calls;
  game::ActionsContainer<int> container;
  for (int i = 0; i < 3; ++i) {
    Listener passing('p', calls);
    container += Callback<>(&passing, &Listener::Call);
  }
  // Each listener dies at the end of its round. Adding clears out the dead, so just the last one
  // is still counted, and it is not called.
  EXPECT_EQ(container.Count(), 1u);
  container.Invoke(1);
  EXPECT_EQ(calls, "");
}

TEST(EventTest, AListenerMayEndTheEvent) {
  std::string calls;
  Listener a('a', calls), b('b', calls);
  auto event = std::make_unique<Event<>>();
  event->Add(&a, &Listener::Call);
  event->Add(&b, &Listener::Call);
  // The event is gone before "b" has had its turn, yet the raise that is under way still reaches
  // it.
  a.then = [&] { event.reset(); };
  (*event)();
  EXPECT_EQ(calls, "ab");
}

TEST(EventTest, RemovingTakesTheLatestOfEqualListeners) {
  std::string calls;
  Listener a('a', calls);
  Event<> event;
  event.Add(&a, &Listener::Call);
  event.Add(&a, &Listener::Call);
  const auto closure = event.Add(&a, [&calls] { calls += '-'; });
  // Takes away one of the two equal entries, not both.
  event.Remove(&a, &Listener::Call);
  event.Remove(closure);
  // Removing what is already gone does nothing, and the remaining entry stays.
  event.Remove(closure);
  event();
  EXPECT_EQ(calls, "a");
}

}  // namespace
