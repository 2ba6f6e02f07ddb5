#pragma once
#include "engine/maths/Rect.h"
#include "engine/render/Picture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Placement.h"

namespace engine {

class Canvas;
class Graphic;
class Mask;
class QuadBatch;
class RectTransform;
struct Quad;
struct PointerHit;

/// The graphics of one canvas in the order in which they are drawn, with all that stands between them and the screen.
/// Follows changes by comparing versions, so that nothing needs to be told of a rectangle that moved.
class CanvasContent final : public SortedLayer {
 public:
  explicit CanvasContent(Canvas& canvas);
  ~CanvasContent();

  /// Something came, went or changed its place among its siblings.
  void MarkStructure() { _isStructureStale = true; }
  /// Brings the list up to date.
  void Update();
  /// All that is to be seen, in its order.
  const std::vector<Quad>& Quads() const { return _quads; }

  bool IsSeenBy(const Camera& camera) const override;
  Sorting GetSorting() const override;
  void Draw(const Camera& camera) override;
  /// Over the whole screen, without a camera.
  void DrawOverlay();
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
  /// What all that was drawn depends on.
  struct Look {
    float scale = 0;
    uint32_t pictures = 0, glyphs = 0;
    bool operator==(const Look&) const = default;
  };
  struct Item {
    Graphic* graphic = nullptr;  // or else a canvas that stands here
    Canvas* canvas = nullptr;
    RectTransform* rect = nullptr;
    size_t layer = 0;
    uint32_t version = 0;
    size_t first = 0, count = 0;  // of the quads; for a canvas, the place among them
    Placement placement;          // on the outermost canvas
  };

  void Collect(SceneObject& object, size_t layer);
  void Redraw(size_t index, bool hasMoreBehind);
  void Place(const Item& item);
  void DrawQuads(const glm::mat4& view);
  void UpdateLayers(const Transform& root);
  /// What the masks around a canvas leave of it.
  Rect OuterClip() const;

  Canvas& _canvas;
  std::vector<Item> _items;
  std::vector<Layer> _layers;  // the first one is what surrounds the canvas
  std::vector<Quad> _quads;
  std::vector<Quad> _drawn;  // of one graphic
  std::unique_ptr<QuadBatch> _batch;
  Look _look;
  bool _isStructureStale = true;
  bool _isBatchStale = true;
  uint32_t _rootVersion = 0;
  glm::mat4 _toRoot{1};
};

}  // namespace engine
