#include "core/pools/PoolUtils.h"
#include "core/scene/ComplexTransformUtils.h"
#include "core/scene/SortingData.h"
#include "core/scene/components/Motions.h"
#include "core/scene/components/PhysicsParts.h"
#include "core/time/Timer.h"
#include "engine/maths/Random.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Text.h"
#include "levels/hud/LevelCanvasHelpers.h"

namespace gallery {
namespace {

using namespace game;

/// Four switches move, turn, stretch and hide one thing, each under a key of its own.
class WritersCard : public Component {
  FIELDS(WritersCard, Component, _thing, _lift, _turn, _grow, _hide, _words)
 public:
  void OnFirstFrame() override {
    _lift->onValueChanged.Add(
        this, [this](bool on) { ComplexTransformUtils::TweenMoveY(*_thing, "lift", on ? 0.4f : 0, 0.3f); });
    _turn->onValueChanged.Add(
        this, [this](bool on) { ComplexTransformUtils::TweenRotate(*_thing, "turn", {0, 0, on ? 35 : 0}, 0.3f); });
    _grow->onValueChanged.Add(
        this, [this](bool on) { ComplexTransformUtils::TweenScale(*_thing, "grow", on ? 0.5f : 0, 0.3f); });
    _hide->onValueChanged.Add(this, [this](bool on) { _thing->Activity().SetValue("hide", !on); });
  }
  void OnFrame() override {
    _words->SetText(fmt::format("height {:.2f}, size {:.2f}", _thing->Position().y, _thing->Scale().y));
  }

 private:
  Ref<ComplexTransform> _thing;
  Ref<Toggle> _lift, _turn, _grow, _hide;
  Ref<Text> _words;
};
REGISTER(WritersCard)

/// Swells while a trigger holds it.
class TriggerGuest : public Component, public IDynamicTriggerListener {
  FIELDS(TriggerGuest, Component, _look)
 public:
  static inline int inside = 0;
  void OnDynamicTriggerEnter(Collider&) override { Show(1); }
  void OnDynamicTriggerExit(Collider&) override { Show(-1); }

 private:
  void Show(int change) {
    inside += change;
    ComplexTransformUtils::TweenScale(*_look, "inside", change > 0 ? 0.5f : 0, 0.2f).Ease(Ease::OutBack);
  }
  Ref<ComplexTransform> _look;
};
REGISTER(TriggerGuest)

class TriggerCard : public Component {
  FIELDS(TriggerCard, Component, _trigger, _active, _words)
 public:
  void OnFirstFrame() override {
    TriggerGuest::inside = 0;
    _active->onValueChanged.Add(this, [this](bool on) { _trigger->SetActivity(on); });
  }
  void OnFrame() override { _words->SetText(fmt::format("{} inside", TriggerGuest::inside)); }

 private:
  Ref<DynamicTrigger> _trigger;
  Ref<Toggle> _active;
  Ref<Text> _words;
};
REGISTER(TriggerCard)

/// Brings the lowest picture to the top.
class OrderCard : public Component {
  FIELDS(OrderCard, Component, _pictures, _next)
 public:
  void OnFirstFrame() override {
    _next->onClick.Add(this, &OrderCard::Turn);
    Place();
  }

 private:
  void Turn() {
    std::rotate(_pictures.begin(), _pictures.begin() + 1, _pictures.end());
    Place();
  }
  void Place() {
    SortingData place;
    for (const auto& picture : _pictures) {
      ++place.Order;
      place.Apply(*picture);
    }
  }

  std::vector<Ref<SpriteRenderer>> _pictures;  // the lowest first
  Ref<Button> _next;
};
REGISTER(OrderCard)

/// Lets things fall that come from a pool and go back into it.
class PoolCard : public Component {
  FIELDS(PoolCard, Component, _thing, _place, _drop, _words)
 public:
  void OnFirstFrame() override { _drop->onClick.Add(this, &PoolCard::Drop); }
  void OnFrame() override {
    const size_t idle = DefaultPoolManager::Instance().GetContainer(_thing->Owner()).IdleCount();
    _words->SetText(fmt::format("{} out, {} idle", _out, idle));
  }

 private:
  void Drop() {
    for (int i = 0; i < 4; ++i) {
      const glm::vec3 place = _place->Position() + glm::vec3(Random::Range(-0.9f, 0.9f), 0.35f * float(i), 0);
      Component& taken = PoolUtils::GetFromPool(*_thing, place, _place->Rotation(), nullptr);
      ++_out;
      Sequence::After(this, 2 + 0.1 * i, {&taken, [this, &taken] {
                                            PoolUtils::ReturnObject(taken);
                                            --_out;
                                          }});
    }
  }

  Ref<Transform> _thing;
  Ref<Transform> _place;
  Ref<Button> _drop;
  Ref<Text> _words;
  int _out = 0;
};
REGISTER(PoolCard)

/// A timer sends a mark from side to side: one thing jumps after it, the other one glides.
class TimerCard : public Component {
  FIELDS(TimerCard, Component, _mark, _soft, _bar, _runs)
 public:
  void OnFirstFrame() override {
    _runs->onValueChanged.Add(this, [this](bool on) { _timer.SwitchRunningState(on); });
    _timer.OnTick.Add(this, [this](float) { _bar->SetFillAmount(_timer.CurrentValue() / _timer.EndValue()); });
    Begin();
  }
  void OnDestroyed() override { _timer.Stop(); }

 private:
  void Begin() {
    _timer.OnComplete.Add(this, &TimerCard::Jump);
    _timer.Start();
  }
  void Jump() {
    _soft->Interpolate();
    _mark->SetLocalPosition(_mark->LocalPosition() * glm::vec3(-1, 1, 1));
    Begin();
  }

  game::Timer _timer{1.5f};
  Ref<Transform> _mark;
  Ref<TransformInterpolator> _soft;
  Ref<Box> _bar;
  Ref<Toggle> _runs;
};
REGISTER(TimerCard)

/// Puts down things that end by themselves, and counts them.
class LifetimeCard : public Component {
  FIELDS(LifetimeCard, Component, _thing, _place, _put, _words)
 public:
  void OnFirstFrame() override { _put->onClick.Add(this, &LifetimeCard::Put); }

 private:
  void Put() {
    const float x = 1 - float(_count++ % 3);
    SceneObject& made = Instantiate(*_thing, _place->Position() + glm::vec3(x, 0, 0), _place->Rotation());
    made.Add<NotifyMeWhenDisabledScript>().DisabledEvent.Add(
        this, [this](NotifyMeWhenDisabledScript&) { _words->SetText(fmt::format("{} gone", ++_gone)); });
  }

  Ref<SceneObject> _thing;
  Ref<Transform> _place;
  Ref<Button> _put;
  Ref<Text> _words;
  int _count = 0, _gone = 0;
};
REGISTER(LifetimeCard)

}  // namespace
}  // namespace gallery
