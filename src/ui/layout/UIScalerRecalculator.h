#pragma once
#include "core/Engine.h"

namespace engine {
class LayoutGroup;
class RectTransform;
class Text;
}  // namespace engine

namespace game {

/// A rectangle as it was first made. The wishes are those of its layout element, -1 without one.
struct OriginalRectData {
  VALUE(OriginalRectData, AnchoredPosition, SizeDelta, AnchorMin, AnchorMax, LocalScale, PreferredWidth,
        PreferredHeight)
  glm::vec2 AnchoredPosition{0}, SizeDelta{0}, AnchorMin{0}, AnchorMax{0};
  glm::vec3 LocalScale{1};
  float PreferredWidth = -1;
  float PreferredHeight = -1;

  OriginalRectData() = default;
  explicit OriginalRectData(const RectTransform& rect);
};

struct OriginalTextData {
  VALUE(OriginalTextData, FontSize, FontSizeMax, FontSizeMin, CharacterSpacing, WordSpacing, LineSpacing,
        ParagraphSpacing, EnableAutoSizing)
  float FontSize = 0, FontSizeMax = 0, FontSizeMin = 0;
  float CharacterSpacing = 0, WordSpacing = 0, LineSpacing = 0, ParagraphSpacing = 0;
  bool EnableAutoSizing = false;

  OriginalTextData() = default;
  explicit OriginalTextData(const Text& text);
};

struct OriginalLayoutGroupData {
  VALUE(OriginalLayoutGroupData, PaddingLeft, PaddingRight, PaddingTop, PaddingBottom, Spacing, CellSize, GridSpacing)
  int32_t PaddingLeft = 0, PaddingRight = 0, PaddingTop = 0, PaddingBottom = 0;
  float Spacing = 0;  // of a row or column
  glm::vec2 CellSize{0}, GridSpacing{0};

  OriginalLayoutGroupData() = default;
  explicit OriginalLayoutGroupData(const LayoutGroup& group);
};

/// What an element was like.
template <class TElement, class TData>
struct OriginalElement {
  VALUE(OriginalElement, Element, Data)
  Ref<TElement> Element;
  TData Data;
};

/// Keeps the measures with which a part of the interface was made, and the scale that it is meant for.
class UIScalerRecalculator : public Component {
  FIELDS(UIScalerRecalculator, Component, _root, _targetScale, _recalculateLayoutGroups, _recalculateTextFontSizes,
         _recalculateTextSpacing, _originalData, _originalTextData, _originalLayoutGroupData)
 private:
  Ref<RectTransform> _root;
  float _targetScale = 1;
  bool _recalculateLayoutGroups = true;
  bool _recalculateTextFontSizes = true;
  bool _recalculateTextSpacing = true;
  std::vector<OriginalElement<RectTransform, OriginalRectData>> _originalData;
  std::vector<OriginalElement<Text, OriginalTextData>> _originalTextData;
  std::vector<OriginalElement<LayoutGroup, OriginalLayoutGroupData>> _originalLayoutGroupData;
};

}  // namespace game
