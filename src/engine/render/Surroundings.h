#pragma once
#include "engine/maths/Color.h"
#include "engine/objects/Component.h"
#include "engine/render/Material.h"

namespace engine {

enum class FogMode : int32_t { Linear = 1, Exponential = 2, ExponentialSquared = 3 };
ENUM(FogMode, Linear, Exponential, ExponentialSquared)

struct Fog {
  VALUE(Fog, isOn, color, mode, density, start, end)
  bool isOn = false;
  Color color{0.5f, 0.5f, 0.5f};
  FogMode mode = FogMode::Linear;
  float density = 0.01f;       // of the exponential ones
  float start = 0, end = 300;  // of the linear one, in units from the camera
  bool operator==(const Fog&) const = default;
};

enum class AmbientMode : int32_t {
  Sky = 0,       // the colours of the sky, times the intensity
  Trilight = 1,  // from above, from the sides, from below
  Flat = 3,
  Custom = 4,  // as it is
};
ENUM(AmbientMode, Sky, Trilight, Flat, Custom)

/// The light that comes from everywhere.
struct Ambient {
  VALUE(Ambient, mode, sky, equator, ground, intensity)
  AmbientMode mode = AmbientMode::Trilight;
  Color sky{0.612f, 0.69f, 0.845f}, equator{0.602f, 0.609f, 0.714f}, ground{0.583f, 0.505f, 0.553f};
  float intensity = 1;
  bool operator==(const Ambient&) const = default;
};

/// What is around everything that the game shows; code changes it at any time.
struct Surroundings {
  Fog fog;
  Ambient ambient;
  Ref<Material> sky;

  static Surroundings& Current();
};

/// Gives its surroundings to the game when it wakes: part of a scene.
class SceneLook : public Component {
  FIELDS(SceneLook, Component, _fog, _ambient, _sky)
 public:
  void OnEnabled() override { Surroundings::Current() = {_fog, _ambient, _sky}; }

 private:
  Fog _fog;
  Ambient _ambient;
  Ref<Material> _sky;
};

}  // namespace engine
