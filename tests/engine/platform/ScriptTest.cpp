#include "engine/input/InputEvent.h"
#include "engine/platform/Screen.h"
#include "engine/platform/script/Eyes.h"
#include "engine/platform/script/Script.h"
#include "engine/platform/script/ScriptTargets.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

class ScriptTest : public EngineTest {
 protected:
  // A script that fails leaves a picture where it is played.
  ScriptTest() : _file(std::filesystem::path(testing::TempDir()) / fmt::format("script{}", getpid())) {
    std::filesystem::create_directories(TestFolder());
    std::filesystem::current_path(TestFolder());
  }
  ~ScriptTest() override {
    std::filesystem::current_path(_checkout);
    std::filesystem::remove(_file);
    ClearInput();
  }

  Script Read(const std::string& text) {
    std::ofstream(_file) << text;
    return Script(_file, {.close = [] {}, .restart = {}, .showPicture = [] {}});
  }
  /// Why it failed, without the file's name; empty when all steps passed.
  std::string Play(const std::string& text, std::function<void()> everyFrame = [] {}) {
    try {
      Script script = Read(text);
      for (frames = 0; !script.IsDone() && frames < 1000; ++frames) {
        script.Advance();
        RunFrames();
        everyFrame();
      }
      return script.IsDone() ? "" : "never ends";
    } catch (const ScriptError& error) {
      return std::string(error.what()).substr(_file.string().size() + 1);
    }
  }

  int frames = 0;

 private:
  const std::filesystem::path _checkout = std::filesystem::current_path();
  const std::filesystem::path _file;
};

TEST_F(ScriptTest, SaysWhatIsWrongWithAStep) {
  struct Case {
    const char *text, *error;
  };
  for (const Case& one : {
           Case{"\n# words\nwiat 1", "3: wiat 1: there is no step \"wiat\"; did you mean \"wait\"?"},
           Case{"wait soon", "1: wait soon: expected a number, found \"soon\""},
           Case{"tap 1 2 3", "1: tap 1 2 3: write: tap NAME or tap X Y"},
           Case{"text \"open", "1: text \"open: a quote is not closed"},
           Case{"key Escap", "1: key Escap: there is no key \"Escap\"; did you mean \"Escape\"?"},
           Case{"close\nwait 1", "2: wait 1: nothing can follow \"close\""},
           Case{"restart", "1: restart: this program cannot restart inside"},
       })
    EXPECT_EQ(Play(one.text), one.error);
}

TEST_F(ScriptTest, FindsObjectsByNameAndPathEnd) {
  SceneObject& menu = Add("Menu");
  menu.AddChild("Play").SetActive(false);
  SceneObject& other = Add("Other");
  other.AddChild("Play");
  EXPECT_EQ(Play("expect Play\nexpect Other/Play\nexpect \"Other/Play\"  # here\nexpect-not Menu/Play"), "");
  EXPECT_EQ(Play("expect Menu/Play"), "1: expect Menu/Play: \"Menu/Play\" is not active");
  EXPECT_EQ(Play("expect-not Play"), "1: expect-not Play: it is still to be seen");
  EXPECT_EQ(Play("expect enu/Play"), "1: expect enu/Play: there is no object \"enu/Play\"");
  menu.SetActive(false);
  menu.Child(0)->SetActive(true);
  EXPECT_EQ(Play("expect Menu/Play"), "1: expect Menu/Play: \"Menu\" is not active");
}

TEST_F(ScriptTest, WaitsFollowTheGamesClock) {
  EXPECT_EQ(Play("wait 0.5"), "");
  EXPECT_EQ(frames, 31);
  EXPECT_EQ(Play("until Late 0.5"), "1: until Late 0.5: there is no object \"Late\"");
  EXPECT_EQ(Play("until Late 1", [this] { frames == 20 ? void(Add("Late")) : void(); }), "");
  EXPECT_EQ(frames, 22);
}

