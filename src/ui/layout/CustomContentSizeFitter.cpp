#include "ui/layout/CustomContentSizeFitter.h"

#include "engine/ui/RectTransform.h"
#include "ui/ScreenUtils.h"
#include "ui/layout/AssignUtils.h"

namespace game {

REGISTER(CustomContentSizeFitter)

RectTransform& CustomContentSizeFitter::SourceUiRect() const { return _sourceRect ? *_sourceRect : CurrentUiRect(); }

void CustomContentSizeFitter::SetSourceUiRect(RectTransform* rect) {
  _sourceRect = rect;
  ForceRefresh();
}

void CustomContentSizeFitter::SetFit(FitMode& own, FitMode fit) {
  if (AssignUtils::SetStruct(own, fit) && IsRunning()) MarkForRebuild();
}

void CustomContentSizeFitter::SetHorizontalPadding(float padding) {
  if (AssignUtils::SetStruct(_horizontalPadding, padding) && IsRunning()) MarkForRebuild();
}

float CustomContentSizeFitter::FittingSize(int axis) const {
  const FitMode mode = axis == 0 ? _horizontalFit : _verticalFit;
  const PaddingType type = axis == 0 ? _horizontalPaddingType : _verticalPaddingType;
  float padding = axis == 0 ? _horizontalPadding : _verticalPadding;
  if (type == PaddingType::ScreenSize) padding *= ScreenUtils::ScreenSizeFloat()[axis];
  const Layout::Wish wish = Layout::WishOf(SourceUiRect(), axis);
  const MinMaxFloat& range = axis == 0 ? _horizontalRange : _verticalRange;
  return range.Clamp((mode == FitMode::MinSize ? wish.min : wish.preferred) + padding);
}

float CustomContentSizeFitter::PreferredSize(int axis) const {
  const FitMode mode = axis == 0 ? _horizontalFit : _verticalFit;
  if (mode == FitMode::Unconstrained || &SourceUiRect() == &CurrentUiRect() || _isCalculatingLayout) return -1;
  // The source may lie around this rectangle and ask it in turn.
  struct Guard {
    bool& flag;
    ~Guard() { flag = false; }
  } guard{_isCalculatingLayout};
  _isCalculatingLayout = true;
  return FittingSize(axis);
}

void CustomContentSizeFitter::SetLayoutHorizontal() { Fit(0); }

void CustomContentSizeFitter::Fit(int axis) {
  if ((axis == 0 ? _horizontalFit : _verticalFit) != FitMode::Unconstrained)
    CurrentUiRect().SetSize(axis, FittingSize(axis));
}

void CustomContentSizeFitter::MarkForRebuild() {
  CustomResizableRect::MarkForRebuild();
  Layout::MarkForRebuild(SourceUiRect());
}

void CustomContentSizeFitter::ForceRebuild() {
  ExecuteForceRebuild();
  if (const CustomResizableRect* parent = GetParentResizable()) Layout::RebuildNow(parent->CurrentUiRect());
  CustomResizableRect::ForceRebuild();
}

void CustomContentSizeFitter::ExecuteForceRebuild() {
  Layout::RebuildNow(SourceUiRect());
  SetLayoutVertical();
  SetLayoutHorizontal();
  CustomResizableRect::ExecuteForceRebuild();
}

void CustomContentSizeFitter::Hide() { Layout::MarkForRebuild(CurrentUiRect()); }

}  // namespace game
