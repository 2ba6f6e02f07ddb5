#include "core/scene/culling/CustomCullingGroup.h"
#include "core/states/machine/StatesController.h"
#include "engine/objects/Method.h"
#include "engine/tween/Tween.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/meter/SuccessfulActionUiController.h"

namespace gallery {
namespace {

using namespace game;
using StateMachine::State;

/// A light that is on for a while.
class LampStateData : public StateMachine::StateData {
  FIELDS(LampStateData, StateData, seconds, color, needsFault)
 public:
  float seconds = 1;
  Color color;
  bool needsFault = false;  // it is entered only while something is broken
  std::unique_ptr<State> CreateState() override;
};

class LampState : public State {
 public:
  static inline bool isBroken = false;
  using State::State;
  const LampStateData& Lamp() const { return dynamic_cast<const LampStateData&>(*StateData); }
  bool CanEntry() const override { return Lamp().needsFault ? isBroken && !IsCurrent() : !isBroken; }

 protected:
  void InitializeImpl() override { _left = Lamp().seconds; }
  void UpdateStateImpl(float deltaTime) override {
    if ((_left -= deltaTime) <= 0 && !CanExit.Value()) CompleteState();
  }

 private:
  float _left = 0;
};
std::unique_ptr<State> LampStateData::CreateState() { return std::make_unique<LampState>(*this); }
REGISTER(LampStateData)

/// Parts that the game does not use yet: a graph of states, meters to stop in time, and things that vanish when they
/// are far away.
class WorkshopBoard : public Component {
  FIELDS(WorkshopBoard, Component, _graph, _lamp, _stateName, _meters, _result, _crates, _visitor)
 public:
  void OnFirstFrame() override {
    LampState::isBroken = false;
    _controller.Create(*_graph);
    _controller.OnStateChanged.Add(this, [this](State& state) {
      if (const auto* lamp = dynamic_cast<LampState*>(&state)) _lamp->SetColor(lamp->Lamp().color);
      _stateName->SetText(state.StateData->StateName);
    });
    _controller.Initialize();
    _crates->Initialize(_visitor->GetTransform());
    Tween::Move(_visitor->GetTransform(), _visitor->GetTransform().Position() + glm::vec3(9, 0, 0), 4)
        .Ease(Ease::InOutSine)
        .OnComplete({this, &WorkshopBoard::Back});
  }
  void OnFrame() override { _controller.Tick(Time::Delta()); }
  void Break() { LampState::isBroken = !LampState::isBroken; }
  void Stop() {
    if (!std::exchange(_isStopped, !_isStopped)) {
      std::string words;
      for (const auto& meter : _meters)
        if (const SuccessfulActionInfo* band = meter->Stop())
          words += fmt::format("{}{} x{}", words.empty() ? "" : ", ", ToText(band->ActionType), band->ResultValue);
      _result->SetText(words);
    } else {
      for (const auto& meter : _meters) meter->Run();
      _result->SetText("");
    }
  }

 private:
  void Back() {
    _way = -_way;
    Tween::Move(_visitor->GetTransform(), _visitor->GetTransform().Position() + glm::vec3(9 * _way, 0, 0), 4)
        .Ease(Ease::InOutSine)
        .OnComplete({this, &WorkshopBoard::Back});
  }

  Ref<StateMachine::StateContainer> _graph;
  Ref<Image> _lamp;
  Ref<Text> _stateName;
  std::vector<Ref<SuccessfulActionUiController>> _meters;
  Ref<Text> _result;
  Ref<StaticCustomCullingGroup> _crates;
  Ref<SceneObject> _visitor;
  StateMachine::StatesController _controller;
  float _way = 1;
  bool _isStopped = false;
};
REGISTER(WorkshopBoard)
METHOD(WorkshopBoard, Break)
METHOD(WorkshopBoard, Stop)

}  // namespace
}  // namespace gallery
