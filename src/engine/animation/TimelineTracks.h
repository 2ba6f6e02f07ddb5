#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Timeline.h"

namespace engine {

class SoundClip;

/// Plays clips on its object, over what an animator shows. Each holds its end until the next one begins.
class AnimationTrack : public TimelineTrack {
  FIELDS(AnimationTrack, TimelineTrack, _clips)
 public:
  struct Clip {
    VALUE(Clip, start, clip, over)
    float start = 0;
    Ref<AnimationClip> clip;
    float over = 0;  // seconds of blending from the clip before
  };
  std::unique_ptr<Player> Start(SceneObject& target) const override;

 private:
  std::vector<Clip> _clips;
};

/// Its object is active during these spans and inactive otherwise.
class ActivationTrack : public TimelineTrack {
  FIELDS(ActivationTrack, TimelineTrack, _spans)
 public:
  struct Span {
    VALUE(Span, start, end)
    float start = 0, end = 0;
  };
  std::unique_ptr<Player> Start(SceneObject& target) const override;

 private:
  std::vector<Span> _spans;
};

/// Plays sounds on the AudioSource of its object, each until the next one begins.
class AudioTrack : public TimelineTrack {
  FIELDS(AudioTrack, TimelineTrack, _clips)
 public:
  struct Clip {
    VALUE(Clip, start, clip)
    float start = 0;
    Ref<SoundClip> clip;
  };
  std::unique_ptr<Player> Start(SceneObject& target) const override;

 private:
  std::vector<Clip> _clips;
};

/// Calls a METHOD on the components of its object.
class SignalTrack : public TimelineTrack {
  FIELDS(SignalTrack, TimelineTrack, _signals)
 public:
  std::unique_ptr<Player> Start(SceneObject& target) const override;

 private:
  std::vector<AnimationClip::Event> _signals;
};

}  // namespace engine
