#include "ui/layout/UIScalerRecalculator.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/layout/LayoutElement.h"

namespace game {

REGISTER(UIScalerRecalculator)

OriginalRectData::OriginalRectData(const RectTransform& rect)
    : AnchoredPosition(rect.AnchoredPosition()),
      SizeDelta(rect.SizeDelta()),
      AnchorMin(rect.AnchorMin()),
      AnchorMax(rect.AnchorMax()),
      LocalScale(rect.LocalScale()) {
  if (const auto* element = rect.Owner().Get<LayoutElement>()) {
    PreferredWidth = element->PreferredWidth();
    PreferredHeight = element->PreferredHeight();
  }
}

OriginalTextData::OriginalTextData(const Text& text)
    : FontSize(text.Size()),
      FontSizeMax(text.Size()),
      FontSizeMin(text.MinSize()),
      CharacterSpacing(text.LetterSpacing()),
      WordSpacing(text.WordSpacing()),
      LineSpacing(text.LineSpacing()),
      ParagraphSpacing(text.ParagraphSpacing()),
      EnableAutoSizing(text.MinSize() > 0) {}

OriginalLayoutGroupData::OriginalLayoutGroupData(const LayoutGroup& group)
    : PaddingLeft(int32_t(group.Padding().left)),
      PaddingRight(int32_t(group.Padding().right)),
      PaddingTop(int32_t(group.Padding().top)),
      PaddingBottom(int32_t(group.Padding().bottom)) {
  if (const auto* line = dynamic_cast<const LinearLayoutGroup*>(&group)) Spacing = line->Spacing();
  if (const auto* grid = dynamic_cast<const GridLayoutGroup*>(&group)) {
    CellSize = grid->CellSize();
    GridSpacing = grid->Spacing();
  }
}

}  // namespace game
