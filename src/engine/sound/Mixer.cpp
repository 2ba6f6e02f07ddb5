#include "engine/sound/Mixer.h"

#include "engine/objects/SceneObject.h"
#include "engine/sound/SoundDesk.h"

namespace engine {

REGISTER(MixerGroup)
REGISTER(Mixer)

MixerGroup::~MixerGroup() {
  if (_bus) SoundDesk::Remove(*this);
}

const std::string& MixerGroup::Name() const { return Owner().Name(); }

MixerGroup* MixerGroup::ParentGroup() const {
  const SceneObject* parent = Owner().Parent();
  return parent ? parent->GetInParents<MixerGroup>() : nullptr;
}

size_t MixerGroup::Bus() {
  if (!_bus) {
    _bus = SoundDesk::Add(*this);
    if (SoundDesk::IsHeard()) Send();
  }
  return _bus;
}

void MixerGroup::Send() {
  BusState state;
  for (MixerGroup* above = ParentGroup(); above; above = above->ParentGroup()) {
    if (++state.depth == 1) state.parent = above->Bus();
  }
  for (const MixerParameter& one : _parameters) state.knobs.Turn(one.knob, one.changed.value_or(one.value));
  SoundDesk::Send(_bus, state);
}

std::vector<MixerGroup*> Mixer::Groups() const { return Owner().GetAllInTree<MixerGroup>(); }

float Mixer::Get(std::string_view parameter) const {
  for (const MixerGroup* group : Groups())
    for (const MixerParameter& one : group->_parameters)
      if (one.name == parameter) return one.changed.value_or(one.value);
  return 0;
}

void Mixer::Set(std::string_view parameter, float value) { Change(parameter, value); }
void Mixer::Clear(std::string_view parameter) { Change(parameter, {}); }

void Mixer::Change(std::string_view parameter, std::optional<float> value) {
  for (MixerGroup* group : Groups())
    for (MixerParameter& one : group->_parameters) {
      if (one.name != parameter || one.changed == value) continue;
      one.changed = value;
      if (group->_bus && SoundDesk::IsHeard()) group->Send();
    }
}

}  // namespace engine
