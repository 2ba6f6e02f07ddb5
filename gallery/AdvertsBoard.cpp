#include "core/loop/MainGameBehaviour.h"
#include "engine/platform/Device.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "standins/adverts/ApplovinSdk.h"

namespace gallery {
namespace {

using namespace game;

/// Shows adverts on demand, and lets one choose what can go wrong with them.
class AdvertsBoard : public Component {
  FIELDS(AdvertsBoard, Component, _coins, _state, _banner, _disabled, _offline, _noFill)
 public:
  void OnFirstFrame() override {
    // Called for its effect alone: the screens manager has to exist from here on.
    ScreensManager::Instance();
    AdvertisementManager& adverts = AdvertisementManager::Instance();
    _banner->onValueChanged.Add(this,
                                [&adverts](bool isOn) { isOn ? adverts.ShowBanner("board") : adverts.HideBanner(); });
    _disabled->onValueChanged.Add(this, [&adverts](bool isOn) { adverts.SwitchAdsDisableNoSave("marketing", isOn); });
    // On forces the device to report no network, and off takes the forced answer back.
    _offline->onValueChanged.Add(
        this, [](bool isOn) { Device::SetReachability(isOn ? std::optional(Reachability::None) : std::nullopt); });
    _noFill->onValueChanged.Add(this, [](bool isOn) {
      ApplovinSdk::Instance().NextOutcome = isOn ? ApplovinSdk::Outcome::NoFill : ApplovinSdk::Outcome::Success;
    });
    adverts.OnAdsDisablingChanged.Add(this, [this, &adverts] {
      // Keeps the toggle from showing a banner as on once adverts are disabled.
      if (adverts.IsAdsDisabled()) _banner->SetOn(false);
    });
    // Adds and shows in one go: 50 after the first video, 100 after the second.
    adverts.OnRewardAdWatched.Add(this, [this] { _coins->SetText(fmt::format("{}", _earned += 50)); });
    MainGameBehaviour::Instance().OftenUpdateEvent.Add(this, &AdvertsBoard::Refresh);
    _coins->SetText("0");
    // Fills the line at once, without waiting for the first update event.
    Refresh();
  }

 private:
  void Refresh() {
    const AdvertisementManager& adverts = AdvertisementManager::Instance();
    const auto word = [](bool isReady) { return isReady ? "ready" : "loading"; };
    // An interstitial that may not be shown now reads as locked, whether it is loaded or not.
    _state->SetText(fmt::format(
        "Video {}, interstitial {}", word(adverts.CurrentAdvertisement().IsVideoReady()),
        adverts.IsInterstitialAvailable() ? word(adverts.CurrentAdvertisement().IsInterstitialReady()) : "locked"));
  }

  Ref<Text> _coins;
  Ref<Text> _state;
  Ref<Toggle> _banner;
  Ref<Toggle> _disabled;
  Ref<Toggle> _offline;
  Ref<Toggle> _noFill;
  int _earned = 0;
};
REGISTER(AdvertsBoard)

}  // namespace
}  // namespace gallery
