#include "engine/ui/controls/Selectable.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/EventSystem.h"

namespace engine {

REGISTER(Selectable)

namespace {

std::vector<Selectable*>& Running() {
  static auto& list = *new std::vector<Selectable*>;
  return list;
}

std::optional<glm::vec2> PlaceOnScreen(const Selectable& selectable) {
  const Canvas* canvas = Canvas::Of(selectable.Owner());
  const RectTransform* rect = RectOf(selectable.Owner());
  if (!canvas || !rect || !canvas->IsShown()) return {};
  return canvas->WorldToScreen(rect->PointToWorld({rect->LocalRect().Center(), 0}));
}

/// From a place to the middle of another one, or straight on where that one is so wide that it lies in the way.
glm::vec2 WayTo(const Selectable& other, const glm::vec2& middle, const glm::vec2& from, const glm::vec2& direction) {
  const RectTransform& rect = *RectOf(other.Owner());
  const glm::vec2 corner = Canvas::Of(other.Owner())->WorldToScreen(rect.PointToWorld({rect.LocalRect().Max(), 0}));
  const glm::vec2 way = middle - from, straight = direction * glm::dot(way, direction);
  const bool isInTheWay = glm::all(glm::lessThanEqual(glm::abs(way - straight), glm::abs(corner - middle)));
  return isInTheWay ? straight : way;
}

bool IsHitAt(const Selectable& selectable, const glm::vec2& place) {
  const SceneObject* hit = EventSystem::Raycast(place).object;
  return hit && hit->IsBelow(selectable.Owner());
}

/// The lowest rating that the player could touch, too: what a popup covers is out of reach for the keys as well.
template <class F>
Selectable* FindBest(const Selectable* but, F&& rate) {
  struct Candidate {
    float rating;
    Selectable* selectable;
    glm::vec2 place;
  };
  std::vector<Candidate> candidates;
  for (Selectable* one : Running()) {
    if (one == but || !one->IsReachedByKeys() || !one->IsInteractable()) continue;
    const std::optional<glm::vec2> place = PlaceOnScreen(*one);
    if (!place) continue;
    if (const std::optional<float> rating = rate(*place, *one)) candidates.push_back({*rating, one, *place});
  }
  std::sort(candidates.begin(), candidates.end(), [](const auto& a, const auto& b) { return a.rating < b.rating; });
  for (const Candidate& one : candidates)
    if (IsHitAt(*one.selectable, one.place)) return one.selectable;
  return nullptr;
}

}  // namespace

void Selectable::SetInteractable(bool interactable) {
  _interactable = interactable;
  if (!interactable) _isPressed = false;
  ShowState();
}

Selectable::State Selectable::GetState() const {
  if (!IsInteractable()) return State::Disabled;
  if (_isPressed) return State::Pressed;
  const EventSystem* system = EventSystem::Current();
  if (_isSelected && system && system->ShowsSelection()) return State::Selected;
  return _isHovered ? State::Highlighted : State::Normal;
}

void Selectable::ShowState() {
  if (!_look) return;
  const State state = GetState();
  _look->SetGray(state == State::Disabled && _isGrayWhenLocked ? 1.f : 0.f);
  _look->SetFlash(state == State::Selected || state == State::Highlighted ? 0.08f : 0.f);
}

bool Selectable::IsWithinReach() const {
  const std::optional<glm::vec2> place = PlaceOnScreen(*this);
  return place && IsHitAt(*this, *place);
}

Selectable* Selectable::FindNext(const glm::vec2& direction) const {
  const std::optional<glm::vec2> from = PlaceOnScreen(*this);
  if (!from) return nullptr;
  return FindBest(this, [&](const glm::vec2& place, const Selectable& one) -> std::optional<float> {
    const glm::vec2 way = WayTo(one, place, *from, glm::normalize(direction));
    const float along = glm::dot(way, glm::normalize(direction));
    if (along < 1 || along < glm::length(way) / 4) return {};  // it lies in another direction
    return glm::dot(way, way) / along;                         // near ones first, those aside later
  });
}

Selectable* Selectable::FindFirst() {
  if (Selectable* main = FindMain()) return main;
  return FindBest(nullptr, [](const glm::vec2& place, const Selectable&) -> std::optional<float> {
    return place.x * 0.1f - place.y;
  });
}
Selectable* Selectable::FindMain() {
  return FindBest(nullptr, [](const glm::vec2& place, const Selectable& one) -> std::optional<float> {
    return one._isMain ? std::optional(place.x) : std::nullopt;
  });
}

void Selectable::OnPointerEnter(PointerEvent&) {
  _isHovered = true;
  ShowState();
}

void Selectable::OnPointerExit(PointerEvent&) {
  _isHovered = false;
  ShowState();
}

void Selectable::OnPointerDown(PointerEvent& event) {
  if (event.button != PointerButton::Left) return;
  if (IsInteractable()) {
    _isPressed = true;
    if (EventSystem* system = EventSystem::Current()) system->Select(&Owner());
  }
  ShowState();
}

void Selectable::OnPointerUp(PointerEvent& event) {
  if (event.button != PointerButton::Left) return;
  _isPressed = false;
  ShowState();
}

void Selectable::OnSelect(SelectionEvent&) {
  _isSelected = true;
  ShowState();
}

void Selectable::OnDeselect(SelectionEvent&) {
  _isSelected = false;
  ShowState();
}

void Selectable::OnMove(MoveEvent& event) {
  constexpr glm::vec2 kWays[] = {{0, 0}, {-1, 0}, {0, 1}, {1, 0}, {0, -1}};
  if (event.direction == MoveDirection::None) return;
  Selectable* next = FindNext(kWays[size_t(event.direction)]);
  if (!next) return;
  event.isUsed = true;
  EventSystem::Current()->Select(&next->Owner());
}

void Selectable::OnGroupChanged() {
  _areGroupsInteractable = CanvasGroup::On(Owner()).interactable;
  ShowState();
}

void Selectable::OnEnabled() {
  Running().push_back(this);
  if (!BindOwn(_look)) _look = &Owner().Add<CanvasGroup>();
  OnGroupChanged();
}

void Selectable::OnDisabled() {
  std::erase(Running(), this);
  _isHovered = _isPressed = false;
  if (EventSystem* system = EventSystem::Current(); system && system->Selected() == &Owner()) system->Select(nullptr);
  _isSelected = false;
  ShowState();
}

}  // namespace engine
