/*
 * Lays a flat, soft dark strip on the ground below solid things that stand or hang low. The boxes
 * of solid items are collected first; then each item looks among them for its ground, and its
 * strip is cut to the edges of that box. The new strips go to the end of list.strips and are
 * handed over as one item, so the items and list.eye have to be set before the call.
 */
#include "engine/render/draw/ContactSpots.h"

#include "engine/render/Material.h"
#include "engine/render/gpu/VertexBuffer.h"

namespace engine {
namespace {

constexpr float kReach = 0.9f;    // higher things leave no spot
constexpr float kSpread = 0.26f;  // how far a spot looks out from under its thing, and more with its height
constexpr float kAbove = 0.006f;

/// Dark in the middle, nothing at the sides.
const Texture& SpotTexture() {
  static const Texture& texture = *[] {
    constexpr int kSize = 32;
    Pixels pixels{{kSize, kSize}, {}};
    for (int y = 0; y < kSize; ++y)
      for (int x = 0; x < kSize; ++x) {
        // Pixel centres, taken to -1..1: the first column lies at 0.5 / 16 - 1 = -0.97. From a
        // distance of 1 on alpha is 0, so the square strip looks round.
        const glm::vec2 out = (glm::vec2(x, y) + 0.5f) / (kSize / 2.f) - 1.f;
        const auto alpha = uint8_t(std::lround((1 - glm::smoothstep(0.2f, 1.f, glm::length(out))) * 255));
        pixels.rgba.insert(pixels.rgba.end(), {0, 0, 0, alpha});
      }
    return &Object::Lasting(*new Texture(std::move(pixels)));
  }();
  return texture;
}

bool IsSolid(const DrawItem& item) {
  return item.castsShadow && item.material->GetBlend() == Blend::Opaque && item.form != DrawItem::Form::Strips;
}

/// The highest ground below a thing's feet, if any is near.
const Bounds* FindGround(std::span<const Bounds> grounds, const Bounds& thing) {
  const Bounds* ground = nullptr;
  const glm::vec3 center = thing.Center();
  for (const Bounds& box : grounds) {
    // Feet may sink up to 0.08 into the ground and still stand on it. Of the boxes that are left
    // the highest wins; at equal heights, the first.
    if (box.max.y > thing.min.y + 0.08f) continue;
    if (box.max.y < thing.min.y - kReach || (ground && box.max.y <= ground->max.y)) continue;
    if (center.x < box.min.x || center.x > box.max.x || center.z < box.min.z || center.z > box.max.z) continue;
    ground = &box;
  }
  return ground;
}

}  // namespace

void AddContactSpots(DrawList& list, float strength) {
  const size_t first = list.strips.size();
  Bounds all = Bounds::Nothing();
  static std::vector<Bounds> grounds;  // keeps its room
  grounds.clear();
  for (const DrawItem& item : list.items)
    if (IsSolid(item) && !item.material->IsOutlined()) grounds.push_back(item.bounds);
  for (const DrawItem& item : list.items) {
    if (!IsSolid(item)) continue;
    const Bounds* ground = FindGround(grounds, item.bounds);
    if (!ground || ground->max.y > list.eye.y) continue;  // none is seen from below
    const float height = std::max(item.bounds.min.y - ground->max.y, 0.f);
    // At a height of 0.45 near is 0.5 and the spread 0.26 * 1.9 = 0.49: the spot grows wider while
    // its alpha falls to a quarter of strength.
    const float near = 1 - height / kReach;
    const float spread = kSpread * (1 + height * 2);
    const glm::vec2 center(item.bounds.Center().x, item.bounds.Center().z);
    const glm::vec2 half = glm::vec2(item.bounds.Size().x, item.bounds.Size().z) / 2.f + spread;

    // No farther than the ground goes.
    const glm::vec2 min = glm::max(center - half, glm::vec2(ground->min.x, ground->min.z));
    const glm::vec2 max = glm::min(center + half, glm::vec2(ground->max.x, ground->max.z));
    if (min.x >= max.x || min.y >= max.y) continue;
    // Crops the texture with the strip instead of squeezing it: with a half of 1 and the ground
    // ending 0.5 before the center, from.x is -0.5 / 1 / 2 + 0.5 = 0.25.
    const glm::vec2 from = (min - center) / half / 2.f + 0.5f, to = (max - center) / half / 2.f + 0.5f;
    Strip strip;
    const float y = ground->max.y + kAbove;
    strip.from = {(min.x + max.x) / 2, y, min.y};
    strip.to = {(min.x + max.x) / 2, y, max.y};
    strip.fromSide = strip.toSide = {(max.x - min.x) / 2, 0, 0};
    strip.uv = {from.x, from.y, to.x, to.y};
    strip.fromColor = strip.toColor = gpu::PackColor({0.1f, 0.05f, 0.2f, strength * near * near});
    list.strips.push_back(strip);
    all.Add(Bounds{{min.x, y, min.y}, {max.x, y, max.y}});
  }
  DrawItem spots;
  spots.material = &Material::Flat();
  spots.texture = &SpotTexture();
  spots.bounds = all;
  spots.sorting.steps[0].sorting.order = std::numeric_limits<int32_t>::min();  // below all that is mixed
  list.AddStrips(std::move(spots), first);
}

}  // namespace engine
