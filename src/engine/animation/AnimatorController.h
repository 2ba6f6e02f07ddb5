#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/animation/StateBehaviour.h"

namespace engine {

/// The number by which parameters are set: made from the name, so it can be a constant.
struct NameId {
  constexpr explicit NameId(int id) : value(id) {}
  constexpr NameId(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ uint8_t(letter)) * 16777619u;
    value = int(hash);
  }
  constexpr NameId(const char* name) : NameId(std::string_view(name)) {}
  NameId(const std::string& name) : NameId(std::string_view(name)) {}
  constexpr bool operator==(const NameId&) const = default;

  int value;
};

/// In assets "bool", "int", "float" or "trigger", with a start value after it: "float 0.5".
struct AnimatorParameter {
  enum class Kind { Bool, Int, Float, Trigger };  // a trigger falls back as soon as a transition has used it
  Kind kind = Kind::Bool;
  double start = 0;
  NameId id{0};
  std::string name;

  static bool Parse(std::string_view text, AnimatorParameter& parameter);
  std::string ToText() const;
};

/// In assets "Speed > 0.5", "Attack" or "!Attack".
struct AnimatorCondition {
  enum class Test { Above, Below, Equal, Other, AtLeast, AtMost };
  std::string parameter;
  Test test = Test::Other;
  double number = 0;
  size_t index = 0;  // of the parameter

  static bool Parse(std::string_view text, AnimatorCondition& condition);
  std::string ToText() const;
  bool Holds(double value) const;
};

struct AnimatorState;

/// A way to another state: open when all conditions hold and the state has played so far.
struct AnimatorTransition {
  VALUE(AnimatorTransition, to, when, after, over)
  std::string to;
  std::vector<AnimatorCondition> when;
  float after = -1;    // part of the state's length; without conditions its end
  float over = 0.15f;  // seconds of blending

  const AnimatorState* target = nullptr;
  bool hasTrigger = false;
};

/// Plays one clip, or blends the two whose values are next to a parameter's.
struct AnimatorState {
  struct Clip {
    VALUE(Clip, at, clip)
    float at = 0;
    Ref<AnimationClip> clip;

    size_t number = 0;  // among all of the controller
  };
  VALUE(AnimatorState, clip, blend, clips, speed, next, behaviours)
  Ref<AnimationClip> clip;
  std::string blend;
  std::vector<Clip> clips;
  float speed = 1;
  std::vector<AnimatorTransition> next;
  std::vector<std::unique_ptr<StateBehaviour>> behaviours;

  std::string name;
  size_t blendIndex = 0;  // of the parameter
};

/// States of which one plays at a time, over what the layers before it show.
struct AnimatorLayer {
  VALUE(AnimatorLayer, name, weight, mask, start, states, any)
  std::string name;
  float weight = 1;
  std::vector<std::string> mask;  // objects that it moves, with all below them; empty: everything
  std::string start;
  std::map<std::string, AnimatorState, std::less<>> states;
  std::vector<AnimatorTransition> any;  // from every state

  const AnimatorState* first = nullptr;
};

/// How the clips of an animator follow one another:
///
///   { "class": "AnimatorController",
///     "parameters": { "Speed": "float", "Hit": "trigger" },
///     "layers": [ { "start": "Move",
///       "states": {
///         "Move": { "blend": "Speed", "clips": [[0, "animations/figure/Idle"], [1, "animations/figure/Run"]] },
///         "Hit": { "clip": "animations/figure/HitBack", "next": [{ "to": "Move", "after": 0.8, "over": 0.2 }] } },
///       "any": [{ "to": "Hit", "when": ["Hit"], "over": 0.05 }] } ] }
class AnimatorController : public Asset {
  FIELDS(AnimatorController, Asset, _parameters, _layers)
 public:
  const std::vector<AnimatorParameter>& Parameters() const { return _list; }
  const std::vector<AnimatorLayer>& Layers() const { return _layers; }
  /// All that its states name, by number.
  const std::vector<Ref<AnimationClip>>& Clips() const { return _clips; }
  void OnLoaded() override;

 private:
  size_t FindParameter(std::string_view name) const;
  void Link(AnimatorTransition& transition, const AnimatorLayer& layer) const;

  std::map<std::string, AnimatorParameter> _parameters;
  std::vector<AnimatorLayer> _layers;
  std::vector<AnimatorParameter> _list;
  std::vector<Ref<AnimationClip>> _clips;
};

}  // namespace engine
