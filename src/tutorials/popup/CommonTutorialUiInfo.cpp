/*
 * Applies one tutorial step to the pointing element and its mask popup. ApplyInfo decides by bits
 * which values the step provides itself. The element's anchors, rotation and content position
 * otherwise come from the source template, and the popup's values from its default step. Because
 * these fallbacks are written too, a step also undoes what an earlier one changed; the element's
 * position is the exception and stays put without its flag. Extensions run last and may override
 * the popup's look.
 */
#include "tutorials/popup/CommonTutorialUiInfo.h"

#include "engine/text/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Spotlight.h"
#include "tutorials/popup/CommonTutorialMaskPopup.h"

namespace game {

REGISTER(CommonTutorialUiInfoExt)
REGISTER(MaskColorTutorialUiInfoExt)
REGISTER(CommonTutorialUiInfo)

void MaskColorTutorialUiInfoExt::Apply(CommonTutorialUiElement&, const CommonTutorialUiElement&,
                                       CommonTutorialMaskPopup& popup) {
  popup.MaskBGImage()->SetColor(_maskColor);
}

std::unique_ptr<CommonTutorialUiInfo> CommonTutorialUiInfo::Empty() {
  auto info = std::make_unique<CommonTutorialUiInfo>();
  // Replaces the default Position flag, so the element isn't moved and IsActive counts.
  info->ApplyInfo = CommonTutorialApplyInfo::Activity;
  info->IsActive = false;
  return info;
}

void CommonTutorialUiInfo::ApplyData(const CommonTutorialUiInfo& other) {
  // The flags come over whole, including Activity and Exts, whose values stay this object's own. A
  // new field has to be added to this list by hand.
  ApplyInfo = other.ApplyInfo;
  PositionType = other.PositionType;
  Position = other.Position;
  PositionOffset = other.PositionOffset;
  AnchorMin = other.AnchorMin;
  AnchorMax = other.AnchorMax;
  UiElementRotation = other.UiElementRotation;
  UiElementPosition = other.UiElementPosition;
  SortingOrder = other.SortingOrder;
  HasMask = other.HasMask;
  MaskSize = other.MaskSize;
  MaskSprite = other.MaskSprite;
  SiblingType = other.SiblingType;
  SiblingIndex = other.SiblingIndex;
}

CommonTutorialUiInfoExt* CommonTutorialUiInfo::TryGetExtByType(const ClassInfo& type) const {
  // Compares the class objects by address, so a class derived from the wanted one doesn't match.
  const auto found = std::find_if(Exts.begin(), Exts.end(), [&](const auto& ext) { return &ext->Class() == &type; });
  return found == Exts.end() ? nullptr : found->get();
}

void CommonTutorialUiInfo::Apply(CommonTutorialUiElement& element, const CommonTutorialUiElement& source,
                                 CommonTutorialMaskPopup& popup) const {
  using Which = CommonTutorialApplyInfo;
  const CommonTutorialUiInfo& common = popup.DefaultUiInfo();
  // With ApplyInfo 66 (SortingOrder 2 + HasMask 64) the order and the mask switch come from this
  // step, while MaskSize still comes from the defaults.
  const auto chosen = [&](Which what) -> const CommonTutorialUiInfo& { return Applies(what) ? *this : common; };

  RectTransform& rect = element.Rect();
  // Set before the position, since an anchored position is measured from the anchors.
  rect.SetAnchors(Applies(Which::AnchorMin) ? AnchorMin : source.Rect().AnchorMin(),
                  Applies(Which::AnchorMax) ? AnchorMax : source.Rect().AnchorMax());
  if (Applies(Which::Position)) {
    // The offset needs both flags, 1 + 128 = 129; with 128 alone this block is skipped.
    const glm::vec3 point = Position + (Applies(Which::PositionOffset) ? PositionOffset : glm::vec3(0));
    if (PositionType == CommonTutorialPositionType::Global) rect.SetPosition(point);
    if (PositionType == CommonTutorialPositionType::Local) rect.SetLocalPosition(point);
    if (PositionType == CommonTutorialPositionType::Anchored) rect.SetAnchoredPosition(glm::vec2(point));
    popup.RefreshMaskPosition();
  }
  const RectTransform& plain = source.Content();
  element.Content().SetLocalRotation(Applies(Which::UiElementRotation) ? FromAngles(UiElementRotation)
                                                                       : plain.LocalRotation());
  element.Content().SetLocalPosition(Applies(Which::UiElementPosition) ? UiElementPosition : plain.LocalPosition());

  popup.SetSortingOrder(chosen(Which::SortingOrder).SortingOrder);
  popup.SwitchVisibility(chosen(Which::Activity).IsActive);
  // One flag governs both values, so type and index always come from the same step.
  popup.SetSibling(chosen(Which::SiblingIndex).SiblingType, chosen(Which::SiblingIndex).SiblingIndex);
  const bool hasMask = chosen(Which::HasMask).HasMask;
  popup.SwitchMask(hasMask);
  // Without a mask the step's own size and sprite are ignored, even when flagged.
  popup.SetMaskSize(hasMask ? chosen(Which::MaskSize).MaskSize : common.MaskSize);
  popup.MaskBGImage()->SetSprite(hasMask ? chosen(Which::MaskSprite).MaskSprite : common.MaskSprite);

  // The defaults decide which kinds of extension run. A step's own one replaces the default of the
  // same class, and one without such a counterpart is not run.
  for (const auto& ext : common.Exts) {
    CommonTutorialUiInfoExt* own = Applies(Which::Exts) ? TryGetExtByType(ext->Class()) : nullptr;
    (own ? *own : *ext).Apply(element, source, popup);
  }
}

}  // namespace game
