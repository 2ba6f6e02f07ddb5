/*
 * Holds the plays that compute and write values, and the functions that make tweens of them. Each
 * play reads its start value in `Begin`, not when it is made, so a delayed or sequenced tween
 * starts from what it finds then. On every step `Show` works out the value afresh from the start
 * and the progress and hands it to the setter, so nothing adds up from frame to frame and any time
 * can be shown. Punches and shakes share a base that brings them back to their start value.
 */
#include <numbers>

#include "engine/maths/Path.h"
#include "engine/maths/Random.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Play.h"

namespace engine {
namespace {

// Progress may lie outside 0 to 1 with some eases, and numbers and vectors then go beyond their
// ends. Whole numbers are rounded to the nearest: from 0 to 10 at 0.26 gives 3.
template <class T>
T Between(const T& from, const T& to, float progress) {
  if constexpr (std::is_same_v<T, int>)
    return int(std::lround(std::lerp(double(from), double(to), double(progress))));
  else if constexpr (std::is_floating_point_v<T>)
    return std::lerp(from, to, T(progress));
  else if constexpr (std::is_same_v<T, Color>)
    return Mix(from, to, progress);
  else if constexpr (std::is_same_v<T, glm::quat>)
    return glm::normalize(glm::slerp(from, to, progress));
  else
    return glm::mix(from, to, progress);
}

// For rotations the product turns by `b` about the axes of `a`, so the order of the two matters.
template <class T>
T Sum(const T& a, const T& b) {
  if constexpr (std::is_same_v<T, Color>)
    return Color(glm::vec4(a) + glm::vec4(b));
  else if constexpr (std::is_same_v<T, glm::quat>)
    return a * b;
  else
    return a + b;
}

/// Whether the change touches the axis with this place in a vector.
bool Has(AxisConstraint axes, int axis) { return axes == AxisConstraint::None || int(axes) & (2 << axis); }

// Moves one value from a start to an end, through a getter and a setter or from a fixed start.
template <class T>
class ValuePlay : public Play {
 public:
  ValuePlay(Object* itsOwner, Function<T()> get, Callback<const T&> set, const T& from, const T& to, double seconds)
      : Play(itsOwner, seconds), _get(std::move(get)), _set(std::move(set)), _from(from), _given(to), _to(to) {}

 protected:
  void Begin() override {
    if (_get) _from = _get();
    // `_given` stays as it was, so that a play begun again after a rewind adds it to the new start
    // and not to the last sum. From 2 with 3 given, a relative one ends at 5.
    _to = relative ? Sum(_from, _given) : _given;
  }
  void Show(float, float progress) override {
    // The end is taken as it stands, free of rounding errors from the mixing.
    T value = progress == 1 ? _to : Between(_from, _to, progress);
    if constexpr (std::is_floating_point_v<T>) {
      if (snap) value = std::round(value);
    } else if constexpr (requires { T::length(); } && !std::is_same_v<T, glm::quat>) {
      if (snap) value = glm::round(value);
      // The other axes are read anew at each step, so that whatever else moves them keeps its say.
      // Without a getter there is nothing to read, and the constraint has no effect.
      if (axes != AxisConstraint::None && _get) {
        const T current = _get();
        for (int i = 0; i < T::length(); ++i)
          if (!Has(axes, i)) value[i] = current[i];
      }
    }
    _set(value);
  }

 private:
  Function<T()> _get;  // none when the start is fixed
  Callback<const T&> _set;
  T _from, _given, _to;
};

// Only its length and callbacks matter, and `Play` sees to both.
class TimerPlay : public Play {
 public:
  using Play::Play;

 protected:
  void Show(float, float) override {}
};

// Turns from the rotation found at the start, by mixing rotations, mixing angles or adding a
// growing turn.
class RotatePlay : public Play {
 public:
  RotatePlay(Object* itsOwner, Function<glm::quat()> get, Callback<const glm::quat&> set, const glm::vec3& degrees,
             double seconds, RotateMode mode)
      : Play(itsOwner, seconds), _get(std::move(get)), _set(std::move(set)), _degrees(degrees), _mode(mode) {}

 protected:
  void Begin() override {
    _from = _get();
    _angles = ToAngles(_from);
    // Small turns to either side of 0 are to stay small.
    for (int i = 0; i < 3; ++i)
      if (_angles[i] > 180) _angles[i] -= 360;
    // With angles brought to at most 180, a start of 350 counts as -10, and a full turn to 20
    // covers 30 degrees instead of going back through 330. Only `Shortest` and `Full` use `_to`;
    // the other two add `_degrees` in any case.
    _to = relative ? _angles + _degrees : _degrees;
  }
  void Show(float, float progress) override {
    switch (_mode) {
      case RotateMode::Shortest:
        // The angles become one rotation first, so whole turns in them are lost: from 0 to 270 it
        // goes 90 degrees the other way.
        return _set(Between(_from, FromAngles(_to), progress));
      case RotateMode::Full:
        // Mixing the angles themselves keeps whole turns: from 0 to 720 it goes round twice.
        return _set(FromAngles(glm::mix(_angles, _to, progress)));
      case RotateMode::AddInWorld:
        // A turn multiplied from the left is about the world's axes, from the right about the
        // object's own.
        return _set(glm::normalize(FromAngles(_degrees * progress) * _from));
      case RotateMode::AddInLocal:
        return _set(glm::normalize(_from * FromAngles(_degrees * progress)));
    }
  }

