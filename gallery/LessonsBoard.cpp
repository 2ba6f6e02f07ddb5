#include "engine/objects/Method.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "screens/ScreensManager.h"
#include "screens/conditions/ConditionComponents.h"
#include "tutorials/CommonTutorialController.h"

namespace gallery {
namespace {

using namespace game;

/// Points at one button after the other; a tap on it leads on.
class ButtonsLessonExt : public TutorialExt {
  FIELDS(ButtonsLessonExt, TutorialExt, _buttons)
 protected:
  void CalculateStep() override { SetStep(0); }
  void SubscribeShowed() override {
    TutorialExt::SubscribeShowed();
    for (Button* button : _buttons) _shown.Hear(button->onClick, this, &ButtonsLessonExt::GoOn);
  }
  void RefreshTutorialInfoImpl() override {
    if (!ListUtills::IsIndexCorrect(_buttons, Step())) return;
    const auto& rect = *_buttons[size_t(Step())]->Owner().Get<RectTransform>();
    StepInfo(Step()).Position = rect.PointToWorld(glm::vec3(rect.LocalRect().Center(), 0));
  }

 private:
  void GoOn() {
    if (Step() + 1 < int(_buttons.size()))
      SetStep(Step() + 1);
    else
      CompleteAndHide();
  }
  std::vector<Ref<Button>> _buttons;
};
REGISTER(ButtonsLessonExt)

/// Where everything of the board takes its turn.
class BoardSequentialOwner : public CommonSequentialOwner {
  FIELDS(BoardSequentialOwner, CommonSequentialOwner)
 public:
  BoardSequentialOwner() { _launcher.CanLaunch.SetValue(true); }
  ISequentialLauncher* GetSequentialLauncher() const override { return &_launcher; }

 private:
  mutable DefaultSequentialLauncher _launcher{"board"};
};
REGISTER(BoardSequentialOwner)

/// Two lessons that begin together; the second one waits for the first.
class LessonsBoard : public Component {
  FIELDS(LessonsBoard, Component, _lessons, _learned)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance().DummyCall();  // brings what answers to the fingers
    _learned->Initialize();
  }
  void Teach() {
    _lessons->DisposeTutorial();
    for (const auto& lesson : _lessons->Exts())
      CommonTutorialManager::Instance().SetTutorialAvailable(*lesson->Tutorial(), true);
    _lessons->InitializeTutorial({});
  }

 private:
  Ref<CommonTutorialController> _lessons;
  Ref<CommonConditionManualComponent> _learned;
};
REGISTER(LessonsBoard)
METHOD(LessonsBoard, Teach)

}  // namespace
}  // namespace gallery
