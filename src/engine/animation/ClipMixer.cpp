/*
 * Blends clips into the fields of a tree of objects. Bind turns a clip's tracks into indexes of
 * _fields; after that a move runs Begin, then Add for what a layer plays and EndLayer to close it,
 * and at last Write. _layer runs parallel to _fields and gathers weighted sums, which EndLayer
 * divides by their weight and lays over the value so far. Turns are blended as quaternions, while
 * of words the heaviest wins.
 */
#include "engine/animation/ClipMixer.h"

#include "engine/animation/Avatar.h"
#include "engine/objects/Transform.h"

namespace engine {
namespace {

using Role = AnimatedField::Role;

// The constructor of glm::quat takes w first, while the vector keeps it last.
glm::quat AsTurn(const glm::vec4& value) { return {value.w, value.x, value.y, value.z}; }
glm::vec4 AsValue(const glm::quat& turn) { return {turn.x, turn.y, turn.z, turn.w}; }

}  // namespace

// Clips that move the same field share one entry. Its rest is what stands there at the first
// joining, so binding must come before anything is written.
size_t ClipMixer::Join(AnimatedField field) {
  for (size_t i = 0; i < _fields.size(); ++i)
    if (_fields[i].target.IsSame(field)) return i;
  const glm::vec4 rest = field.Read();
  _fields.push_back({std::move(field), rest, rest, rest});
  _layer.emplace_back();
  return _fields.size() - 1;
}

ClipMixer::Track ClipMixer::BindTrack(SceneObject& root, const ClipTrack& track, const Avatar* avatar) {
  if (track.isPart) {
    const Avatar::Part& part = avatar->Find(track.target);
    SceneObject* object = FindBelow(root, part.object);
    if (!object) throw std::runtime_error(fmt::format("\"{}\" has no \"{}\" below it", root.Name(), part.object));
    // The place as well: physics may have carried the part away.
    const size_t place = Join({*object, Role::Place});
    return {part.moves ? place : Join({*object, Role::Turn}), part.signs, {}};
  }
  AnimatedField field(root, track.target);
  Track bound{0, glm::vec3(1), {}};
  if (field.Count() == 0 && track.words.empty()) throw std::runtime_error("expected words, found numbers");
  // A track of words counts as 0 here and so never fits a field of numbers; a field of four
  // numbers needs four curves.
  if (field.Count() != 0 && size_t(field.Count()) != (track.words.empty() ? track.curves.size() : 0))
    throw std::runtime_error(fmt::format("expected {} number{} a key", field.Count(), field.Count() == 1 ? "" : "s"));
  bound.field = Join(std::move(field));
  for (const std::string& word : track.words) bound.words.push_back(_fields[bound.field].target.AddWord(word));
  return bound;
}

size_t ClipMixer::Bind(SceneObject& root, const AnimationClip& clip, const Avatar* avatar) {
  for (size_t i = 0; i < _clips.size(); ++i)
    if (_clips[i].clip.Get() == &clip) return i;
  Bound bound{&clip, {}};
  for (const ClipTrack& track : clip.Tracks()) {
    try {
      bound.tracks.push_back(BindTrack(root, track, avatar ? avatar : clip.GetAvatar()));
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}: {}", clip.Path(), track.target, error.what()));
    }
  }
  // Reached only when all tracks fit. After a failure the clip is not listed, but the fields it
  // had joined stay.
  _clips.push_back(std::move(bound));
  return _clips.size() - 1;
}

std::vector<uint8_t> ClipMixer::Mask(const SceneObject& root, const std::vector<std::string>& objects) const {
  std::vector<uint8_t> mask(_fields.size(), objects.empty());
  for (const std::string& name : objects) {
    const SceneObject* top = FindBelow(root, name);
    if (!top) throw std::runtime_error(fmt::format("mask: \"{}\" has no \"{}\" below it", root.Name(), name));
    for (size_t i = 0; i < _fields.size(); ++i)
      if (const SceneObject* object = _fields[i].target.GetObject(); object && object->IsBelow(*top)) mask[i] = true;
  }
  return mask;
}

void ClipMixer::Begin() {
  for (Field& field : _fields) field.value = field.rest;
  std::fill(_layer.begin(), _layer.end(), Part());
}

