#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/CorvanelSave.h"
#include "core/utils/TextFormat.h"
#include "developer/tools/EventList.h"
#include "engine/objects/Method.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "feedback/HapticManager.h"
#include "services/providers/PluginsProviderManager.h"
#include "standins/AnalyticsSdks.h"

namespace gallery {
namespace {

using namespace game;

/// Brings the services up as the game does, then wakes the board.
class ServicesBoard : public Component {
  FIELDS(ServicesBoard, Component, _content)
 public:
  void OnFirstFrame() override { Start(); }

 private:
  Task<> Start() {
    PluginsProviderManager::Instance().Load();
    co_await CorvanelSave::Instance().LoadingAwait();
    _content->SetActive(true);
  }
  Ref<SceneObject> _content;
};
REGISTER(ServicesBoard)

/// Shows what the services have got, the newest first, and sends them something.
class EventsBoard : public EventList, public IAnalyticsGlobalExt {
  FIELDS(EventsBoard, EventList)
 public:
  void OnFirstFrame() override {
    AnalyticsManager::Instance().RegisterGlobalExt(*this);
    EventList::OnFirstFrame();
  }
  void FillGlobalParameters(AnalyticsParameters& parameters) override { parameters.Set("board", true); }

  void SendEvent() {
    AnalyticsManager::Instance().SendEvent(
        AnalyticsKeys::Levels::StartEventName,
        {{AnalyticsKeys::Levels::NumberParam, ++_sent}, {AnalyticsKeys::Levels::NameParam, "Sky Castle"}},
        AnalyticsType::CustomEvents);
  }
  void SendPurchase() {
    AnalyticsPurchaseInfo info;
    info.ProductId = "coins_small";
    info.LocalizedPrice = Decimal(199, -2);
    info.LocalizedPriceString = "1.99";
    info.Currency = "EUR";
    info.Quantity = 1;
    info.InappType = "Consumable";
    info.Placement = "board";
    info.TransactionId = fmt::format("T{:03}", ++_sent);
    AnalyticsManager::Instance().SendPurchase(info, AnalyticsType::All);
  }
  void SendAdvert() {
    AnalyticsAdRevenueInfo info;
    info.AdType = "REWARDED";
    info.AdUnitIdentifier = "board";
    info.Currency = "USD";
    info.NetworkName = "Test";
    info.Value = 0.012;
    info.Location = "DE";
    info.Placement = "board";
    AnalyticsManager::Instance().SendAdRevenue(info);
  }
  /// Gives the player's consent, or takes it back.
  void SwitchConsent() {
    const bool isGiven = !FirebaseSdk::GetConsent().analyticsStorage;
    FirebaseSdk::SetConsent({isGiven, isGiven, isGiven, isGiven});
  }
  void Flush() { AnalyticsManager::Instance().ForceSendAllEvents(); }

 private:
  int32_t _sent = 0;
};
REGISTER(EventsBoard)
METHOD(EventsBoard, SendEvent)
METHOD(EventsBoard, SendPurchase)
METHOD(EventsBoard, SendAdvert)
METHOD(EventsBoard, SwitchConsent)
METHOD(EventsBoard, Flush)

/// Lets one feel a kind of feedback; without a kind the device's plain vibration.
class HapticKey : public Component {
  FIELDS(HapticKey, Component, _button, _label, _kind)
 public:
  void OnFirstFrame() override {
    const bool isPlain = _kind == ImpactFeedback::None;
    _label->SetText(isPlain ? "Vibrate" : ToText(_kind));
    _button->onClick.Add(this, [this, isPlain] {
      isPlain ? HapticManager::Instance().Vibrate() : HapticManager::Instance().Impact(_kind);
    });
  }

 private:
  Ref<Button> _button;
  Ref<Text> _label;
  ImpactFeedback _kind = ImpactFeedback::Light;
};
REGISTER(HapticKey)

/// The player's switch of the vibration, and a phone that shakes with all that would be felt.
class HapticsBoard : public Component {
  FIELDS(HapticsBoard, Component, _toggle, _phone)
 public:
  void OnFirstFrame() override {
    const HapticConfig* config = GameConfigsProvider::Instance().GetConfig<HapticConfig>();
    HapticManager& haptics = HapticManager::Instance();
    _toggle->SetOn(haptics.TryPlay());
    _toggle->onValueChanged.Add(this,
                                [&haptics, config](bool isOn) { haptics.SetSaveAvailability(*config->Main, isOn); });
    HapticPlugin::Played().Add(this, [this](ImpactFeedback kind) {
      static constexpr float strengths[] = {5, 9, 16, 4, 8, 11, 18, 14};
      _strength = strengths[size_t(kind)];
    });
  }
  void OnFrame() override {
    if (_strength < 0.1f) return;
    _strength *= std::exp(-7 * Time::Delta());
    _phone->GetTransform().SetLocalRotation(
        glm::angleAxis(glm::radians(_strength) * std::sin(float(Time::Scaled()) * 60), glm::vec3(0, 0, 1)));
  }

 private:
  Ref<Toggle> _toggle;
  Ref<SceneObject> _phone;
  float _strength = 0;
};
REGISTER(HapticsBoard)

}  // namespace
}  // namespace gallery
