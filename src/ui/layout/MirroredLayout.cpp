#include "ui/layout/MirroredLayout.h"

#include "engine/text/Localization.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/GridLayoutGroup.h"

namespace game {

REGISTER(MirroredLayout)

namespace {

void FlipRow(SceneObject& object) {
  if (auto* row = object.Get<HorizontalLayoutGroup>()) row->SetReversed(!row->IsReversed());
}

void Flip(SceneObject& part) {
  if (RectTransform* rect = RectOf(part)) {
    const glm::vec2 min = rect->AnchorMin(), max = rect->AnchorMax(), pivot = rect->Pivot();
    const glm::vec2 position = rect->AnchoredPosition();
    rect->SetAnchors({1 - max.x, min.y}, {1 - min.x, max.y});
    rect->SetPivot({1 - pivot.x, pivot.y});
    rect->SetAnchoredPosition({-position.x, position.y});
    const glm::vec3 angles = rect->LocalAngles();
    rect->SetLocalRotation(FromAngles({angles.x, angles.y, -angles.z}));  // an arrow points to the other side
  }
  if (auto* group = part.Get<LayoutGroup>()) group->SetChildAlignment(engine::Mirrored(group->ChildAlignment()));
  if (!part.Get<MirroredLayout>()) FlipRow(part);
  if (auto* grid = part.Get<GridLayoutGroup>())
    grid->SetStart(engine::Mirrored(grid->StartCorner()), grid->StartAxis());
  if (auto* image = part.Get<Image>()) image->SetFillFrom(engine::Mirrored(image->FillFrom()));
  if (auto* slider = part.Get<Slider>()) {
    if (slider->Direction() == TrackDirection::LeftToRight)
      slider->SetDirection(TrackDirection::RightToLeft);
    else if (slider->Direction() == TrackDirection::RightToLeft)
      slider->SetDirection(TrackDirection::LeftToRight);
  }
}

}  // namespace

void MirroredLayout::OnCreated() {
  Localization::LanguageChanged().Add(this, &MirroredLayout::Refresh);
  Refresh();
}

void MirroredLayout::Refresh() {
  const bool isRightToLeft = Localization::IsRightToLeft();
  if (std::exchange(_isMirrored, isRightToLeft) == isRightToLeft) return;
  for (const auto& arrow : _arrows) arrow->SetLocalScale(arrow->LocalScale() * glm::vec3(-1, 1, 1));
  if (Owner().Get<HorizontalLayoutGroup>()) return FlipRow(Owner());  // which places its children itself
  Owner().EachChild(&Flip);
}

}  // namespace game
