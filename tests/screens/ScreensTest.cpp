#include "core/scene/BehaviourUtils.h"
#include "core/states/GameStateManager.h"
#include "engine/input/InputEvent.h"
#include "engine/platform/App.h"
#include "engine/ui/Canvas.h"
#include "screens/BackButton.h"
#include "screens/CommonPopupController.h"
#include "screens/PopupSequentialExec.h"
#include "screens/TransitionPopup.h"
#include "screens/UiBlocker.h"
#include "screens/UniversalScreen.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

std::vector<std::string> steps;

/// Tells what happens to it.
class Reporter : public Component, public IScreenComponent {
  FIELDS(Reporter, Component, _order)
 public:
  float Order() const override { return _order; }
  void Create() override { steps.push_back(fmt::format("create {}", _order)); }
  void Show() override { steps.push_back(fmt::format("show {}", _order)); }
  void Hide() override { steps.push_back(fmt::format("hide {}", _order)); }
  void LeaveSight() override { steps.push_back(fmt::format("leave {}", _order)); }

 private:
  float _order = 0;
};
REGISTER(Reporter)

#define TEST_VISUAL(Name, Base) \
  class Name : public Base {    \
    FIELDS(Name, Base)          \
  };                            \
  REGISTER(Name)
TEST_VISUAL(FirstScreen, ScreenBase)
TEST_VISUAL(SecondScreen, ScreenBase)
TEST_VISUAL(SlowScreen, ScreenBase)
TEST_VISUAL(LowPopup, PopupBase)
TEST_VISUAL(OtherLowPopup, PopupBase)
TEST_VISUAL(HighPopup, PopupBase)
TEST_VISUAL(SlowPopup, PopupBase)
#undef TEST_VISUAL

class ScreensTest : public CoreTest {
 protected:
  ScreensTest() {
    steps.clear();
    std::filesystem::create_directories(_assets / "Prefabs");
    AddVisual("FirstScreen", "", R"(, "Reporter": { "order": 2 }, "Reporter:b": { "order": -1 })");
    AddVisual("SecondScreen", R"("desiredNestingIndex": 2)");
    AddVisual("LowPopup", R"("defaultSortingIndex": 1, "canvasVisualExts1": ["ClosePopup_CanvasVisualExt"])");
    AddVisual("OtherLowPopup", R"("defaultSortingIndex": 1)");
    AddVisual("UniversalScreen", "", "");
    AddVisual("HighPopup", R"("defaultSortingIndex": 2, "isSkippable": false)", R"(, "children": [
      { "name": "Sparks", "SortingGroup": {}, "FloatingSortingComponent": { "offset": 1, "exts": [
          { "class": "SortingGroupFloatingSortingExt", "sortingGroup": "#Sparks", "offset": 2 },
          { "class": "GroupFloatingSortingExt", "offset": 5, "exts": [
              { "class": "CanvasFloatingSortingExt", "targetCanvas": "#Front", "offset": 1 }] }] } },
      { "name": "Front", "rect": {}, "Canvas": { "overridesSorting": true } }])");
    const std::string fades = R"(, "CanvasGroup": {}, "DynamicUiElementsSequence": {},
      "DynamicUiElement": { "animationsSettings": [{ "class": "Fade", "duration": 0.2 }] })";
    AddVisual("SlowScreen", R"("showHideAnimation": "#SlowScreen")", fades);
    AddVisual("SlowPopup", R"("showHideAnimation": "#SlowPopup")", fades + R"(, "Reporter": {})");
    AddVisual("TransitionPopup", R"("showHideAnimation": "#TransitionPopup", "shouldChangeNesting": false)", fades);
    AddVisual("UiBlocker", R"("shouldChangeNesting": false, "defaultSortingIndex": 9)");
    std::ofstream(_assets / "Prefabs/ScreensManager.json") << R"({ "name": "ScreensManager", "ScreensManager": {
      "mainCanvas": "#Canvas", "screensTransform": "#Screens", "extsFramework": ["AndroidBack_ScreenManagerExt"],
      "uiBlockerTemplate": "UiBlocker", "universalScreenTemplate": "UniversalScreen", "screensAssets": [)"
                                                           << _links << R"(] },
      "children": [{ "name": "Canvas", "rect": {}, "Canvas": {}, "children": [{ "name": "Screens", "rect": {} }] }] })";
    std::ofstream(_assets / "guids") << _guids;
    Assets::SetFolders({_assets});
  }
  ~ScreensTest() override {
    Restart();
    Frame::Clear();
    Assets::SetFolders({});
    std::filesystem::remove_all(_assets);
  }

  static ScreensManager& Screens() { return ScreensManager::Instance(); }
  static void PressBack() {
    for (const auto kind : {InputEvent::Kind::KeyPressed, InputEvent::Kind::KeyReleased}) {
      Feed({.kind = kind, .key = {.key = Key::Escape}});
      RunFrames();
    }
  }

 private:
  void AddVisual(const std::string& name, const std::string& fields, const std::string& components = "") {
    std::ofstream(_assets / (name + ".json")) << fmt::format(
        R"({{ "name": "{0}", "rect": {{}}, "Canvas": {{}}, "{0}": {{ "screenCanvas": "#{0}"{1}{2} }}{3} }})", name,
        fields.empty() ? "" : ", ", fields, components);
    _guids += fmt::format("{:032}Resources/{}.json\n", _count++, name);
    _links += (_links.empty() ? "\"" : ", \"") + name + "\"";
  }

  const std::filesystem::path _assets = std::filesystem::path(testing::TempDir()) / fmt::format("screens{}", getpid());
  std::string _guids, _links;
  int _count = 1;
};

