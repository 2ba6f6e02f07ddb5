#pragma once
#include "core/Engine.h"

namespace game {

class AudioSystemSource;
class AudioSystemUnit;
class GroupContainer;

/// The sources of one mixer group. They are made when they are first needed and stay for later sounds.
class AudioPool {
 public:
  explicit AudioPool(GroupContainer& group);

  /// The first that plays nothing, or else a new one.
  AudioSystemSource& FreeSource();
  AudioSystemSource& CreateSource();
  /// The first that plays this sound, or holds it while it is silenced.
  bool TryGetUnit(const AudioSystemUnit* unit, AudioSystemSource*& source) const;

  const std::vector<AudioSystemSource*>& Sources() const { return _sources; }
  SceneObject& SpawnRoot() const { return _spawnRoot; }

 private:
  GroupContainer& _group;
  SceneObject& _spawnRoot;  // below the manager, like the sources below it
  std::vector<AudioSystemSource*> _sources;
};

}  // namespace game
