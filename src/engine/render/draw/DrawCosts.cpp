/*
 * Adds up what the stages of a frame cost, and times a stage by the life of a Watch.
 */
#include "engine/render/draw/DrawCosts.h"

#include "engine/loop/Time.h"
#include "engine/render/gpu/State.h"

namespace engine {

DrawCosts::Cost DrawCosts::Sum() const {
  Cost sum;
  for (const Cost& one : stages) {
    sum.calls += one.calls;
    sum.triangles += one.triangles;
    sum.seconds += one.seconds;
  }
  return sum;
}

DrawCosts::Watch::Watch(DrawCosts& costs, Stage stage)
    : _costs(costs), _stage(stage), _begin(costs.isTimed ? Time::Precise() : 0) {}

// isTimed must not change meanwhile: switched on midway, _begin is still 0 and the whole clock
// reading would be added.
DrawCosts::Watch::~Watch() {
  if (!_costs.isTimed) return;
  gpu::Finish();
  _costs.stages[_stage].seconds += Time::Precise() - _begin;
}

}  // namespace engine
