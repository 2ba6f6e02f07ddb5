/*
 * Tests values that tell their listeners about changes, and lists that combine several keyed
 * values into one result. A listener notes each event together with what the value reads at that
 * moment, so the order of the events and the time of the assignment are checked together. Further
 * tests cover handlers that change or destroy the value while it is being told, how values are
 * saved, and how the lists merge, order and reset their entries.
 */
#include "core/save/SaveText.h"
#include "core/values/BoolValuesList.h"
#include "core/values/ChangeableValueObject.h"
#include "core/values/NumbersValuesList.h"
#include "core/values/PriorityValuesList.h"
#include "tests/Fixture.h"

using namespace game;

namespace {

/// Notes what reaches it.
class Listener : public Object {
 public:
  // The callbacks hold a reference to the value and read it again on each event, so they must not
  // be called once the value is gone.
  template <class V>
  void Follow(V& value) {
    value.OnOldValueRemovedEvent += {this, [this, &value](const auto& old) { this->Note("old", old, value.Value()); }};
    value.OnValueChangedEvent += {this, [this, &value](const auto& now) { this->Note("new", now, value.Value()); }};
    value.OnConditionRefresh.Add({this, [this] { notes.push_back("refresh"); }});
  }
  template <class T>
  void Note(const char* what, const T& value, const T& read) {
    notes.push_back(fmt::format("{} {} reads {}", what, Shown(value), Shown(read)));
  }
  template <class T>
  static std::string Shown(const T& value) {
    // Objects are shown by their number, so that the notes stay comparable as text.
    if constexpr (std::is_pointer_v<T>)
      return value ? ToText(value->number) : "none";
    else
      return ToText(value);
  }
  // Empties the notes as well, so the next check sees only what came after it.
  std::vector<std::string> Take() { return std::exchange(notes, {}); }

