#include "engine/text/Sprite.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Image.h"
#include "settings/popup/CommonSettingsUiController.h"
#include "tests/ui/WidgetsTest.h"

using namespace game;

namespace {

/// A channel that can be switched and set.
class TestChannel : public CommonSettingsExtBase,
                    public IClickableCommonSettingsExt,
                    public IStateCommonSettingsExt,
                    public ISliderCommonSettingsExt,
                    public IStateController<bool> {
  FIELDS(TestChannel, CommonSettingsExtBase)
 public:
  static inline TestChannel* last = nullptr;
  TestChannel() { last = this; }

  void Action() override {
    _isOn = !_isOn;
    _changed(_isOn);
  }
  IStateController<bool>* StateController() const override { return const_cast<TestChannel*>(this); }
  ChangeableValue<float>* SliderValue() const override { return &volume; }
  Event<bool>& OnStateChangedEvent() override { return _changed; }
  bool StateValue() const override { return _isOn; }

  mutable ChangeableValue<float> volume{0.5f};

 private:
  Event<bool> _changed;
  bool _isOn = true;
};
REGISTER(TestChannel)

class SettingsRowsTest : public WidgetsTest {
 protected:
  SettingsRowsTest() {
    for (const char* name : {"low", "middle", "high"})
      Write(fmt::format("{}.svg", name),
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8"/></svg>)");
    Write("config.json", R"({ "class": "CommonSettingsElementConfig", "ext": "TestChannel" })");
    Write("row.json", R"({ "name": "Row", "rect": {}, "Button": {}, "CanvasGroup": {},
      "DynamicUiElement": { "animationsSettings": [{ "class": "Fade", "duration": 0.2 }] }, "DynamicUiElementsSequence": {},
      "CommonSettingsUiElement": { "showHideSequence": "#Row", "exts": [
        { "class": "ClickableUiElementExt", "button": "#Row" },
        { "class": "SliderUiElementExt", "slider": "#Volume", "infoImage": "#Icon", "infos": [[0, "low"], [0.3, "middle"], [0.7, "high"]] },
        { "class": "SwitcherUiElementExt" }] },
      "children": [{ "name": "Volume", "rect": {}, "Slider": {} }, { "name": "Icon", "active": false, "rect": {}, "Image": {} }] })");
    Write("rows.json", R"({ "class": "CommonSettingsContainer",
      "info": { "android": { "infos": [["config", "row"], ["config", "row"], ["config", "row"]] } } })");
    panel = &Make(R"({ "name": "Panel", "rect": {}, "children": [
      { "name": "Rows", "rect": {}, "CommonSettingsUiController": {
          "container": "rows", "delayBetweenElementsShow": 0.1, "settingsButton": "#Fold", "infos": [["Default", ["#Rows"]]] } },
      { "name": "Fold", "rect": {}, "Button": {}, "CommonSettingsUiButton": { "impl": "CommonSettingsUiButtonAnimationImpl" } }] })");
    caller.SetRoot(panel);
    caller.Show(nullptr);
  }

  SceneObject& Row(size_t index) const { return *panel->FindChild("Rows")->Child(index); }
  float AlphaOf(size_t index) const { return Row(index).Get<CanvasGroup>()->Alpha(); }
  void Fold() const { panel->FindChild("Fold")->Get<Button>()->onClick(); }

  SceneObject* panel;
  ScreenComponentCaller caller;
};

TEST_F(SettingsRowsTest, ASliderFollowsItsValueAndRestsWhileTheRowIsOff) {
  const Slider& slider = *Row(2).FindChild("Volume")->Get<Slider>();
  const Image& icon = *Row(2).FindChild("Icon")->Get<Image>();
  TestChannel& channel = *TestChannel::last;
  const auto shows = [&](float value, const char* sprite) {
    EXPECT_FLOAT_EQ(slider.Value(), value);
    EXPECT_EQ(icon.Sprite(), &Assets::Load<Sprite>(sprite));
  };
  shows(0.5f, "middle");
  channel.volume.SetValue(0.7f);
  shows(0.7f, "high");
  Row(2).Get<Button>()->onClick();
  shows(0, "low");
  EXPECT_FLOAT_EQ(channel.volume.Value(), 0.7f);
  Row(2).Get<Button>()->onClick();
  shows(0.7f, "high");
}

TEST_F(SettingsRowsTest, RowsFoldOpenOneByOneAndAreShutWhenTheirScreenComesAgain) {
  EXPECT_EQ(AlphaOf(0), 0);
  Fold();
  RunFrames(10);
  EXPECT_GT(AlphaOf(0), AlphaOf(1));
  EXPECT_GT(AlphaOf(1), AlphaOf(2));
  RunFrames(20);
  EXPECT_EQ(AlphaOf(2), 1);
  caller.Hide();
  caller.Show(nullptr);
  EXPECT_EQ(AlphaOf(0), 0);
  Fold();
  RunFrames(30);
  EXPECT_EQ(AlphaOf(0), 1) << "one click opens them";
  Fold();
  RunFrames(30);
  EXPECT_EQ(AlphaOf(0), 0);
}

}  // namespace
