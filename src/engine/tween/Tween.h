#pragma once
#include "engine/maths/Curve.h"
#include "engine/maths/Ease.h"
#include "engine/objects/Callback.h"

namespace engine {

class Path;
class Play;
class Transform;

/// The axes of a vector that a change touches; the others stay with whoever else moves them.
enum class AxisConstraint : int32_t { None = 0, X = 2, Y = 4, Z = 8, W = 16 };
ENUM(AxisConstraint, None, X, Y, Z, W)
constexpr AxisConstraint operator|(AxisConstraint a, AxisConstraint b) { return AxisConstraint(int(a) | int(b)); }

enum class RotateMode : int32_t {
  Shortest,    // to the given angles by the nearest way
  Full,        // through all of the given angles, several turns if need be
  AddInWorld,  // turns by them about the world's axes
  AddInLocal,  // about its own
};
ENUM(RotateMode, Shortest, Full, AddInWorld, AddInLocal)

namespace tweens {
template <class O, class Get>
struct ReadBy {
  using Type = std::remove_cvref_t<std::invoke_result_t<Get>>;
};
template <class O, class Get>
  requires std::is_member_function_pointer_v<Get>
struct ReadBy<O, Get> {
  using Type = std::remove_cvref_t<std::invoke_result_t<Get, O&>>;
};
template <class Set>
struct WrittenBy : WrittenBy<decltype(&Set::operator())> {};
template <class C, class R, class A>
struct WrittenBy<R (C::*)(A)> {
  using Type = std::remove_cvref_t<A>;
};
template <class C, class R, class A>
struct WrittenBy<R (C::*)(A) const> : WrittenBy<R (C::*)(A)> {};

// The value's own type, so that `1` fits a float.
template <class O, class Get>
using Read = typename ReadBy<O, Get>::Type;
template <class Set>
using Written = typename WrittenBy<Set>::Type;
}  // namespace tweens

/// A change that runs by itself, frame by frame. This is its handle: keep it to steer the change, or drop it; it reads
/// as none once the change has ended. The first argument names the owner, with whom it ends.
///
///   Tween::To(this, &Panel::Alpha, &Panel::SetAlpha, 1, 0.3f).Delay(0.1f).OnComplete({this, &Panel::Opened});
///   _swing = Tween::RotateLocal(door, {0, 90, 0}, 1).Ease(Ease::InOutSine).Loops(-1);
///
/// Where nothing else is said it runs once, at once, in game time, eased by `OutQuad`. Any callback may end or start
/// any tween, its own included.
class Tween {
 public:
  Tween() = default;

  /// From the value that `get` gives when the play starts. For numbers, vectors, colours and rotations.
  template <class O, class Get, class Set>
  static Tween To(O* owner, Get get, Set set, tweens::Read<O, Get> to, double seconds) {
    return MakeTo<tweens::Read<O, Get>>(owner, {owner, get}, {owner, set}, to, seconds);
  }
  /// From a value that is known beforehand.
  template <class O, class Set>
  static Tween Between(O* owner, tweens::Written<Set> from, tweens::Written<Set> to, double seconds, Set set) {
    return MakeBetween<tweens::Written<Set>>(owner, from, to, seconds, {owner, set});
  }
  /// Out into this direction, and back in ever smaller swings. `vibrato` is their number a second; at `elasticity` 0
  /// they do not go beyond the start.
  template <class O, class Get, class Set>
  static Tween Punch(O* owner, Get get, Set set, const glm::vec3& direction, double seconds, int vibrato = 10,
                     float elasticity = 1) {
    return MakePunch(owner, {owner, get}, {owner, set}, direction, seconds, vibrato, elasticity);
  }
  /// To and fro in chance directions, up to `strength` on each axis. `randomness` says by how many degrees a swing may
  /// turn away from the way back.
  template <class O, class Get, class Set>
  static Tween Shake(O* owner, Get get, Set set, const glm::vec3& strength, double seconds, int vibrato = 10,
                     float randomness = 90, bool fadeOut = true) {
    return MakeShake(owner, {owner, get}, {owner, set}, strength, seconds, vibrato, randomness, fadeOut);
  }
  /// Along a path at an even pace.
  template <class O, class Set>
  static Tween Along(O* owner, const Path& path, double seconds, Set set) {
    return MakeAlong(owner, path, seconds, {owner, set});
  }
  template <class O, class Get, class Set>
  static Tween Rotate(O* owner, Get get, Set set, const glm::vec3& degrees, double seconds,
                      RotateMode mode = RotateMode::Shortest) {
    return MakeRotate(owner, {owner, get}, {owner, set}, degrees, seconds, mode);
  }
  /// Changes nothing; for its callbacks.
  static Tween Timer(Object* owner, double seconds);

