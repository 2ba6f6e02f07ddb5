#include "audio/Sound3dSfxSource.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/sources/AudioSystemSource.h"
#include "core/config/GameContainer.h"
#include "engine/physics/Collider.h"

namespace game {

REGISTER(Sound3dSfxSource)

void Sound3dSfxSource::OnFieldsSet() {
  if (!_sourceCollider) throw std::invalid_argument("sourceCollider is missing; its size is the reach of the sound");
}

void Sound3dSfxSource::OnCreated() {
  _currentUnit = _sound;
  _size = _sourceCollider->WorldBounds().Size().x / 2;
  _sourceCollider->SetEnabled(false);
}

void Sound3dSfxSource::Play(AudioSystemUnit* unit) {
  if (!unit) return;
  Release();
  AudioSystemManager& audio = AudioSystemManager::Instance();
  _source = _playType == PlayType::PlayExisted ? audio.PlayExisted(unit) : audio.Play(unit);
  _playedUnit = unit;
  RefreshVolume();
}

bool Sound3dSfxSource::IsPlaying() const { return _source && _source->IsPlaying(); }

void Sound3dSfxSource::OnFrame() {
  if (!_source) return;
  if (_source->Unit() != _playedUnit) {  // it has ended, and somebody else plays on the source
    ForgetPreviousUnit();
  } else if (_source->IsFree()) {
    // Not stopped, which would also end the same sound at other places.
    _source->Volumes.RemoveValue(_key);
    ForgetPreviousUnit();
  } else {
    RefreshVolume();
  }
}

void Sound3dSfxSource::OnDisabled() {
  if (_disableType == DisableType::ForgetUnit) ForgetPreviousUnit();
  if (_disableType == DisableType::Stop) Release();
}

void Sound3dSfxSource::Release() {
  if (!_source) return;
  AudioSystemSource& source = *std::exchange(_source, nullptr);
  if (source.Unit() != _playedUnit) return;  // it plays for somebody else
  AudioSystemManager::Instance().Stop(&source);
  source.Volumes.RemoveValue(_key);
}

void Sound3dSfxSource::RefreshVolume() {
  const Transform* center = GameContainer::Instance().PlayableGameCenterPoint();
  const glm::vec3 place = _sourceCollider->GetTransform().Position();
  const float closeness = center ? 1 - glm::distance(center->Position(), place) / _size : 1;
  _volume = closeness > 0 ? _volumeCurve(closeness) : 0;
  if (_source) _source->Volumes.SetValue(_key, _volume);
}

}  // namespace game
