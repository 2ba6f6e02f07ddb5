#pragma once
#include "core/utils/MinMax.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/layout/CustomResizableRect.h"

namespace game {

/// Wants to be as large as an element inside it, plus a padding, within a range.
template <class T>
class CustomLayoutElement : public CustomResizableRect, public ILayoutElement {
 public:
  void MeasureHorizontal() override { element->MeasureHorizontal(); }
  void MeasureVertical() override { element->MeasureVertical(); }
  float MinWidth() const override { return element->MinWidth(); }
  float FlexibleWidth() const override { return element->FlexibleWidth(); }
  float MinHeight() const override { return element->MinHeight(); }
  float FlexibleHeight() const override { return element->FlexibleHeight(); }
  int LayoutPriority() const override { return element->LayoutPriority(); }
  float PreferredWidth() const override {
    return preferredWidthRange.Clamp(element->PreferredWidth() + preferredWidthPadding);
  }
  float PreferredHeight() const override {
    return preferredHeightRange.Clamp(element->PreferredHeight() + preferredHeightPadding);
  }

 protected:
  Ref<T> element;
  float preferredWidthPadding = 0;
  MinMaxFloat preferredWidthRange = MinMaxFloat::Positive();
  float preferredHeightPadding = 0;
  MinMaxFloat preferredHeightRange = MinMaxFloat::Positive();
};

class TextLayoutElement : public CustomLayoutElement<Text> {
  FIELDS(TextLayoutElement, CustomResizableRect, element, preferredWidthPadding, preferredWidthRange,
         preferredHeightPadding, preferredHeightRange)
};

class ImageCustomLayoutElement : public CustomLayoutElement<Image> {
  FIELDS(ImageCustomLayoutElement, CustomResizableRect, element, preferredWidthPadding, preferredWidthRange,
         preferredHeightPadding, preferredHeightRange)
};

}  // namespace game
