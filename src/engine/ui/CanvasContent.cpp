/*
 * Flattens the object tree of one canvas into a list of items in drawing order, keeps their quads
 * in one array, and draws and hit-tests through that list. Drawing and hitting both begin with
 * Update, which collects everything anew after a structure change and otherwise touches just the
 * graphics that moved, went stale or lie in a changed layer. Items point to layers and quads by
 * index, so the three lists are cleared and filled together. A nested canvas without sorting of
 * its own is an item as well, and its content is drawn and hit from here.
 */
#include "engine/ui/CanvasContent.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/text/Atlas.h"
#include "engine/text/Quads.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectTransform.h"

namespace engine {
namespace {

constexpr Rect kEverywhere{-1e9f, -1e9f, 2e9f, 2e9f};

// Rectangles that don't overlap give an empty one, not a negative size: for spans 0 to 10 and 20
// to 30, min is 20 and the smaller end, 10, is lifted to 20.
Rect Common(const Rect& a, const Rect& b) {
  const glm::vec2 min = glm::max(a.Min(), b.Min());
  return Rect::Between(min, glm::max(min, glm::min(a.Max(), b.Max())));
}

Rect Inside(const Rect& rect, const Insets& insets) {
  return Rect::Between(rect.Min() + insets.Low(), rect.Max() - insets.High());
}

}  // namespace

CanvasContent::CanvasContent(Canvas& canvas) : _canvas(canvas) {}
CanvasContent::~CanvasContent() = default;

// Parents come before children and siblings follow in order, so later items lie on top. An
// inactive object, or one without a rectangle, ends the walk for everything below it.
void CanvasContent::Collect(SceneObject& object, size_t layer) {
  RectTransform* rect = RectOf(object);
  if (!object.IsActive() || !rect) return;
  if (&object != &_canvas.Owner()) {
    // A nested canvas collects its own graphics, so the walk stops here even when it is off or
    // sorts itself and gets no item.
    if (Canvas* canvas = object.Get<Canvas>()) {
      if (canvas->IsRunning() && !canvas->OverridesSorting()) {
        Item& item = _items.emplace_back();
        item.canvas = canvas;
        item.layer = layer;
      }
      return;
    }
    const CanvasGroup* group = object.Get<CanvasGroup>();
    if (group && group->IsRunning()) {
      // A layer is added after the one it lies in, so `outer` is always the smaller index;
      // UpdateLayers relies on that to finish in one pass.
      _layers.push_back({layer, group, nullptr, {}, {}, true});
      layer = _layers.size() - 1;
    }
  }
  object.EachRunning<Graphic>([&](Graphic& graphic) {
    Item& item = _items.emplace_back();
    item.graphic = &graphic;
    item.rect = rect;
    item.layer = layer;
  });
  // Comes after the object's own graphics were collected, so a mask clips the children but not the
  // graphic beside it. A group, handled above, covers both.
  const Mask* mask = object.Get<Mask>();
  if (mask && mask->IsRunning()) {
    _layers.push_back({layer, nullptr, mask, {}, {}, true});
    layer = _layers.size() - 1;
  }
  object.EachChild([&](SceneObject& child) { Collect(child, layer); });
}

// Groups and masks are few; all are looked at anew, and only those that changed touch the graphics below.
void CanvasContent::UpdateLayers(const Transform& root) {
  const glm::mat4 toRoot = root.ToLocal();
  for (Layer& layer : _layers) {
    // The first layer has none around it in this list, so it starts from the groups at and above
    // the canvas's object and from the parent canvas's masks.
    const bool isFirst = &layer == _layers.data();
    const Layer outer = isFirst ? Layer{0, nullptr, nullptr, CanvasGroup::On(_canvas.Owner()), OuterClip(), false}
                                : _layers[layer.outer];
    CanvasGroup::Effect effect = layer.group ? layer.group->Below(outer.effect) : outer.effect;
    Rect clip = outer.clip;
    if (layer.mask) {
      const RectTransform& rect = *RectOf(layer.mask->Owner());
      clip = Common(clip, Placement(toRoot * rect.ToWorld()).Around(Inside(rect.LocalRect(), layer.mask->Padding())));
    }
    // Clip and effect are derived from the outer layer, so a change further out shows up here as
    // well. The flag holds for one pass; Update reads it right after.
    layer.hasChanged = effect != layer.effect || clip != layer.clip;
    layer.effect = effect;
    layer.clip = clip;
  }
}

// DrawQuads and Hit update the parent before they descend to this canvas, so the clip read here is
// the current one.
Rect CanvasContent::OuterClip() const {
  if (_canvas.IsSorted()) return kEverywhere;
  const CanvasContent& outer = _canvas.Parent()->Content();
  for (const Item& item : outer._items)
    if (item.canvas == &_canvas) return outer._layers[item.layer].clip;
  return kEverywhere;
}

void CanvasContent::Update() {
  // Pictures and letters were drawn for one scale, and taken from atlases that may start anew.
  const Look look{_canvas.Root().ScaleFactor(), Atlas::Pictures().Version(), Atlas::Glyphs().Version()};
  if (std::exchange(_look, look) != look) _isStructureStale = true;
  const bool isNew = std::exchange(_isStructureStale, false);
  if (isNew) {
    _items.clear();
    _layers.clear();
    _quads.clear();
    _layers.emplace_back();
    Collect(_canvas.Owner(), 0);
    _isBatchStale = true;
  }
  const Transform& root = _canvas.Root().GetTransform();
  // After collecting, as it fills in the new layers, and before the loop, which reads
  // `hasChanged`.
  UpdateLayers(root);
  const bool hasRootMoved = std::exchange(_rootVersion, root.Version()) != root.Version();
  if (hasRootMoved) _toRoot = root.ToLocal();
  for (size_t i = 0; i < _items.size(); ++i) {
    Item& item = _items[i];
    // Quads are appended during a rebuild, so the present size is where this item begins. Graphics
    // with 2 and 3 quads get 0 and 2, and a canvas behind them gets 5 with no quads of its own.
    if (isNew) item.first = _quads.size();
    if (!item.graphic) continue;
    const uint32_t version = item.rect->Version();
    const bool hasMoved = version != item.version || hasRootMoved;
    const bool isStale = isNew || item.graphic->_isStale;
    if (!hasMoved && !isStale && !_layers[item.layer].hasChanged) continue;
    if (hasMoved || isNew) item.placement = Placement(_toRoot * item.rect->ToWorld());
    item.version = version;
    if (isStale) Redraw(i, !isNew);
    // Needed after each redraw even if nothing moved, since the fresh quads overwrote the placed
    // ones.
    Place(item);
    _isBatchStale = true;
  }
}

// The quads of one graphic are replaced where they stand; those behind them move up when their number changes.
void CanvasContent::Redraw(size_t index, bool hasMoreBehind) {
  Item& item = _items[index];
  item.graphic->_isStale = false;
  _drawn.clear();
  item.graphic->Draw(_drawn);
  const auto at = _quads.begin() + std::ptrdiff_t(item.first);
  // Going from 4 quads to 6 inserts two and adds 2 to `first` of the items behind; going from 6 to
  // 4 erases two and takes 2 off. During a rebuild those items have no `first` yet, so they are
  // skipped.
  if (const ptrdiff_t more = std::ptrdiff_t(_drawn.size()) - std::ptrdiff_t(item.count); more != 0) {
    if (more > 0)
      _quads.insert(at, size_t(more), {});
    else
      _quads.erase(at, at - more);
    for (size_t i = index + 1; hasMoreBehind && i < _items.size(); ++i)
      _items[i].first = size_t(std::ptrdiff_t(_items[i].first) + more);
    item.count = _drawn.size();
  }
  // The position is computed again because inserting may have moved the whole array, leaving `at`
  // invalid.
  std::copy(_drawn.begin(), _drawn.end(), _quads.begin() + std::ptrdiff_t(item.first));
}

void CanvasContent::Place(const Item& item) {
  const Layer& layer = _layers[item.layer];
  for (size_t i = item.first; i < item.first + item.count; ++i) {
    Quad& quad = _quads[i];
    quad.origin = item.placement.origin;
    quad.right = item.placement.right;
    quad.up = item.placement.up;
    quad.clip = layer.clip;
    quad.opacity = layer.effect.alpha;
    quad.gray = layer.effect.gray;
    quad.flash = layer.effect.flash;
  }
}

bool CanvasContent::IsSeenBy(const Camera& camera) const {
  const Canvas& root = _canvas.Root();
  if (!_canvas.IsShown()) return false;
  if (root.Mode() == CanvasMode::World) return camera.Layers().Has(root.Owner().Layer());
  // A root without a camera gives null here and matches none; DrawOverlay is its way to the
  // screen.
  return root.GetCamera() == &camera;
}

Sorting CanvasContent::GetSorting() const { return _canvas.GetSorting(); }

void CanvasContent::Draw(const Camera& camera) { DrawQuads(camera.Projection() * camera.View()); }

void CanvasContent::DrawOverlay() {
  const glm::vec2 size(Screen::Size());
  // One unit is one pixel, with (0, 0) at the lower left and Y up.
  DrawQuads(glm::orthoLH_NO(0.f, size.x, 0.f, size.y, -1.f, 1.f));
}

void CanvasContent::DrawQuads(const glm::mat4& view) {
  Update();
  if (_layers.front().effect.alpha <= 0) return;
  if (!_batch) _batch = std::make_unique<QuadBatch>();
  if (std::exchange(_isBatchStale, false)) _batch->Set(_quads);
  // Quads are kept in the space of the outermost canvas, so a moving camera changes this matrix
  // and not the batch.
  const glm::mat4 fromRoot = view * _canvas.Root().GetTransform().ToWorld();
  size_t from = 0;
  // Quads before a nested canvas must be drawn first to lie beneath it. With 10 quads and a canvas
  // at 4, this draws 0 to 3, then the canvas, then 4 to 9.
  for (const Item& item : _items) {
    if (!item.canvas) continue;
    if (item.first > from) _batch->Draw(fromRoot, from, item.first - from);
    from = item.first;
    item.canvas->Content().DrawQuads(view);
  }
  if (_quads.size() > from) _batch->Draw(fromRoot, from, _quads.size() - from);
}

void CanvasContent::Hit(const glm::vec2& rootPoint, const PointerHit& common, bool isHittable,
                        std::vector<PointerHit>& hits) {
  Update();
  // A raycaster on the canvas itself overrules what was handed down, in both directions; without
  // one, the outer answer stays.
  if (const GraphicRaycaster* own = _canvas.Owner().Get<GraphicRaycaster>()) isHittable = own->IsRunning();
  // Backwards through the drawing order, so that the topmost hits are added first.
  for (size_t i = _items.size(); i-- > 0;) {
    const Item& item = _items[i];
    const Layer& layer = _layers[item.layer];
    if (item.canvas) {
      item.canvas->Content().Hit(rootPoint, common, isHittable, hits);
      continue;
    }
    const Graphic& graphic = *item.graphic;
    if (!isHittable || !graphic.IsRaycastTarget() || !layer.effect.blocksRaycasts || !layer.clip.Contains(rootPoint))
      continue;
    // The clip was tested on the outermost canvas; padding and shape need the point in the
    // graphic's own space. A placement that yields no such point counts as a miss.
    const std::optional<glm::vec2> point = item.placement.Back(rootPoint);
    if (!point || !Inside(item.rect->LocalRect(), graphic.RaycastPadding()).Contains(*point) || !graphic.IsHit(*point))
      continue;
    PointerHit& hit = hits.emplace_back(common);
    hit.object = &graphic.Owner();
    hit.canvas = &_canvas;
  }
}

}  // namespace engine
