#include "screens/BackButton.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class BackKeyTest : public ServicesTest {
 protected:
  BackKeyTest() { Start(); }

  static bool IsAnswered(CanvasVisualBase& visual) {
    const auto& exts = visual.CanvasExts().Exts();
    const SceneObject& root = visual.Owner();
    return std::ranges::any_of(exts, [](auto* ext) { return dynamic_cast<INativeBackView*>(ext); }) ||
           !root.GetAllInTree<AutoNativeBackUiBehaviour>(true).empty() ||
           !root.GetAllInTree<AutoNativeBackUiScreenComponent>(true).empty();
  }
};

/// Else the second press ends the game, where the player only wants to go on.
TEST_F(BackKeyTest, EveryScreenHasAnAnswer) {
  const std::set<std::string_view> silent = {
      "MenuScreen",  // the only place from which back leads out of the game
      "CommonGameSplashScreen",
      "CommonGameLoadingScreen",
      "TransitionPopup",  // nobody can do anything yet
      "UniversalScreen",
      "FpsCounterScreen",         // beside the stack
      "CommonTutorialMaskPopup",  // the lesson says what to do
      "ChestRewardPopup",         // its chest answers
  };
  for (const std::string& path : Assets::List("screens")) {
    auto* original = Assets::Load<SceneObject>(path).Get<CanvasVisualBase>();
    if (!original) continue;
    CanvasVisualBase& visual = *ScreensManager::Instance().GetScreen(*original);
    const auto* popup = dynamic_cast<PopupBase*>(&visual);
    const bool isPassed = popup && popup->IsPassedByBack();
    EXPECT_NE(IsAnswered(visual) || isPassed, silent.contains(visual.Owner().Name())) << path;
  }
}

}  // namespace
