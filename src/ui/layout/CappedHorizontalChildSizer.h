#pragma once
#include "core/utils/MinMax.h"
#include "ui/IScreenComponent.h"

namespace engine {
class LinearLayoutGroup;
}

namespace game {

enum class CappedChildSizerAxis : int32_t { None = 0, Width = 1, Height = 2 };
ENUM(CappedChildSizerAxis, None, Width, Height)

/// Ranges of its own for one child of a `CappedHorizontalChildSizer`.
class CappedChildSizerOverride : public Component {
  FIELDS(CappedChildSizerOverride, Component, _axes, _childWidthRange, _childHeightRange)
 public:
  bool HasWidthOverride() const;
  bool HasHeightOverride() const;
  const MinMaxFloat& ChildWidthRange() const { return _childWidthRange; }
  const MinMaxFloat& ChildHeightRange() const { return _childHeightRange; }

 private:
  CappedChildSizerAxis _axes = CappedChildSizerAxis(3);
  MinMaxFloat _childWidthRange{0, 300};
  MinMaxFloat _childHeightRange{0, 300};
};

/// Shares the room of a row or column equally among its children, but gives none of them more or less than it may have.
class CappedHorizontalChildSizer : public Component, public IScreenComponent {
  FIELDS(CappedHorizontalChildSizer, Component, _layoutGroup, _axes, _childWidthRange, _childHeightRange)
 public:
  void Refresh();
  MinMaxFloat GetChildWidthRange(const SceneObject& child) const;
  MinMaxFloat GetChildHeightRange(const SceneObject& child) const;
  /// What each of so many gets before it is capped.
  float CalculateRawDistributedSize(float total, int count) const;

  void Show() override;
  void OnEnabled() override { Refresh(); }
  void OnRectChanged() override { Refresh(); }
  void OnChildrenChanged() override { Refresh(); }

 protected:
  void Create() override { Refresh(); }

 private:
  Ref<LinearLayoutGroup> _layoutGroup;  // the one on its own object when unset
  CappedChildSizerAxis _axes = CappedChildSizerAxis::Width;
  MinMaxFloat _childWidthRange{0, 300};
  MinMaxFloat _childHeightRange{0, 300};
};

}  // namespace game
