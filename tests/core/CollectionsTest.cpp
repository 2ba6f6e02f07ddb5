/*
 * Checks the containers and small helpers of the core: ranges, weighted draws, lists,
 * dictionaries, state tables, and the copying, sorting and creating of objects by type. The tests
 * work mainly on local values, while the weighted pool takes its entries from a JSON asset and so
 * runs in the content fixture. Expected values settle the edges, such as an empty list, an
 * inverted range, a duplicate key or an index past the end. Where chance is involved, draws are
 * repeated until a miss is next to impossible, or the tolerance is wide.
 */
#include "core/collections/CustomList.h"
#include "core/collections/ListUtills.h"
#include "core/collections/Pair.h"
#include "core/collections/SafeDictionary.h"
#include "core/collections/StateContainers.h"
#include "core/utils/MinMax.h"
#include "core/utils/RandomData.h"
#include "core/utils/SystemUtils.h"
#include "tests/Fixture.h"
#include "ui/switchables/SwitchableUiElementBase.h"

#include <set>

using namespace game;

namespace {

// Notes each call, repeats included, so that a test can check the order of switching as well as
// the final state.
struct Switchable : SwitchableUiElementBase {
  void SetActivity(bool isActive) override { states.push_back(isActive); }
  std::vector<bool> states;
};

TEST(MinMaxTest, ClampsMeasuresAndMapsRatios) {
  const MinMaxFloat range{0, 10};
  EXPECT_EQ(std::tuple(range.Clamp(-2), range.Clamp(13), range.Clamp(5)), std::tuple(0, 10, 5));
  EXPECT_EQ(std::tuple(range.Distance(-2), range.Distance(13), range.Distance(5)), std::tuple(2, 3, 0));
  EXPECT_TRUE(range.IsInside(10));
  EXPECT_FALSE(range.IsOutside(10));
  // A ratio is not clamped: 1.5 of the span 0 to 10 gives 15, beyond the upper end.
  EXPECT_EQ(range.ValueByRatio(1.5f), 15);
  // A span of 0.0005 already counts as empty, so the fallback 0.5 comes back in place of a
  // division by almost nothing.
  EXPECT_EQ((MinMaxFloat{1, 1.0005f}.RatioByValue(1, 0.5f)), 0.5f);
  EXPECT_EQ(MinMaxFloat::Progress().ToString(), "MIN:0/MAX:1");

  const MinMaxInt whole{0, 10};
  // A quarter of 10 is 2.5. Round takes it down to 2, unlike std::round, which would give 3.
  EXPECT_EQ(whole.ValueByRatio(0.25f, ValueRoundType::Round), 2);
  EXPECT_EQ(whole.ValueByRatio(0.25f, ValueRoundType::RoundUp), 3);
  EXPECT_EQ(whole.RatioByValue(5, -1), 0.5f);
  EXPECT_EQ((MinMaxInt{3, 3}.RatioByValue(3, -1)), -1);
  // A range whose lower end exceeds its upper one can be built; it is Clamp that throws.
  EXPECT_THROW((MinMaxDouble{2, 1}.Clamp(0)), std::invalid_argument);

  const MinMaxVector2 area({0, 5}, {10, 5});
  // The y span from 5 to 5 is empty. The result fits the mean of both axes, with 0.5 for x and 1
  // for the empty y: (0.5 + 1) / 2 = 0.75.
  EXPECT_EQ(area.RatioByValue({5, 5}), 0.75f);
  EXPECT_EQ(area.Clamp({20, 20}), glm::vec2(10, 5));
  // The source value is held within 0 to 10 before it is mapped: 15 gives 200, -3 gives 100, and
  // 5, halfway, gives 150.
  const Float2Float mapped{{0, 10}, {100, 200}};
  EXPECT_EQ(std::tuple(mapped.Value(15), mapped.Value(-3), mapped.Value(5)), std::tuple(200, 100, 150));
  // A source range without width cannot yield a ratio, so the upper end of the target is returned.
  EXPECT_EQ((Float2Float{{2, 2}, {100, 200}}.Value(7)), 200);
}

TEST(MinMaxTest, DrawsBothItsEnds) {
  // With three equally likely values, the chance that 200 draws miss one of them is negligible, so
  // the sets can be compared exactly.
  std::set<int> all, withoutLast;
  for (int i = 0; i < 200; ++i) {
    all.insert(MinMaxInt{2, 4}.RandomValue());
    withoutLast.insert(MinMaxInt{2, 4}.RandomValueExcludeLast());
  }
  EXPECT_EQ(all, (std::set<int>{2, 3, 4}));
  EXPECT_EQ(withoutLast, (std::set<int>{2, 3}));
  EXPECT_EQ((MinMaxInt{5, 5}.RandomValue()), 5);
}

struct Prize : RandomDataInfo {
  // The order here is the order of the values in a JSON array: ["a", 1] sets name and Chance and
  // leaves AvailableRandomCount at its default 0.
  VALUE(Prize, name, Chance, AvailableRandomCount)
  std::string name;
  int32_t AvailableRandomCount = 0;
};
// Gives the pool an asset to live in, so that its entries can be read from JSON by name.
class Prizes : public Asset {
  FIELDS(Prizes, Asset, pool)
 public:
  RandomData<Prize> pool;
};
REGISTER(Prizes)

using RandomDataTest = ContentTest;
TEST_F(RandomDataTest, DrawsByWeightAndTakesOutWhatIsUsedUp) {
  Write("Prizes.json", R"({ "class": "Prizes", "pool": [["a", 1], ["b", 0], ["c", 3]] })");
  // The pool is a copy, so the entry added below goes into this one and not into the loaded asset.
  RandomData<Prize> pool = Assets::Load<Prizes>("Prizes").pool;
  std::map<std::string, int> drawn;
  for (int i = 0; i < 4000; ++i) ++drawn[pool.RandomInfo()->name];
  // The weights 1, 0 and 3 add up to 4, so "a" should come about 4000 / 4 = 1000 times. The
  // standard deviation is near 27, which leaves 150 more than five of them wide. A count of 0 did
  // not use "a" up.
  EXPECT_NEAR(drawn["a"], 1000, 150);
  EXPECT_EQ(drawn["b"], 0);
  Prize rare;
  rare.name = "d";
  // Against the other weights, 4 in sum, this makes the next draw practically certain.
  rare.Chance = 1e9f;
  rare.AvailableRandomCount = 1;
  pool.AddInfo(rare);
  EXPECT_EQ(pool.RandomInfo()->name, "d");
  // The single permitted draw of "d" has removed it, and the three original entries remain.
  EXPECT_EQ(pool.Infos().size(), 3u);
  EXPECT_FALSE(RandomData<Prize>().RandomInfo());
}

TEST(CustomListTest, LendsOutItsMemoryAndGrowsInSmallStepsWhenBig) {
  CustomList<int> list;
  for (int i = 1; i <= 5; ++i) list.Add(i);
  EXPECT_EQ(std::pair(list.Count(), list.Capacity()), std::pair(5, 8));
  // Items covers the whole capacity, not just the five added values, so the three unused places
  // show up as zeros.
  EXPECT_EQ(std::vector(list.Items().begin(), list.Items().end()), (std::vector{1, 2, 3, 4, 5, 0, 0, 0}));
  // Index 5 lies within the capacity of 8 but is still refused, because the limit is Count.
  EXPECT_THROW(list[5], std::out_of_range);
  EXPECT_THROW(list[-1], std::out_of_range);
  list.Clear();
  // Clear resets the values to zero and keeps the eight places for reuse.
  EXPECT_EQ(std::vector(list.Items().begin(), list.Items().end()), std::vector(8, 0));

  CustomList<int> big(300, 100);
  for (int i = 0; i < 301; ++i) big.Add(i);
  // Doubling 300 would give 600 places; here 301 values end up with 304.
  EXPECT_EQ(big.Capacity(), 304);
}

TEST(SafeDictionaryTest, ReadsStoreTheirDefault) {
  SafeDictionary<std::string, int> counts;
  EXPECT_EQ(counts["x"], 0);
  EXPECT_TRUE(counts.contains("x"));
  EXPECT_EQ(counts.GetValueSave("y", 5), 5);
  // The first call stored 5 under "y", so the second default is ignored.
  EXPECT_EQ(counts.GetValueSave("y", 7), 5);
}

TEST(StateContainersTest, TheFirstEntryOfAStateCounts) {
  ValueContainer<std::string, int> container;
  container.Infos() = {{1, "A"}, {2, "B"}, {1, "C"}};
  EXPECT_EQ(container.GetValue(1), "A");
  std::string value = "old";
  EXPECT_FALSE(container.TryGetValue(3, value));
  // A failed lookup overwrites the caller's old value with a default one.
  EXPECT_EQ(value, "");

  std::array<Switchable, 3> elements;
  SwitcherValueContainer<int> switcher;
  // The entries hold plain pointers. The array is declared before the switcher and therefore
  // outlives it.
  for (int i = 0; i < 3; ++i) switcher.Infos().push_back({i, {&elements[size_t(i)]}});
  EXPECT_EQ(switcher.ApplyState(1).Switchable, &elements[1]);
  EXPECT_EQ(elements[0].states, std::vector{false});
  // The false before the true shows that the chosen element is switched off along with the others
  // before it is switched on.
  EXPECT_EQ(elements[1].states, (std::vector{false, true}));
  EXPECT_FALSE(TypeOf<SwitcherValueContainer<int>>::value.copy)
      << "a copied tree turns the references to its own parts";
  // A state without an entry still switches the elements off, and the result holds no element.
  EXPECT_EQ(switcher.ApplyState(7).Switchable, nullptr);
  EXPECT_EQ(elements[1].states.back(), false);
}

TEST(StateContainersTest, AFlexListFillsItsFreePlacesFirst) {
  FlexList<int> list(3, 0);
  list.AddInDefault(5);
  list.AddItemAtIndex(7, 0);
  list.AddItemAtIndex(9, 2);
  list.AddItemAtIndex(4, 10);
  list.AddInDefault(1);
  // 5 first takes a free place, then gives way to 7 and ends at index 1. 9 fills the last free
  // place, and 4, whose index 10 is past the end, follows behind it, as does 1.
  EXPECT_EQ(static_cast<std::vector<int>&>(list), (std::vector{7, 5, 9, 4, 1}));
}

TEST(ListUtillsTest, KeepsIndexesInside) {
  const std::vector<int> five(5), none;
  EXPECT_EQ(std::tuple(ListUtills::ClampIndex(five, 7), ListUtills::ClampIndex(five, -2)), std::tuple(4, 0));
  EXPECT_EQ(ListUtills::ClampIndex(none, 0), -1);
  EXPECT_EQ(ListUtills::ClampIndexCircle(five, 5), 0);
  EXPECT_EQ(ListUtills::ClampIndexCircle(five, -1), 4);
  // The circle does not count on past the end: 12 goes to the start, where a remainder would give
  // 2.
  EXPECT_EQ(ListUtills::ClampIndexCircle(five, 12), 0);
  // In C++ -7 % 5 is -2, and the expected index is its size, 2, not the 3 of a true wrap.
  EXPECT_EQ(ListUtills::ClampIndexByRemainder(five, -7), 2);
  EXPECT_EQ(ListUtills::ClampIndexByRemainder(none, 3), 3);
  EXPECT_FALSE(ListUtills::IsIndexCorrect(none, 0));
  EXPECT_THROW(ListUtills::LastItem(none), std::out_of_range);
  EXPECT_EQ(ListUtills::GetFirstNElements(five, 10).size(), 5u);
}

TEST(ListUtillsTest, DrawsWithoutTheExcluded) {
  const std::vector<int> list{1, 2, 3};
  for (int i = 0; i < 50; ++i) {
    EXPECT_NE(ListUtills::GetRandomElement(list, 2), 2);
    EXPECT_EQ(ListUtills::GetRandomIndex(list, {0, 2}), 1);
  }
  // With nothing left to draw, the default value of the element type is returned.
  EXPECT_EQ(ListUtills::GetRandomElement(list, std::vector{1, 2, 3}), 0);
  EXPECT_EQ(ListUtills::GetRandomElement(std::vector<int>()), 0);
  auto all = ListUtills::GetRandomElements(list, 3);
  std::sort(all.begin(), all.end());
  EXPECT_EQ(all, list);
  std::set<std::vector<int>> orders;
  for (int i = 0; i < 200; ++i) {
    std::vector<int> shuffled = list;
    ListUtills::Shuffle(shuffled);
    orders.insert(shuffled);
  }
  // Three elements have six orders, and 200 shuffles are enough to meet each of them almost
  // surely.
  EXPECT_EQ(orders.size(), 6u);
}

TEST(ListUtillsTest, ElementsThatKnowTheirPlaceLeaveQuickly) {
  std::array<IUnorderedListElement, 4> e;
  std::vector<IUnorderedListElement*> list;
  for (auto& element : e) ListUtills::AddUnorderedElement(list, &element);
  ListUtills::RemoveUnorderedElement(list, e[1]);
  // The last element moves into the gap, so no others shift, but the order changes: removing e[1]
  // puts e[3] at index 1 and its ListIndex follows.
  EXPECT_EQ(list, (std::vector{&e[0], &e[3], &e[2]}));
  EXPECT_EQ(e[3].ListIndex, 1);
  ListUtills::RemoveUnorderedElement(list, e[2]);
  ListUtills::RemoveUnorderedElementDefault(list, e[0]);
  // A second removal is harmless in this variant, whereas the stricter one below throws.
  ListUtills::RemoveUnorderedElementDefault(list, e[0]);
  EXPECT_THROW(ListUtills::RemoveUnorderedElement(list, e[0]), std::out_of_range);
  EXPECT_EQ(list, std::vector{&e[3]});
  EXPECT_EQ(e[3].ListIndex, 0);
  EXPECT_EQ(ListUtills::ToJoinedString(std::vector{1, 2}, [](int n) { return n * 2; }, ", "), "2, 4");
}

class Plan : public Object {
  // The fields show both kinds of reference: _next is owned and gets copied, while _target is
  // merely pointed at and stays shared.
  FIELDS(Plan, Object, _steps, _next, _target)
 public:
  std::vector<Pair<int, std::string>> _steps;
  std::unique_ptr<Plan> _next;
  Ref<Object> _target;
};
REGISTER_AS(Plan, "Zoo.Plan")

TEST(SystemUtilsTest, CopiesWhatAnObjectOwnsAndSharesTheRest) {
  Object target;
  Plan plan;
  plan._steps = {{1, "x"}};
  plan._next = std::make_unique<Plan>();
  plan._next->_target = &target;
  const std::unique_ptr<Plan> copy = SystemUtils::MakeCopy(plan);
  EXPECT_EQ(copy->_steps[0].ToString(), "(1, x)");
  EXPECT_NE(copy->_next, plan._next);
  EXPECT_EQ(copy->_next->_target, &target);

  std::vector<const ClassInfo*> types{&Plan::StaticClass(), &Component::StaticClass(), &Object::StaticClass()};
  SystemUtils::SortTypes(types, TypeSorterVisual::Full);
  EXPECT_EQ(SystemUtils::TypeStringify(*types.back(), TypeSorterVisual::AssemblySlash), "Zoo/Plan");
  EXPECT_NE(SystemUtils::CreateInstance<Plan>(*FindClass("Plan")), nullptr);
  // The class exists, but a Transform is no Plan, so the typed result is null.
  EXPECT_EQ(SystemUtils::CreateInstance<Plan>(Transform::StaticClass()), nullptr);
}

}  // namespace
