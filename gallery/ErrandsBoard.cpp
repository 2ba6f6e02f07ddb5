#include "core/scene/SkinnedRendererFixer.h"
#include "core/time/CommonDateManager.h"
#include "developer/tools/FpsTracker.h"
#include "engine/objects/Method.h"
#include "engine/ui/graphics/Text.h"
#include "screens/ScreensManager.h"
#include "services/notifications/NotificationManager.h"
#include "services/remote/RemoteSettings.h"

namespace gallery {
namespace {

using namespace game;

/// Small things that one asks others for: where the player is, a reminder, a lost skeleton, the frame rate.
class ErrandsBoard : public Component {
  FIELDS(ErrandsBoard, Component, _place, _countries, _reminders, _fixer, _frames, _answer)
 public:
  void OnFirstFrame() override { ScreensManager::Instance(); }

  void AskPlace() {
    _answer->SetText("Asking ...");
    RemoteUtils::GetRemoteInfo(*_place, Callback<const GeoDataInfo&>(this, [this](const GeoDataInfo& info) {
      _answer->SetText(fmt::format("{}{}", info.ToString(),
                                   _countries->ContainsCountry(info.country) ? ", which has laws of its own" : ""));
    }));
  }
  void Remind() {
    _reminders->RegisterNotification("return", {CommonDateManager::Instance().Now() + TimeSpan::FromDays(1), {}, 1});
    _answer->SetText("This desktop shows no reminders");
  }
  void Repair() {
    _fixer->Fix();
    _answer->SetText("It has its bones again");
  }
  void Count() { CountFrames(); }

 private:
  Task<> CountFrames() {
    _answer->SetText("Counting ...");
    _frames->StartTrack();
    co_await Seconds(3.1f);
    _frames->FinishTrack();
    _answer->SetText(fmt::format("{} frames a second, {} at worst", _frames->AvgFps(), _frames->MinFps()));
  }

  Ref<LocationRemoteSettings> _place;
  Ref<CountriesSettings> _countries;
  Ref<NotificationManager> _reminders;
  Ref<SkinnedRendererFixer> _fixer;
  Ref<FpsTracker> _frames;
  Ref<Text> _answer;
};
REGISTER(ErrandsBoard)
METHOD(ErrandsBoard, AskPlace)
METHOD(ErrandsBoard, Remind)
METHOD(ErrandsBoard, Repair)
METHOD(ErrandsBoard, Count)

}  // namespace
}  // namespace gallery
