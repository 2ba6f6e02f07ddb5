#include "standins/adverts/ApplovinSdk.h"

#include <charconv>

#include "core/utils/TextFormat.h"
#include "engine/platform/Device.h"
#include "standins/ServicesState.h"
#include "standins/adverts/AdvertSurface.h"
#include "ui/ScreenUtils.h"

namespace game {

namespace {

constexpr double kStartSeconds = 0.2, kLoadSeconds = 1;
constexpr float kBannerHeight = 0.08f;  // of the screen

const char* FormatName(ApplovinSdk::Format format) {
  constexpr const char* names[] = {"INTER", "REWARDED", "BANNER", "MREC"};
  return names[size_t(format)];
}

}  // namespace

ApplovinSdk& ApplovinSdk::Instance() {
  static ApplovinSdk& sdk = Object::Lasting(*new ApplovinSdk);
  return sdk;
}

void ApplovinSdk::Initialize() { Start(); }

Task<> ApplovinSdk::Start() {
  co_await ServicesState::Answer(kStartSeconds);
  OnInitialized();
}

bool ApplovinSdk::HasFill() const { return NextOutcome != Outcome::NoFill && !ServicesState::AreFailing(); }

std::string ApplovinSdk::CountryCode() const { return Device::SystemLocale().country; }

void ApplovinSdk::ShowMediationDebugger() const {
  log::Info("Adverts: user \"{}\", consent {}, {} units ready, {} banners", _userId, ToText(_hasUserConsent),
            _ready.size(), _banners.size());
}

void ApplovinSdk::Load(Format format, const std::string& unit) {
  Task<>& load = _loads[{format, unit}];
  if (load.IsDone() && !IsReady(format, unit)) load = LoadLater(format, unit);
}

Task<> ApplovinSdk::LoadLater(Format format, std::string unit) {
  co_await ServicesState::Answer(kLoadSeconds);
  if (Device::Reachability() == Reachability::None) {
    Of(format).OnLoadFailed({ErrorCode::NetworkError, "The network cannot be reached", ""});
  } else if (!HasFill()) {
    Of(format).OnLoadFailed({ErrorCode::NoFill, "Nobody wants to advertise", "1 network asked"});
  } else {
    _ready.insert({format, unit});
    Of(format).OnLoaded(Describe(format, unit, ""));
  }
}

void ApplovinSdk::Show(Format format, const std::string& unit, const std::string& placement) {
  ShowLater(format, unit, placement);
}

Task<> ApplovinSdk::ShowLater(Format format, std::string unit, std::string placement) {
  co_await Frames(2);
  Callbacks& callbacks = Of(format);
  if (_ready.erase({format, unit}) == 0 || NextOutcome == Outcome::DisplayError) {
    callbacks.OnDisplayFailed({ErrorCode::AdNotReady, "The advert cannot be shown", ""});
    co_return;
  }
  const AdvertSurface::Result result = co_await AdvertSurface::Show(format == Format::Rewarded);
  const AdInfo info = Describe(format, unit, placement);
  callbacks.OnDisplayed(info);
  callbacks.OnRevenuePaid(info);
  if (result.isClicked) callbacks.OnClicked(info);
  if (result.isRewarded) callbacks.OnReceivedReward(info);
  callbacks.OnHidden(info);
}

ApplovinSdk::AdInfo ApplovinSdk::Describe(Format format, const std::string& unit, const std::string& placement) const {
  constexpr double revenues[] = {0.008, 0.012, 0.0004, 0.0009};
  return {.NetworkName = "Test adverts",
          .AdUnitIdentifier = unit,
          .Placement = placement,
          .AdFormat = FormatName(format),
          .Revenue = revenues[size_t(format)]};
}

void ApplovinSdk::CreateBanner(const std::string& unit, BannerPosition position) {
  Banner& banner = _banners[unit];
  banner.position = position;
  if (banner.refresh.IsDone()) banner.refresh = RefreshBanner(unit);
}

Task<> ApplovinSdk::RefreshBanner(std::string unit) {
  for (Banner& banner = _banners[unit];;) {
    co_await ServicesState::Answer(kLoadSeconds);
    if (Device::Reachability() == Reachability::None || !HasFill()) {
      Of(Format::Banner).OnLoadFailed({ErrorCode::NoFill, "Nobody wants to advertise", ""});
    } else {
      if (banner.shown) banner.shown->ShowNext();
      Of(Format::Banner).OnLoaded(Describe(Format::Banner, unit, banner.placement));
      if (banner.shown) Of(Format::Banner).OnRevenuePaid(Describe(Format::Banner, unit, banner.placement));
    }
    co_await RealSeconds(banner.refreshSeconds);
  }
}

void ApplovinSdk::SetBannerBackgroundColor(const std::string& unit, const Color& color) {
  _banners[unit].color = color;
}
void ApplovinSdk::SetBannerPlacement(const std::string& unit, const std::string& placement) {
  _banners[unit].placement = placement;
}
void ApplovinSdk::SetExtraParameter(Format format, const std::string& unit, const std::string& key,
                                    const std::string& value) {
  int32_t seconds = 0;
  if (format == Format::Banner && key == "ad_refresh_seconds" &&
      std::from_chars(value.data(), value.data() + value.size(), seconds).ec == std::errc())
    _banners[unit].refreshSeconds = seconds;
}

void ApplovinSdk::ShowBanner(const std::string& unit) {
  Banner& banner = _banners[unit];
  if (banner.shown) return;
  banner.shown = &AdvertBanner::Make(banner.position == BannerPosition::TopCenter, banner.color, kBannerHeight);
  banner.shown->OnClicked.Add(
      this, [this, unit] { Of(Format::Banner).OnClicked(Describe(Format::Banner, unit, _banners[unit].placement)); });
}
void ApplovinSdk::HideBanner(const std::string& unit) {
  if (Ref<AdvertBanner>& shown = _banners[unit].shown) Destroy(shown->Owner());
}
float ApplovinSdk::AdaptiveBannerHeight(float) const { return kBannerHeight * ScreenUtils::ScreenSizeFloat().y; }

}  // namespace game
