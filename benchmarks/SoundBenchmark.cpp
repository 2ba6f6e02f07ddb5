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
  renderer.SetBus(1, {.depth = 2, .lowpass = 2000});
  renderer.SetBus(2, {.depth = 2, .reverb = 0.2f});
  const auto count = size_t(state.range(0));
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
  for (auto _ : state)
    for (size_t i = 0; i < kSoundRate / SoundRenderer::kBlock; ++i) renderer.Render(block);
  Assets::SetFolders({});
}
BENCHMARK(MixSources)->Arg(1)->Arg(16)->Arg(64)->Unit(benchmark::kMillisecond);

void BuildClips(benchmark::State& state, const char* folder) {
  for (auto _ : state) {
    Assets::SetFolders({SOURCE_FOLDER "/assets"});
    for (const std::string& path : Assets::List(folder))
      if (auto* clip = dynamic_cast<SoundClip*>(Assets::LoadAny(path))) clip->PrepareNow();
  }
  Assets::SetFolders({});
}
BENCHMARK_CAPTURE(BuildClips, all, "sounds")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(BuildClips, music, "sounds/music")->Unit(benchmark::kMillisecond);

}  // namespace