TEST_F(ScreensTest, ComponentsFollowTheirScreenInOrder) {
  Screens().ShowScreen<FirstScreen>();
  Screens().ShowScreen<SecondScreen>();
  Screens().ShowScreen<FirstScreen>();
  EXPECT_EQ(steps, (std::vector<std::string>{"create -1", "create 2", "show -1", "show 2", "hide -1", "hide 2",
                                             "leave -1", "leave 2", "show -1", "show 2"}));
  int shown = 0;
  auto info = std::make_shared<ScreenShowInfo>();
  info->VisualShownCallback = {&owner, [&] { ++shown; }};
  Screens().ShowScreen(Screens().GetScreen<FirstScreen>(), info);
  EXPECT_EQ(shown, 1) << "the current screen shows itself anew";
  EXPECT_EQ(Screens().GetCurrentScreen<FirstScreen>(), Screens().GetScreen<FirstScreen>());
}

TEST_F(ScreensTest, ALinkToWhatIsNoPopupIsTold) {
  ResourceAssetLink link;
  ResourceAssetLink::Parse("FirstScreen", link);
  EXPECT_EQ(Screens().ShowPopup(link), nullptr);
  EXPECT_EQ(std::exchange(errors, {}), std::vector<std::string>{"\"FirstScreen\" is no PopupBase"});
}

TEST_F(ScreensTest, OfTwoScreensAskedForWhileOneLeavesTheLastStays) {
  Screens().ShowScreen<SlowScreen>();
  RunFrames(20);
  auto info = std::make_shared<ScreenShowInfo>();
  info->HideExistedScreenInfo = ScreenBaseHideInfo::Default();
  Screens().ShowScreen<FirstScreen>(info);
  RunFrames(3);
  Screens().ShowScreen<SecondScreen>(info);
  RunFrames(30);
  EXPECT_EQ(Screens().GetCurrentScreen<SecondScreen>(), Screens().GetScreen<SecondScreen>());
  EXPECT_FALSE(Screens().GetScreen<FirstScreen>()->IsActive());
  EXPECT_FALSE(Screens().GetScreen<SlowScreen>()->IsActive());
}

TEST_F(ScreensTest, PopupsStackWithinTheirGroups) {
  Screens().ShowScreen<SecondScreen>();
  EXPECT_EQ(Screens().NestingIndex.Value(), 2);
  auto* low = Screens().ShowPopup<LowPopup>();
  auto* high = Screens().ShowPopup<HighPopup>();
  auto* other = Screens().ShowPopup<OtherLowPopup>();
  EXPECT_EQ(low->SortingOrder(), 1010);
  EXPECT_EQ(other->SortingOrder(), 1020);
  EXPECT_EQ(high->SortingOrder(), 2010);
  EXPECT_EQ(Screens().AllVisualsFromTop().front(), high) << "the back key closes what one sees";
  EXPECT_EQ(Screens().NestingIndex.Value(), 5);
  Screens().HidePopup(low);
  EXPECT_EQ(low->SortingOrder(), 1000);
  EXPECT_EQ(Screens().ShowPopup<LowPopup>()->SortingOrder(), 1030);
  Screens().CloseAllPopups();
  EXPECT_EQ(Screens().ShowedPopupsCount(), 1) << "one may not be skipped";
  EXPECT_EQ(Screens().NestingIndex.Value(), 3);
}

