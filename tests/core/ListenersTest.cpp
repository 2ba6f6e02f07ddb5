/*
 * Checks that an extension hears its host's events just between Initialize and Dispose, over
 * repeated rounds. The ear subscribes through _heard when it is initialized, and each ring of the
 * test fires one event and changes one value. What was heard is taken out after every ring, so
 * rounds do not mix.
 */
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/values/ChangeableValue.h"
#include "tests/Fixture.h"

using namespace game;

namespace {

struct Bell : Object {
  Event<int> OnRung;
  ChangeableValue<int> Tone;
};

/// Hears the bell while the host wants it to, and takes nothing away itself.
class Ear : public HostExt<Bell> {
 public:
  std::string heard;
  bool isOnce = false;

 protected:
  void InitializeImpl() override {
    _heard.Hear(Host()->OnRung, this, &Ear::Ring);
    _heard.Hear(Host()->Tone.OnValueChangedEvent, this, &Ear::Change);
    Host()->Tone.OnConditionRefresh.Add(_heard.Listener(this, &Ear::Change));
  }

 private:
  void Ring(int times) {
    heard += ToText(times);
    if (isOnce) _heard.End();
  }
  void Change() { heard += "~"; }
};

}  // namespace

TEST(ListenersTest, AnExtensionHearsFromItsStartToItsEnd) {
  Bell bell;
  Ear ear;
  const auto ring = [&](int times) {
    bell.OnRung(times);
    bell.Tone.SetValue(times);
    return std::exchange(ear.heard, "");
  };
  ExtController<Ear> ears(&bell);
  ears.AddExt(ear);
  ears.Create();
  EXPECT_EQ(ring(1), "");
  for (int time = 0; time < 2; ++time) {
    ears.Initialize();
    // One "~" comes from the changed value and the other from the condition refresh, both caused
    // by a single SetValue.
    EXPECT_EQ(ring(2 + time), ToText(2 + time) + "~~");
    ears.Dispose();
    EXPECT_EQ(ring(5 + time), "");
  }
  EXPECT_TRUE(bell.OnRung.IsEmpty());
  ear.isOnce = true;  // it may end in the midst of what it hears
  ears.Initialize();
  // Ring ends the subscriptions itself, so the value change that follows leaves no "~".
  EXPECT_EQ(ring(7), "7");
}