  std::vector<std::string> notes;
};
using Told = std::vector<std::string>;

struct Thing : Object {
  explicit Thing(int n) : number(n) {}
  int number;
};

TEST(ChangeableValueTest, RaisesItsEventsInOrderForEveryChange) {
  Listener listener;
  ChangeableValue<int> value(5);
  listener.Follow(value);
  EXPECT_EQ(value.ToString(), "Value:5 Default:5 Has:False");
  value.SetValue(5);  // not set yet, so even the default is a change
  // Both events come after the assignment: even the one for the old value already reads the new
  // one, as 5 to 6 shows below.
  EXPECT_EQ(listener.Take(), (Told{"old 5 reads 5", "new 5 reads 5", "refresh"}));
  value.SetValue(5);
  EXPECT_EQ(listener.Take(), Told{});
  value.SetValue(6);
  EXPECT_EQ(listener.Take(), (Told{"old 5 reads 6", "new 6 reads 6", "refresh"}));
  // Removing goes back to the default without telling anyone.
  value.RemoveValue();
  EXPECT_EQ(listener.Take(), Told{});
  EXPECT_EQ(value.Value(), 5);
  EXPECT_FALSE(value.HasValue());

  ChangeableValue<float> ratio;
  ratio.SetValue(NAN);
  listener.Follow(ratio);
  ratio.SetValue(NAN);
  ratio.SetValue(0);
  // Throws away the notes up to here; the check below concerns only the step from 0 to -0, which
  // are equal and so no change.
  listener.Take();
  ratio.SetValue(-0.f);
  EXPECT_EQ(listener.Take(), Told{});
}

TEST(ChangeableValueTest, AHandlerThatAssignsRunsTheEarlierOnesAgain) {
  Listener listener;
  ChangeableValue<int> value;
  const auto note = [&](const char* name) {
    return Callback<int>(&listener, [&listener, name](int now) { listener.notes.push_back(name + ToText(now)); });
  };
  value.OnValueChangedEvent += note("a");
  value.OnValueChangedEvent += {&listener, [&](int) { value.SetValue(2); }};
  value.OnValueChangedEvent += note("c");
  value.OnConditionRefresh.Add({&listener, [&] { listener.notes.push_back("refresh"); }});
  value.SetValue(1);
  // The 1 reaches "a", then the second handler assigns 2, and that change runs through all
  // handlers. Its own assignment of 2 is no change and ends the recursion. Back in the outer
  // change "c" is not told the outdated 1, but the refresh still comes, so there are two.
  EXPECT_EQ(listener.notes, (Told{"a1", "a2", "c2", "refresh", "refresh"}));
}

TEST(ChangeableValueTest, AHandlerMayEndTheOwnerOfTheValue) {
  Object owner;
  int told = 0;
  auto value = std::make_unique<ChangeableValue<int>>();
  value->OnValueChangedEvent += Callback<int>(&owner, [&](int next) {
    if (++told; next < 3)
      value->SetValue(next + 1);  // from inside, so that two raises are under way
    else
      value.reset();
  });
  value->OnValueChangedEvent += Callback<int>(&owner, [&](int) { told += 100; });
  value->SetValue(1);
  EXPECT_EQ(told, 3);
}

TEST(ChangeableValueObjectTest, ComparesObjectsNotTheirContent) {
  Listener listener;
  Thing standard(1);
  auto other = std::make_unique<Thing>(2);
  ChangeableValueObject<Thing> value(&standard);
  listener.Follow(value);
  // Null counts as no object, so the default is told and read; being the first assignment, it is
  // still a change.
  value.SetValue(nullptr);
  EXPECT_EQ(listener.Take(), (Told{"old 1 reads 1", "new 1 reads 1", "refresh"}));
  value.SetValue(other.get());
  EXPECT_EQ(listener.Take(), (Told{"old 1 reads 1", "new 2 reads 2", "refresh"}));
  value.SetValue(other.get());
  EXPECT_EQ(listener.Take(), Told{});
  other.reset();
  EXPECT_EQ(value.Value(), &standard) << "an ended object counts as none";

  ChangeableValueObject<std::string> name;
  name.SetValue("Bo");
  listener.Follow(name);
  // A new string with the same content is another object and therefore a change. Passing the held
  // string itself, as below, is not.
  name.SetValue("Bo");
  EXPECT_EQ(listener.Take(), (Told{"old Bo reads Bo", "new Bo reads Bo", "refresh"}));
  name.SetValue(name.Value());
  EXPECT_EQ(listener.Take(), Told{});
}

// VALUE makes the named members known as fields, which the save text goes through.
struct Settings {
  VALUE(Settings, Level, Name)
  ChangeableValue<int32_t> Level{3};
  ChangeableValueObject<std::string> Name;
};

TEST(ChangeableValueTest, IsSavedAsAnObjectWithItsValue) {
  std::vector<const FieldInfo*> fields;
  for (const FieldInfo& field : Settings::StructFields()) fields.push_back(&field);
  Settings settings;
  const std::string text = SaveText::Write(fields, &settings);
  // A value that was never set is written with its default; reading it back counts as setting it.
  EXPECT_EQ(text, R"({"Level":{"Value":3},"Name":{"Value":""}})");
  for (const FieldInfo* field : fields)
    SaveText(R"({"Level":{"Value":7},"Name":{"Value":"Bo"}})").Fill(*field, &settings);
  EXPECT_EQ(settings.Level.Value(), 7);
  EXPECT_TRUE(settings.Level.HasValue());
  EXPECT_EQ(settings.Name.Value(), "Bo");
}

// A list that adds up what is merged, counts its rounds of applying and can run code in the middle
// of one.
class Sums : public ValuesList<int> {
 public:
  using ValuesList::GetKeyByIndex;
  int Default() const override { return -1; }
  int MergeValues(const int& a, const int& b) const override { return a + b; }
  void ApplyChanged() override {
    ++applied;
    // The flag is expected to be up in every round, so both counters should stay equal.
    if (IsChanged.Value()) ++appliedWhileChanged;
    if (inApply) inApply();
  }
  bool IsApplying() const { return IsChanged.Value(); }
  int applied = 0, appliedWhileChanged = 0;
  std::function<void()> inApply;
};

TEST(ValuesListTest, KeepsTheOrderOfItsKeys) {
  Sums list;
  EXPECT_EQ(list.GetValue("x"), -1);
  list.SetValue("a", 1);
  list.SetValue("b", 2);
  list.SetValue("c", 3);
  list.RemoveValue("a");
  EXPECT_EQ(list.Values(), (std::vector{2, 3}));
  // An index past the end gives an empty key, so the third part adds nothing.
  EXPECT_EQ(list.GetKeyByIndex(0) + list.GetKeyByIndex(1) + list.GetKeyByIndex(2), "bc");
  list.SetValue("a", 4);
  list.SetValue("b", 5);
  // A key that was removed comes back at the end, while one that is set again keeps its place.
  EXPECT_EQ(list.ToString(), "b:5\nc:3\na:4\n");
  // Three keys are held, but "a" was added twice, which makes four.
  EXPECT_EQ(list.UniqueCount(), 4);
  list.AddValue("c", 10);
  EXPECT_EQ(list.GetValue("c"), 13);
}

TEST(ValuesListTest, EveryChangeIsAppliedAndToldOnce) {
  Listener listener;
  Sums list;
  int told = 0;
  list.OnValueRefreshed.Add(&listener, [&] {
    ++told;
    EXPECT_FALSE(list.IsApplying());
  });
  list.SetValue("a", 1);
  list.SetValue("a", 1);
  list.RemoveValue("a");
  list.RemoveValue("a");
  list.Clear();
  // Five calls make only four rounds, so one of them counts as no change. Listeners are told after
  // the round, when the flag is down again.
  EXPECT_EQ(std::tuple(list.applied, list.appliedWhileChanged, told), std::tuple(4, 4, 4));

  // Setting a value from inside a round starts no further round; otherwise this would call itself
  // without end.
  list.inApply = [&] { list.SetValue("from inside", list.applied); };
  list.SetValue("b", 1);
  EXPECT_EQ(std::tuple(list.applied, told), std::tuple(5, 5));
  list.inApply = [] { throw std::runtime_error("broken"); };
  // The error reaches the caller and nobody is told. The flag must not stay up, or the change
  // after it would be taken for one from inside.
  EXPECT_ANY_THROW(list.SetValue("b", 2));
  list.inApply = nullptr;
  list.SetValue("b", 3);
  EXPECT_EQ(told, 6) << "an error in one change does not stop the later ones";
}

TEST(ValuesListTest, NumbersHaveASumAndAProduct) {
  FloatValuesList factors({{"default", 1.f}, {"pause", 0.f}});
  EXPECT_EQ(std::pair(factors.Sum(), factors.Multiplication()), std::pair(1.f, 0.f));
  factors.RemoveValue("pause");
  EXPECT_EQ(std::pair(factors.Sum(), factors.Multiplication()), std::pair(1.f, 1.f));
  factors.Clear();
  // An empty list gives 0 for both, also for the product, where one might expect 1.
  EXPECT_EQ(std::pair(factors.Sum(), factors.Multiplication()), std::pair(0.f, 0.f));

  IntValuesList counts({{"a", INT32_MAX}, {"b", 2}});
  // Whole numbers wrap around: the largest int plus 2 is the smallest plus 1, and doubled it is
  // -2.
  EXPECT_EQ(std::pair(counts.Sum(), counts.Multiplication()), std::pair(INT32_MIN + 1, -2));

  const glm::quat a = FromAngles({90, 0, 0}), b = FromAngles({0, 90, 0});
  QuaternionValuesList turns;
  // Before the first value the sum is all zeros; after values were cleared it is the identity. The
  // first argument of glm::quat is w.
  EXPECT_EQ(turns.Sum(), glm::quat(0, 0, 0, 0));
  turns.SetValue("a", a);
  turns.SetValue("b", b);
  // Turns are multiplied in the order of their keys, which matters because the product of
  // rotations depends on it.
  EXPECT_EQ(turns.Sum(), a * b);
  EXPECT_EQ(turns.Multiplication(), a * b);
  turns.Clear();
  EXPECT_EQ(turns.Sum(), glm::quat(1, 0, 0, 0));

  ColorsValueList colors;
  colors.AddValue("hat", {0, 0, 1});
  colors.AddValue("hat", {1, 0, 0});
  // Colors under one key are merged to their average.
  EXPECT_EQ(colors.GetValue("hat"), Color(0.5f, 0, 0.5f));
}

TEST(ValuesListTest, FlagsNameTheKeyThatFailed) {
  using Flags = std::vector<std::pair<const char*, bool>>;
  // The first flag that is false gives its key. An "or" list stops at the first true one, so a
  // false "A" is named before a true "B", but not behind it.
  const std::tuple<bool, Flags, bool, const char*> cases[] = {
      // all or any, flags, result, fail key
      {true, {}, true, ""},
      {true, {{"A", true}, {"B", false}, {"C", false}}, false, "B"},
      {true, {{"A", true}, {"B", false}, {"C", false}, {"B", true}}, false, "C"},
      {true, {{"", false}, {"B", false}}, false, "B"},
      {false, {}, false, ""},
      {false, {{"A", false}, {"B", true}}, true, "A"},
      {false, {{"B", true}, {"A", false}}, true, ""},
  };
  for (const auto& [all, flags, result, failKey] : cases) {
    AndBoolValuesList every;
    OrBoolValuesList any;
    BoolValuesList& list = all ? static_cast<BoolValuesList&>(every) : any;
    for (const auto& [key, value] : flags) list.SetValue(key, value);
    EXPECT_EQ(list.Result(), result);
    EXPECT_EQ(list.FailKey(), failKey);
    list.Clear();
    // An emptied "and" list is true and an emptied "or" list is false.
    EXPECT_EQ(list.Result(), all);
    EXPECT_EQ(list.FailKey(), failKey) << "stays after the list is emptied";
  }
}

TEST(PriorityValuesListTest, TheHighestCounts) {
  PriorityValuesList<std::string> list;
  Object owner;
  int refreshes = 0;
  list.OnValueRefreshed.Add(&owner, [&] { ++refreshes; });
  list.SetValue(5, "a");
  list.SetValue(10, "b");
  list.SetValue(-1, "c");
  EXPECT_EQ(list.MustPriorityValue(), "b");
  list.SetValue(10, "d");
  // The second value for 10 replaced "b". The best come first here, while ToString keeps the order
  // of arrival, in which "d" has the place of "b".
  EXPECT_EQ(list.ResultPriorityValue(2), (std::vector<std::string>{"d", "a"}));
  EXPECT_EQ(list.ToString(), "a,d,c") << "as they came";
  list.RemoveValue(5);
  list.RemoveValue(7);
  EXPECT_EQ(list.GetValue(-1), "c");
  EXPECT_EQ(list.GetValue(5), "");
  // Four values set and one removed; priority 7 was not there, so its removal is not told.
  EXPECT_EQ(refreshes, 5);
  EXPECT_EQ(list.UniqueCount(), 3);
}

}  // namespace