TEST_F(ScreensTest, TheUniversalScreenLiesAboveWhoAsksForIt) {
  const auto& universal = *Screens().GetUniversalScreen<UniversalScreen>();
  auto* first = Screens().GetScreen<FirstScreen>();
  first->SetHasUniversalScreen(true);
  Screens().GetScreen<SecondScreen>()->SetHasUniversalScreen(true);
  int hidden = 0;
  const_cast<UniversalScreen&>(universal).OnHideGlobal.Add(&owner, [&] { ++hidden; });
  Screens().ShowScreen(first);
  EXPECT_EQ(universal.SortingOrder(), 1);
  Screens().ShowScreen<SecondScreen>();
  EXPECT_EQ(hidden, 0) << "from one to the next it stays";
  for (const char* name : {"LowPopup", "UiBlocker"}) {
    auto* popup = static_cast<PopupBase*>(Screens().GetScreen(name));
    popup->SetHasUniversalScreen(true);
    Screens().ShowPopup(popup);
  }
  EXPECT_EQ(universal.SortingOrder(), 1011) << "one that changes no nesting is passed over";
  Screens().HidePopup<LowPopup>();
  EXPECT_EQ(universal.SortingOrder(), 1);
  Screens().ShowScreen<SlowScreen>();
  EXPECT_FALSE(universal.IsActive());
  EXPECT_EQ(hidden, 1);
}

TEST_F(ScreensTest, WhatFloatsBesideACanvasFollowsItsOrder) {
  Screens().ShowPopup<SlowPopup>();
  auto* popup = Screens().ShowPopup<HighPopup>();
  EXPECT_EQ(popup->SortingOrder(), 2010);
  EXPECT_EQ(popup->Owner().GetInTree<SortingGroup>()->GetSorting().order, 2013);
  const auto& front = *BehaviourUtils::FindDeepChild(popup->Owner(), "Front")->Get<Canvas>();
  EXPECT_EQ(front.SortingOrder(), 2017);
  Screens().HidePopup<HighPopup>();
  EXPECT_FALSE(front.OverridesSorting());
}

TEST_F(ScreensTest, TheBlockerStaysWhileAnyKeyIsHeld) {
  Screens().BlockUi("a");
  Screens().BlockUi("b");
  Screens().UnBlockUi("a");
  EXPECT_TRUE(Screens().IsPopupShowed<UiBlocker>());
  Screens().UnBlockUi("b");
  EXPECT_FALSE(Screens().IsPopupShowed<UiBlocker>());
}

TEST_F(ScreensTest, APopupShownAgainWhileItLeavesIsThere) {
  auto* popup = Screens().ShowPopup<SlowPopup>();
  RunFrames(20);
  int hidden = 0;
  popup->OnHide.Add(&owner, [&] { ++hidden; });
  Screens().HidePopup(popup);
  RunFrames(3);
  EXPECT_TRUE(popup->IsActive());
  Screens().ShowPopup<SlowPopup>();
  EXPECT_EQ(hidden, 1);
  RunFrames(30);
  EXPECT_TRUE(popup->IsActive());
  EXPECT_TRUE(popup->ScreenCanvas()->IsEnabled());
}

TEST_F(ScreensTest, WhatAPopupShowsStaysUntilItIsOutOfSight) {
  Screens().ShowPopup<SlowPopup>();
  RunFrames(20);
  steps.clear();
  Screens().HidePopup<SlowPopup>();
  RunFrames(5);
  Screens().HidePopup<SlowPopup>();
  EXPECT_EQ(steps, std::vector<std::string>{"hide 0"});
  RunFrames(20);
  EXPECT_EQ(steps, (std::vector<std::string>{"hide 0", "leave 0"}));
}

TEST_F(ScreensTest, ATransitionCallsWhenItCoversAndLocksUntilItIsGone) {
  std::vector<std::string> order;
  const auto* old = Screens().ShowPopup<SlowPopup>();
  auto info = std::make_shared<CommonTransitionPopupShowInfo>();
  info->ShowCallback = {&owner, [&] {
                          order.push_back("covered");
                          Screens().HidePopup<SlowPopup>();
                          Screens().HidePopup<TransitionPopup>();
                        }};
  info->FullCallback = {&owner, [&] { order.push_back("gone"); }};
  Screens().ShowPopup<TransitionPopup>(info);
  EXPECT_TRUE(Screens().IsPopupShowed<UiBlocker>());
  EXPECT_TRUE(order.empty());
  bool isLeaving = false;
  Screens().Exts().GetExt<AndroidBack_ScreenManagerExt>()->OnQuitButtonDown.Add(&owner, [&] { isLeaving = true; });
  PressBack();
  PressBack();
  EXPECT_FALSE(isLeaving);
  RunFrames(12);
  EXPECT_EQ(order, (std::vector<std::string>{"covered"}));
  EXPECT_FALSE(old->IsActive()) << "it would be seen leaving when the cover opens";
  EXPECT_TRUE(Screens().IsPopupShowed<UiBlocker>());
  RunFrames(20);
  EXPECT_EQ(order, (std::vector<std::string>{"covered", "gone"}));
  EXPECT_FALSE(Screens().IsPopupShowed<UiBlocker>());
}

