#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Curve.h"

namespace engine {

class Avatar;

/// What a key of a clip says: one to four numbers, a colour as "#rrggbb", or a word.
struct KeyValue {
  glm::vec4 numbers{0};
  int count = 0;  // none for a word
  std::string word;

  static bool Parse(std::string_view text, KeyValue& value);
  std::string ToText() const;
};

/// One thing that a clip moves.
struct ClipTrack {
  std::string target;  // a part of the clip's avatar, or a path to a field
  bool isPart = false;
  std::vector<Curve> curves;       // one for each number
  std::vector<std::string> words;  // the curve tells which

  glm::vec4 At(float time) const;
};

/// A movement of one to many things along time, in seconds:
///
///   { "class": "AnimationClip", "loop": true,
///     "avatar": "animations/figure/Body",               // names the parts in the poses
///     "poses": [ [0, { "Spine": 5, "ArmL": [40, 10] }], [0.4, { "Spine": 8 }] ],
///     "curves": { "Hat:Image.color": [[0, "#ff000000"], [0.2, "#ff0000"]], "Hat:active": [[0, true]] },
///     "events": [ [0.3, "OnAttack"], [0.5, "OnEvent", "Step"] ] }
///
/// Between its keys everything runs smoothly; words change at once. A pose names only what it moves: angles in degrees
/// forward, to the side and turned. A curve's path is an object below the animator, a component and a field. An event
/// calls the METHOD on components of the animator's object.
class AnimationClip : public Asset {
  FIELDS(AnimationClip, Asset, _length, _loop, _mirror, _avatar, _poses, _curves, _events)
 public:
  struct Event {
    VALUE(Event, time, call, text)
    float time = 0;
    std::string call;
    std::string text;
  };

  float Length() const { return _length; }
  bool Loops() const { return _loop; }
  const Avatar* GetAvatar() const { return _avatar; }
  const std::vector<ClipTrack>& Tracks() const { return _tracks; }
  const std::vector<Event>& Events() const { return _events; }

  void OnLoaded() override;

 private:
  struct Key {
    VALUE(Key, time, value)
    float time = 0;
    KeyValue value;
  };
  struct Pose {
    VALUE(Pose, time, parts)
    float time = 0;
    std::map<std::string, KeyValue> parts;
  };

  void MirrorPoses();
  ClipTrack MakeTrack(const std::string& target, std::vector<Key> keys) const;

  float _length = 0;  // as long as its last key when not given
  bool _loop = false;
  bool _mirror = false;  // the second half repeats the first with left and right exchanged
  Ref<Avatar> _avatar;
  std::vector<Pose> _poses;
  std::map<std::string, std::vector<Key>> _curves;
  std::vector<Event> _events;
  std::vector<ClipTrack> _tracks;
};

}  // namespace engine
