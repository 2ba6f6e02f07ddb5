/*
 * Runs the panel: a menu button and a settings window that take turns, and a list of tools with a
 * row for each. Initialize lets the builder add the tools through AddElement, closes the window
 * and only then connects the two parts, which report clicks by events and leave the switching to
 * the manager. Adding a tool clones the template for its FeatureType, and removing it destroys
 * that row along with the tool.
 */
#include "developer/panel/MarketingManager.h"

#include "analytics/AnalyticsManager.h"
#include "developer/panel/MarketingBuilder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"

namespace game {

REGISTER(UiElementsContainer)
REGISTER(MarketingMenuElement)
REGISTER(MarketingSettingsElement)
REGISTER(MarketingManager)

const ResourceChangeInfo MarketingManager::ChangeInfo = ResourceChangeInfo::At("marketing");

// The first entry of the type wins, so a second one for the same type has no effect. Null means
// there is no template, which AddElement turns into an exception.
UiElementBase* UiElementsContainer::ElementByType(FeatureType type) const {
  for (const UiElementInfo& info : elementInfos)
    if (info.Type == type) return info.UiElement;
  return nullptr;
}

void MarketingMenuElement::SwitchActivity(bool isActive) { _canvas->Owner().SetActive(isActive); }
// Only the alpha changes. The object stays active and goes on listening, so an invisible button
// isn't switched off.
void MarketingMenuElement::SwitchVisibility(bool isVisible) { _canvasGroup->SetAlpha(isVisible ? 1 : 0); }

// Listening lasts from enabling to disabling. The button goes inactive each time the window opens,
// and without the matching End the listeners would pile up.
void MarketingMenuElement::OnEnabled() { _heard.Hear(_button->onClick, this, &MarketingMenuElement::Click); }
void MarketingMenuElement::OnDisabled() { _heard.End(); }

// The button takes no presses while it is being dragged, so moving it doesn't open the panel too.
void MarketingMenuElement::OnBeginDrag(PointerEvent&) { _button->SetInteractable(false); }
// The pointer's position is in screen coordinates and has to be converted through the canvas
// first.
void MarketingMenuElement::OnDrag(PointerEvent& event) { _uiRect->SetPosition(_canvas->ScreenToWorld(event.position)); }
void MarketingMenuElement::OnEndDrag(PointerEvent&) { _button->SetInteractable(true); }

std::string MarketingSettingsElement::Placement() const { return MarketingManager::ChangeInfo.Placement; }
void MarketingSettingsElement::SwitchActivity(bool isActive) { _canvas->Owner().SetActive(isActive); }

void MarketingSettingsElement::OnEnabled() {
  // Fresh data for each opening, made before the caller is told, because ShowData() hands it out
  // from then on.
  _showData = std::make_shared<CanvasVisualShowInfo>();
  _heard.Hear(_closeButton->onClick, this, &MarketingSettingsElement::Close);
  _caller.Show(this);
}
void MarketingSettingsElement::OnDisabled() {
  _heard.End();
  _caller.Hide();
}

void MarketingManager::Initialize() {
  AnalyticsManager::Instance().SendEvent(EventName, {}, AnalyticsType::CustomEvents);
  _builder->Initialize(*this);
  SwitchSettingsActivity(false);
  _marketingSettingsElement->OnClose.Add(this, [this] { SwitchSettingsActivity(false); });
  _marketingMenuElement->OnClicked.Add(this, [this] { SwitchSettingsActivity(true); });
}

// The one place that switches the two parts, always in opposite ways, so the window and its button
// are not active together.
void MarketingManager::SwitchSettingsActivity(bool isActive) {
  _marketingSettingsElement->SwitchActivity(isActive);
  _marketingMenuElement->SwitchActivity(!isActive);
}

void MarketingManager::AddElement(std::unique_ptr<ElementBase> element) {
  UiElementBase* original = _uiElementsContainer->ElementByType(element->FeatureType());
  // Thrown before anything is instantiated, so a missing template leaves no half-made row behind.
  if (!original) throw std::runtime_error(fmt::format("the panel has no row for {}", ToText(element->FeatureType())));
  UiElementBase& row = Instantiate(*original, _elementsRoot);
  row.Owner().SetName(element->Label);
  element->SetUiElement(row);
  // Moving the pointer doesn't move the element, so the listeners it connected in SetUiElement
  // still point to the right object.
  _elements.push_back(std::move(element));
}

void MarketingManager::RemoveElement(const std::function<bool(const ElementBase&)>& predicate) {
  // The row is destroyed while the element still exists, as the element is what leads to it. The
  // element itself goes when the predicate returns true.
  std::erase_if(_elements, [&](const std::unique_ptr<ElementBase>& element) {
    if (!predicate(*element)) return false;
    if (element->UiElement()) Destroy(element->UiElement()->Owner());
    return true;
  });
}

}  // namespace game
