#pragma once
#include "engine/assets/Layers.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Within.h"
#include "engine/objects/Object.h"

namespace engine {

class ParticleSystem;

enum class ParticleSpace : uint8_t { World, Local };
ENUM(ParticleSpace, World, Local)

/// Where particles come from, around the object; they leave away from its middle or, for a cone and a line, along +Y.
enum class ParticleShape : uint8_t { Point, Ball, Disc, Cone, Box, Line };
ENUM(ParticleShape, Point, Ball, Disc, Cone, Box, Line)

struct ParticleSource {
  VALUE(ParticleSource, shape, size, angle)
  ParticleShape shape = ParticleShape::Point;
  glm::vec3 size{1};  // the whole extent
  float angle = 25;   // between a cone's axis and its side, in degrees
};

/// Many at once.
struct ParticleBurst {
  VALUE(ParticleBurst, time, count, cycles, interval)
  float time = 0;
  glm::vec2 count{10, 10};  // least and most
  Within<0, 10000> cycles = 1;
  float interval = 0.1f;
};

/// A ribbon behind each particle.
struct ParticleTrails {
  VALUE(ParticleTrails, isOn, seconds, width, takesColor, overLife, overTrail)
  bool isOn = false;
  float seconds = 0.25f;
  float width = 0.5f;      // times the particle's size
  bool takesColor = true;  // multiplied by the particle's own
  Gradient overLife, overTrail;
};

struct ParticleCollisions {
  VALUE(ParticleCollisions, isOn, layers, bounce, lifeLoss)
  bool isOn = false;
  LayerMask layers;
  float bounce = 0.5f;    // what is left of the speed
  float lifeLoss = 0.3f;  // parts of the whole life; 1 ends the particle there
};

enum class ParticleMoment : uint8_t { Birth, Collision, End };
ENUM(ParticleMoment, Birth, Collision, End)

/// Another system that emits where a particle of this one is.
struct SubEmission {
  VALUE(SubEmission, moment, system, count, takesColor)
  ParticleMoment moment = ParticleMoment::End;
  Ref<ParticleSystem> system;
  Within<0, 10000> count = 5;
  bool takesColor = true;
};

struct Particle {
  glm::vec3 position{0}, velocity{0};  // in the space of the simulation
  Color color;
  float size = 0.1f;
  float angle = 0, spin = 0;  // in radians, and by second
  float age = 0, life = 1;    // in seconds
};

}  // namespace engine
