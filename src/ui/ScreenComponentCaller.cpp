/*
 * Gathers the screen components below a root and leads them through creation, show, hide and
 * leaving sight. _state records how far they are, so a repeated call doesn't repeat a step, and
 * Show first makes up for the steps still due. After a hide the list is kept for the next show, or
 * dropped with _shouldClearOnHide, so that the next show searches and creates again.
 */
#include "ui/ScreenComponentCaller.h"

namespace game {

REGISTER(ScreenComponentCallerBehaviour)

template <class F>
void ScreenComponentCaller::Each(F&& visit) const {
  // By index: a component may add others.
  for (size_t i = 0; i < _childComponents.size(); ++i)
    if (IScreenComponent* component = _childComponents[i]) visit(*component);
}

std::vector<Ref<IScreenComponent>> ScreenComponentCaller::RequestComponents(SceneObject& root) const {
  std::vector<Ref<IScreenComponent>> components;
  const auto isBefore = [](float order, const Ref<IScreenComponent>& other) { return order < other->Order(); };
  // Each is inserted behind those of equal order, so found orders 0, 5, 0 become 0, 0, 5 with the
  // two zeros as found. Below an inactive root, inactive components are included regardless of the
  // setting.
  for (IScreenComponent* found : root.GetAllInTree<IScreenComponent>(_detectInactive || !root.IsActive()))
    components.insert(std::upper_bound(components.begin(), components.end(), found->Order(), isBefore), found);
  return components;
}

void ScreenComponentCaller::CheckState(State state, ICanvasVisual* visual) {
  if (state < State::SetupVisual) return;
  // Later calls don't replace the visual here; Show does that.
  if (_state == State::None) _visual = visual;
  if (state < State::ChildRequest) return;
  TryRequestChildren();
  if (state < State::Created) return;
  TryCreate();
  if (state >= State::Initialized) Show(visual);
}

void ScreenComponentCaller::TryRequestChildren() {
  if (_state >= State::ChildRequest) return;
  _childComponents.clear();
  if (_root) _childComponents = RequestComponents(*_root);
  _state = State::ChildRequest;
}

void ScreenComponentCaller::TryCreate() {
  if (_state >= State::Created) return;
  // The state rises only after the loop. A component added meanwhile is just appended, and the
  // loop still reaches it, so it is created once.
  Each([this](IScreenComponent& component) { component.Create(_visual); });
  _state = State::Created;
}

void ScreenComponentCaller::Show(ICanvasVisual* visual) {
  // Disposed (20) lies above Created (10), so a show after a hide skips creation and just passes
  // on the visual.
  if (_state < State::Created) {
    CheckState(State::Created, visual);
  } else {
    _visual = visual;
    Each([&](IScreenComponent& component) { component.SetVisualRoot(visual); });
  }
  if (_state == State::Initialized) return;
  Each([](IScreenComponent& component) { component.Show(); });
  _state = State::Initialized;
}

void ScreenComponentCaller::StartHide() {
  if (_state != State::Initialized) {
    log::Error("===ScreenComponentCaller: You must call af first Create and Show before Hide!");
    return;
  }
  Each([](IScreenComponent& component) { component.HideAndEndListening(); });
  _state = State::Disposed;
}
void ScreenComponentCaller::LeaveSight() {
  // If the visual was shown again before it left, the state is Initialized and nothing is taken
  // away.
  if (_state != State::Disposed) return;
  Each([](IScreenComponent& component) { component.LeaveSight(); });
  if (!_shouldClearOnHide) return;
  _state = State::None;
  _childComponents.clear();
}

void ScreenComponentCaller::AddComponents(const std::vector<Ref<IScreenComponent>>& components) {
  // All are created before the first is shown. They join at the end of the list, whatever their
  // Order.
  for (const auto& component : components)
    if (_state >= State::Created && component) component->Create(_visual);
  for (const auto& component : components)
    if (_state == State::Initialized && component) component->Show();
  _childComponents.insert(_childComponents.end(), components.begin(), components.end());
}

void ScreenComponentCaller::RemoveComponents(const std::vector<Ref<IScreenComponent>>& components) {
  for (const auto& component : components)
    if (const auto known = std::find(_childComponents.begin(), _childComponents.end(), component);
        known != _childComponents.end())
      _childComponents.erase(known);
  for (const auto& component : components)
    if (_state == State::Initialized && component) {
      // Both steps at once, because the visual itself stays and no later LeaveSight reaches a
      // removed component.
      component->HideAndEndListening();
      component->LeaveSight();
    }
}

void ScreenComponentCallerBehaviour::OnEnabled() {
  if (_isAutomatic) _caller.Show(Owner().GetInParents<ICanvasVisual>());
}
void ScreenComponentCallerBehaviour::OnDisabled() {
  if (_isAutomatic) _caller.Hide();
}

}  // namespace game
