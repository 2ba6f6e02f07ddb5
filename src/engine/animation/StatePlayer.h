#pragma once
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipMixer.h"

namespace engine {

/// Values of an animator's parameters, in the order of its controller.
using ParameterValues = std::vector<double>;

/// Something that happened while a layer played, to be told once all animators have moved.
struct AnimatorNews {
  enum class Kind : uint8_t { Entered, Left, Event };
  Kind kind;
  const AnimatorState* state;
  AnimatorStateInfo info;
  const AnimationClip::Event* event = nullptr;
  Ref<const AnimationClip> clip = {};  // owns the event
};

/// Plays the states of one layer.
class StatePlayer {
 public:
  /// A clip of the controller as this animator plays it.
  struct BoundClip {
    Ref<const AnimationClip> clip;  // maybe a replacement
    size_t bound = 0;               // its number in the mixer
  };
  struct Context {
    const AnimatorController& controller;
    ParameterValues& parameters;
    const std::vector<BoundClip>& clips;
    std::vector<AnimatorNews>& news;
  };

  StatePlayer(const AnimatorLayer& layer, int index) : _layer(&layer), _index(index) {}

  /// At once, without blending.
  void Play(const AnimatorState& state, float progress, Context& context);
  /// Follows transitions exactly where they open, also within a long step.
  void Advance(double seconds, Context& context);
  /// Shows only the state that is being blended in.
  void EndBlend() { _fade = 1; }
  /// Adds what plays to the mixer's layer.
  void Show(ClipMixer& mixer, const Context& context);

  const AnimatorLayer& Layer() const { return *_layer; }
  AnimatorStateInfo Info(const Context& context) const;

 private:
  struct Playing {
    const AnimatorState* state = nullptr;
    double progress = 0;
    double told = 0;  // events up to here have been told
  };

  /// The two clips of a state that play, and how much of the second.
  struct Blend {
    const BoundClip* first = nullptr;
    const BoundClip* second = nullptr;
    float ratio = 0;
    float length = 0;
    bool loops = false;
  };

  static Blend BlendOf(const AnimatorState& state, const Context& context);
  void Enter(const AnimatorState& state, double progress, Context& context);
  void Tell(AnimatorNews::Kind kind, Context& context) const;
  /// The transition that opens first, and in how many seconds.
  const AnimatorTransition* FindNext(const Context& context, double& seconds) const;
  void Take(const AnimatorTransition& transition, Context& context);
  void Pass(double seconds, Context& context);
  void TellEvents(const Blend& blend, Context& context);
  static void Show(const Playing& playing, float weight, ClipMixer& mixer, const Context& context);

  const AnimatorLayer* _layer;
  int _index;
  Playing _now;
  Playing _before;                       // blended out
  std::vector<ClipMixer::Part> _frozen;  // what showed when a blend was cut short: blended out instead
  std::vector<ClipMixer::Part> _shown;
  bool _isFrozen = false;
  double _fade = 1, _fadeSeconds = 0;
};

}  // namespace engine