void ClipMixer::Add(size_t clip, float time, float weight) {
  const Bound& bound = _clips[clip];
  if (!bound.clip || weight <= 0) return;
  const std::vector<ClipTrack>& tracks = bound.clip->Tracks();
  for (size_t i = 0; i < tracks.size(); ++i) {
    const Track& track = bound.tracks[i];
    const Field& field = _fields[track.field];
    Part& part = _layer[track.field];
    glm::vec4 value = tracks[i].At(time);
    if (!track.words.empty()) {  // no way leads from word to word: the heaviest counts
      // The word's number goes into x and its weight into y; on a tie the first stays.
      if (weight > part.sum.y) part.sum = {track.words[size_t(value.x)], weight, 0, 0};
    } else {
      if (field.target.GetRole() == Role::Turn) {
        if (tracks[i].isPart) {
          // A pose gives forward, side, turned, but the angles go x, y, z: [40, 10, 5] with signs
          // 1, -1, 1 becomes 40, 5, -10. The turn is then applied on top of the rest.
          value = glm::vec4(value.x * track.signs.x, value.z * track.signs.z, value.y * track.signs.y, 0);
          value = AsValue(AsTurn(field.rest) * FromAngles(glm::vec3(value)));
        } else {
          value = AsValue(FromAngles(glm::vec3(value)));
        }
        if (glm::dot(value, part.sum) < 0) value = -value;  // the same turn, by the shorter way
      } else if (tracks[i].isPart) {
        value = field.rest + value * glm::vec4(track.signs, 0);
      }
      part.sum += value * weight;
    }
    part.weight += weight;
  }
}

// Adds sums gathered earlier, scaled by the weight. The list can be shorter than _layer if fields
// have joined since.
void ClipMixer::Add(const std::vector<Part>& shown, float weight) {
  for (size_t i = 0; i < shown.size() && i < _layer.size(); ++i) {
    if (shown[i].weight <= 0) continue;
    Part& part = _layer[i];
    if (_fields[i].target.Count() == 0) {
      if (shown[i].sum.y * weight > part.sum.y) part.sum = {shown[i].sum.x, shown[i].sum.y * weight, 0, 0};
    } else {
      const bool turned = _fields[i].target.GetRole() == Role::Turn && glm::dot(shown[i].sum, part.sum) < 0;
      part.sum += shown[i].sum * (turned ? -weight : weight);
    }
    part.weight += shown[i].weight * weight;
  }
}

void ClipMixer::EndLayer(float weight, const std::vector<uint8_t>& mask) {
  for (size_t i = 0; i < _fields.size(); ++i) {
    Part& part = _layer[i];
    if (part.weight > 0 && mask[i]) {
      Field& field = _fields[i];
      // Weights that add up to less than 1 let what lies beneath show through; above 1 they just
      // average. Values 2 and 6 at weights 0.75 and 0.25 give 3, and a layer weight of 0.5 over a
      // value of 1 makes 2.
      const float cover = std::min(part.weight, 1.f) * weight;
      glm::vec4 shown = part.sum / part.weight;
      if (field.target.Count() == 0) {
        if (cover >= 0.5f) field.value = {part.sum.x, 0, 0, 0};
      } else if (field.target.GetRole() == Role::Turn) {
        if (glm::dot(shown, field.value) < 0) shown = -shown;
        // A mix of two different unit quaternions is shorter than 1, so it has to be normalized.
        field.value = glm::normalize(glm::mix(field.value, shown, cover));
      } else {
        field.value = cover >= 1 ? shown : glm::mix(field.value, shown, cover);
      }
    }
    // Also for masked fields, or their sums would leak into the next layer.
    part = {};
  }
}

void ClipMixer::KeepPose() {
  for (Field& field : _fields)
    if (field.target.IsAlive()) field.kept = field.target.Read();
}

glm::vec4 ClipMixer::Mixed(const Field& field, float partOfKept) {
  switch (field.target.GetRole()) {
    case Role::Turn:
      return glm::normalize(
          glm::mix(field.value, glm::dot(field.value, field.kept) < 0 ? -field.kept : field.kept, partOfKept));
    case Role::Place:
    case Role::Scale:
    case Role::Number:
    case Role::Numbers:
      return glm::mix(field.value, field.kept, partOfKept);
    default:
      return field.value;  // no way leads from one to the other
  }
}

void ClipMixer::Write(float partOfKept) {
  Component* changed = nullptr;
  for (size_t i = 0; i < _fields.size(); ++i) {
    Component* component = _fields[i].target.Write(partOfKept > 0 ? Mixed(_fields[i], partOfKept) : _fields[i].value);
    if (!component || component == changed) continue;
    // Fields of one component that stand together in the list cause a single OnFieldsSet, called
    // when the next component comes up; the last one is told after the loop. A component retired
    // in the meantime is passed over.
    if (changed && !changed->IsRetired()) changed->OnFieldsSet();
    changed = component;
  }
  if (changed && !changed->IsRetired()) changed->OnFieldsSet();
}

}  // namespace engine
