#include "ui/layout/CappedHorizontalChildSizer.h"

#include "core/utils/EnumUtils.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(CappedChildSizerOverride)
REGISTER(CappedHorizontalChildSizer)

bool CappedChildSizerOverride::HasWidthOverride() const {
  return EnumUtils::ContainsFlag(_axes, CappedChildSizerAxis::Width);
}
bool CappedChildSizerOverride::HasHeightOverride() const {
  return EnumUtils::ContainsFlag(_axes, CappedChildSizerAxis::Height);
}

MinMaxFloat CappedHorizontalChildSizer::GetChildWidthRange(const SceneObject& child) const {
  const auto* own = child.Get<CappedChildSizerOverride>();
  return own && own->HasWidthOverride() ? own->ChildWidthRange() : _childWidthRange;
}
MinMaxFloat CappedHorizontalChildSizer::GetChildHeightRange(const SceneObject& child) const {
  const auto* own = child.Get<CappedChildSizerOverride>();
  return own && own->HasHeightOverride() ? own->ChildHeightRange() : _childHeightRange;
}

float CappedHorizontalChildSizer::CalculateRawDistributedSize(float total, int count) const {
  return (total - _layoutGroup->Spacing() * float(count - 1)) / float(count);
}

void CappedHorizontalChildSizer::Refresh() {
  BindOwn(_layoutGroup);
  int count = 0;
  Owner().EachChild([&](SceneObject& child) { count += child.IsActive(); });
  if (_axes == CappedChildSizerAxis::None || !_layoutGroup || count == 0) return;

  // An equal share along the group, all there is across it; nothing where there is no room yet.
  const glm::vec2 room = OwnRect(*this).Size() - _layoutGroup->Padding().Sum();
  const auto sizeOn = [&](int axis) -> std::optional<float> {
    const CappedChildSizerAxis flag = axis == 0 ? CappedChildSizerAxis::Width : CappedChildSizerAxis::Height;
    if (!EnumUtils::ContainsFlag(_axes, flag) || room[axis] <= 0) return {};
    return _layoutGroup->IsVertical() == (axis == 1) ? CalculateRawDistributedSize(room[axis], count) : room[axis];
  };
  const std::optional<float> width = sizeOn(0), height = sizeOn(1);
  if (width) _layoutGroup->SetExpandsWidth(false);
  if (height) _layoutGroup->SetExpandsHeight(false);
  Owner().EachChild([&](SceneObject& child) {
    if (!child.IsActive() || (!width && !height)) return;
    LayoutElement* element = child.Get<LayoutElement>();
    if (!element) element = &child.Add<LayoutElement>();
    if (width) {
      element->SetPreferredWidth(GetChildWidthRange(child).Clamp(*width));
      element->SetFlexibleWidth(0);
    }
    if (height) {
      element->SetPreferredHeight(GetChildHeightRange(child).Clamp(*height));
      element->SetFlexibleHeight(0);
    }
  });
  Layout::MarkForRebuild(OwnRect(*this));
}

void CappedHorizontalChildSizer::Show() {
  _shown.Hear(ScreensManager::Instance().OnScreenRefresh, this, &CappedHorizontalChildSizer::Refresh);
  Refresh();
}

}  // namespace game
