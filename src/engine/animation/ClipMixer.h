#pragma once
#include "engine/animation/AnimatedField.h"
#include "engine/animation/AnimationClip.h"

namespace engine {

/// Mixes clips over one tree of objects and writes the result to the fields that they move. A field at rest has the
/// value that it had when its first clip was bound.
class ClipMixer {
 public:
  /// What a layer shows of one field, before it is laid over the layers below.
  struct Part {
    glm::vec4 sum{0};
    float weight = 0;
  };

  /// Finds all that the clip moves and gives the clip's number. Throws what it can't find.
  size_t Bind(SceneObject& root, const AnimationClip& clip, const Avatar* avatar = nullptr);
  /// For each field whether it stands on one of these objects or below it.
  std::vector<uint8_t> Mask(const SceneObject& root, const std::vector<std::string>& objects) const;

  /// All fields at rest; then layer by layer: Add what plays, EndLayer.
  void Begin();
  void Add(size_t clip, float time, float weight);
  void Add(const std::vector<Part>& shown, float weight);
  const std::vector<Part>& Shown() const { return _layer; }
  void EndLayer(float weight, const std::vector<uint8_t>& mask);
  /// Remembers what stands now, whoever wrote it, for the next writes to begin with.
  void KeepPose();
  void Write(float partOfKept = 0);

 private:
  struct Field {
    AnimatedField target;
    glm::vec4 rest;
    glm::vec4 value;
    glm::vec4 kept;
  };
  struct Track {
    size_t field;
    glm::vec3 signs{1};
    std::vector<float> words;
  };
  struct Bound {
    Ref<const AnimationClip> clip;
    std::vector<Track> tracks;  // as in the clip
  };

  static glm::vec4 Mixed(const Field& field, float partOfKept);
  size_t Join(AnimatedField field);
  Track BindTrack(SceneObject& root, const ClipTrack& track, const Avatar* avatar);

  std::vector<Field> _fields;
  std::vector<Part> _layer;
  std::vector<Bound> _clips;
};

}  // namespace engine
