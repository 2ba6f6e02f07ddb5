#include "engine/ui/CanvasContent.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectTransform.h"

namespace engine {
namespace {

constexpr Rect kEverywhere{-1e9f, -1e9f, 2e9f, 2e9f};

Rect Common(const Rect& a, const Rect& b) {
  const glm::vec2 min = glm::max(a.Min(), b.Min());
  return Rect::Between(min, glm::max(min, glm::min(a.Max(), b.Max())));
}

Rect Inside(const Rect& rect, const Insets& insets) {
  return Rect::Between(rect.Min() + insets.Low(), rect.Max() - insets.High());
}

}  // namespace

void CanvasContent::Collect(SceneObject& object, size_t layer) {
  RectTransform* rect = RectOf(object);
  if (!object.IsActive() || !rect) return;
  if (&object != &_canvas.Owner()) {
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
    const bool isFirst = &layer == _layers.data();
    const Layer outer = isFirst ? Layer{0, nullptr, nullptr, CanvasGroup::On(_canvas.Owner()), OuterClip(), false}
                                : _layers[layer.outer];
    CanvasGroup::Effect effect = layer.group ? layer.group->Below(outer.effect) : outer.effect;
    Rect clip = outer.clip;
    if (layer.mask) {
      const RectTransform& rect = *RectOf(layer.mask->Owner());
      clip = Common(clip, Placement(toRoot * rect.ToWorld()).Around(Inside(rect.LocalRect(), layer.mask->Padding())));
    }
    layer.hasChanged = effect != layer.effect || clip != layer.clip;
    layer.effect = effect;
    layer.clip = clip;
  }
}

Rect CanvasContent::OuterClip() const {
  if (_canvas.IsSorted()) return kEverywhere;
  const CanvasContent& outer = _canvas.Parent()->Content();
  for (const Item& item : outer._items)
    if (item.canvas == &_canvas) return outer._layers[item.layer].clip;
  return kEverywhere;
}

bool CanvasContent::Update() {
  bool hasChanged = false;
  if (std::exchange(_isStructureStale, false)) {
    hasChanged = true;
    _items.clear();
    _layers.clear();
    _layers.emplace_back();
    Collect(_canvas.Owner(), 0);
  }
  const Transform& root = _canvas.Root().GetTransform();
  UpdateLayers(root);
  const bool hasRootMoved = std::exchange(_rootVersion, root.Version()) != root.Version();
  if (hasRootMoved) _toRoot = root.ToLocal();
  for (Item& item : _items) {
    if (!item.graphic) continue;
    const uint32_t version = item.rect->Version();
    if (version == item.version && !hasRootMoved && !item.graphic->_isStale && !_layers[item.layer].hasChanged)
      continue;
    hasChanged = true;
    if (version != item.version || hasRootMoved) item.placement = Placement(_toRoot * item.rect->ToWorld());
    item.version = version;
  }
  return hasChanged;
}

void CanvasContent::Hit(const glm::vec2& rootPoint, const PointerHit& common, bool isHittable,
                        std::vector<PointerHit>& hits) {
  Update();
  if (const GraphicRaycaster* own = _canvas.Owner().Get<GraphicRaycaster>()) isHittable = own->IsRunning();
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
    const std::optional<glm::vec2> point = item.placement.Back(rootPoint);
    if (!point || !Inside(item.rect->LocalRect(), graphic.RaycastPadding()).Contains(*point) || !graphic.IsHit(*point))
      continue;
    PointerHit& hit = hits.emplace_back(common);
    hit.object = &graphic.Owner();
    hit.canvas = &_canvas;
  }
}

}  // namespace engine
