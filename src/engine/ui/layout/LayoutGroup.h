#pragma once
#include "engine/maths/Insets.h"
#include "engine/objects/Component.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

/// Base of what arranges its children. Positions count from the upper left.
class LayoutGroup : public Component, public ILayoutElement, public ILayoutGroup {
  FIELDS(LayoutGroup, Component, _padding, _alignment)
 public:
  const Insets& Padding() const { return _padding; }
  void SetPadding(const Insets& padding) { Set(_padding, padding); }
  Alignment ChildAlignment() const { return _alignment; }
  void SetChildAlignment(Alignment alignment) { Set(_alignment, alignment); }

  void MeasureHorizontal() override;
  float MinWidth() const override { return _wishes[0].min; }
  float MinHeight() const override { return _wishes[1].min; }
  float PreferredWidth() const override { return _wishes[0].preferred; }
  float PreferredHeight() const override { return _wishes[1].preferred; }
  float FlexibleWidth() const override { return _wishes[0].flexible; }
  float FlexibleHeight() const override { return _wishes[1].flexible; }

  void OnEnabled() override { Mark(); }
  void OnDisabled() override;
  void OnRectChanged() override { Mark(); }
  void OnChildrenChanged() override { Mark(); }
  void OnFieldsSet() override { Mark(); }

 protected:
  RectTransform& Rectangle() const;
  /// The active children that do not ignore the layout, as of the last measuring.
  const std::vector<RectTransform*>& Children() const { return _children; }
  void SetWish(int axis, const Layout::Wish& wish) { _wishes[size_t(axis)] = wish; }
  const Layout::Wish& OwnWish(int axis) const { return _wishes[size_t(axis)]; }
  float InnerSize(int axis) const;
  /// Where contents of this length begin, padding and alignment heard.
  float StartOffset(int axis, float length) const;
  float AlignmentOn(int axis) const;
  void Place(RectTransform& child, int axis, float position, float size);
  void Place(RectTransform& child, int axis, float position);
  void Mark();
  template <class T>
  void Set(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Mark();
  }

 private:
  Insets _padding;
  Alignment _alignment = Alignment::TopLeft;
  std::array<Layout::Wish, 2> _wishes;
  std::vector<RectTransform*> _children;
};

/// Children in a row or a column. Each gets between its least and its preferred size; what is left over goes to the
/// flexible ones, or to all when they are expanded.
class LinearLayoutGroup : public LayoutGroup {
  FIELDS(LinearLayoutGroup, LayoutGroup, _spacing, _expandWidth, _expandHeight, _controlWidth, _controlHeight)
 public:
  float Spacing() const { return _spacing; }
  void SetSpacing(float spacing) { Set(_spacing, spacing); }
  /// Even children without a wish of their own share what is left over.
  void SetExpandsWidth(bool expand) { Set(_expandWidth, expand); }
  void SetExpandsHeight(bool expand) { Set(_expandHeight, expand); }

  /// The last child stands first, as in a row that is read from the right.
  bool IsReversed() const { return _isReversed; }
  void SetReversed(bool reversed) { Set(_isReversed, reversed); }

  virtual bool IsVertical() const = 0;
  void MeasureHorizontal() override;
  void MeasureVertical() override { MeasureAxis(1); }
  void SetLayoutHorizontal() override { Arrange(0); }
  void SetLayoutVertical() override { Arrange(1); }

 private:
  Layout::Wish WishOfChild(const RectTransform& child, int axis) const;
  void MeasureAxis(int axis);
  void Arrange(int axis);

  float _spacing = 0;
  bool _expandWidth = false;
  bool _expandHeight = false;
  bool _controlWidth = true;
  bool _controlHeight = true;
  bool _isReversed = false;
  std::array<std::vector<Layout::Wish>, 2> _childWishes;  // as measured
};

class HorizontalLayoutGroup : public LinearLayoutGroup {
  FIELDS(HorizontalLayoutGroup, LinearLayoutGroup)
 public:
  bool IsVertical() const override { return false; }
};

class VerticalLayoutGroup : public LinearLayoutGroup {
  FIELDS(VerticalLayoutGroup, LinearLayoutGroup)
 public:
  bool IsVertical() const override { return true; }
};

}  // namespace engine
