#pragma once
#include "engine/objects/Component.h"
#include "engine/sound/Knobs.h"

namespace engine {

/// One knob of a group under a name of its own. Several of the same kind work together.
struct MixerParameter {
  VALUE(MixerParameter, name, knob, value)
  std::string name;
  MixerKnob knob = MixerKnob::Volume;
  float value = 0;
  std::optional<float> changed;  // what the game has set; else the mixer's own value holds
};

/// A place where sounds meet before they go on to the group above. The tree of groups is an asset: a template whose
/// objects carry these components, referred to as "sounds/Mixer#Music".
class MixerGroup : public Component {
  FIELDS(MixerGroup, Component, _parameters)
 public:
  ~MixerGroup() override;
  const std::string& Name() const;
  MixerGroup* ParentGroup() const;

 private:
  friend class Mixer;
  friend class AudioSource;
  friend class SoundDesk;
  size_t Bus();  // its number in the sound desk
  void Send();

  std::vector<MixerParameter> _parameters;
  size_t _bus = 0;
};

/// The group at the top of the tree; knows all parameters by name.
class Mixer : public MixerGroup {
  FIELDS(Mixer, MixerGroup)
 public:
  /// Parents before children, this one first.
  std::vector<MixerGroup*> Groups() const;
  /// 0 when there is none of this name; `Set` and `Clear` do nothing then.
  float Get(std::string_view parameter) const;
  void Set(std::string_view parameter, float value);
  /// Back to the mixer's own value.
  void Clear(std::string_view parameter);

 private:
  void Change(std::string_view parameter, std::optional<float> value);
};

}  // namespace engine
