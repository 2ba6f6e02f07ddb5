#include "audio/GroupContainer.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/sources/AudioSystemSource.h"
#include "engine/sound/Mixer.h"

namespace game {

GroupContainer::GroupContainer(AudioSystemManager& manager, MixerGroup& group, GroupContainer* parent)
    : _manager(manager),
      _group(group),
      _path((parent ? parent->_path : "") + group.Name() + "/"),
      _index(parent ? parent->_index + 1 : 0),
      _createInfo(manager.Config()->GroupCreateInfo(group)),
      _pool(*this) {
  if (parent) parent->_childGroups.push_back(this);
}

AudioSystemSource* GroupContainer::Play(AudioSystemUnit* unit, AudioPlayResult& result) {
  result = AudioPlayResult::EmptyUnit;
  if (!unit || unit->Clips.empty()) return nullptr;
  result = IsAudioEnabled() ? AudioPlayResult::Success : AudioPlayResult::DisableGroup;
  if (!IsAudioEnabled() && unit->DisabledPlayType == DisabledGroupPlayType::Skip) return nullptr;
  if (!unit->TryBegin()) {
    result = AudioPlayResult::None;
    return nullptr;
  }
  if (_manager.HasDebug()) log::Info("====PLAY AUDIO: {}", unit->Name());
  if (unit->HasPitch && std::find(_pitchUnits.begin(), _pitchUnits.end(), unit) == _pitchUnits.end()) {
    unit->ResetPitch();
    _pitchUnits.push_back(unit);
  }
  AudioSystemSource& source = GetPlaySource(*unit);
  source.Setup(*unit);
  source.ApplyActivity(_lastAudioActivity);
  OnPlayEvent(source);
  return &source;
}

AudioSystemSource* GroupContainer::PlayExisted(AudioSystemUnit* unit, AudioPlayResult& result) {
  AudioSystemSource* source = nullptr;
  if (!TryGetExisted(unit, source)) return Play(unit, result);
  result = AudioPlayResult::Success;
  return source;
}

bool GroupContainer::TryGetExisted(const AudioSystemUnit* unit, AudioSystemSource*& source) const {
  return _pool.TryGetUnit(unit, source);
}

void GroupContainer::Stop(const AudioSystemUnit* unit) {
  if (!unit) return;
  if (_manager.HasDebug()) log::Info("====STOP AUDIO: {}", unit->Name());
  for (AudioSystemSource* source : _pool.Sources())
    if (source->IsCorrect(unit)) source->Disable();
}

AudioSystemSource& GroupContainer::GetPlaySource(const AudioSystemUnit& unit) {
  // A loop starts over where it plays and is never doubled.
  if (unit.IsLoop)
    for (AudioSystemSource* source : _pool.Sources())
      if (source->IsCorrect(&unit)) return *source;
  return _pool.FreeSource();
}

void GroupContainer::SwitchActiveMixerGroup(const AudioActivity& activity) {
  if (activity.SwitchType == GroupSwitchType::None) return;
  if (_manager.HasDebug())
    log::Info("SwitchActiveMixerGroup {} {} {} {}", _path, activity.Source, ToText(activity.IsActive),
              ToText(activity.SwitchType));
  _lastAudioActivity = activity;
  _blocks.Apply(activity);
  for (AudioSystemSource* source : _pool.Sources())
    if (source->IsSourceAvailable()) source->ApplyActivity(activity);
  for (GroupContainer* child : _childGroups) child->SwitchActiveMixerGroup(activity);
}

void GroupContainer::UpdatePitch(float deltaTime) {
  std::erase_if(_pitchUnits, [deltaTime](AudioSystemUnit* unit) {
    if (!unit) return true;
    unit->SetPitchValue(unit->PitchValue() - unit->PitchDicreasePerSecondValue * deltaTime);
    return unit->PitchValue() <= unit->PitchStartValue;
  });
}

}  // namespace game
