/*
 * Gives things of different kinds one colour through a common interface. The public methods call
 * the virtual ones that each kind fills in, and `ColorApplierUtils` does so for a whole list.
 * Kinds that hold their targets colour them directly; the spawner kind remembers the colour and
 * uses it when an effect is spawned, which works between `Initialize` and `Dispose`.
 */
#pragma once
#include "core/events/Listeners.h"
#include "engine/maths/Color.h"

namespace engine {
class Graphic;
class ParticleSystem;
}  // namespace engine

namespace game {

class EffectSpawner;
class SpawnedEffect;

/// Gives one colour to things of a kind. Who can be recoloured holds a list of them, from one `Initialize` to the next
/// `Dispose`.
class ColorApplier : public Object {
  FIELDS(ColorApplier, Object)
 public:
  void Initialize() { InitializeImpl(); }
  void ApplyColor(const Color& color) { ApplyColorImpl(color); }
  void Dispose() { DisposeImpl(); }

 protected:
  // Empty here, since a kind that listens to nothing has nothing to prepare or to end.
  virtual void InitializeImpl() {}
  virtual void ApplyColorImpl(const Color& color) = 0;
  virtual void DisposeImpl() {}
};

// Goes through the list in order and calls each entry without a test, so a list must hold no empty
// pointers.
struct ColorApplierUtils {
  using List = std::vector<std::unique_ptr<ColorApplier>>;
  static void Initialize(const List& list) {
    for (const auto& one : list) one->Initialize();
  }
  static void ApplyColor(const List& list, const Color& color) {
    for (const auto& one : list) one->ApplyColor(color);
  }
  static void Dispose(const List& list) {
    for (const auto& one : list) one->Dispose();
  }
};

class GraphicsColorApplier : public ColorApplier {
  FIELDS(GraphicsColorApplier, ColorApplier, _graphics)
 protected:
  void ApplyColorImpl(const Color& color) override;

 private:
  std::vector<Ref<Graphic>> _graphics;
};

/// Particles that come from now on.
class ParticleMainColorApplier : public ColorApplier {
  FIELDS(ParticleMainColorApplier, ColorApplier, _particles)
 protected:
  void ApplyColorImpl(const Color& color) override;

 private:
  std::vector<Ref<ParticleSystem>> _particles;
};

/// The trails of particles, where they have any.
class ParticleTrailColorApplier : public ColorApplier {
  FIELDS(ParticleTrailColorApplier, ColorApplier, _particles)
 protected:
  void ApplyColorImpl(const Color& color) override;

 private:
  std::vector<Ref<ParticleSystem>> _particles;
};

/// Effects that a spawner will make.
class EffectSpawnerColorApplier : public ColorApplier {
  FIELDS(EffectSpawnerColorApplier, ColorApplier, _effectSpawner, _color)
 protected:
  void InitializeImpl() override;
  // Effects that are already out keep their colour. After red and then blue, the next one spawned
  // is blue.
  void ApplyColorImpl(const Color& color) override { _color = color; }
  void DisposeImpl() override;
  // Called before the effect plays, so its first particles can already have the colour.
  virtual void SetupParticleColor(SpawnedEffect& effect, const Color& color) = 0;

 private:
  void OnSpawned(SpawnedEffect& effect) { SetupParticleColor(effect, _color); }

  Ref<EffectSpawner> _effectSpawner;
  Color _color;
  // Holds the tie to the spawner's `OnSpawned`; once it is ended, new effects keep the colour they
  // come with.
  Listeners _heard;
};

class EffectSpawnerMainColorApplier : public EffectSpawnerColorApplier {
  FIELDS(EffectSpawnerMainColorApplier, EffectSpawnerColorApplier)
 protected:
  void SetupParticleColor(SpawnedEffect& effect, const Color& color) override;
};

}  // namespace game
