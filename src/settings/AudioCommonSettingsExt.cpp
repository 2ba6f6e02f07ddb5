/*
 * Connects a settings row to the sound channel of its mixer group, which is looked up anew at each
 * call.
 */
#include "settings/AudioCommonSettingsExt.h"

#include "audio/AudioSystemManager.h"

namespace game {

REGISTER(AudioCommonSettingsExt)

AudioEntity* AudioCommonSettingsExt::Channel() const { return AudioSystemManager::Instance().GetEntity(_audioGroup); }

void AudioCommonSettingsExt::Action() {
  if (AudioEntity* channel = Channel()) channel->SwitchAudioAvailability();
}
IStateController<bool>* AudioCommonSettingsExt::StateController() const { return Channel(); }
ChangeableValue<float>* AudioCommonSettingsExt::SliderValue() const {
  const AudioEntity* channel = Channel();
  // Without a channel the row gets no value for its slider.
  return channel ? &channel->Volume() : nullptr;
}

}  // namespace game
