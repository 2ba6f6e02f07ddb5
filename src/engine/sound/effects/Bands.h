/*
 * Effects that keep two filters each, one per side, as members: what a filter remembers must last
 * from one part to the next, or each part would begin with a click.
 */
#pragma once
#include "engine/sound/Filters.h"
#include "engine/sound/effects/SoundEffect.h"

// What makes some tones louder or softer than others.
namespace engine {

class LowpassEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  std::array<SoundFilter, 2> _filters;
};

class HighpassEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  std::array<SoundFilter, 2> _filters;
};

class EqualizerEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  std::array<SoundFilter, 2> _filters;
};

}  // namespace engine
