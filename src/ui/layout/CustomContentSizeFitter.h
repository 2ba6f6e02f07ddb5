#pragma once
#include "core/utils/MinMax.h"
#include "ui/IScreenComponent.h"
#include "ui/layout/CustomResizableRect.h"

namespace game {

enum class FitMode : int32_t { Unconstrained = 0, MinSize = 1, PreferredSize = 2 };
ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

enum class PaddingType : int32_t {
  Fixed = 0,
  ScreenSize = 1,  // in parts of the screen
};
ENUM(PaddingType, Fixed, ScreenSize)

/// Makes its rectangle as large as its content, or another rectangle's, asks for: plus a padding, within a range.
class CustomContentSizeFitter : public CustomResizableRect,
                                public ILayoutElement,
                                public ILayoutSelfController,
                                public IScreenComponent {
  FIELDS(CustomContentSizeFitter, CustomResizableRect, _horizontalFit, _verticalFit, _sourceRect,
         _horizontalPaddingType, _verticalPaddingType, _horizontalPadding, _verticalPadding, _horizontalRange,
         _verticalRange)
 public:
  FitMode HorizontalFit() const { return _horizontalFit; }
  FitMode VerticalFit() const { return _verticalFit; }
  void SetHorizontalFit(FitMode fit) { SetFit(_horizontalFit, fit); }
  void SetVerticalFit(FitMode fit) { SetFit(_verticalFit, fit); }
  float HorizontalPadding() const { return _horizontalPadding; }
  void SetHorizontalPadding(float padding);
  RectTransform& SourceUiRect() const;
  void SetSourceUiRect(RectTransform* rect);

  float PreferredWidth() const override { return PreferredSize(0); }
  float PreferredHeight() const override { return PreferredSize(1); }
  int LayoutPriority() const override { return 1; }
  void SetLayoutHorizontal() override;
  void SetLayoutVertical() override { Fit(1); }

  void MarkForRebuild() override;
  void ForceRebuild() override;
  void ExecuteForceRebuild() override;

  float Order() const override { return 100; }
  void Show() override { ForceRefresh(); }
  void Hide() override;

 private:
  void SetFit(FitMode& own, FitMode fit);
  float PreferredSize(int axis) const;
  /// None when the axis is free.
  float FittingSize(int axis) const;
  void Fit(int axis);

  FitMode _horizontalFit = FitMode::Unconstrained;
  FitMode _verticalFit = FitMode::Unconstrained;
  Ref<RectTransform> _sourceRect;
  PaddingType _horizontalPaddingType = PaddingType::Fixed;
  PaddingType _verticalPaddingType = PaddingType::Fixed;
  float _horizontalPadding = 0;
  float _verticalPadding = 0;
  MinMaxFloat _horizontalRange = MinMaxFloat::Positive();
  MinMaxFloat _verticalRange = MinMaxFloat::Positive();

  mutable bool _isCalculatingLayout = false;
};

}  // namespace game
