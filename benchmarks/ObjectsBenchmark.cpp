#include <benchmark/benchmark.h>

#include "engine/loop/Frame.h"
#include "engine/objects/Scene.h"

namespace {

using namespace engine;

/// What a small component of the game does in a frame.
struct Work {
  float place = 0, speed = 1;
  void Do() {
    speed -= place * 0.01f;
    place += speed * 0.01f;
  }
};

class Worker : public Component {
  FIELDS(Worker, Component, _target)
 public:
  void OnFrame() override { _work.Do(); }
  void Follow(SceneObject* target) { _target = target; }

 private:
  Ref<SceneObject> _target;
  Work _work;
};
REGISTER(Worker)

constexpr int kComponents = 15'000;

void FramesOfComponents(benchmark::State& state) {
  Frame::Start(true);
  Scenes::Create("Many");
  for (int i = 0; i < kComponents; ++i) Scenes::Active().Add("One").Add<Worker>();
  for (auto _ : state) Frame::Run(1 / 60.0);
  Frame::Clear();
}
BENCHMARK(FramesOfComponents)->Unit(benchmark::kMicrosecond);

/// The same work on objects that stand in memory as the components do, without an engine.
void PlainLoopOverTheSameWork(benchmark::State& state) {
  struct Padded {
    std::array<char, sizeof(Worker) - sizeof(Work)> rest;
    Work work;
  };
  std::vector<std::unique_ptr<Padded>> all(kComponents);
  for (auto& one : all) one = std::make_unique<Padded>();
  for (auto _ : state) {
    for (auto& one : all) one->work.Do();
    benchmark::ClobberMemory();
  }
}
BENCHMARK(PlainLoopOverTheSameWork)->Unit(benchmark::kMicrosecond);

/// A template of 60 objects in three levels, each with a component that refers to another object of the tree.
void Instantiating60Objects(benchmark::State& state) {
  Frame::Start(true);
  Scenes::Create("Templates");
  const std::unique_ptr<SceneObject> root = SceneObject::Make("Root");
  int count = 1;
  while (count < 60) {
    SceneObject& branch = root->AddChild("Branch");
    ++count;
    for (int leaf = 0; leaf < 5 && count < 60; ++leaf, ++count) branch.AddChild("Leaf");
  }
  root->VisitTree([](SceneObject& object) { object.Add<Worker>().Follow(object.Parent()); });
  for (auto _ : state) {
    for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(Instantiate(*root));
    state.PauseTiming();
    Frame::Clear();
    Scenes::Create("Templates");
    state.ResumeTiming();
  }
  Frame::Clear();
}
BENCHMARK(Instantiating60Objects)->Name("Instantiating60Objects1000Times")->Unit(benchmark::kMillisecond);

}  // namespace
