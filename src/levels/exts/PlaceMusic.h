#pragma once
#include "audio/AudioSystemUnit.h"

namespace game {

/// On the template of a place: its tune, unless a level names one of its own.
class PlaceMusic : public Component {
  FIELDS(PlaceMusic, Component, _playing)
 public:
  AudioSystemUnit* Playing() const { return _playing; }

 private:
  Ref<AudioSystemUnit> _playing;
};

}  // namespace game
