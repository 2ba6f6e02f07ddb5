/*
 * Times the animator in two ways: in whole frames of many animated figures, and in the copying of
 * one finished figure. Both benchmarks start the frames, make a scene and load the same figure and
 * controller before their timed loop. Both end by clearing the frames and the asset folders, since
 * the benchmarks of the program share one process.
 */
#include <benchmark/benchmark.h>

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/loop/Frame.h"
#include "engine/objects/Scene.h"

namespace {

using namespace engine;

/// A frame of figures that run and shoot, half of them in the middle of a blend.
void FramesOfAnimatedFigures(benchmark::State& state) {
  Assets::SetFolders({SOURCE_FOLDER "/assets"});
  Frame::Start(true);
  Scenes::Create("Arena");
  std::vector<Animator*> animators;
  for (int i = 0; i < state.range(0); ++i) {
    SceneObject& figure = Instantiate(Assets::Load<SceneObject>("Prefabs/figure/Figure"));
    animators.push_back(&figure.Add<Animator>());
    animators.back()->SetController(&Assets::Load<AnimatorController>("animations/figure/Fighter"));
    animators.back()->SetFloat("Speed", 0.7f);
    animators.back()->SetBool("Attack", true);
  }
  int frame = 0;
  for (auto _ : state) {
    // Figures 0, 2, 4 and so on get a trigger every 16th frame: at frame 16, 16 % 32 is not 0, so
    // Throw; at frame 32 it is 0, so HitBack.
    if (++frame % 16 == 0)
      for (size_t i = 0; i < animators.size(); i += 2) animators[i]->SetTrigger(frame % 32 ? "Throw" : "HitBack");
    Frame::Run(1 / 60.0);
  }
  Frame::Clear();
  Assets::SetFolders({});
}
void MakingAnAnimatedFigure(benchmark::State& state) {
  Assets::SetFolders({SOURCE_FOLDER "/assets"});
  Frame::Start(true);
  Scenes::Create("Arena");
  SceneObject& figure = Instantiate(Assets::Load<SceneObject>("Prefabs/figure/Figure"));
  figure.Add<Animator>().SetController(&Assets::Load<AnimatorController>("animations/figure/Fighter"));
  for (auto _ : state) {
    DestroyNow(Instantiate(figure));
    state.PauseTiming();
    // A frame of no time runs between two copies, outside the measured time.
    Frame::Run(0);
    state.ResumeTiming();
  }
  Frame::Clear();
  Assets::SetFolders({});
}
BENCHMARK(MakingAnAnimatedFigure)->Unit(benchmark::kMicrosecond);

BENCHMARK(FramesOfAnimatedFigures)->Arg(16)->Unit(benchmark::kMicrosecond);

}  // namespace
