#pragma once
#include "audio/AudioManagerConfig.h"
#include "audio/sources/AudioPool.h"

namespace game {

class AudioSystemManager;
class AudioSystemUnit;

enum class AudioPlayResult : int32_t { None = 0, Success = 1, DisableGroup = 2, EmptyUnit = 3 };
ENUM(AudioPlayResult, None, Success, DisableGroup, EmptyUnit)

/// A group of the mixer as the game sees it: its sources, its sounds that climb, and who keeps it silent. Whatever
/// switches it also switches the groups below it.
class GroupContainer : public Object {
 public:
  GroupContainer(AudioSystemManager& manager, MixerGroup& group, GroupContainer* parent);

  /// Raised after every play that found a source.
  Event<AudioSystemSource&> OnPlayEvent;

  /// None when nothing plays; `result` says why.
  AudioSystemSource* Play(AudioSystemUnit* unit, AudioPlayResult& result);
  /// The source that plays it already is left as it is.
  AudioSystemSource* PlayExisted(AudioSystemUnit* unit, AudioPlayResult& result);
  bool TryGetExisted(const AudioSystemUnit* unit, AudioSystemSource*& source) const;
  void Stop(const AudioSystemUnit* unit);
  /// The one that a play of this sound would take.
  AudioSystemSource& GetPlaySource(const AudioSystemUnit& unit);

  void SwitchActiveMixerGroup(const AudioActivity& activity);
  bool IsAudioEnabled() const { return _blocks.IsEmpty(); }
  const AudioActivity& LastAudioActivity() const { return _lastAudioActivity; }

  /// Lets what has climbed fall back, by one frame.
  void UpdatePitch(float deltaTime);

  MixerGroup& Group() const { return _group; }
  const std::string& Path() const { return _path; }  // "Master/Music/"
  int32_t Index() const { return _index; }           // how deep it lies; 0 for the master group
  AudioSystemManager& Manager() const { return _manager; }
  const std::vector<GroupContainer*>& ChildGroups() const { return _childGroups; }
  const AudioGroupCreateInfo& CreateInfo() const { return _createInfo; }
  const AudioPool& Pool() const { return _pool; }

 private:
  AudioSystemManager& _manager;
  MixerGroup& _group;
  std::string _path;
  int32_t _index = 0;
  std::vector<GroupContainer*> _childGroups;
  const AudioGroupCreateInfo& _createInfo;
  AudioBlocks _blocks;
  AudioActivity _lastAudioActivity = AudioActivity::Default();
  std::vector<Ref<AudioSystemUnit>> _pitchUnits;
  AudioPool _pool;
};

}  // namespace game
