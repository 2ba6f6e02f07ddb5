#pragma once
#include "core/Engine.h"

namespace game {

/// A pooled thing that shows and hides itself, instead of having its object switched on and off.
struct IPoolEntity {
  virtual ~IPoolEntity() = default;
  virtual void SwitchPoolObjectActivity(bool isActive) = 0;
};

enum class PoolPreloadType : int32_t {
  None = 0,
  WhenEmpty = 1,   // makes so many copies when none is idle
  CountCheck = 2,  // makes as many as are missing
};
ENUM(PoolPreloadType, None, WhenEmpty, CountCheck)

struct PoolPreloadConfig {
  VALUE(PoolPreloadConfig, PreloadType, PoolInitializeCount)
  PoolPreloadType PreloadType = PoolPreloadType::None;
  int32_t PoolInitializeCount = 10;
};

/// Idle copies of one template, handed out oldest first. Copies in use are not tracked: whoever took one returns it or
/// destroys it.
class PoolContainer : public Object {
 public:
  explicit PoolContainer(SceneObject& source) : _source(&source) {}

  /// Takes the place of a template that has ended with its scene, or of a copy that came back before anybody had asked
  /// for its template.
  void RenewSource(SceneObject& source) {
    if (!_source || (_source->GetScene() && !source.GetScene())) _source = &source;
  }
  /// The next one to be handed out, if it is idle.
  void Prefer(const SceneObject& object);

  SceneObject* Source() const { return _source; }

  virtual SceneObject& GetObject(const glm::vec3& position, const glm::quat& rotation, SceneObject* spawnRoot);
  virtual void ReturnObject(SceneObject& object);

  /// Fills the pool before its copies are needed.
  void Initialize(const PoolPreloadConfig& config);
  /// Forgets the idle copies; they end, or stay where they are.
  void Clear(bool withDestroy);
  size_t IdleCount();

 protected:
  virtual void ApplyObjectImpl(SceneObject& object, const glm::vec3& position, const glm::quat& rotation,
                               SceneObject* spawnRoot);

 private:
  void SourcePreload();
  SceneObject* TakeIdle();

  std::vector<Ref<SceneObject>> _objects;
  Ref<SceneObject> _source;
};

/// Parks its idle copies under an owner and places the taken ones under any root.
class DefaultPoolContainer : public PoolContainer {
 public:
  DefaultPoolContainer(SceneObject& source, SceneObject& owner);
  void ReturnObject(SceneObject& object) override;

 protected:
  void ApplyObjectImpl(SceneObject& object, const glm::vec3& position, const glm::quat& rotation,
                       SceneObject* spawnRoot) override;

 private:
  Ref<SceneObject> _owner;
  glm::vec3 _baseScale;
};

}  // namespace game
