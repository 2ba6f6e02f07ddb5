#pragma once
#include "core/Engine.h"
#include "engine/assets/Layers.h"

namespace engine {
class Animator;
class Camera;
struct RayHit;
}  // namespace engine

namespace game {

class CommonClickableGameElement;

/// What a press does to an object of the scene.
class CommonClickableGameElementImplementation : public Component {
  FIELDS(CommonClickableGameElementImplementation, Component, _rayDistance, _clickableGameElement)
 public:
  Event<> OnComplete;

  CommonClickableGameElement& ClickableGameElement() const;
  virtual void Initialize();
  virtual void Dispose() {}
  virtual void Down() {}
  virtual void Up() {}

 protected:
  void Complete() { OnComplete(); }
  float RayDistance() const { return _rayDistance; }
  LayerMask CurrentLayer() const { return _currentLayer; }

 private:
  float _rayDistance = INFINITY;
  mutable Ref<CommonClickableGameElement> _clickableGameElement;  // on its own object, when unset
  LayerMask _currentLayer;                                        // its own
};

/// An object of the scene that the player can touch. Its animator hears "Down" and "Up".
class CommonClickableGameElement : public Component {
  FIELDS(CommonClickableGameElement, Component, _implementation, _animator, _shouldTrackClick)
 public:
  Event<> OnDownEvent;
  Event<> OnUpEvent;
  Ref<Camera> ClickCamera;  // the one through which it was touched

  bool IsDown() const { return _isDown; }
  bool IsUp() const { return _isUp; }
  bool ShouldTrackClick() const { return _shouldTrackClick; }
  void SetShouldTrackClick(bool shouldTrack) { _shouldTrackClick = shouldTrack; }

  void Initialize() { Implementation().Initialize(); }
  void Dispose() { Implementation().Dispose(); }
  virtual void ButtonDown();
  virtual void ButtonUp();

 private:
  CommonClickableGameElementImplementation& Implementation();
  void Play(const char* trigger);

  Ref<CommonClickableGameElementImplementation> _implementation;  // on its own object, when unset
  Ref<Animator> _animator;
  bool _shouldTrackClick = true;
  bool _isDown = false;
  bool _isUp = false;
};

/// Completes when the finger leaves it where it is.
class CommonClickableGameElementClickImplementation : public CommonClickableGameElementImplementation {
  FIELDS(CommonClickableGameElementClickImplementation, CommonClickableGameElementImplementation)
 public:
  void Up() override;
};

/// Where the player's finger or mouse is, for objects of the scene.
struct ScenePointer {
  static bool IsDown();
  static bool IsUp();
  static glm::vec2 Position();
  static std::optional<RayHit> Hit(const Camera& camera, float length, LayerMask layers);
};

}  // namespace game
