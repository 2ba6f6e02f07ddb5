/*
 * Keeps track of the running canvases, their drawing order and their fit to the screen. Enabling,
 * disabling and moving a canvas update a shared list and tell the canvases around it that their
 * structure has changed. The order is only marked as stale and is worked out when `Sorted` is next
 * asked for it. A canvas without a parent sizes itself to its camera or the screen, unless it
 * stands in the world; nested ones go by their root when points are converted.
 */
#include "engine/ui/Canvas.h"

#include "engine/objects/Scene.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasContent.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(Canvas)

namespace {

// `running` is in the order of enabling; `sorted` holds those that sort by themselves, in drawing
// order.
struct State {
  std::vector<Canvas*> running;
  std::vector<Canvas*> sorted;
  bool isOrderStale = false;
};

State& The() {
  // Never freed, so that it can still be used while other statics are destroyed at exit.
  static State& state = *new State;
  return state;
}

/// Where the object stands in the tree, from its scene down.
void PlaceOf(const SceneObject& object, std::vector<size_t>& place) {
  // Gathered from the object upwards, then reversed. A second child of the third root in the first
  // scene gets {0, 2, 1}; compared item by item, parents come before their children and siblings
  // in their order.
  place.clear();
  const SceneObject* root = &object;
  for (; root->Parent(); root = root->Parent()) place.push_back(root->SiblingIndex());
  place.push_back(root->SiblingIndex());
  const auto scenes = Scenes::All();
  place.push_back(size_t(std::find(scenes.begin(), scenes.end(), root->GetScene()) - scenes.begin()));
  std::reverse(place.begin(), place.end());
}

}  // namespace

Canvas::Canvas() : _content(std::make_unique<CanvasContent>(*this)) {}
Canvas::~Canvas() = default;

Canvas* Canvas::Of(const SceneObject& object) { return object.GetInParents<Canvas>(); }

void Canvas::MarkStructure(const SceneObject& object) {
  if (Canvas* canvas = Of(object)) canvas->_content->MarkStructure();
}

void Canvas::MarkOrder() { The().isOrderStale = true; }

RectTransform& Canvas::Rectangle() const { return OwnRect(*this); }

Camera* Canvas::GetCamera() const {
  if (_mode == CanvasMode::Overlay) return nullptr;
  if (_camera || _mode == CanvasMode::Camera) return _camera;
  // With no camera set, a canvas in the world takes the last one that shows its layer.
  for (size_t i = Camera::All().size(); i-- > 0;)
    if (Camera::All()[i]->Layers().Has(Owner().Layer())) return Camera::All()[i];
  return nullptr;
}

void Canvas::SetCamera(Camera* camera, float planeDistance) {
  _camera = camera;
  _planeDistance = planeDistance;
  MarkOrder();
}

void Canvas::SetOverridesSorting(bool overrides) {
  if (std::exchange(_overridesSorting, overrides) == overrides) return;
  MarkOrder();
  if (_parent) _parent->_content->MarkStructure();
}

void Canvas::SetSorting(const Sorting& sorting) {
  if (sorting == _sorting) return;
  _sorting = sorting;
  MarkOrder();
}

Canvas& Canvas::Root() const { return _parent ? _parent->Root() : const_cast<Canvas&>(*this); }

bool Canvas::IsShown() const { return IsRunning() && (!_parent || _parent->IsShown()); }

void Canvas::FindParent() {
  // The search starts one above, so that a canvas cannot become its own parent and send `Root`
  // round for ever.
  const SceneObject* above = Owner().Parent();
  _parent = above ? Of(*above) : nullptr;
}

void Canvas::OnEnabled() {
  The().running.push_back(this);
  MarkOrder();
  // Before the steps below, since they depend on `_parent`.
  FindParent();
  if (_parent) _parent->_content->MarkStructure();
  _content->MarkStructure();
  FitToScreen();  // what is created below sees the final size
}

void Canvas::OnDisabled() {
  std::erase(The().running, this);
  // Taking one out leaves the others in order, so the list need not be marked as stale.
  std::erase(The().sorted, this);
  Picture::Remove(*_content);
  if (_parent) _parent->_content->MarkStructure();
}

// What stood on this canvas stands on the one around it from now on.
void Canvas::OnDestroyed() {
  if (_parent) _parent->_content->MarkStructure();
}