  static Tween Move(Transform& transform, const glm::vec3& to, double seconds);
  static Tween MoveLocal(Transform& transform, const glm::vec3& to, double seconds);
  static Tween Scale(Transform& transform, const glm::vec3& to, double seconds);
  static Tween Rotate(Transform& transform, const glm::vec3& degrees, double seconds,
                      RotateMode mode = RotateMode::Shortest);
  static Tween RotateLocal(Transform& transform, const glm::vec3& degrees, double seconds,
                           RotateMode mode = RotateMode::Shortest);

  // How it runs; to be said before its first frame.
  Tween Ease(engine::Ease ease) const;
  Tween Ease(const Curve& curve) const;
  /// For a sequence: a pause at its front.
  Tween Delay(double seconds) const;
  /// Each from the start again; a negative count has no end, and such a tween never completes.
  Tween Loops(int count) const;
  Tween TimeScale(float scale) const;
  /// In real time, whatever the game's time scale.
  Tween Unscaled(bool unscaled = true) const;
  Tween Only(AxisConstraint axes) const;
  /// Whole numbers only.
  Tween Snap() const;
  /// The end is meant from where the play starts.
  Tween Relative() const;
  /// By whom `KillAll` finds it: the owner, unless another one is named here.
  Tween Target(const Object& target) const;

  Tween OnStep(const Callback<>& callback) const;
  /// Takes the place of all earlier ones; inside a sequence it runs when this part has ended.
  Tween OnComplete(const Callback<>& callback) const;
  Tween AlsoOnComplete(const Callback<>& callback) const;

  explicit operator bool() const { return _play; }
  bool IsPaused() const;
  void Pause() const;
  void Resume() const;
  /// Stays where it is; completion callbacks do not run.
  void Kill() const;
  /// Goes to its end at once, with all callbacks.
  void Complete() const;

  /// Those that run by themselves; a tween inside a sequence is reached through the outermost one only.
  static void KillAll(const Object& target, bool complete = false);
  static void KillAll();

 protected:
  friend class Sequence;
  explicit Tween(std::unique_ptr<Play> play);
  template <class T>
  static Tween MakeTo(Object* owner, Function<T()> get, Callback<const T&> set, const T& to, double seconds);
  template <class T>
  static Tween MakeBetween(Object* owner, const T& from, const T& to, double seconds, Callback<const T&> set);
  using Get3 = Function<glm::vec3()>;
  using Set3 = Callback<const glm::vec3&>;
  static Tween MakePunch(Object* owner, Get3 get, Set3 set, const glm::vec3& direction, double seconds, int vibrato,
                         float elasticity);
  static Tween MakeShake(Object* owner, Get3 get, Set3 set, const glm::vec3& strength, double seconds, int vibrato,
                         float randomness, bool fadeOut);
  static Tween MakeAlong(Object* owner, const Path& path, double seconds, Set3 set);
  static Tween MakeRotate(Object* owner, Function<glm::quat()> get, Callback<const glm::quat&> set,
                          const glm::vec3& degrees, double seconds, RotateMode mode);

  Ref<Play> _play;
};

/// Tweens one after another and side by side, moved as one: only the outermost sequence's clock and time scale count.
///
///   Sequence(this).Append(Tween::Move(...)).Join(Tween::Scale(...)).Wait(1).Call({this, &Chest::Open});
class Sequence : public Tween {
 public:
  Sequence() = default;  // none
  explicit Sequence(Object* owner);
  /// Waits, then calls: what a delayed call is made of.
  static Sequence After(Object* owner, double seconds, const Callback<>& callback);

  /// Starts when everything so far has ended, plus its own delay.
  Sequence Append(const Tween& tween) const;
  /// Starts with the one added last, plus its own delay.
  Sequence Join(const Tween& tween) const;
  Sequence Wait(double seconds) const;
  /// At the end so far.
  Sequence Call(const Callback<>& callback) const;

 private:
  Sequence Place(const Tween& tween, bool atEnd) const;
};

}  // namespace engine
