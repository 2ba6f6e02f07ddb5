#include "core/config/GameContainer.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Method.h"
#include "engine/render/Camera.h"
#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Text.h"
#include "feedback/EffectSpawner.h"
#include "meta/clickable/ClickableGameElementsController.h"
#include "meta/clickable/DragGameElement.h"
#include "meta/rewardsCase/MenuRewardsCase.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

/// Things that the player touches in the scene, and a case of prizes.
class TouchBoard : public Component {
  FIELDS(TouchBoard, Component, _camera, _elements, _click, _drag, _burst, _case, _prizes, _words)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance();
    GameContainer::Instance().SetMainCamera(_camera);
    _elements->Initialize();
    _elements->OnMissClickEvent.Add(this, [this] { Say("Missed"); });
    _click->OnComplete.Add(this, &TouchBoard::Clicked);
    _drag->RememberStartPoint(_drag->GetTransform().Position());
    _start = _drag->GetTransform().Position();
    _play.PlayCallback = {this, [this] { Again(); }};
    _case->OnRewardItemSelected.Add(this, [this](IFactoryReward* prize) { Took(prize->Id()); });
    _case->Initialize();
    Fill();
  }
  /// By itself, and not to be taken on the way.
  void SendHome() { _drag->MoveTo({.Position = _start, .Acceleration = 4}); }

 private:
  void Say(const std::string& words) { _words->SetText(words); }
  // To the other controller this press has missed.
  Task<> Took(std::string prize) {
    co_await NextFrame();
    Say("Took: " + prize);
  }
  void Clicked() {
    _burst->Spawn();
    Say("Clicked");
  }
  void Fill() {
    constexpr FactoryRewardItemType kTypes[] = {FactoryRewardItemType::Default, FactoryRewardItemType::New,
                                                FactoryRewardItemType::Ad};
    _rewards.Rewards.clear();
    for (size_t i = 0; i < _prizes.size(); ++i)
      _rewards.Rewards.push_back({kTypes[i % 3], dynamic_cast<IFactoryReward*>(_prizes[i].Get())});
    _case->SetupRewards(_rewards);
    _case->SetupPlay(_play);
    _case->SwitchClickableActivity(true);
  }
  Task<> Again() {
    Say("Play!");
    co_await Seconds(0.6);
    _case->Owner().Get<Animator>()->Rebind();
    Fill();
  }

  Ref<Camera> _camera;
  Ref<CommonClickableGameElementsController> _elements;
  Ref<CommonClickableGameElementImplementation> _click;
  Ref<CommonClickableGameElementDragImplementation> _drag;
  Ref<EffectSpawner> _burst;
  Ref<MenuRewardsCase> _case;
  std::vector<Ref<SkinRewardSO>> _prizes;
  Ref<Text> _words;
  glm::vec3 _start{0};
  RewardsFactoryPanelItemSetupInfo _rewards;
  PlayFactoryPanelItemSetupInfo _play;
};
REGISTER(TouchBoard)
METHOD(TouchBoard, SendHome)

}  // namespace
}  // namespace gallery
