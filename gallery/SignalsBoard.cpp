#include "core/events/AnimationEventHandlers.h"
#include "core/events/EventsManager.h"
#include "core/time/TimeVisualize.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Method.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/graphics/Text.h"
#include "feedback/AnimationFeedback.h"

namespace gallery {
namespace {

using namespace game;

/// Lights up when its key is sent, and counts how often.
class SignalLamp : public EventHandlerBase {
  FIELDS(SignalLamp, EventHandlerBase, _key, _light, _count)
 public:
  void OnFirstFrame() override { EventsManager::Instance().Subscribe(_key, *this); }
  void OnEvent(const std::string&, const EventParameters&) override {
    _count->SetText(std::to_string(++_times));
    _strength = 1;
  }
  void OnFrame() override {
    _strength = std::max(_strength - Time::Delta() * 1.5f, 0.f);
    _light->SetColor(Color(1, 1, 1, 0.15f + 0.85f * _strength));
  }

 private:
  std::string _key;
  Ref<Graphic> _light;
  Ref<Text> _count;
  int _times = 0;
  float _strength = 0;
};
REGISTER(SignalLamp)

/// Throws a die, and tells how long ago the last throw ended.
class SignalsBoard : public Component {
  FIELDS(SignalsBoard, Component, _animator, _ending, _words, _time)
 public:
  void OnFirstFrame() override {
    _ending->OnComplete.Add(this, [this] { _ended = Time::Unscaled(); });
    if (auto* rolling = _animator->GetBehaviour<StateMachineCustomBehaviour>())
      rolling->OnStateEnterEvent.Add(this, [this](const AnimatorStateInfo&) { _ended = -1; });
  }
  void OnFrame() override {
    if (_ended < 0) return _words->SetText("rolling ...");
    const TimeSpan passed = TimeSpan::FromSeconds(Time::Unscaled() - _ended);
    _words->SetText(TimeSpanUtils::TimeToString(passed, _time.TimeVisualize()) + " ago");
  }
  void Roll() { _animator->SetTrigger("Roll"); }

 private:
  Ref<Animator> _animator;
  Ref<CapsuleEnvironmentAnimatorHandler> _ending;
  Ref<Text> _words;
  TimeVisualizeInfoConfigContainer _time;
  double _ended = 0;
};
REGISTER(SignalsBoard)
METHOD(SignalsBoard, Roll)

}  // namespace
}  // namespace gallery
