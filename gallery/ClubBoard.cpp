#include "core/time/CommonDateManager.h"
#include "engine/objects/Method.h"
#include "engine/ui/graphics/Text.h"
#include "screens/ScreensManager.h"
#include "services/purchases/InAppManager.h"
#include "standins/store/StoreSdk.h"

namespace gallery {
namespace {

using namespace game;

/// A subscription in a world in which a day lasts ten seconds. Beside what it gives in the game it lends a costume.
class ClubBoard : public Component {
  FIELDS(ClubBoard, Component, _wardrobe, _costume, _popup, _clock, _state, _skin)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance();
    InAppManager& purchases = InAppManager::Instance();
    purchases.InitializePurchasing();
    _entity = std::make_unique<SubscriptionEntity>(*_wardrobe, _ownData, purchases);
    purchases.SubscribeInitialize({this, [this] {
                                     _entity->Initialize();
                                     Run();
                                   }});
  }
  void Join() { ScreensManager::Instance().ShowPopup(_popup); }
  void WaitAWeek() { CommonDateManager::Instance().AddDebugTime(TimeSpan::FromDays(7)); }
  void Leave() {
    for (const auto& product : _wardrobe->InApps) StoreSdk::Instance().CancelSubscription(product->PurchaseId());
  }

 private:
  Task<> Run() {
    SubscriptionEntity& club = *InAppManager::Instance().SubscriptionEntities().at("club");
    Gifts();
    for (;; co_await Seconds(0.5)) {
      CommonDateManager& clock = CommonDateManager::Instance();
      clock.AddDebugTime(TimeSpan::FromHours(1.2));
      _clock->SetText(clock.Now().Format("MMMM d, HH:00"));
      _state->SetText(club.IsActive().Value()
                          ? "Member until " + club.SaveData().ExpirationDate.Value().Format("MMMM d")
                          : "No member");
      _skin->SetText(_costume->CanCollect() ? "The costume hangs in the club" : "The costume is yours");
    }
  }
  /// As a menu shows them whenever it has nothing else to say.
  Task<> Gifts() {
    for (;; co_await Seconds(1))
      co_await InAppManager::Instance().SubscriptionEntities().at("club")->TryShowRewardCoroutine();
  }

  Ref<SubscriptionInappConfig> _wardrobe;
  Ref<RewardSO> _costume;
  mutable ResourceAssetLink _popup;
  Ref<Text> _clock;
  Ref<Text> _state;
  Ref<Text> _skin;
  SubscriptionEntitySaveData _ownData;
  std::unique_ptr<SubscriptionEntity> _entity;
};
REGISTER(ClubBoard)
METHOD(ClubBoard, Join)
METHOD(ClubBoard, Leave)
METHOD(ClubBoard, WaitAWeek)

}  // namespace
}  // namespace gallery