TEST_F(ScreensTest, BackClosesThePopupAndTwiceEndsTheGame) {
  Screens().ShowScreen<FirstScreen>();
  Screens().ShowPopup<LowPopup>();
  bool isLeaving = false;
  Screens().Exts().GetExt<AndroidBack_ScreenManagerExt>()->OnQuitButtonDown.Add(&owner, [&] { isLeaving = true; });
  PressBack();
  EXPECT_EQ(Screens().ShowedPopupsCount(), 0);
  PressBack();
  RunFrames(180);  // too long between the two
  PressBack();
  EXPECT_FALSE(isLeaving);
  Screens().ShowScreen<SecondScreen>();
  PressBack();
  EXPECT_FALSE(isLeaving) << "something else was done between the two";
  PressBack();
  EXPECT_TRUE(isLeaving);
  errors.clear();  // these assets have no toast that could tell of the second press
}

TEST_F(ScreensTest, OnePressOfBackIsOneStep) {
  Screens().ShowScreen<FirstScreen>();
  Screens().ShowPopup<LowPopup>();
  auto* silent = Screens().ShowPopup<HighPopup>();
  auto& back = *Screens().Exts().GetExt<AndroidBack_ScreenManagerExt>();
  PressBack();
  EXPECT_TRUE(Screens().IsPopupShowed<LowPopup>()) << "the one above keeps the press, though it has no answer";
  back.CancelExit();
  errors.clear();  // these assets have no toast that could tell of the exit

  int clicks = 0;
  Button* button = &silent->Owner().Add<Button>();
  back.AddButton(*button);
  button->onClick.Add(&owner, [&] { ++clicks; });
  PressBack();
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(Screens().IsPopupShowed<LowPopup>());
  Screens().HidePopup(silent);
  Screens().ShowPopup<UiBlocker>();
  PressBack();
  EXPECT_EQ(clicks, 1);
  EXPECT_FALSE(Screens().IsPopupShowed<LowPopup>()) << "the blocker is passed over";
}

TEST_F(ScreensTest, AScreenThatLeadsOnLeavesTheNestingToTheNext) {
  auto* first = Screens().GetScreen<FirstScreen>();
  first->OnShown.Add(&owner, [] { Screens().ShowScreen<SecondScreen>(); });
  Screens().ShowScreen(first);
  EXPECT_EQ(Screens().NestingIndex.Value(), 2);
}

TEST_F(ScreensTest, AControllerKeepsOnePopupOpen) {
  CommonPopupController controller;
  controller.ShowPopup<SlowPopup>();
  controller.ShowPopup<LowPopup>();
  EXPECT_FALSE(Screens().IsPopupShowed<SlowPopup>());
  EXPECT_EQ(controller.CurrentPopup(), Screens().GetScreen<LowPopup>());
  Screens().HidePopup<LowPopup>();
  EXPECT_EQ(controller.CurrentPopup(), nullptr) << "whoever closes it";
  controller.ShowPopup<SlowPopup>();
  RunFrames(20);
  int closed = 0;
  controller.CloseCurrent({&owner, [&] { ++closed; }}, true);
  EXPECT_TRUE(controller.IsClosing());
  RunFrames(20);
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(controller.IsClosing());
}

TEST_F(ScreensTest, QueuedPopupsComeInTurn) {
  DefaultSequentialLauncher launcher("news");
  launcher.CanLaunch.SetValue(true);
  SpecificPopupSequentialExec first(Screens().GetScreen<LowPopup>(), {}), second(Screens().GetScreen<HighPopup>(), {});
  launcher.Add(first);
  launcher.Add(second);
  RunFrames(5);
  EXPECT_TRUE(Screens().IsPopupShowed<LowPopup>());
  EXPECT_FALSE(Screens().IsPopupShowed<HighPopup>());
  Screens().HidePopup<LowPopup>();
  RunFrames(5);
  EXPECT_TRUE(Screens().IsPopupShowed<HighPopup>());
}

TEST_F(ScreensTest, AThousandPopupsLeaveNothingBehind) {
  const auto play = [](int times) {
    for (int i = 0; i < times; ++i) {
      Screens().ShowPopup<SlowPopup>();
      RunFrames(i % 20);
      Screens().HidePopup<SlowPopup>();
      RunFrames(i % 15);
    }
    Screens().GetScreen<SlowPopup>()->CompleteHide();
    RunFrames(30);
  };
  play(3);
  const auto before = Object::Living();
  play(1000);
  EXPECT_EQ(Object::Living(), before);
}

}  // namespace
