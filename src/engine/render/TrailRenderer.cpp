#include "engine/render/TrailRenderer.h"

#include "engine/loop/Time.h"
#include "engine/objects/Transform.h"
#include "engine/render/DrawItem.h"
#include "engine/render/gpu/VertexBuffer.h"

namespace engine {

REGISTER(TrailRenderer)

double TrailRenderer::Now() const { return _isUnscaled ? Time::Unscaled() : Time::Scaled(); }

void TrailRenderer::OnEnabled() {
  Renderer::OnEnabled();
  _points.reserve(64);
  _points.clear();
}

void TrailRenderer::OnLateFrame() {
  const double now = Now();
  std::erase_if(_points, [&](const Point& point) { return now - point.time > double(_seconds); });
  if (!_isEmitting) return;
  // The newest point is the object's own place; it stays behind once the object has gone a step from the one before.
  const glm::vec3 place = GetTransform().Position();
  const size_t count = _points.size();
  if (count >= 2 && glm::distance(_points[count - 2].place, place) < _step)
    _points.back() = {place, now};
  else
    _points.push_back({place, now});
}

Bounds TrailRenderer::WorldBounds() const {
  Bounds bounds = Bounds::Nothing();
  for (const Point& point : _points) bounds.Add(Bounds::Around(point.place, glm::vec3(_width)));
  return bounds.HoldsNothing() ? Bounds::Around(GetTransform().Position(), glm::vec3(0)) : bounds;
}

void TrailRenderer::Collect(DrawList& list) {
  if (_points.size() < 2) return;
  const double now = Now();
  const size_t first = list.strips.size();
  // Neighbours share their line, so that nothing shows where they meet.
  const auto side = [&](size_t i) {
    const glm::vec3 along = _points[std::min(i + 1, _points.size() - 1)].place - _points[i > 0 ? i - 1 : 0].place;
    const glm::vec3 across = glm::cross(along, list.forward);
    const float length = glm::length(across);
    const float age = float(now - _points[i].time) / std::max(_seconds, 1e-4f);
    return length > 1e-6f ? across * (_widths(age) * _width / 2 / length) : glm::vec3(0);
  };
  const auto color = [&](size_t i) {
    return gpu::PackColor(_colors(float(now - _points[i].time) / std::max(_seconds, 1e-4f)));
  };
  glm::vec3 lastSide = side(0);
  uint32_t lastColor = color(0);
  for (size_t i = 1; i < _points.size(); ++i) {
    Strip strip;
    strip.from = _points[i - 1].place;
    strip.to = _points[i].place;
    strip.fromSide = lastSide;
    strip.toSide = lastSide = side(i);
    strip.fromColor = lastColor;
    strip.toColor = lastColor = color(i);
    const auto count = float(_points.size() - 1);
    strip.uv = {0, float(i - 1) / count, 1, float(i) / count};
    list.strips.push_back(strip);
  }
  list.AddStrips(MakeItem(0, Material::Flat()), first);
}

}  // namespace engine
