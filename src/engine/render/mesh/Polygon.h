#pragma once
#include "engine/pch.h"

namespace engine::shapes {

/// Twice the area of a triangle; negative when its corners run clockwise.
inline float Cross(const glm::vec2& a, const glm::vec2& b, const glm::vec2& c) {
  return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

/// Cuts a polygon that runs counterclockwise into triangles, corner by corner.
std::vector<uint32_t> CutCorners(const std::vector<glm::vec2>& points);

/// The same for several polygons at once, given by their corners: those that run clockwise are holes of the others.
std::vector<uint32_t> FillLoops(const std::vector<glm::vec2>& points, std::vector<std::vector<uint32_t>> loops);

}  // namespace engine::shapes
