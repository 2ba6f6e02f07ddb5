#pragma once
#include "engine/sound/effects/SoundEffect.h"

// What changes how loud a moment is by how loud it is.
namespace engine {

/// As through a torn loudspeaker, about as loud as before.
class DistortionEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;
};

/// Holds down what is loud, so that all else may be louder.
class CompressorEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  float _level = 0;
};

/// Lifts what is quiet until its peaks are as high as they may be.
class NormalizerEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  float _peak = 0;  // of the last seconds
  float _gain = 1;
};

}  // namespace engine
