#pragma once
#include "modes/results/OfferCountdown.h"
#include "screens/ScreenBase.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class AudioSystemUnit;
class DynamicUiElementsSequence;
class TextUniversal;

struct ReviveScreenShowInfo : ScreenShowInfo {
  engine::Callback<bool> Callback;  // whether he gets up again
};

/// Asks a beaten player whether he gets up again for a video, and counts down.
class ReviveScreen : public ScreenBase {
  FIELDS(ReviveScreen, ScreenBase, _reviveButton, _skipButton, _timeToAutoHidePopup, _timerText, _timerImage,
         _reviveTimerChangeValueSound, _startImageColor, _middleImageColor, _endImageColor, _beat)
 public:
  int TimerValue() const { return _timerValue; }

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  void SetTimerValue(int value);
  void ReviveClicked();
  void VideoEnded(bool isWatched);
  void Decline() { Answer(false); }
  void Answer(bool isRevived);

  Ref<Button> _reviveButton, _skipButton;
  float _timeToAutoHidePopup = 5;
  Ref<TextUniversal> _timerText;
  Ref<Image> _timerImage;
  Ref<AudioSystemUnit> _reviveTimerChangeValueSound;
  Color _startImageColor{0, 1, 0, 1};
  Color _middleImageColor{1, 0.92156863f, 0.015686275f, 1};
  Color _endImageColor{1, 0, 0, 1};
  Ref<DynamicUiElementsSequence> _beat;  // of each second

  int _timerValue = 0;
  OfferCountdown _countdown;
  bool _isAnswered = false;  // the screen stays a while after it
};

}  // namespace game
