#include "modes/results/OfferCountdown.h"

#include "engine/input/Input.h"
#include "engine/ui/graphics/Image.h"
#include "screens/ScreensManager.h"

namespace game {

void OfferCountdown::Start(Image& ring, const Colors& colors, float seconds, const Callback<int>& secondsLeft,
                           const Callback<>& over) {
  Stop();
  secondsLeft(int(seconds));
  _countdown = Tween::Between(this, 1, 0, double(seconds),
                              [this, ring = Ref(&ring), colors, seconds, secondsLeft](float left) {
                                // It waits for whoever looks at another window.
                                _countdown.TimeScale(Input::HasFocus() ? 1 : 0);
                                secondsLeft(int(std::ceil(seconds * left)));
                                ring->SetFillAmount(left);
                                ring->SetColor(left > 0.5f ? Mix(colors[1], colors[0], left * 2 - 1)
                                                           : Mix(colors[2], colors[1], left * 2));
                              })
                   .Ease(Ease::Linear)
                   .OnComplete(over);
}

Task<> OfferCountdown::GoOn() {
  co_await Until([] { return ScreensManager::Instance().IsPlayerFree(); });
  _countdown.Resume();
}

}  // namespace game
