#include "modes/arena/screens/ReviveScreen.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/animation/DynamicUiElementsSequence.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ReviveScreen)

void ReviveScreen::ShowImpl() {
  ScreenBase::ShowImpl();
  _isAnswered = false;
  _countdown.Start(*_timerImage, {_startImageColor, _middleImageColor, _endImageColor}, _timeToAutoHidePopup,
                   {this, &ReviveScreen::SetTimerValue}, {this, &ReviveScreen::Decline});
  _shown.Hear(_reviveButton->onClick, this, &ReviveScreen::ReviveClicked);
  _shown.Hear(_skipButton->onClick, this, &ReviveScreen::Decline);
}

void ReviveScreen::HideImpl() {
  ScreenBase::HideImpl();
  _countdown.Stop();
}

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
    _countdown.GoOn();
    return;
  }
  Answer(true);
}

void ReviveScreen::Answer(bool isRevived) {
  if (std::exchange(_isAnswered, true)) return;
  _countdown.Stop();
  // The result takes a moment, and he sees at once that his answer counts.
  if (!isRevived) Owner().Get<DynamicUiElementsSequence>()->AnimateHide();
  if (const auto info = std::dynamic_pointer_cast<ReviveScreenShowInfo>(ShowData())) info->Callback(isRevived);
}

}  // namespace game
