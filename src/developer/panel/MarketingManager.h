/*
 * Declares the panel's window, the button that opens it, the table of row templates and the
 * manager that joins them. The button and the window know nothing of each other: each raises an
 * event, and the manager answers by switching both. The manager owns the tools, while their rows
 * are scene objects under a common root, so a tool is added and removed through the manager to
 * keep the two in step.
 */
#pragma once
#include "analytics/ResourceChangeInfo.h"
#include "core/events/Listeners.h"
#include "core/lifecycle/SingletonBehaviour.h"
#include "developer/panel/Elements.h"
#include "engine/assets/Asset.h"
#include "engine/ui/events/Handlers.h"
#include "ui/ICanvasVisual.h"
#include "ui/ScreenComponentCaller.h"

namespace engine {
class Canvas;
class CanvasGroup;
class RectTransform;
}  // namespace engine

namespace game {

class MarketingBuilder;

// Pairs a kind of tool with the row that is cloned for it. The row here is a template and is not
// itself given to a tool.
struct UiElementInfo {
  VALUE(UiElementInfo, Type, UiElement)
  FeatureType Type = FeatureType::None;
  Ref<UiElementBase> UiElement;
};
/// The template of each kind of row.
class UiElementsContainer : public Asset {
  FIELDS(UiElementsContainer, Asset, elementInfos)
 public:
  std::vector<UiElementInfo> elementInfos;
  UiElementBase* ElementByType(FeatureType type) const;
};

/// The button that opens the panel. It can be dragged out of the way.
class MarketingMenuElement : public Component, public IBeginDragHandler, public IDragHandler, public IEndDragHandler {
  FIELDS(MarketingMenuElement, Component, _canvas, _canvasGroup, _uiRect, _button)
 public:
  // Raised by a click. The button doesn't open anything itself; the manager listens and does the
  // switching.
  Event<> OnClicked;
  void SwitchActivity(bool isActive);
  /// It can be found also while it is not seen.
  void SwitchVisibility(bool isVisible);
  void OnEnabled() override;
  void OnDisabled() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  void Click() { OnClicked(); }

  Ref<Canvas> _canvas;
  Ref<CanvasGroup> _canvasGroup;
  Ref<RectTransform> _uiRect;
  Ref<Button> _button;
  // Holds the click listener from OnEnabled to OnDisabled.
  Listeners _heard;
};

/// The panel's window.
class MarketingSettingsElement : public Component, public ICanvasVisual {
  FIELDS(MarketingSettingsElement, Component, _canvas, _closeButton, _caller)
 public:
  // Raised by the close button. The window stays open unless the listener switches it off.
  Event<> OnClose;
  void SwitchActivity(bool isActive);
  void OnEnabled() override;
  void OnDisabled() override;

  const CanvasVisualAnalyticsData& CanvasAnalyticsData() const override { return _analyticsData; }
  Component& CanvasBehaviour() override { return *this; }
  ScreenComponentCaller* ComponentCaller() override { return &_caller; }
  const ShowInfo& ShowData() const override { return _showData; }
  std::string Placement() const override;
  // Ignored, as the placement is fixed: Placement() takes it from MarketingManager::ChangeInfo.
  void SetPlacement(const std::string&) override {}

 private:
  void Close() { OnClose(); }

  Ref<Canvas> _canvas;
  Ref<Button> _closeButton;
  ScreenComponentCaller _caller;
  // Empty until the first OnEnabled and replaced at each later one.
  ShowInfo _showData;
  CanvasVisualAnalyticsData _analyticsData{"marketing", ""};
  Listeners _heard;
};

/// The developer's panel. Only the start option makes it, and every event of a run that has it says so.
class MarketingManager : public SingletonBehaviour<MarketingManager> {
  FIELDS(MarketingManager, SingletonBehaviour<MarketingManager>, _marketingSettingsElement, _elementsRoot,
         _uiElementsContainer, _marketingMenuElement, _builder)
 public:
  static constexpr const char* EventName = "player_cheater";
  /// With every change of the player's goods by the panel.
  static const ResourceChangeInfo ChangeInfo;

  MarketingMenuElement& MenuElement() const { return *_marketingMenuElement; }
  MarketingBuilder& Builder() const { return *_builder; }
  const std::vector<std::unique_ptr<ElementBase>>& Elements() const { return _elements; }

  // True opens the window and hides the menu button, false does the reverse.
  void SwitchSettingsActivity(bool isActive);
  // Takes ownership. Throws std::runtime_error when there is no template for the element's
  // FeatureType.
  void AddElement(std::unique_ptr<ElementBase> element);
  template <class T, class... A>
  T& Add(A&&... arguments) {
    auto made = std::make_unique<T>(std::forward<A>(arguments)...);
    // Taken before the pointer is moved away. The reference stays good until the element is
    // removed, even when the list grows, because the list holds pointers.
    T& element = *made;
    AddElement(std::move(made));
    return element;
  }
  // Removes each element that matches, so a predicate on the label can take out several. The
  // predicate should leave the list alone, since it runs while the list is being gone through.
  void RemoveElement(const std::function<bool(const ElementBase&)>& predicate);
  // Compares addresses, so of two tools with the same label just the given one goes.
  void RemoveElement(const ElementBase& element) {
    RemoveElement([&](const ElementBase& one) { return &one == &element; });
  }

  void Initialize() override;

 private:
  Ref<MarketingSettingsElement> _marketingSettingsElement;
  Ref<SceneObject> _elementsRoot;
  Ref<UiElementsContainer> _uiElementsContainer;
  Ref<MarketingMenuElement> _marketingMenuElement;
  Ref<MarketingBuilder> _builder;
  // In the order of adding. The builder's callbacks live in these elements.
  std::vector<std::unique_ptr<ElementBase>> _elements;
};

}  // namespace game
