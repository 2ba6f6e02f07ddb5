/*
 * Works out where a rectangle lies and how large it is from its parent, its anchors, pivot,
 * anchored position and size delta. Size and LocalPosition are computed afresh at each call, and
 * the setters that take a final size or place work backwards from them. A setter that finds a
 * difference stores it and calls Moved, or Changed where more than the anchored position may
 * differ. Changed leads on to TellSize, which passes a new size to the components and then down to
 * the child rectangles.
 */
#include "engine/ui/RectTransform.h"

#include "engine/ui/layout/Layout.h"

namespace engine {
namespace {

struct NamedAnchors {
  std::string_view name;
  Anchors anchors;
};

constexpr std::array<NamedAnchors, 16> kNamed = {{{"Center", {{.5f, .5f}, {.5f, .5f}}},
                                                  {"Left", {{0, .5f}, {0, .5f}}},
                                                  {"Right", {{1, .5f}, {1, .5f}}},
                                                  {"Top", {{.5f, 1}, {.5f, 1}}},
                                                  {"Bottom", {{.5f, 0}, {.5f, 0}}},
                                                  {"TopLeft", {{0, 1}, {0, 1}}},
                                                  {"TopRight", {{1, 1}, {1, 1}}},
                                                  {"BottomLeft", {{0, 0}, {0, 0}}},
                                                  {"BottomRight", {{1, 0}, {1, 0}}},
                                                  {"Fill", {{0, 0}, {1, 1}}},
                                                  {"FillX", {{0, .5f}, {1, .5f}}},
                                                  {"FillY", {{.5f, 0}, {.5f, 1}}},
                                                  {"FillTop", {{0, 1}, {1, 1}}},
                                                  {"FillBottom", {{0, 0}, {1, 0}}},
                                                  {"FillLeft", {{0, 0}, {0, 1}}},
                                                  {"FillRight", {{1, 0}, {1, 1}}}}};

}  // namespace

// Names are tried first. A text that is no name and has no opening bracket throws with a
// suggestion, while malformed numbers return false and leave the result untouched.
bool Anchors::Parse(std::string_view text, Anchors& out) {
  for (const NamedAnchors& one : kNamed)
    if (one.name == text) {
      out = one.anchors;
      return true;
    }
  if (!text.starts_with('[')) {
    std::vector<std::string_view> names;
    for (const NamedAnchors& one : kNamed) names.push_back(one.name);
    throw std::runtime_error(fmt::format("no anchors are called \"{}\"{}", text, DidYouMean(text, names)));
  }
  const std::string numbers(text);
  std::array<float, 4> v{};
  int end = 0;
  // The end position is written only once the closing bracket has matched. So "[0,0,1,1" yields
  // four numbers but leaves the end at 0, and "[0,0,1,1]x" stops one short of the size; both are
  // refused.
  if (std::sscanf(numbers.c_str(), "[%f,%f,%f,%f]%n", &v[0], &v[1], &v[2], &v[3], &end) != 4 ||
      size_t(end) != numbers.size())
    return false;
  out = {{v[0], v[1]}, {v[2], v[3]}};
  return true;
}

// A name is preferred when the values match exactly, so "[0,0.5,1,0.5]" comes back as "FillX".
// Parse reads either form.
std::string Anchors::ToText() const {
  for (const NamedAnchors& one : kNamed)
    if (one.anchors == *this) return std::string(one.name);
  return fmt::format("[{},{},{},{}]", min.x, min.y, max.x, max.y);
}

REGISTER(RectTransform)

RectTransform* RectOf(const SceneObject& object) {
  Transform& transform = object.GetTransform();
  return transform.Class().IsA(RectTransform::StaticClass()) ? static_cast<RectTransform*>(&transform) : nullptr;
}

RectTransform& OwnRect(const Component& component) {
  if (RectTransform* rect = RectOf(component.Owner())) return *rect;
  throw std::logic_error(fmt::format("{} needs an object with a rectangle: give it \"rect\"", component.Class().name));
}

RectTransform* RectTransform::ParentRect() const {
  const SceneObject* parent = Owner().Parent();
  return parent ? RectOf(*parent) : nullptr;
}

void RectTransform::SetAnchors(const glm::vec2& min, const glm::vec2& max) {
  if (_anchors == Anchors{min, max}) return;
  _anchors = {min, max};
  Changed();
}

void RectTransform::SetPivot(const glm::vec2& pivot) {
  if (pivot == _pivot) return;
  _pivot = pivot;
  Changed();
}

void RectTransform::SetAnchoredPosition(const glm::vec2& position) {
  if (position == _position) return;
  _position = position;
  Moved();
}

void RectTransform::SetAnchoredPosition3D(const glm::vec3& position) {
  // The base class keeps only the depth; x and y live in the anchored position. Depth goes first
  // because the call after it returns early when x and y are unchanged.
  Transform::SetLocalPosition({0, 0, position.z});
  SetAnchoredPosition(glm::vec2(position));
}

void RectTransform::SetSizeDelta(const glm::vec2& size) {
  if (size == _size) return;
  _size = size;
  Changed();
}

void RectTransform::SetOffsets(const glm::vec2& min, const glm::vec2& max) {
  // The reverse of OffsetMin and OffsetMax. Offsets 10 and -30 with pivot 0.5 give a size delta of
  // -40 and a position of 10 - 20 = -10.
  const glm::vec2 size = max - min, position = min + size * _pivot;
  if (size == _size && position == _position) return;
  _size = size;
  _position = position;
  Changed();
}

// Not kept: few levels hang on their parent's size, and what is not kept cannot be wrong.
glm::vec2 RectTransform::Size() const {
  // With both anchors on one point the parent's size plays no part, which spares the walk upwards.
  // Otherwise a parent 200 wide, anchors 0 to 1 and a size delta of -20 give 180.
  const glm::vec2 share = _anchors.max - _anchors.min;
  if (share == glm::vec2(0)) return _size;
  const RectTransform* parent = ParentRect();
  return parent ? parent->Size() * share + _size : _size;
}

Rect RectTransform::LocalRect() const {
  const glm::vec2 size = Size();
  return Rect::Between(-_pivot * size, (1.f - _pivot) * size);
}

std::array<glm::vec3, 4> RectTransform::WorldCorners() const {
  const Rect rect = LocalRect();
  const glm::vec2 min = rect.Min(), max = rect.Max();
  return {PointToWorld({min, 0}), PointToWorld({min.x, max.y, 0}), PointToWorld({max, 0}),
          PointToWorld({max.x, min.y, 0})};
}

void RectTransform::SetSize(int axis, float size) {
  const RectTransform* parent = ParentRect();
  glm::vec2 delta = _size;
  // Solves Size for the delta: to be 150 wide over the full width of a parent of 200 takes -50.
  // Without a parent rectangle the delta is the size itself.
  delta[axis] = size - (parent ? parent->Size()[axis] * (_anchors.max[axis] - _anchors.min[axis]) : 0);
  SetSizeDelta(delta);
}

void RectTransform::SetSize(const glm::vec2& size) {
  const RectTransform* parent = ParentRect();
  SetSizeDelta(size - (parent ? parent->Size() * (_anchors.max - _anchors.min) : glm::vec2(0)));
}

void RectTransform::SetAtSide(int axis, bool upper, float distance, float size) {
  Anchors anchors = _anchors;
  anchors.min[axis] = anchors.max[axis] = upper ? 1.f : 0.f;
  glm::vec2 newSize = _size, position = _position;
  newSize[axis] = size;
  // The position is that of the pivot, so the part of the size between pivot and side is added. At
  // the upper side with distance 10, size 40 and pivot 0.5 it is -10 - 20 = -30, which puts the
  // upper edge 10 below the side.
  position[axis] = upper ? -distance - size * (1 - _pivot[axis]) : distance + size * _pivot[axis];
  if (anchors == _anchors && newSize == _size && position == _position) return;
  _anchors = anchors;
  _size = newSize;
  _position = position;
  Changed();
}

glm::vec3 RectTransform::LocalPosition() const {
  const glm::vec3 own(_position, Transform::LocalPosition().z);
  const RectTransform* parent = ParentRect();
  if (!parent) return own;
  // The reference point lies between the anchors in the proportion of this pivot. For a parent 200
  // wide with pivot 0.5 and both anchors at 1 it is (1 - 0.5) * 200 = 100 from the parent's pivot,
  // before the own position is added.
  const glm::vec2 anchor = glm::mix(_anchors.min, _anchors.max, _pivot);
  return own + glm::vec3((anchor - parent->_pivot) * parent->Size(), 0);
}

void RectTransform::SetLocalPosition(const glm::vec3& position) {
  // Anchored and local position differ by an offset that moving does not change, so the same step
  // fits both.
  const glm::vec3 move = position - LocalPosition();
  SetAnchoredPosition3D(AnchoredPosition3D() + move);
}

void RectTransform::Changed() {
  Moved();
  if (IsRunning()) TellSize();
}

void RectTransform::OnEnabled() {
  // Only remembers the size, so that later changes are measured from here; nobody gets
  // OnRectChanged for it.
  _toldSize = Size();
  Layout::MarkForRebuild(*this);
}

// The others in its group close the gap.
void RectTransform::OnDisabled() { Layout::MarkForRebuild(*this); }

// Stops where the size is the one last told, since the sizes below depend on nothing else up here.
// The new size is stored before anyone is called, so a component that comes back here with the
// same size ends at once.
void RectTransform::TellSize() {
  const glm::vec2 size = Size();
  if (size == _toldSize) return;
  _toldSize = size;
  Owner().Each<Component>([](Component& component) {
    if (component.IsRunning()) component.OnRectChanged();
  });
  Owner().EachChild([](SceneObject& child) {
    if (RectTransform* rect = RectOf(child); rect && rect->IsRunning()) rect->TellSize();
  });
}

void RectTransform::OnFieldsSet() {
  if (!_margins.empty()) {
    if (_margins.size() != 4) throw std::invalid_argument("margins: expected left, bottom, right, top");
    const glm::vec2 low(_margins[0], _margins[1]), high(_margins[2], _margins[3]);
    for (int axis = 0; axis < 2; ++axis) {
      const float anchor = _anchors.min[axis];
      // On one anchor point the margin counts from the side that the anchor is nearer to in the
      // asset's sense: at "TopLeft" with margins [20, 0, 0, 20] and size [100, 50], x starts at 20
      // - 0 - 0 = 20 and y at 0 - 20 - 50 = -70. With a centred pivot the position becomes (70,
      // -45).
      const float from = anchor == _anchors.max[axis] ? low[axis] - high[axis] - anchor * _size[axis] : low[axis];
      // Between two anchors the margins decide the size and replace the one given: 20 and 30 make
      // the delta -50.
      if (anchor != _anchors.max[axis]) _size[axis] = -high[axis] - low[axis];
      _position[axis] = from + _size[axis] * _pivot[axis];
    }
    // Emptied so that setting fields again does not apply old margins over a newer position.
    _margins.clear();
  }
  Changed();
}

}  // namespace engine
