#include "audio/AudioSaveData.h"

#include "core/save/EarlierStorage.h"

namespace game {

REGISTER(AudioManagerSaveData)
REGISTER(AudioSystemSaveData)
REGISTER(MusicAudioSaveData)
REGISTER(SfxAudioSaveData)

void AudioSystemSaveData::SaveMigrate() {
  const bool stored = EarlierStorage::Get(EarlierKey(), false);
  IsFirstLaunch = stored != EarlierStorage::Get(EarlierKey(), true);  // each gave its own default: there is no value
  if (!IsFirstLaunch) IsEnabled = stored;
}

}  // namespace game
