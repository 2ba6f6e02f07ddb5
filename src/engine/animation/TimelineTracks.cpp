/*
 * Makes the players for four kinds of track. They copy the track's lists, so later changes to the
 * track do not reach them, and they test their target before using it. Animation, activation and
 * audio follow from the time `to` alone and so come out right after a jump, while signals depend
 * on the whole span and are skipped by one.
 */
#include "engine/animation/TimelineTracks.h"

#include "engine/animation/ClipMixer.h"
#include "engine/objects/Method.h"
#include "engine/sound/AudioSource.h"

namespace engine {

REGISTER(AnimationTrack)
REGISTER(ActivationTrack)
REGISTER(AudioTrack)
REGISTER(SignalTrack)

std::unique_ptr<TimelineTrack::Player> AnimationTrack::Start(SceneObject& target) const {
  class Clips : public Player {
   public:
    Clips(const std::vector<Clip>& clips, SceneObject& target) : _clips(clips), _target(&target) {
      for (const Clip& one : clips) {
        if (!one.clip) throw std::runtime_error("has an empty clip");
        // Numbers are kept in the order of the clips, so one index serves both lists.
        _bound.push_back(_mixer.Bind(target, *one.clip));
      }
      _mask = _mixer.Mask(target, {});
    }

    void Show(double, double to) override {
      // Counts the clips that have begun, which relies on their being sorted by start. Before the
      // first one nothing is written.
      size_t next = 0;
      while (next < _clips.size() && double(_clips[next].start) <= to) ++next;
      if (next == 0 || !_target) return;
      const Clip& now = _clips[next - 1];
      const float since = float(to) - now.start;
      // A clip that starts at 2 with `over` 0.5 has a share of 0.2 at 2.1, and the one before has
      // 0.8. The first clip has nothing to blend from and counts fully.
      const float share = next > 1 && since < now.over ? since / now.over : 1;
      _mixer.Begin();
      if (share < 1) Add(next - 2, float(to), 1 - share);
      Add(next - 1, float(to), share);
      _mixer.EndLayer(1, _mask);
      _mixer.Write();
    }

   private:
    void Add(size_t index, float time, float weight) {
      const AnimationClip* clip = _clips[index].clip;
      if (!clip) return;
      time -= _clips[index].start;
      // Four seconds into a clip of 1.5, a loop shows 1.0 and any other clip holds its end at 1.5.
      _mixer.Add(_bound[index], clip->Loops() ? std::fmod(time, clip->Length()) : std::min(time, clip->Length()),
                 weight);
    }

    const std::vector<Clip> _clips;
    Ref<SceneObject> _target;
    ClipMixer _mixer;
    std::vector<size_t> _bound;
    std::vector<uint8_t> _mask;
  };
  return std::make_unique<Clips>(_clips, target);
}

std::unique_ptr<TimelineTrack::Player> ActivationTrack::Start(SceneObject& target) const {
  class Spans : public Player {
   public:
    Spans(const std::vector<Span>& spans, SceneObject& target) : _spans(spans), _target(&target) {}
    void Show(double, double to) override {
      if (_target)
        _target->SetActive(std::any_of(_spans.begin(), _spans.end(), [&](const Span& span) {
          // The end is left out, so the object stays active across spans that touch.
          return double(span.start) <= to && to < double(span.end);
        }));
    }

   private:
    const std::vector<Span> _spans;
    Ref<SceneObject> _target;
  };
  return std::make_unique<Spans>(_spans, target);
}

std::unique_ptr<TimelineTrack::Player> AudioTrack::Start(SceneObject& target) const {
  class Sounds : public Player {
   public:
    Sounds(const std::vector<Clip>& clips, AudioSource& source) : _clips(clips), _source(&source) {}
    ~Sounds() override {
      // Ends the sound when the director stops or rebuilds its players, but leaves the source
      // alone if this track has nothing playing.
      if (_playing && _source) _source->Stop();
    }

    void Show(double, double to) override {
      const Clip* now = nullptr;
      // Where sounds overlap, the last one listed wins.
      for (const Clip& one : _clips)
        if (one.clip && double(one.start) <= to && to < double(one.start) + one.clip->Length()) now = &one;
      if (!_source || (!now && !_playing)) return;
      const Clip* before = std::exchange(_playing, now);
      if (!now) return _source->Stop();
      // Only a change starts the source; otherwise the sound would begin again at each Show.
      if (now != before) {
        _source->SetClip(now->clip);
        _source->Play();
      }
      constexpr double kAudible = 0.1;  // nearer to the right place, the jump would be heard more than the fault
      const double position = to - double(now->start);
      // Corrects the place after a jump or a start midway: for a sound begun at 2, time 3.5 means
      // position 1.5, so 1.45 is left alone and 1.3 is moved.
      if (std::abs(_source->Position() - position) > kAudible) _source->SetPosition(position);
    }

   private:
    const std::vector<Clip> _clips;
    Ref<AudioSource> _source;
    const Clip* _playing = nullptr;
  };
  auto* source = target.Get<AudioSource>();
  if (!source) throw std::runtime_error(fmt::format("\"{}\" needs an AudioSource for its track", target.Name()));
  return std::make_unique<Sounds>(_clips, *source);
}

std::unique_ptr<TimelineTrack::Player> SignalTrack::Start(SceneObject& target) const {
  class Signals : public Player {
   public:
    Signals(const std::vector<AnimationClip::Event>& signals, SceneObject& target)
        : _signals(signals), _target(&target) {}
    // Leaving out `from` and including `to` lets spans that follow each other call a signal once.
    // The target is tested for each signal, since a call may affect it.
    void Show(double from, double to) override {
      for (const AnimationClip::Event& signal : _signals)
        if (_target && double(signal.time) > from && double(signal.time) <= to)
          CallMethod(*_target, signal.call, signal.text);
    }

   private:
    const std::vector<AnimationClip::Event> _signals;
    Ref<SceneObject> _target;
  };
  // Method names are checked when the track starts, not when a signal is due.
  for (const AnimationClip::Event& signal : _signals) RequireMethod(signal.call);
  return std::make_unique<Signals>(_signals, target);
}

}  // namespace engine