 private:
  Function<glm::quat()> _get;
  Callback<const glm::quat&> _set;
  glm::vec3 _degrees;
  RotateMode _mode;
  glm::quat _from{1, 0, 0, 0};
  glm::vec3 _angles{0}, _to{0};
};

/// Swings about the value at the start and comes back to it.
class SwingPlay : public Play {
 public:
  // `vibrato` is per second: 10 over 0.5 seconds makes 5 swings. Very short ones still get 2, one
  // out and one back. The ease is linear because the swings bring their own fading.
  SwingPlay(Object* itsOwner, Function<glm::vec3()> get, Callback<const glm::vec3&> set, double seconds, int vibrato)
      : Play(itsOwner, seconds),
        _swings(std::max(2, int(std::lround(vibrato * seconds)))),
        _get(std::move(get)),
        _set(std::move(set)) {
    ease = engine::Ease::Linear;
  }

 protected:
  void Begin() override { _from = _get(); }
  void Show(float, float progress) override {
    const float time = std::clamp(progress, 0.f, 1.f);
    // The end gives exactly the start value. It must not reach `Offset` either: a shake would look
    // for a turning point behind its last one.
    _set(time < 1 ? _from + Offset(time) : _from);
  }
  // How far it is from the start value, for a time from 0 up to but not including 1.
  virtual glm::vec3 Offset(float time) const = 0;

  int _swings;

 private:
  Function<glm::vec3()> _get;
  Callback<const glm::vec3&> _set;
  glm::vec3 _from{0};
};

// A sine wave along one direction that fades in a straight line after its first peak.
class PunchPlay : public SwingPlay {
 public:
  PunchPlay(Object* itsOwner, Function<glm::vec3()> get, Callback<const glm::vec3&> set, const glm::vec3& direction,
            double seconds, int vibrato, float elasticity)
      : SwingPlay(itsOwner, std::move(get), std::move(set), seconds, vibrato),
        _direction(direction),
        _elasticity(elasticity) {}

 protected:
  glm::vec3 Offset(float time) const override {
    // Each swing is half a wave, so odd ones go out and even ones back. With 5 swings the first
    // peak is at 0.1, where the strength is still 1; at the third, at 0.5, it is 0.5 / 0.9, about
    // 0.56. Elasticity scales the backward halves only, and at 0 they vanish.
    const float swing = std::sin(time * float(_swings) * std::numbers::pi_v<float>);
    const float firstPeak = 0.5f / float(_swings);
    const float strength = std::min(1.f, (1 - time) / (1 - firstPeak));
    return _direction * (strength * (swing < 0 ? swing * _elasticity : swing));
  }

 private:
  glm::vec3 _direction;
  float _elasticity;
};

// Draws its turning points by chance when it begins and then glides from one to the next.
class ShakePlay : public SwingPlay {
 public:
  ShakePlay(Object* itsOwner, Function<glm::vec3()> get, Callback<const glm::vec3&> set, const glm::vec3& strength,
            double seconds, int vibrato, float randomness, bool fadeOut)
      : SwingPlay(itsOwner, std::move(get), std::move(set), seconds, vibrato),
        _strength(strength),
        _randomness(randomness),
        _fadeOut(fadeOut) {}

 protected:
  void Begin() override {
    SwingPlay::Begin();
    // Zero, one point for each swing but the last, and zero again: `_swings` + 1 points in all.
    // `assign` drops those of an earlier run.
    _turns.assign(1, glm::vec3(0));
    glm::vec3 direction = AnyDirection();
    for (int i = 1; i < _swings; ++i) {
      // The first point has full strength; with 5 swings and fading they get 1, 0.8, 0.6 and 0.4.
      _turns.push_back(direction * _strength * (_fadeOut ? 1 - float(i - 1) / float(_swings) : 1));
      const float aside = glm::radians(Random::Range(0.f, _randomness));
      const glm::vec3 axis = glm::cross(direction, AnyDirection());
      direction = -direction;
      // The next swing goes back the way it came, turned aside by up to `_randomness` degrees. If
      // the two directions are parallel, their cross product gives no axis, and it goes straight
      // back.
      if (glm::dot(axis, axis) > 1e-6f) direction = glm::angleAxis(aside, glm::normalize(axis)) * direction;
    }
    _turns.push_back(glm::vec3(0));
  }
  glm::vec3 Offset(float time) const override {
    const float place = time * float(_swings);
    const size_t from = size_t(place);
    // Smoothed so that it slows down at each turning point. With 5 swings, time 0.5 is place 2.5,
    // halfway between points 2 and 3.
    return glm::mix(_turns[from], _turns[from + 1], glm::smoothstep(0.f, 1.f, place - float(from)));
  }

