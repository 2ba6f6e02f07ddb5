#include <benchmark/benchmark.h>

#include "engine/Modules.h"

int main(int argc, char** argv) {
  engine::modules::Start();
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
