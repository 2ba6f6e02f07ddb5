#pragma once
#include "engine/objects/Event.h"

namespace engine {

class RectTransform;

/// A component that says how large its rectangle wants to be. Values below 0 mean no opinion; of several components on
/// an object, the highest priority that has one decides, and among equal ones the largest value.
class ILayoutElement {
 public:
  virtual ~ILayoutElement() = default;
  /// Called before the widths are read, children first; then, with all widths set, the same for the heights.
  virtual void MeasureHorizontal() {}
  virtual void MeasureVertical() {}
  virtual float MinWidth() const { return -1; }
  virtual float PreferredWidth() const { return -1; }
  /// Shares of what is left over.
  virtual float FlexibleWidth() const { return -1; }
  virtual float MinHeight() const { return -1; }
  virtual float PreferredHeight() const { return -1; }
  virtual float FlexibleHeight() const { return -1; }
  virtual int LayoutPriority() const { return 0; }
};

/// A component that sets sizes and places during a rebuild, parents first.
class ILayoutController {
 public:
  virtual ~ILayoutController() = default;
  virtual void SetLayoutHorizontal() = 0;
  virtual void SetLayoutVertical() = 0;
  virtual bool IsSelfController() const { return false; }
};
/// Sets its own rectangle.
class ILayoutSelfController : public ILayoutController {
 public:
  bool IsSelfController() const final { return true; }
};
/// Sets its children, so that a change in one of them is a change of the whole group.
class ILayoutGroup : public ILayoutController {};

/// A component whose rectangle groups may have to pass over.
class ILayoutIgnorer {
 public:
  virtual ~ILayoutIgnorer() = default;
  virtual bool IgnoresLayout() const = 0;
};

enum class RebuildStage : uint8_t { BeforeLayout, Layout, AfterLayout };

/// A component that takes part in the next rebuild after `Layout::Join`.
class IRebuildable {
 public:
  virtual ~IRebuildable() = default;
  virtual void Rebuild(RebuildStage stage) = 0;
};

/// Keeps rectangles at the sizes and places that their contents and groups ask for. Changes only mark; once a frame,
/// before the canvases are drawn, what is marked is rebuilt.
class Layout {
 public:
  /// Marks the outermost group that this rectangle's size matters to.
  static void MarkForRebuild(RectTransform& rect);
  /// This rectangle and all below it, at once.
  static void RebuildNow(RectTransform& rect);
  static void Join(IRebuildable& element);
  static void Leave(IRebuildable& element);
  static bool IsRebuilding();

  /// Raised once a frame, after the rebuild and before anything is drawn. Listeners may come and go meanwhile.
  static Event<>& CanvasesWillRender();
  /// Does now what every frame does before drawing.
  static void UpdateCanvases();

  /// What a rectangle asks for on an axis, all its components heard; the preferred size is at least the least one.
  struct Wish {
    float min = 0, preferred = 0, flexible = 0;
    bool operator==(const Wish&) const = default;
  };
  static Wish WishOf(const RectTransform& rect, int axis);
  static float MinSize(const RectTransform& rect, int axis) { return WishOf(rect, axis).min; }
  static float PreferredSize(const RectTransform& rect, int axis) { return WishOf(rect, axis).preferred; }
};

}  // namespace engine
