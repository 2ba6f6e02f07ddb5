#pragma once
#include "core/Engine.h"
#include "engine/maths/Color.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
}

namespace game {

/// How long a beaten player may think about an offer to go on: a ring runs empty and changes its colour.
class OfferCountdown : public Object {
 public:
  /// From full over half to empty.
  using Colors = std::array<Color, 3>;

  void Start(Image& ring, const Colors& colors, float seconds, const Callback<int>& secondsLeft,
             const Callback<>& over);
  void Pause() { _countdown.Pause(); }
  /// As soon as nothing covers the offer, such as the message that there is no video.
  Task<> GoOn();
  void Stop() { _countdown.Kill(); }

 private:
  Tween _countdown;
};

}  // namespace game