void Canvas::OnParentChanged() {
  // Both the old parent and the new one have to hear of it, hence once before and once after the
  // search.
  if (_parent) _parent->_content->MarkStructure();
  FindParent();
  if (_parent) _parent->_content->MarkStructure();
  MarkOrder();
}

// The list is shared and is refilled in place by a later call, so don't hold on to it while
// canvases change.
const std::vector<Canvas*>& Canvas::Sorted() {
  State& state = The();
  if (!std::exchange(state.isOrderStale, false)) return state.sorted;
  struct Entry {
    Canvas* canvas;
    std::vector<size_t> place;
  };
  // Places are worked out once for each canvas, not again in every comparison.
  std::vector<Entry> entries;
  for (Canvas* canvas : state.running) {
    if (!canvas->IsSorted()) continue;
    PlaceOf(canvas->Owner(), entries.emplace_back(Entry{canvas, {}}).place);
  }
  std::sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) {
    return std::tie(a.canvas->_sorting, a.place) < std::tie(b.canvas->_sorting, b.place);
  });
  // The picture draws equal ones in the order in which they were added.
  for (Canvas* canvas : state.sorted) Picture::Remove(*canvas->_content);
  state.sorted.clear();
  for (const Entry& one : entries) {
    state.sorted.push_back(one.canvas);
    if (!one.canvas->Root().IsOverlay()) Picture::Add(*one.canvas->_content);
  }
  return state.sorted;
}

void Canvas::FitToScreen() {
  const Camera* camera = GetCamera();
  if (_parent || _mode == CanvasMode::World) return;
  const glm::vec2 pixels = camera ? camera->PixelSize() : glm::vec2(Screen::Size());
  const CanvasScaler* scaler = Owner().Get<CanvasScaler>();
  _scaleFactor = scaler && scaler->IsRunning() ? scaler->ScaleFor(pixels) : 1;
  // Both are divisors below.
  if (pixels.x <= 0 || pixels.y <= 0 || _scaleFactor <= 0) return;

  RectTransform& rect = Rectangle();
  glm::vec3 center(pixels / 2.f, 0);
  float pixel = 1;  // in units of the world
  if (camera) {
    const Transform& eye = camera->GetTransform();
    center = eye.Position() + eye.Forward() * _planeDistance;
    // Half the height that the camera sees at the canvas's distance. At a distance of 10 and a
    // field of view of 60 degrees that is about 5.77, so with 1080 pixels one pixel is about
    // 0.0107 units.
    const float seen =
        camera->IsOrthographic() ? camera->Size() : _planeDistance * std::tan(glm::radians(camera->FieldOfView()) / 2);
    pixel = 2 * seen / pixels.y;
    rect.SetRotation(eye.Rotation());
  }
  // With both anchors at one point the size delta is the size itself.
  rect.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rect.SetPivot({0.5f, 0.5f});
  // Size and scale cancel out: 1920 pixels at a factor of 1.5 give a width of 1280, drawn 1.5
  // times as large.
  rect.SetSizeDelta(pixels / _scaleFactor);
  rect.SetLocalScale(glm::vec3(pixel * _scaleFactor));
  // Differences far below a pixel are left alone, so that rounding does not move the canvas each
  // time.
  if (glm::distance(rect.Position(), center) > 1e-4f * pixel) rect.SetPosition(center);
}

glm::vec3 Canvas::ScreenToWorld(const glm::vec2& point) const {
  const Canvas& root = Root();
  const Camera* camera = root.GetCamera();
  // Without a camera, units of the world are pixels.
  if (!camera) return {point, 0};
  const Camera::Ray ray = camera->ScreenRay(point);
  const Transform& plane = root.GetTransform();
  const glm::vec3 normal = plane.Forward();
  const float slope = glm::dot(ray.direction, normal);
  // A ray along the plane never meets it, and the division below would blow up.
  if (std::abs(slope) < 1e-6f) return ray.from;
  return ray.from + ray.direction * (glm::dot(plane.Position() - ray.from, normal) / slope);
}

glm::vec2 Canvas::WorldToScreen(const glm::vec3& point) const {
  const Camera* camera = Root().GetCamera();
  return camera ? camera->WorldToScreen(point) : point;
}

}  // namespace engine
