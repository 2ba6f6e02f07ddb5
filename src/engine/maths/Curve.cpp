/*
 * Finds the keys on both sides of a time by binary search and blends between them, with a cubic
 * for a curve and linearly for a gradient. Both rely on keys sorted by time with no two at the
 * same time, which OnRead establishes and Add keeps. Slopes given as NAN are worked out from the
 * neighbouring keys when keys come in, not when the curve is asked.
 */
#include "engine/maths/Curve.h"

namespace engine {
namespace {

constexpr auto kEarlier = [](const auto& a, const auto& b) { return a.time < b.time; };

/// Sorts, and refuses two keys at one time.
template <class Key>
void Order(std::vector<Key>& keys) {
  std::sort(keys.begin(), keys.end(), kEarlier);
  for (size_t i = 1; i < keys.size(); ++i)
    if (!(keys[i - 1].time < keys[i].time)) throw std::runtime_error(fmt::format("two keys stand at {}", keys[i].time));
}

/// The first key after this time.
template <class Key>
auto After(const std::vector<Key>& keys, float time) {
  return std::upper_bound(keys.begin(), keys.end(), time, [](float at, const Key& key) { return at < key.time; });
}

}  // namespace

Curve::Curve() : _keys{{0, 0, 1, 1}, {1, 1, 1, 1}} {}
Curve::Curve(std::vector<Key> keys) : _keys(std::move(keys)) { OnRead(); }
Curve Curve::Line(float fromTime, float fromValue, float toTime, float toValue) {
  return Curve({{fromTime, fromValue}, {toTime, toValue}});
}
Curve Curve::Constant(float value) { return Curve({{0, value, 0, 0}}); }

float Curve::operator()(float time) const {
  if (_keys.empty()) return 0;
  const auto to = After(_keys, time);
  if (to == _keys.begin()) return _keys.front().value;
  const Key& a = *(to - 1);
  if (to == _keys.end() || a.time == time) return a.value;
  const Key& b = *to;
  // An infinite slope would turn the sum below into infinity or NAN, so it makes a step instead.
  if (std::isinf(a.out) || std::isinf(b.in)) return a.value;
  const float length = b.time - a.time;
  const float t = (time - a.time) / length;
  const float rise = t * t * (3 - 2 * t);
  // A cubic Hermite: the rise alone is flat at both ends, and the last term bends it to the
  // slopes. For keys (0, 0) and (1, 1) with slopes 1, time 0.25 gives 0.156 + 0.094 = 0.25, a
  // straight line.
  return a.value + (b.value - a.value) * rise + length * t * (1 - t) * (a.out * (1 - t) - b.in * t);
}

bool Curve::Add(const Key& key) {
  const auto after = After(_keys, key.time);
  if (after != _keys.begin() && (after - 1)->time == key.time) return false;
  const size_t index = size_t(after - _keys.begin());
  _keys.insert(after, key);
  // The key has to be in place first, since its neighbours are found by index.
  if (std::isnan(key.in) || std::isnan(key.out)) Smooth(index);
  return true;
}

void Curve::Smooth(size_t index, float weight) {
  const auto slope = [&](size_t from) {
    return (_keys[from + 1].value - _keys[from].value) / (_keys[from + 1].time - _keys[from].time);
  };
  Key& key = _keys.at(index);
  if (_keys.size() == 1) {
    key.in = key.out = 0;
    return;
  }
  // A key at either end has one neighbour, so both slopes come from the same line.
  const float before = slope(index > 0 ? index - 1 : 0);
  const float after = slope(index + 1 < _keys.size() ? index : index - 1);
  // Steeper than three times the flatter side, the line would swing beyond its keys.
  const float limit = before * after > 0 ? 3 * std::min(std::abs(before), std::abs(after)) : 0;
  const float mean = (before * (1 + weight) + after * (1 - weight)) / 2;
  // Slopes 1 and 9 have the mean 5, cut to 3. At a peak, a dip or beside a level stretch the limit
  // is 0 and the key lies flat.
  key.in = key.out = std::clamp(mean, -limit, limit);
}

void Curve::OnRead() {
  Order(_keys);
  for (size_t i = 0; i < _keys.size(); ++i) {
    // Smooth overwrites both slopes, so a copy keeps the given one to put back.
    const Key given = _keys[i];
    if (!std::isnan(given.in) && !std::isnan(given.out)) continue;
    Smooth(i);
    if (!std::isnan(given.in)) _keys[i].in = given.in;
    if (!std::isnan(given.out)) _keys[i].out = given.out;
  }
}

Color Gradient::operator()(float time) const {
  if (_keys.empty()) return {};
  const auto to = After(_keys, time);
  if (to == _keys.begin()) return _keys.front().color;
  const Key& a = *(to - 1);
  if (to == _keys.end()) return a.color;
  // Times differ between keys, so the divisor is above zero.
  return Mix(a.color, to->color, (time - a.time) / (to->time - a.time));
}

void Gradient::OnRead() { Order(_keys); }

}  // namespace engine
