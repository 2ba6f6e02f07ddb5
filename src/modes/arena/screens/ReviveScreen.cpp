#include "modes/arena/screens/ReviveScreen.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/animation/DynamicUiElementsSequence.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ReviveScreen)

void ReviveScreen::ShowImpl() {
  ScreenBase::ShowImpl();
  _isAnswered = false;
  StartTimer();
  _shown.Hear(_reviveButton->onClick, this, &ReviveScreen::ReviveClicked);
  _shown.Hear(_skipButton->onClick, this, &ReviveScreen::Decline);
}

void ReviveScreen::HideImpl() {
  ScreenBase::HideImpl();
  StopTimer();
}

// ---- The countdown

void ReviveScreen::StartTimer() {
  StopTimer();
  SetTimerValue(int(_timeToAutoHidePopup));
  _countdown = Tween::Between(this, 1, 0, _timeToAutoHidePopup,
                              [this](float left) {
                                SetTimerValue(int(std::ceil(_timeToAutoHidePopup * left)));
                                _timerImage->SetFillAmount(left);
                                const Color& from = left > 0.5f ? _startImageColor : _middleImageColor;
                                const Color& to = left > 0.5f ? _middleImageColor : _endImageColor;
                                const float way = left > 0.5f ? (1 - left) * 2 : 1 - left * 2;
                                _timerImage->SetColor(Mix(from, to, way));
                              })
                   .Ease(Ease::Linear)
                   .OnComplete({this, &ReviveScreen::Decline});
}

void ReviveScreen::StopTimer() { _countdown.Kill(); }

void ReviveScreen::SetTimerValue(int value) {
  if (std::exchange(_timerValue, value) == value) return;
  _timerText->SetText("{0}", value);
  if (value == 0) return;
  AudioUtils::Play(_reviveTimerChangeValueSound);
  if (_beat) _beat->AnimateShow();
}

// ---- The answer

void ReviveScreen::ReviveClicked() {
  if (_isAnswered) return;
  _countdown.Pause();
  AdvertisementManager::Instance().ShowVideo({this, &ReviveScreen::VideoEnded}, Placement());
}

void ReviveScreen::VideoEnded(bool isWatched) {
  if (_isAnswered) return;
  if (!isWatched) {
    GoOnCounting();
    return;
  }
  Answer(true);
  ScreensManager::Instance().HideScreen(this);
}

// Not below the message that tells why there was no video.
Task<> ReviveScreen::GoOnCounting() {
  co_await Until([] { return game::ScreensManager::Instance().ShowedPopupsCount() == 0; });
  _countdown.Resume();
}

void ReviveScreen::Answer(bool isRevived) {
  if (std::exchange(_isAnswered, true)) return;
  StopTimer();
  if (const auto info = std::dynamic_pointer_cast<ReviveScreenShowInfo>(ShowData())) info->Callback(isRevived);
}

}  // namespace game
