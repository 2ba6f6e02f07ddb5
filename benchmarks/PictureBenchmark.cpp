/*
 * Draws one scene over and over and tells how long each stage of drawing takes, for two sizes and
 * two qualities. The scene first runs for a few frames and is then left still, so that all
 * measured pictures show the same moment.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/loop/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/render/Picture.h"

namespace {

using namespace engine;

/// The arena of the gallery, with the milliseconds of each stage.
void PictureOfTheArena(benchmark::State& state, glm::ivec2 size, Quality quality) {
  Assets::SetFolders({SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"});
  Frame::Start(true);
  SetQuality(quality);
  Picture::SetSize(size);
  Scenes::Load("arena");
  for (int i = 0; i < 20; ++i) Frame::Run(1 / 60.0);
  // One picture is drawn before timing is switched on, so that the work of a first picture is not
  // counted.
  Picture::Draw();

  Picture::SetTimed(true);
  DrawCosts sum;
  for (auto _ : state) {
    Picture::Draw();
    for (size_t i = 0; i < sum.stages.size(); ++i) sum.stages[i].seconds += Picture::LastCosts().stages[i].seconds;
  }
  // Stages that took no time get no counter. For the others, 0.5 seconds over 250 pictures gives 2
  // milliseconds.
  for (size_t i = 0; i < sum.stages.size(); ++i)
    if (sum.stages[i].seconds > 0)
      state.counters[std::string(DrawCosts::kNames[i])] = sum.stages[i].seconds * 1000 / double(state.iterations());
  // Calls and triangles come from the last picture alone; they are not averaged.
  state.counters["calls"] = Picture::LastCosts().Sum().calls;
  state.counters["triangles"] = Picture::LastCosts().Sum().triangles;
  Picture::SetTimed(false);
  Frame::Clear();
  Picture::Clear();
  Assets::SetFolders({});
}
BENCHMARK_CAPTURE(PictureOfTheArena, small_cheap, {540, 960}, Quality::Cheap)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PictureOfTheArena, small_full, {540, 960}, Quality::Full)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PictureOfTheArena, large_cheap, {1080, 1920}, Quality::Cheap)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PictureOfTheArena, large_full, {1080, 1920}, Quality::Full)->Unit(benchmark::kMillisecond);

}  // namespace
