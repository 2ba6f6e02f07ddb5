#pragma once
#include "engine/maths/Color.h"

namespace engine {

/// A smooth line through keys: a value for every time. Before the first key and after the last, the end value holds.
/// In assets a list of [time, value] or [time, value, slope in, slope out]; without slopes the line runs smoothly
/// through its keys and stays between the values of neighbours.
class Curve {
 public:
  struct Key {
    VALUE(Key, time, value, in, out)
    float time = 0, value = 0;
    // Slopes on arrival and on leaving, in value by time. An infinite one holds the value until the next key.
    float in = NAN, out = NAN;
    bool operator==(const Key&) const = default;
  };
  using WrittenAs = std::vector<Key>;

  /// From (0, 0) straight to (1, 1).
  Curve();
  /// Keys in any order; slopes that are not given (NAN) become smooth.
  explicit Curve(std::vector<Key> keys);
  static Curve Line(float fromTime, float fromValue, float toTime, float toValue);
  static Curve Constant(float value);

  float operator()(float time) const;

  const std::vector<Key>& Keys() const { return _keys; }
  /// False, and nothing changes, when there is a key at this time already.
  bool Add(const Key& key);
  /// Gives a key one slope between those of the lines to its neighbours: their mean at weight 0, only the line before
  /// at 1, only the line after at -1.
  void Smooth(size_t index, float weight = 0);

  void OnRead();
  bool operator==(const Curve&) const = default;

 private:
  std::vector<Key> _keys;  // by time
};

/// Colours along a line, mixed between the keys. In assets a list of [time, colour].
class Gradient {
 public:
  struct Key {
    VALUE(Key, time, color)
    float time = 0;
    Color color;
    bool operator==(const Key&) const = default;
  };
  using WrittenAs = std::vector<Key>;

  /// White.
  Gradient() = default;
  explicit Gradient(std::vector<Key> keys) : _keys(std::move(keys)) { OnRead(); }

  Color operator()(float time) const;
  const std::vector<Key>& Keys() const { return _keys; }

  void OnRead();
  bool operator==(const Gradient&) const = default;

 private:
  std::vector<Key> _keys;
};

}  // namespace engine
