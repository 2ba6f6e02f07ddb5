#include "engine/sound/synth/SoundRecipe.h"

namespace engine {

REGISTER(SoundRecipe)

void SoundRecipe::OnLoaded() {
  if (Layers().empty()) throw std::runtime_error("a sound needs layers");
  for (size_t i = 0; i < _layers.size(); ++i)
    if (_layers[i].volume.End() <= 0)
      throw std::runtime_error(fmt::format("layers/{}/volume: has no end; write one such as \"1 0@0.3\"", i));
}

double SoundRecipe::Length() const {
  if (_like) return _like->Length();
  float length = 0;
  for (const Layer& layer : _layers) {
    float life = layer.partials.empty() ? 1 : 0;
    for (const Partial& partial : layer.partials) life = std::max(life, partial.life);
    length = std::max(length, layer.Length() + layer.volume.End() * (life - 1));
  }
  return double(length) + (_room > 0 ? double(_roomSeconds * Finish::kRoomHeard) : 0);
}

SoundClip::Maker SoundRecipe::GetMaker() const {
  const SoundRecipe& base = _like ? *_like : *this;
  const Finish finish{base._room, base._roomSeconds, base._level + (_like ? _level : 0)};
  const Note note{std::exp2(_tune / 12)};
  return [layers = Layers(), finish, note, seed = uint32_t(std::lround(_tune * 100))] {
    Waves waves;
    for (size_t i = 0; i < layers.size(); ++i) layers[i].Play(waves, note, seed + uint32_t(i) * 100);
    return finish.Apply(std::move(waves));
  };
}

}  // namespace engine
