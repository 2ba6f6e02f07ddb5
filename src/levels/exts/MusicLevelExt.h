#pragma once
#include "levels/model/CommonLevelExt.h"

namespace game {

class AudioEffectsConfig;
class AudioSystemUnit;
class Character;
class CharactersLevelExt;

/// How a level sounds: one tune until it starts, another one while it is played.
class MusicLevelExt : public CommonLevelExt {
  FIELDS(MusicLevelExt, CommonLevelExt, _waiting, _playing, _finishEffect, _idleEffect, _lastPitch)
 public:
  void StartLevel() override;
  void PreFinishLevel() override;

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void CharacterOnKilled(Character&);

  Ref<AudioSystemUnit> _waiting;
  Ref<AudioSystemUnit> _playing;
  Ref<AudioEffectsConfig> _finishEffect;  // makes room for the jingle
  Ref<AudioEffectsConfig> _idleEffect;    // before it starts and after its end
  float _lastPitch = 1;                   // to which the tune climbs when one opponent is left

  Ref<CharactersLevelExt> _characters;
};

}  // namespace game
