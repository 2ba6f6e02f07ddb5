/*
 * Declares a settings row that can be clicked, shows a state and has a slider, all three served by
 * the same channel of sound.
 */
#pragma once
#include "engine/sound/Mixer.h"
#include "settings/popup/CommonSettingsExt.h"

namespace game {

class AudioEntity;

/// The row of one channel of sound.
class AudioCommonSettingsExt : public CommonSettingsExtBase,
                               public IClickableCommonSettingsExt,
                               public IStateCommonSettingsExt,
                               public ISliderCommonSettingsExt {
  FIELDS(AudioCommonSettingsExt, CommonSettingsExtBase, _audioGroup)
 public:
  void Action() override;
  IStateController<bool>* StateController() const override;
  ChangeableValue<float>* SliderValue() const override;

 private:
  // Null when no channel is found; the callers pass this on or do nothing.
  AudioEntity* Channel() const;

  Ref<MixerGroup> _audioGroup;
};

}  // namespace game
