#pragma once
#include "engine/maths/Bounds.h"
#include "engine/maths/Within.h"
#include "engine/objects/Component.h"

class btCollisionShape;

namespace engine {

class Body;
class Mesh;

/// What touches and is touched. It belongs to the body on its object or the nearest parent; without one it is a part of
/// the level, and may still be moved by its transform and push bodies. Follows its object's scale.
class Collider : public Component {
  FIELDS(Collider, Component, _isTrigger, _friction, _bounce, _center)
 public:
  Collider();
  ~Collider() override;

  /// None for a part of the level.
  Body* GetBody() const;
  /// What somebody meets who touches it: the object of its body, else its own.
  SceneObject& TouchedObject() const;
  /// The box around it in the world; right even while it is off.
  Bounds WorldBounds() const;

  /// Reports what enters it and lets it pass.
  bool IsTrigger() const { return _isTrigger; }
  void SetTrigger(bool trigger) { _isTrigger = trigger; }
  const glm::vec3& Center() const { return _center; }
  void SetCenter(const glm::vec3& center);

  /// The two pass through each other until told otherwise, whatever is switched off and on meanwhile.
  void Ignore(Collider& other, bool ignored = true);
  bool Ignores(const Collider& other) const;

  void OnFieldsSet() override;
  void OnCreated() override;
  void OnParentChanged() override;
  void OnDestroyed() override;

 protected:
  /// The shape at this scale, around its own middle.
  virtual std::unique_ptr<btCollisionShape> MakeShape(const glm::vec3& scale) const = 0;
  /// To be called when a size changes.
  void Reshape();

 private:
  friend struct PhysicsWorld;
  struct State;

  bool _isTrigger = false;
  Within<0.f, 100.f> _friction = 0.6f;
  float _bounce = 0;
  glm::vec3 _center{0};
  std::unique_ptr<State> _state;
};

class BoxCollider : public Collider {
  FIELDS(BoxCollider, Collider, _size)
 public:
  const glm::vec3& Size() const { return _size; }
  void SetSize(const glm::vec3& size);

 private:
  std::unique_ptr<btCollisionShape> MakeShape(const glm::vec3& scale) const override;
  glm::vec3 _size{1};
};

class SphereCollider : public Collider {
  FIELDS(SphereCollider, Collider, _radius)
 public:
  float Radius() const { return _radius; }
  void SetRadius(float radius);

 private:
  std::unique_ptr<btCollisionShape> MakeShape(const glm::vec3& scale) const override;
  Within<0.0001f, 10000.f> _radius = 0.5f;
};

enum class Axis : uint8_t { X, Y, Z };
ENUM(Axis, X, Y, Z)

class CapsuleCollider : public Collider {
  FIELDS(CapsuleCollider, Collider, _radius, _height, _axis)
 public:
  float Radius() const { return _radius; }
  float Height() const { return _height; }  // with both round ends
  void SetRadius(float radius);
  void SetHeight(float height);

 private:
  std::unique_ptr<btCollisionShape> MakeShape(const glm::vec3& scale) const override;
  Within<0.0001f, 10000.f> _radius = 0.5f;
  Within<0.f, 10000.f> _height = 2;
  Axis _axis = Axis::Y;
};

/// The tightest skin around a mesh: blades, fragments.
class HullCollider : public Collider {
  FIELDS(HullCollider, Collider, _mesh)
 public:
  void SetMesh(Mesh* mesh);
  void OnFieldsSet() override;

 private:
  std::unique_ptr<btCollisionShape> MakeShape(const glm::vec3& scale) const override;
  Ref<Mesh> _mesh;
};

/// The surface of a mesh as it is. For parts of the level and kinematic bodies only.
class MeshCollider : public Collider {
  FIELDS(MeshCollider, Collider, _mesh)
 public:
  void SetMesh(Mesh* mesh);
  void OnFieldsSet() override;

 private:
  std::unique_ptr<btCollisionShape> MakeShape(const glm::vec3& scale) const override;
  Ref<Mesh> _mesh;
};

}  // namespace engine
