/*
 * Measures the sound engine in three parts: mixing many sources through buses, running one effect
 * by itself, and preparing clips from their files. The first two work block by block until about a
 * second of sound is made, so their milliseconds can be read as a share of real time. No sound
 * device takes part, as the blocks are only filled in memory.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/sound/SoundRenderer.h"

using namespace engine;

namespace {

/// A second of mixing; compare with a second of time. The argument is the number of sources.
void MixSources(benchmark::State& state) {
  Assets::SetFolders({SOURCE_FOLDER "/assets"});
  const auto music = Assets::Load<SoundClip>("sounds/music/FightGarden").PrepareNow();
  SoundRenderer renderer;
  BusState muffled{.depth = 2}, inRoom{.depth = 2};
  muffled.knobs.Turn(MixerKnob::Lowpass, 2000);
  inRoom.knobs.Turn(MixerKnob::Reverb, -14);
  renderer.SetBus(1, muffled);
  renderer.SetBus(2, inRoom);
  const auto count = size_t(state.range(0));
  // Voices are numbered from 1. Odd ones go to bus 2 with the reverb, even ones to bus 1 with the
  // lowpass. Every fourth plays at pitch 1.3, and each starts at another position, so that they do
  // not all read the same samples.
  for (size_t i = 1; i <= count; ++i)
    renderer.SetVoice(i, {.samples = music,
                          .bus = 1 + i % 2,
                          .volume = 0.1f,
                          .pitch = i % 4 ? 1.f : 1.3f,
                          .loop = true,
                          .playing = true,
                          .jump = true,
                          .position = double(i)});
  SoundRenderer::Block block;
  // The division is whole, so a last part shorter than a block is left out.
  for (auto _ : state)
    for (size_t i = 0; i < kSoundRate / SoundRenderer::kBlock; ++i) renderer.Render(block);
  Assets::SetFolders({});
}
BENCHMARK(MixSources)->Arg(1)->Arg(16)->Arg(64)->Unit(benchmark::kMillisecond);

/// A second of sound through one effect.
void MixEffect(benchmark::State& state, MixerKnob knob, float value) {
  Knobs knobs = Knobs::AtRest();
  knobs.Turn(knob, value);
  EffectChain effects;
  SoundRenderer::Block block;
  // A sine between -0.5 and 0.5 gives the effect a real signal to work on, not silence.
  for (size_t i = 0; i < block.size(); ++i) block[i] = std::sin(float(i) * 0.1f) / 2;
  SoundRenderer::Block part = block;
  for (auto _ : state)
    for (size_t i = 0; i < kSoundRate / SoundRenderer::kBlock; ++i) {
      // Takes the untouched signal again each time, so that an effect is not fed its own output.
      // The copy is part of the measured time.
      part = block;
      effects.Process({part, knobs, knobs});
    }
}
// Does the same copying and calls with no effect of its own in the name, to hold the others
// against.
BENCHMARK_CAPTURE(MixEffect, none, MixerKnob::Volume, 0)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, distortion, MixerKnob::Distortion, 0.5f)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, pitch, MixerKnob::Pitch, 1.5f)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, lowpass, MixerKnob::Lowpass, 1000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, highpass, MixerKnob::Highpass, 1000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, equalizer, MixerKnob::Equalizer, 6)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, flange, MixerKnob::Flange, 0)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, chorus, MixerKnob::Chorus, 0)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, echo, MixerKnob::Echo, 0)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, reverb, MixerKnob::Reverb, 0)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, compressor, MixerKnob::Compressor, -20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MixEffect, normalizer, MixerKnob::Normalizer, 20)->Unit(benchmark::kMillisecond);

void BuildClips(benchmark::State& state, const char* folder) {
  for (auto _ : state) {
    Assets::SetFolders({SOURCE_FOLDER "/assets"});
    // Whatever in the folder is not a sound clip is loaded too, but not prepared, as the cast
    // gives null for it.
    for (const std::string& path : Assets::List(folder))
      if (auto* clip = dynamic_cast<SoundClip*>(Assets::LoadAny(path))) clip->PrepareNow();
  }
  Assets::SetFolders({});
}
BENCHMARK_CAPTURE(BuildClips, all, "sounds")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(BuildClips, music, "sounds/music")->Unit(benchmark::kMillisecond);

}  // namespace
