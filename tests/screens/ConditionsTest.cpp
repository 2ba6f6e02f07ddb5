#include "core/values/ChangeableValue.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "screens/conditions/ConditionKinds.h"
#include "screens/conditions/ConditionsContainer.h"
#include "screens/conditions/GroupConditions.h"
#include "tests/Fixture.h"
#include "ui/texts/TextUniversal.h"

using namespace game;

namespace {

/// Holds as long as its switch is on.
class SwitchCondition : public OneCommonConditionBase {
  FIELDS(SwitchCondition, OneCommonConditionBase, _at)
 public:
  static inline std::unique_ptr<ChangeableValue<bool>> switches[2];
  IConditionController* ConditionController() const override { return switches[_at].get(); }

 private:
  bool IsSuccessImpl() const override { return switches[_at]->Value(); }
  int32_t _at = 0;
};
REGISTER(SwitchCondition)

class ScoreCondition : public SwitchCondition {
  FIELDS(ScoreCondition, SwitchCondition)
 private:
  std::vector<std::string> FailTextValues(const ConditionFailInfo&) const override { return {"3", "Wins"}; }
};
REGISTER(ScoreCondition)

class ConditionsTest : public ContentTest {
 protected:
  ConditionsTest() {
    for (auto& one : SwitchCondition::switches) one = std::make_unique<ChangeableValue<bool>>();
  }
  ~ConditionsTest() override {
    for (auto& one : SwitchCondition::switches) one.reset();
  }
  Object owner;
  static void Set(bool first, bool second) {
    SwitchCondition::switches[0]->SetValue(first);
    SwitchCondition::switches[1]->SetValue(second);
  }
};

struct ConditionsHolder : Asset {
  FIELDS(ConditionsHolder, Asset, list)
 public:
  Conditions list;
};
REGISTER(ConditionsHolder)

struct Case {
  const char* name;
  const char* conditions;
  const char* results;  // while none, the first, the second, both are on
};
class ConditionTable : public ConditionsTest, public testing::WithParamInterface<Case> {};

TEST_P(ConditionTable, Holds) {
  Write("list.json", fmt::format(R"({{"class": "ConditionsHolder", "list": {}}})", GetParam().conditions));
  const auto& holder = Assets::Load<ConditionsHolder>("list");
  const ConditionsContainer container(holder.list);
  std::string results;
  for (int i = 0; i < 4; ++i) {
    Set(i & 1, i & 2);
    const bool result = CommonConditionsUtils::IsConditionsSuccess(holder.list);
    EXPECT_EQ(container.IsSuccess.Value(), result) << "its controllers tell it of every change";
    results += result ? '1' : '0';
  }
  EXPECT_EQ(results, GetParam().results);
}

INSTANTIATE_TEST_SUITE_P(
    , ConditionTable,
    testing::Values(
        Case{"Empty", "[]", "1111"}, Case{"One", R"([{"class": "SwitchCondition"}])", "0101"},
        Case{"Inverted", R"([{"class": "SwitchCondition", "isRevert": true}])", "1010"},
        Case{"All", R"(["SwitchCondition", {"class": "SwitchCondition", "at": 1}])", "0001"},
        Case{"Any",
             R"([{"class": "OrCondition", "conditions": ["SwitchCondition", {"class": "SwitchCondition", "at": 1}]}])",
             "0111"},
        Case{
            "NotBoth",
            R"([{"class": "AndCondition", "isRevert": true, "conditions": ["SwitchCondition", {"class": "SwitchCondition", "at": 1}]}])",
            "1110"},
        Case{"EmptyGroups", R"(["AndCondition", "OrCondition"])", "1111"}),
    [](const auto& info) { return info.param.name; });

TEST_F(ConditionsTest, TheOneThatFailsSaysWhy) {
  Write("list.json", R"({"class": "ConditionsHolder", "list": [
    "SwitchCondition",
    {"class": "AndCondition", "conditions": ["SwitchCondition",
      {"class": "SwitchCondition", "at": 1, "failInfos": [
        {"tag": "Default", "textFormat": "Win first"}, {"tag": "Bubble", "textFormat": "Locked"}]}]}]})");
  const auto& holder = Assets::Load<ConditionsHolder>("list");
  const CommonConditionBase* fail = nullptr;
  Set(true, false);
  EXPECT_FALSE(CommonConditionsUtils::IsConditionsSuccess(holder.list, fail));
  ASSERT_TRUE(fail);
  EXPECT_EQ(fail->FailInfo("Bubble").TextFormat, "Locked");
  EXPECT_EQ(fail->FailInfo("Elsewhere").TextFormat, "Win first");
  Set(true, true);
  EXPECT_TRUE(CommonConditionsUtils::IsConditionsSuccess(holder.list, fail));
  EXPECT_FALSE(fail);
}

TEST_F(ConditionsTest, OneSentenceHoldsSeveralValues) {
  Write("text.json", R"({ "name": "text", "rect": {}, "Text": {}, "TextUniversal": {} })");
  Write("list.json", R"({"class": "ConditionsHolder", "list": [
    {"class": "ScoreCondition", "failInfos": [{"textFormat": "{1}: {0}"}]}]})");
  SceneObject& text = Instantiate(Assets::Load<SceneObject>("text"));
  const CommonConditionBase& condition = *Assets::Load<ConditionsHolder>("list").list.front();
  CommonConditionsUtils::SetCondition(*text.Get<TextUniversal>(), condition, ConditionFailTag::Default, true);
  EXPECT_EQ(text.Get<TextUniversal>()->Text(), "Wins: 3");
  DestroyNow(text);
}

TEST_F(ConditionsTest, OneControllerIsHeardOnceAndNoMoreAfterwards) {
  Write("list.json",
        R"({"class": "ConditionsHolder", "list": ["SwitchCondition", "SwitchCondition", "SwitchCondition"]})");
  const auto& holder = Assets::Load<ConditionsHolder>("list");
  int heard = 0;
  const Callback<> listener(&owner, [&heard] { ++heard; });
  CommonConditionsUtils::AddListener(holder.list, listener);
  Set(true, false);
  EXPECT_EQ(heard, 1);
  CommonConditionsUtils::RemoveListener(holder.list, listener);
  Set(false, false);
  EXPECT_EQ(heard, 1);
}

}  // namespace
