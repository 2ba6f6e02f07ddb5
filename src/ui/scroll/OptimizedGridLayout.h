#pragma once
#include "core/pools/PoolUtils.h"
#include "engine/ui/RectTransform.h"
#include "ui/scroll/OptimizedGrid.h"

namespace game {

/// An item that has a view of its own in some grids.
struct IOptimizedGridLayoutData {
  virtual ~IOptimizedGridLayoutData() = default;
  /// Templates by the id of the grid.
  virtual const std::map<std::string, Ref<SceneObject>>& OptimizedLayoutTemplates() const = 0;
};

/// A long list in a scroll rect that has views only for what is seen. A component of the game derives from it:
///
///   class ScoresGrid : public OptimizedGridLayout<ScoreRow, Score*> { FIELDS(ScoresGrid, OptimizedGrid) };
///   _grid->Initialize({this, [](const auto& row) { row.View->Show(*row.Data); }});
///   _grid->AddItems(scores);
template <class TView, class TItem>
class OptimizedGridLayout : public OptimizedGrid {
 public:
  /// A view on the screen; without one, the index is -1.
  struct ActiveElement {
    Ref<TView> View;
    int Index = -1;
    TItem Data{};
  };
  using ElementEvent = Callback<const ActiveElement&>;

  const std::vector<TItem>& TargetItems() const { return _targetItems; }
  const std::vector<ActiveElement>& ActiveElements() const { return _activeElements; }

  /// The callbacks fill a view that comes, and clear one that goes.
  void Initialize(const ElementEvent& initializeEvent, const ElementEvent& disposeEvent = {}) {
    _initializeEvent = initializeEvent;
    _disposeEvent = disposeEvent;
    StartScrolling();
  }
  void Dispose() {
    ClearItems();
    StopScrolling();
    _initializeEvent = _disposeEvent = {};
  }

  void AddItems(const std::vector<TItem>& items) {
    _targetItems.insert(_targetItems.end(), items.begin(), items.end());
    Refresh();
  }
  void AddItem(const TItem& item) { AddItems({item}); }
  void RemoveItems(const std::vector<TItem>& items) {
    for (const TItem& item : items) {
      const auto found = std::find(_targetItems.begin(), _targetItems.end(), item);
      if (found == _targetItems.end()) continue;
      RemoveViews([&](const ActiveElement& element) { return element.Data == item; });
      _targetItems.erase(found);
    }
    Refresh();
  }
  void RemoveItem(const TItem& item) { RemoveItems({item}); }
  template <class Less>
  void Sort(Less&& less) {
    std::sort(_targetItems.begin(), _targetItems.end(), less);
    UpdateVisibleItems();
  }
  void ClearItems() {
    RemoveViews([](const ActiveElement&) { return true; });
    ReturnSpareViews();
    _targetItems.clear();
  }

  bool ContainsInTarget(const TItem& item) const {
    return std::find(_targetItems.begin(), _targetItems.end(), item) != _targetItems.end();
  }
  ActiveElement GetActiveElement(const TItem& item) const {
    return Find([&](const ActiveElement& element) { return element.Data == item; });
  }
  ActiveElement GetActiveElementAt(int index) const {
    return Find([&](const ActiveElement& element) { return element.Index == index; });
  }
  bool TryGetActiveElement(const TItem& item, ActiveElement& element) const {
    element = GetActiveElement(item);
    return element.Index >= 0;
  }

  // The steps in which a view goes, one by one. It is there again with the next refresh.
  void DisposeActiveElement(const ActiveElement& element) { _disposeEvent(element); }
  void DestroyActiveElement(const ActiveElement& element) { PoolUtils::ReturnObject(*element.View); }
  void RemoveActiveElement(const ActiveElement& element) {
    std::erase_if(_activeElements, [&](const ActiveElement& one) { return one.Index == element.Index; });
  }

  void RecalculateAllPositions() override {
    for (const ActiveElement& element : _activeElements) Place(*RectOf(element.View->Owner()), element.Index);
  }

 protected:
  int ItemCount() const override { return int(_targetItems.size()); }

  void ShowItems(int first, int last) override {
    RemoveViews([&](const ActiveElement& element) {
      return element.Index < first || element.Index > last || element.Data != _targetItems[size_t(element.Index)];
    });
    for (int index = first; index <= last; ++index)
      if (GetActiveElementAt(index).Index < 0) AddView(index);
    ReturnSpareViews();
  }

 private:
  template <class Predicate>
  ActiveElement Find(Predicate&& predicate) const {
    const auto found = std::find_if(_activeElements.begin(), _activeElements.end(), predicate);
    return found == _activeElements.end() ? ActiveElement() : *found;
  }

  TView& TemplateOf(const TItem& item) const {
    if constexpr (std::is_convertible_v<TItem, const Object*>)
      if (const auto* data = dynamic_cast<const IOptimizedGridLayoutData*>(static_cast<const Object*>(item)))
        if (const auto own = data->OptimizedLayoutTemplates().find(GridId());
            own != data->OptimizedLayoutTemplates().end() && own->second)
          if (TView* view = own->second->template Get<TView>()) return *view;
    return *BasicView()->template Get<TView>();
  }

  void AddView(int index) {
    const TItem& item = _targetItems[size_t(index)];
    TView& view = TakeView(TemplateOf(item));
    Place(*RectOf(view.Owner()), index);
    _activeElements.push_back({&view, index, item});
    _initializeEvent(_activeElements.back());
  }

  /// One that has just gone is still in its place in the tree, which saves the canvas much work.
  TView& TakeView(TView& original) {
    const auto isCopy = [&](const Ref<TView>& view) { return view->Owner().Name() == original.Owner().Name(); };
    const auto spare = std::find_if(_spareViews.begin(), _spareViews.end(), isCopy);
    if (spare == _spareViews.end()) return PoolUtils::GetFromPool(original, &Content().Owner());
    TView& view = **spare;
    _spareViews.erase(spare);
    return view;
  }
  void ReturnSpareViews() {
    for (const auto& view : _spareViews) PoolUtils::ReturnObject(*view);
    _spareViews.clear();
  }

  /// They are spare until `ReturnSpareViews`.
  template <class Predicate>
  void RemoveViews(Predicate&& predicate) {
    for (size_t i = 0; i < _activeElements.size();) {
      if (!predicate(_activeElements[i])) {
        ++i;
        continue;
      }
      const ActiveElement element = _activeElements[i];
      _activeElements.erase(_activeElements.begin() + std::ptrdiff_t(i));
      if (!element.View) continue;
      _disposeEvent(element);
      _spareViews.push_back(element.View);
    }
  }

  std::vector<TItem> _targetItems;
  std::vector<ActiveElement> _activeElements;
  std::vector<Ref<TView>> _spareViews;
  ElementEvent _initializeEvent;
  ElementEvent _disposeEvent;
};

}  // namespace game
