#pragma once
#include <set>

#include "core/Engine.h"
#include "engine/maths/Color.h"

namespace game {

class AdvertBanner;

/// Stands in for the mediation SDK: loads take a second, adverts of its own are shown over the game, which is told that
/// it is in the background meanwhile. What happens then, the game hears when it is back.
class ApplovinSdk : public Object {
 public:
  enum class Format : int32_t { Interstitial, Rewarded, Banner, MediumRectangle };
  enum class BannerPosition : int32_t { TopCenter, BottomCenter };
  enum class ErrorCode : int32_t { Unspecified = -1, NoFill = 204, NetworkError = -1000, AdNotReady = -24 };
  /// What the next load or show comes to.
  enum class Outcome : int32_t { Success, NoFill, DisplayError };

  struct AdInfo {
    std::string NetworkName, AdUnitIdentifier, Placement, AdFormat;
    double Revenue = 0;  // in USD
  };
  struct Error {
    ErrorCode Code = ErrorCode::Unspecified;
    std::string Message, LoadFailureInfo;
  };
  struct Callbacks {
    Event<const AdInfo&> OnLoaded, OnDisplayed, OnClicked, OnHidden, OnReceivedReward, OnRevenuePaid;
    Event<const Error&> OnLoadFailed, OnDisplayFailed;
  };

  /// For the whole life of the program.
  static ApplovinSdk& Instance();

  Event<> OnInitialized;
  Callbacks& Of(Format format) { return _callbacks[size_t(format)]; }
  void SetHasUserConsent(bool hasConsent) { _hasUserConsent = hasConsent; }
  void SetUserId(const std::string& id) { _userId = id; }
  void Initialize();
  std::string CountryCode() const;
  void ShowMediationDebugger() const;

  bool IsReady(Format format, const std::string& unit) const { return _ready.contains({format, unit}); }
  void Load(Format format, const std::string& unit);
  void Show(Format format, const std::string& unit, const std::string& placement);

  void CreateBanner(const std::string& unit, BannerPosition position);
  void SetBannerBackgroundColor(const std::string& unit, const Color& color);
  void SetBannerPlacement(const std::string& unit, const std::string& placement);
  void SetExtraParameter(Format format, const std::string& unit, const std::string& key, const std::string& value);
  void ShowBanner(const std::string& unit);
  void HideBanner(const std::string& unit);
  /// In pixels of the screen.
  float AdaptiveBannerHeight(float width) const;

  /// By whoever tries the game; it holds until it is changed.
  Outcome NextOutcome = Outcome::Success;

 private:
  using Unit = std::pair<Format, std::string>;
  struct Banner {
    BannerPosition position = BannerPosition::BottomCenter;
    Color color;
    std::string placement;
    double refreshSeconds = 30;
    Ref<AdvertBanner> shown;
    Task<> refresh;  // for as long as the program runs
  };

  /// Whether anybody wants to advertise.
  bool HasFill() const;
  Task<> Start();
  Task<> LoadLater(Format format, std::string unit);
  Task<> ShowLater(Format format, std::string unit, std::string placement);
  Task<> RefreshBanner(std::string unit);
  AdInfo Describe(Format format, const std::string& unit, const std::string& placement) const;

  std::array<Callbacks, 4> _callbacks;
  bool _hasUserConsent = false;
  std::string _userId;
  std::set<Unit> _ready;
  std::map<Unit, Task<>> _loads;
  std::map<std::string, Banner> _banners;
};
ENUM(ApplovinSdk::Format, Interstitial, Rewarded, Banner, MediumRectangle)
ENUM(ApplovinSdk::BannerPosition, TopCenter, BottomCenter)
ENUM(ApplovinSdk::ErrorCode, Unspecified, NoFill, NetworkError, AdNotReady)

}  // namespace game
