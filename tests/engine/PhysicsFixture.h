#pragma once
#include "engine/physics/Collision.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "tests/Fixture.h"

/// A scene in three lines: Floor(); Body& ball = Ball({0, 5, 0}); Step(50);
class PhysicsTest : public EngineTest {
 protected:
  template <class Shape>
  static Shape& Piece(std::string name, const glm::vec3& position) {
    engine::SceneObject& object = Add(std::move(name));
    object.GetTransform().SetPosition(position);
    return object.Add<Shape>();
  }
  static engine::BoxCollider& Box(std::string name, const glm::vec3& position, const glm::vec3& size) {
    auto& box = Piece<engine::BoxCollider>(std::move(name), position);
    box.SetSize(size);
    return box;
  }
  /// Its surface is at height 0.
  static engine::BoxCollider& Floor() { return Box("Floor", {0, -0.5f, 0}, {40, 1, 10}); }
  /// Of radius 0.5 and mass 1.
  static engine::Body& Ball(const glm::vec3& position, std::string name = "Ball") {
    return Piece<engine::SphereCollider>(std::move(name), position).Owner().Add<engine::Body>();
  }
  static void Step(int count = 1) { RunFrames(count, double(engine::Time::PhysicsStep())); }
  static glm::vec3 At(const engine::Component& component) { return component.GetTransform().Position(); }
};
