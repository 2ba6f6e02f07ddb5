#pragma once
#include "engine/maths/Rect.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Placement.h"

namespace engine {

class Canvas;
class Graphic;
class Mask;
class RectTransform;
struct PointerHit;

/// The graphics of one canvas in the order in which they are drawn, with all that stands between them and the screen.
/// Follows changes by comparing versions, so that nothing needs to be told of a rectangle that moved.
class CanvasContent {
 public:
  explicit CanvasContent(Canvas& canvas) : _canvas(canvas) {}

  /// Something came, went or changed its place among its siblings.
  void MarkStructure() { _isStructureStale = true; }
  /// Brings the list up to date; true when anything looks different than at the last call.
  bool Update();
  /// Adds what stops the pointer at a point of the outermost canvas, the topmost first; the hits start as `common`.
  void Hit(const glm::vec2& rootPoint, const PointerHit& common, bool isHittable, std::vector<PointerHit>& hits);

 private:
  /// What groups and masks do to the graphics below them.
  struct Layer {
    size_t outer = 0;
    const CanvasGroup* group = nullptr;
    const Mask* mask = nullptr;
    CanvasGroup::Effect effect;
    Rect clip;  // on the outermost canvas
    bool hasChanged = true;
  };
  struct Item {
    Graphic* graphic = nullptr;  // or else a canvas that stands here
    Canvas* canvas = nullptr;
    RectTransform* rect = nullptr;
    size_t layer = 0;
    uint32_t version = 0;
    Placement placement;  // on the outermost canvas
  };

  void Collect(SceneObject& object, size_t layer);
  void UpdateLayers(const Transform& root);
  /// What the masks around a canvas leave of it.
  Rect OuterClip() const;

  Canvas& _canvas;
  std::vector<Item> _items;
  std::vector<Layer> _layers;  // the first one is what surrounds the canvas
  bool _isStructureStale = true;
  uint32_t _rootVersion = 0;
  glm::mat4 _toRoot{1};
};

}  // namespace engine