 private:
  static glm::vec3 AnyDirection() {
    const glm::vec3 point = Random::InSphere();
    // A point too close to the centre has no usable direction.
    return glm::dot(point, point) > 1e-6f ? glm::normalize(point) : glm::vec3(1, 0, 0);
  }

  glm::vec3 _strength;
  float _randomness;
  bool _fadeOut;
  std::vector<glm::vec3> _turns;  // where it goes to and fro between
};

}  // namespace

template <class T>
Tween Tween::MakeTo(Object* owner, Function<T()> get, Callback<const T&> set, const T& to, double seconds) {
  // `to` only fills the place of the start here, since `Begin` reads the real one.
  return Tween(std::make_unique<ValuePlay<T>>(owner, std::move(get), std::move(set), to, to, seconds));
}
template <class T>
Tween Tween::MakeBetween(Object* owner, const T& from, const T& to, double seconds, Callback<const T&> set) {
  // No getter, which tells `Begin` to keep the given start.
  return Tween(std::make_unique<ValuePlay<T>>(owner, nullptr, std::move(set), from, to, seconds));
}
// The bodies of these templates are seen in this file alone, so every value type in use needs its
// line below; another one would fail to link.
#define TWEENS_OF(T)                                                                             \
  template Tween Tween::MakeTo<T>(Object*, Function<T()>, Callback<const T&>, const T&, double); \
  template Tween Tween::MakeBetween<T>(Object*, const T&, const T&, double, Callback<const T&>);
TWEENS_OF(float)
TWEENS_OF(double)
TWEENS_OF(int)
TWEENS_OF(glm::vec2)
TWEENS_OF(glm::vec3)
TWEENS_OF(glm::vec4)
TWEENS_OF(glm::quat)
TWEENS_OF(Color)
#undef TWEENS_OF

Tween Tween::MakePunch(Object* owner, Get3 get, Set3 set, const glm::vec3& direction, double seconds, int vibrato,
                       float elasticity) {
  return Tween(
      std::make_unique<PunchPlay>(owner, std::move(get), std::move(set), direction, seconds, vibrato, elasticity));
}

Tween Tween::MakeShake(Object* owner, Get3 get, Set3 set, const glm::vec3& strength, double seconds, int vibrato,
                       float randomness, bool fadeOut) {
  return Tween(std::make_unique<ShakePlay>(owner, std::move(get), std::move(set), strength, seconds, vibrato,
                                           randomness, fadeOut));
}

Tween Tween::MakeAlong(Object* owner, const Path& path, double seconds, Set3 set) {
  // The lambda holds its own copy of the path object, and its `float` parameter makes this a tween
  // of floats from 0 to 1.
  return Between(owner, 0, 1, seconds, [path, set](float part) { set(path.At(part)); });
}

Tween Tween::MakeRotate(Object* owner, Function<glm::quat()> get, Callback<const glm::quat&> set,
                        const glm::vec3& degrees, double seconds, RotateMode mode) {
  return Tween(std::make_unique<RotatePlay>(owner, std::move(get), std::move(set), degrees, seconds, mode));
}

Tween Tween::Timer(Object* owner, double seconds) { return Tween(std::make_unique<TimerPlay>(owner, seconds)); }

// The transform is the owner here, so the tween ends with it.
Tween Tween::Move(Transform& transform, const glm::vec3& to, double seconds) {
  return To(&transform, &Transform::Position, &Transform::SetPosition, to, seconds);
}
Tween Tween::MoveLocal(Transform& transform, const glm::vec3& to, double seconds) {
  return To(&transform, &Transform::LocalPosition, &Transform::SetLocalPosition, to, seconds);
}
Tween Tween::Scale(Transform& transform, const glm::vec3& to, double seconds) {
  return To(&transform, &Transform::LocalScale, &Transform::SetLocalScale, to, seconds);
}
Tween Tween::Rotate(Transform& transform, const glm::vec3& degrees, double seconds, RotateMode mode) {
  return Rotate(&transform, &Transform::Rotation, &Transform::SetRotation, degrees, seconds, mode);
}
Tween Tween::RotateLocal(Transform& transform, const glm::vec3& degrees, double seconds, RotateMode mode) {
  return Rotate(&transform, &Transform::LocalRotation, &Transform::SetLocalRotation, degrees, seconds, mode);
}

}  // namespace engine