TEST_F(ScriptTest, DragMovesTheFingerSteadily) {
  Screen::SetWindowSize({540, 960}, {540, 960});
  std::vector<glm::vec2> places;
  std::vector<TouchPhase> phases;
  EXPECT_EQ(Play("drag 0.5 0.25 0.5 0.75 0.05",
                 [&] {
                   for (const Touch& touch : Input::Touches()) {
                     places.push_back(touch.position);
                     phases.push_back(touch.phase);
                   }
                 }),
            "");
  ASSERT_GE(places.size(), 5u);
  EXPECT_EQ(places.front(), glm::vec2(270, 720));
  EXPECT_EQ(places.back(), glm::vec2(270, 240));
  EXPECT_NEAR(places[2].y, 560, 1);
  EXPECT_EQ(phases.front(), TouchPhase::Began);
  EXPECT_EQ(phases.back(), TouchPhase::Ended);
}

TEST_F(ScriptTest, AimsFromOneObjectAtAnother) {
  Screen::SetWindowSize({540, 960}, {540, 960});
  Camera& camera = Add("Camera").Add<Camera>();
  camera.GetTransform().SetPosition({0, 0, 20});
  camera.GetTransform().SetAngles({0, 180, 0});
  const auto place = [](const char* name, const glm::vec3& position) {
    SceneObject& object = Add(name);
    object.GetTransform().SetPosition(position);
    object.Add<SpriteRenderer>();
  };
  place("Hero", {2, -1, 0});
  place("Guard", {0, 1, 0});
  std::vector<glm::vec2> places;
  EXPECT_EQ(Play("aim Hero Guard 0.2", [&] { places.push_back(Input::MousePosition()); }), "");
  const glm::vec2 way = places.back() - glm::vec2(270, 432);
  EXPECT_NEAR(glm::length(way), 240, 1);
  EXPECT_NEAR(way.x, way.y, 1) << "up and to the right of the screen";
  EXPECT_GT(way.x, 0);
}

/// One button, which another covers at will.
class TestTargets : public ScriptTargets {
 public:
  std::optional<Sight> Look(const SceneObject& object) const override {
    if (!object.Name().starts_with("Button")) return {};
    return Sight{area, hiddenBy};
  }
  std::string InTheWay(const SceneObject&, const glm::vec2&) const override { return obstacle; }
  std::optional<std::string> TextOf(const SceneObject& object) const override {
    return object.Name() == "Label" ? std::optional<std::string>("Coins: 100") : std::nullopt;
  }
  inline static Rect area;
  inline static std::string hiddenBy, obstacle;
};

TEST_F(ScriptTest, TapsOnlyWhatAPlayerCouldHit) {
  [[maybe_unused]] static const bool added = (ScriptTargets::Add(std::make_unique<TestTargets>()), true);
  Screen::SetWindowSize({540, 960}, {540, 960});
  Add("Button").AddChild("Label");
  TestTargets::area = {-100, 0, 200, 100};
  std::vector<glm::vec2> taps;
  const auto watch = [&] {
    if (Input::IsMouseUp(0)) taps.push_back(Input::MousePosition());
  };
  EXPECT_EQ(Play("tap Button\nexpect-text Button \"100\"", watch), "");
  EXPECT_EQ(taps, std::vector{glm::vec2(50, 50)}) << "the middle of what is on the screen";
  EXPECT_EQ(Play("expect-text Button 10"), "1: expect-text Button 10: it shows \"Coins: 100\"");

  TestTargets::obstacle = "covered by \"Popup\"";
  EXPECT_EQ(Play("tap Button"), "1: tap Button: covered by \"Popup\"");
  TestTargets::obstacle = "";
  TestTargets::hiddenBy = "its canvas is off";
  EXPECT_EQ(Play("tap Button"), "1: tap Button: its canvas is off");
  TestTargets::hiddenBy = "";
  TestTargets::area = {540, 0, 10, 10};
  EXPECT_EQ(Play("tap Button"), "1: tap Button: it lies outside of the screen");
}

}  // namespace
