#include "core/config/GameContainer.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Method.h"
#include "engine/render/Camera.h"
#include "engine/ui/graphics/Text.h"
#include "feedback/EffectSpawner.h"
#include "meta/clickable/ClickableGameElementsController.h"
#include "meta/clickable/DragGameElement.h"
#include "meta/rewardsCase/MenuRewardsCase.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "skins/kinds/WeaponSkins.h"

namespace gallery {
namespace {

using namespace game;

/// Things that the player touches in the scene, and a case of prizes.
class TouchBoard : public Component {
  FIELDS(TouchBoard, Component, _camera, _elements, _click, _drag, _burst, _case, _words)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance();
    AdvertisementManager::Instance();  // loads a video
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
  /// More prizes than there are: what is left of the places stays empty.
  void SellOut() { Fill(100); }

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
  void Fill(int drawn = 3) {
    auto prizes = WeaponSkinHandler::Instance().GetFactoryRewards(drawn, drawn == 3).Rewards;
    prizes.erase(prizes.begin(), prizes.end() - 3);
    if (drawn == 3) prizes.front().Type = FactoryRewardItemType::New;
    _rewards.Rewards = prizes;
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
  Ref<Text> _words;
  glm::vec3 _start{0};
  RewardsFactoryPanelItemSetupInfo _rewards;
  PlayFactoryPanelItemSetupInfo _play;
};
REGISTER(TouchBoard)
METHOD(TouchBoard, SendHome)
METHOD(TouchBoard, SellOut)

}  // namespace
}  // namespace gallery
