#pragma once
#include "engine/objects/Component.h"
#include "engine/render/Sorting.h"

namespace engine {

class Camera;
class CanvasContent;
class RectTransform;

enum class CanvasMode : uint8_t {
  Overlay,  // on top of everything; its world is measured in pixels of the screen
  Camera,   // fills the view of a camera
  World,    // a thing in the world, of the size that it has
};
ENUM(CanvasMode, Overlay, Camera, World)

/// What rectangles and graphics below it are drawn on and hit through. The outermost one fits itself to the screen; one
/// further down is drawn at its place among its siblings, or by its own layer and order. Its units run right and up.
/// Switched off, what is below stays active and goes on, but is neither seen nor hit.
class Canvas : public Component {
  FIELDS(Canvas, Component, _mode, _camera, _planeDistance, _overridesSorting, _sorting)
 public:
  Canvas();
  ~Canvas() override;

  CanvasMode Mode() const { return _mode; }
  /// The camera whose view it fills, or through which the player touches it in the world.
  Camera* GetCamera() const;
  /// Without a camera, a canvas that is no thing in the world lies over everything.
  bool IsOverlay() const { return _mode != CanvasMode::World && !GetCamera(); }
  void SetCamera(Camera* camera, float planeDistance = 100);

  /// Without it, a canvas within another one is drawn at its place among its siblings.
  bool OverridesSorting() const { return _overridesSorting; }
  void SetOverridesSorting(bool overrides);
  /// Equal ones are drawn in the order of the tree, later ones on top.
  const Sorting& GetSorting() const { return _sorting; }
  void SetSorting(const Sorting& sorting);
  int SortingOrder() const { return _sorting.order; }
  void SetSortingOrder(int order) { SetSorting({_sorting.layer, order}); }

  /// The nearest canvas at or above the object; none outside of canvases.
  static Canvas* Of(const SceneObject& object);
  /// The canvas around this one; none for the outermost.
  Canvas* Parent() const { return _parent; }
  Canvas& Root() const;
  RectTransform& Rectangle() const;
  /// Pixels of the screen for each of its units; of the outermost canvas.
  float ScaleFactor() const { return _scaleFactor; }
  /// It and all canvases around it are switched on.
  bool IsShown() const;
  /// Has a place of its own in the order of all canvases.
  bool IsSorted() const { return _overridesSorting || !_parent; }

  /// Those with a place of their own, the lowest first.
  static const std::vector<Canvas*>& Sorted();
  /// Tells the object's canvas that something came or went there, or changed its place among its siblings.
  static void MarkStructure(const SceneObject& object);
  CanvasContent& Content() const { return *_content; }
  /// The outermost canvas takes the place and size that its mode asks for.
  void FitToScreen();

  // From a point of the screen (pixels, Y up) to the outermost canvas's plane and back.
  glm::vec3 ScreenToWorld(const glm::vec2& point) const;
  glm::vec2 WorldToScreen(const glm::vec3& point) const;

  void OnCreated() override { FindParent(); }
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void OnParentChanged() override;
  void OnFieldsSet() override { MarkOrder(); }

 private:
  void FindParent();
  static void MarkOrder();

  CanvasMode _mode = CanvasMode::Overlay;
  Ref<Camera> _camera;
  float _planeDistance = 100;
  bool _overridesSorting = false;
  Sorting _sorting;

  Ref<Canvas> _parent;
  float _scaleFactor = 1;
  std::unique_ptr<CanvasContent> _content;
};

}  // namespace engine
