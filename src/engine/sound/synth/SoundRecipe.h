#pragma once
#include "engine/sound/SoundClip.h"
#include "engine/sound/synth/Finish.h"

namespace engine {

/// A sound written as text: layers that sound together. Tunes play recipes as instruments; those are written for the
/// middle C, 261.63 Hz.
class SoundRecipe : public SoundClip {
  FIELDS(SoundRecipe, SoundClip, _like, _tune, _layers, _rings, _room, _roomSeconds, _level)
 public:
  double Length() const override;
  const std::vector<Layer>& Layers() const { return _like ? _like->Layers() : _layers; }
  bool Rings() const { return _like ? _like->Rings() : _rings; }
  void OnLoaded() override;

 protected:
  Maker GetMaker() const override;

 private:
  Ref<SoundRecipe> _like;  // a variant of that one; only `tune` is its own
  float _tune = 0;         // semitones
  std::vector<Layer> _layers;
  bool _rings = false;  // drums and bells: a tune does not damp them, however short their tones are written
  float _room = 0;
  Within<0.f, 30.f> _roomSeconds = 0.8f;
  float _level = 0;
};

}  // namespace engine
