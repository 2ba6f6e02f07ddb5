#pragma once
#include "core/Engine.h"

namespace game {

class AudioEffectsConfig;
class AudioSystemUnit;

/// A place with a tune of its own, such as a shop: the other music steps back for as long as it is shown.
class MusicWhileShown : public Component {
  FIELDS(MusicWhileShown, Component, _playing, _othersEffect)
 public:
  void OnFrame() override;
  void OnDisabled() override;

 private:
  Ref<AudioSystemUnit> _playing;
  Ref<AudioEffectsConfig> _othersEffect;

  bool _isPlaying = false;
};

}  // namespace game
