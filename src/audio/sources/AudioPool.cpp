#include "audio/sources/AudioPool.h"

#include "audio/AudioSystemManager.h"
#include "audio/sources/AudioSystemSource.h"
#include "engine/sound/Mixer.h"

namespace game {

AudioPool::AudioPool(GroupContainer& group)
    : _group(group), _spawnRoot(group.Manager().Owner().AddChild(group.Group().Name())) {}

AudioSystemSource& AudioPool::FreeSource() {
  for (AudioSystemSource* source : _sources)
    if (source->IsFree()) return *source;
  return CreateSource();
}

AudioSystemSource& AudioPool::CreateSource() {
  AudioSystemSource& source = Instantiate(*_group.CreateInfo().SourceTemplate, &_spawnRoot);
  _sources.push_back(&source);
  source.Create(_group);
  return source;
}

bool AudioPool::TryGetUnit(const AudioSystemUnit* unit, AudioSystemSource*& source) const {
  const auto found = std::find_if(_sources.begin(), _sources.end(), [unit](const AudioSystemSource* one) {
    return one->IsSourceAvailable() && !one->IsEnding() && one->Unit() == unit;
  });
  source = found == _sources.end() ? nullptr : *found;
  return source;
}

}  // namespace game
