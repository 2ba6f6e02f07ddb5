#pragma once
#include "levels/model/CommonLevelExt.h"

namespace game {

class AudioSystemUnit;

/// The music of a level: one tune until it starts and another one while it is played.
class MusicLevelExt : public CommonLevelExt {
  FIELDS(MusicLevelExt, CommonLevelExt, _waiting, _playing)
 public:
  void StartLevel() override;

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  Ref<AudioSystemUnit> _waiting;
  Ref<AudioSystemUnit> _playing;
};

}  // namespace game
