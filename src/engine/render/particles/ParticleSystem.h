#pragma once
#include "engine/render/Renderer.h"
#include "engine/render/particles/ParticleSettings.h"

namespace engine {

/// Sparks, smoke, confetti: many small sprites that are born, move and fade. Ranges are [least, most]; curves and
/// gradients run over a particle's life from 0 to 1.
class ParticleSystem : public Renderer {
  FIELDS(ParticleSystem, Renderer, _seconds, _delay, _isLooping, _playsAtOnce, _isUnscaled, _space, _speed, _most,
         _rate, _bursts, _source, _life, _startSpeed, _startSize, _startAngle, _spin, _startColors, _gravity, _drag,
         _swirl, _sizes, _colors, _stretch, _nearer, _trails, _collisions, _subEmissions)
 public:
  static constexpr int kOrder = 1000;  // after whatever moves its object

  // Each also for the systems below its object.
  void Play(bool withChildren = true);
  /// No new particles; those that live go on.
  void Stop(bool withChildren = true);
  void Clear(bool withChildren = true);

  /// Emitting, or waiting to.
  bool IsPlaying() const { return _isPlaying; }
  /// Playing, or some particles still live, also below.
  bool IsAlive(bool withChildren = true) const;
  float Seconds() const { return _seconds; }
  bool IsUnscaled() const { return _isUnscaled; }
  void SetUnscaled(bool unscaled) { _isUnscaled = unscaled; }
  ParticleSpace Space() const { return _space; }

  /// One constant colour for all new particles.
  void SetStartColor(const Color& color) { _startColors = Gradient({{0, color}}); }
  void TakeStartColors(const ParticleSystem& other) { _startColors = other._startColors; }
  Color StartColor() const { return _startColors(0); }
  ParticleTrails& Trails() { return _trails; }

  void Emit(int count);
  /// Those that live, to be read and changed in place; good until the next frame.
  std::span<Particle> Particles() { return _particles; }
  // As it looks at its age.
  Color ColorOf(const Particle& particle) const;
  float SizeOf(const Particle& particle) const { return particle.size * _sizes(particle.age / particle.life); }
  /// For who shows the particles by other means.
  void SetSeenByCameras(bool seen) { _isSeenByCameras = seen; }
  size_t MostParticles() const { return size_t(_most); }

  void OnEnabled() override;
  void OnLateFrame() override;
  Bounds WorldBounds() const override;
  void Collect(DrawList& list) override;

 private:
  static constexpr size_t kTrailPoints = 12;
  struct Trail {
    std::array<glm::vec3, kTrailPoints> points{};  // the newest first, one for each part of the trail's time
    size_t count = 0;
    float sinceLast = 0;
  };

  float Delta() const;
  float ScaleInWorld() const;
  void EmitDue(float from, float to, float delta);
  void Born(const glm::vec3* place, const Color* color, float age);
  void MoveAll(float delta);
  /// False when its life is over.
  bool Move(size_t index, float delta);
  void Collide(size_t index, const glm::vec3& from);
  void TellHits();
  void Follow(Trail& trail, const glm::vec3& place, float delta) const;
  void SendSubEmissions(ParticleMoment moment, const Particle& particle);
  void AddTrail(DrawList& list, size_t index) const;
  glm::vec3 InWorld(const glm::vec3& position) const;

  float _seconds = 1, _delay = 0;
  bool _isLooping = false, _playsAtOnce = true, _isUnscaled = false;
  ParticleSpace _space = ParticleSpace::World;
  float _speed = 1;  // of its time
  Within<0, 10000> _most = 200;
  Within<0.f, 100000.f> _rate = 0;  // a second
  std::vector<ParticleBurst> _bursts;
  ParticleSource _source;
  glm::vec2 _life{1, 1}, _startSpeed{1, 1}, _startSize{0.2f, 0.2f};
  glm::vec2 _startAngle{0, 0}, _spin{0, 0};  // degrees, and by second
  Gradient _startColors;                     // one colour of it for each particle
  float _gravity = 0;                        // downwards, in units by second squared
  float _drag = 0;                           // parts of the speed lost in a second
  float _swirl = 0;                          // how strongly the air moves them about
  Curve _sizes = Curve::Constant(1);
  Gradient _colors;
  float _stretch = 0;  // longer along the way, in seconds of flight
  float _nearer = 0;   // parts of the way to the camera, so that the wall before them does not hide them
  ParticleTrails _trails;
  ParticleCollisions _collisions;
  std::vector<SubEmission> _subEmissions;

  bool _isSeenByCameras = true;
  bool _isPlaying = false;
  float _time = 0;  // since the play began, the delay included
  float _owed = 0;  // parts of a particle that the rate has not given yet
  std::vector<Particle> _particles;
  std::vector<Trail> _trailsOf;        // as many as particles when trails are on
  std::vector<Ref<SceneObject>> _hit;  // in this frame
  glm::vec3 _lastPlace{0};
};

}  // namespace engine
