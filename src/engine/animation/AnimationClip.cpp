#include "engine/animation/AnimationClip.h"

#include <charconv>

#include "engine/animation/Avatar.h"
#include "engine/maths/Color.h"
#include "engine/objects/Method.h"

namespace engine {

REGISTER(AnimationClip)

bool KeyValue::Parse(std::string_view text, KeyValue& value) {
  value = {};
  if (Color color; text.starts_with('#') && Color::Parse(text, color)) {
    value.numbers = color;
    value.count = 4;
    return true;
  }
  const char* at = text.data();
  const char* end = at + text.size();
  const bool isList = text.starts_with('[');
  at += isList;
  while (value.count < 4) {
    const auto [after, error] = std::from_chars(at, end, value.numbers[value.count]);
    if (error != std::errc()) break;
    ++value.count;
    at = after;
    if (!isList || at == end || *at != ',') break;
    ++at;
  }
  if (value.count > 0 && std::string_view(at, size_t(end - at)) == (isList ? "]" : "")) return true;
  value = {};
  value.word = text;
  return !isList;
}

std::string KeyValue::ToText() const {
  if (count == 0) return word;
  std::string text = fmt::format("{}", fmt::join(&numbers.x, &numbers.x + count, ","));
  return count == 1 ? text : "[" + text + "]";
}

glm::vec4 ClipTrack::At(float time) const {
  glm::vec4 value(0);
  for (size_t i = 0; i < curves.size(); ++i) value[int(i)] = curves[i](time);
  return value;
}

void AnimationClip::MirrorPoses() {
  if (_length <= 0) throw std::runtime_error("a mirrored clip must say its length");
  for (size_t i = 0, count = _poses.size(); i < count; ++i) {
    Pose other{_poses[i].time + _length / 2, {}};
    for (const auto& [name, value] : _poses[i].parts) {
      const std::string mirrored = Avatar::Mirrored(name);
      KeyValue& moved = other.parts[mirrored] = value;
      // What stands in the middle leans and turns the other way.
      if (mirrored == name)
        moved.numbers *= _avatar->Find(name).moves ? glm::vec4(-1, 1, 1, 1) : glm::vec4(1, -1, -1, 1);
    }
    _poses.push_back(std::move(other));
  }
}

ClipTrack AnimationClip::MakeTrack(const std::string& target, std::vector<Key> keys) const {
  ClipTrack track{target, false, {}, {}};
  std::sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
  const bool hasWords = keys.front().value.count == 0;
  int count = 1;
  for (Key& key : keys) {
    if (key.time < 0 || key.time > _length)
      throw std::runtime_error(fmt::format("{}: no key may stand at {}, outside of the clip", target, key.time));
    if ((key.value.count == 0) != hasWords) throw std::runtime_error(fmt::format("{}: has words and numbers", target));
    count = std::max(count, key.value.count);
    if (!hasWords) continue;
    key.value.numbers.x = float(track.words.size());
    track.words.push_back(key.value.word);
  }
  if (_loop && keys.size() > 1) {
    // The loops before and after as well: so the line runs smoothly through the seam.
    const std::vector<Key> loop = keys;
    for (const float shift : {-_length, _length})
      for (const Key& key : loop)
        if (const float time = key.time + shift; time < loop.front().time || time > loop.back().time)
          keys.push_back({time, key.value});
  }
  const float slope = hasWords ? INFINITY : NAN;
  for (int i = 0; i < count; ++i) {
    std::vector<Curve::Key> line;
    for (const Key& key : keys) line.push_back({key.time, key.value.numbers[i], slope, slope});
    try {
      track.curves.emplace_back(std::move(line));
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", target, error.what()));
    }
  }
  return track;
}

void AnimationClip::OnLoaded() {
  if (!_poses.empty() && !_avatar) throw std::runtime_error("poses need an \"avatar\" that names the parts");
  for (Pose& pose : _poses)
    for (auto& [name, value] : pose.parts)
      if (value.count == 1 && _avatar->Find(name).moves) {  // up
        value.numbers = {0, value.numbers.x, 0, 0};
        value.count = 3;
      }
  if (_mirror) MirrorPoses();
  float last = 0;
  for (const Pose& pose : _poses) last = std::max(last, pose.time);
  for (const auto& [target, keys] : _curves)
    for (const Key& key : keys) last = std::max(last, key.time);
  for (const Event& event : _events) last = std::max(last, event.time);
  if (_length <= 0) _length = std::max(last, 0.001f);

  std::map<std::string, std::vector<Key>> parts;
  for (const Pose& pose : _poses)
    for (const auto& [name, value] : pose.parts) {
      _avatar->Find(name);
      if (value.count == 0 || value.count > 3)
        throw std::runtime_error(fmt::format("{}: expected one to three numbers, found {}", name, value.ToText()));
      Key key{pose.time, value};
      key.value.count = 3;
      parts[name].push_back(std::move(key));
    }
  for (auto& [name, keys] : parts) {
    _tracks.push_back(MakeTrack(name, std::move(keys)));
    _tracks.back().isPart = true;
  }
  for (const auto& [target, keys] : _curves) {
    if (keys.empty()) throw std::runtime_error(target + ": has no keys");
    _tracks.push_back(MakeTrack(target, keys));
  }

  std::sort(_events.begin(), _events.end(), [](const Event& a, const Event& b) { return a.time < b.time; });
  for (const Event& event : _events) RequireMethod(event.call);
}

}  // namespace engine
