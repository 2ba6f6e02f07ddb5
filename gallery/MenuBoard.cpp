#include "engine/animation/Animator.h"
#include "engine/objects/Method.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace gallery {
namespace {

using namespace game;

/// A lesson darkens all but the button to the arena; that button ends it, and lets the hero strike a pose.
class MenuBoard : public Component {
  FIELDS(MenuBoard, Component, _lesson, _animation, _hero)
 public:
  void OnFirstFrame() override {
    _animation.Create();
    _lesson->SetActive(false);
  }
  void Teach() {
    _lesson->SetActive(true);
    _animation.Show();
  }
  void Start() {
    if (_lesson->IsActive()) _animation.Hide({this, [this] { _lesson->SetActive(false); }});
    Pose();
  }

 private:
  Task<> Pose() {
    constexpr int kFlex = 2;
    _hero->SetInt("ArenaState", kFlex);
    co_await Seconds(2);
    _hero->SetInt("ArenaState", 0);
  }

  Ref<SceneObject> _lesson;
  DynamicShowHideUiElementsSequence _animation;
  Ref<Animator> _hero;
};
REGISTER(MenuBoard)
METHOD(MenuBoard, Teach)
METHOD(MenuBoard, Start)

}  // namespace
}  // namespace gallery
