#include "engine/ui/layout/LayoutGroup.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(LayoutGroup)
REGISTER(LinearLayoutGroup)
REGISTER(HorizontalLayoutGroup)
REGISTER(VerticalLayoutGroup)

RectTransform& LayoutGroup::Rectangle() const {
  if (RectTransform* rect = RectOf(Owner())) return *rect;
  throw std::logic_error(fmt::format("{} needs an object with a rectangle: give it \"rect\"", Class().name));
}

void LayoutGroup::Mark() {
  if (RectTransform* rect = RectOf(Owner())) Layout::MarkForRebuild(*rect);
}

void LayoutGroup::OnDisabled() {
  _driven.Clear();
  Mark();
}

void LayoutGroup::MeasureHorizontal() {
  _children.clear();
  _driven.Clear();
  Owner().EachChild([&](SceneObject& child) {
    RectTransform* rect = RectOf(child);
    if (!rect || !child.IsActive()) return;
    bool ignored = false;
    child.Each<ILayoutIgnorer>([&](const ILayoutIgnorer& one) { ignored = ignored || one.IgnoresLayout(); });
    if (!ignored) _children.push_back(rect);
  });
}

float LayoutGroup::InnerSize(int axis) const { return Rectangle().Size()[axis] - _padding.Sum()[axis]; }

float LayoutGroup::AlignmentOn(int axis) const {
  const glm::vec2 share = ShareOf(_alignment);
  return axis == 0 ? share.x : 1 - share.y;
}

float LayoutGroup::StartOffset(int axis, float length) const {
  return (axis == 0 ? _padding.left : _padding.top) + (InnerSize(axis) - length) * AlignmentOn(axis);
}

void LayoutGroup::Place(RectTransform& child, int axis, float position, float size) {
  _driven.Add(child, DrivenRects::Anchors | (axis == 0 ? DrivenRects::PositionX | DrivenRects::SizeX
                                                       : DrivenRects::PositionY | DrivenRects::SizeY));
  child.SetAtSide(axis, axis == 1, position, size);
}

void LayoutGroup::Place(RectTransform& child, int axis, float position) {
  _driven.Add(child, DrivenRects::Anchors | (axis == 0 ? DrivenRects::PositionX : DrivenRects::PositionY));
  child.SetAtSide(axis, axis == 1, position, child.Size()[axis]);
}

void LinearLayoutGroup::MeasureHorizontal() {
  LayoutGroup::MeasureHorizontal();
  MeasureAxis(0);
}

LayoutGroup::Asked LinearLayoutGroup::AskChild(const RectTransform& child, int axis) const {
  Asked asked;
  if (axis == 0 ? _controlWidth : _controlHeight) {
    asked = {Layout::MinSize(child, axis), Layout::PreferredSize(child, axis), Layout::FlexibleSize(child, axis)};
  } else {
    const float size = child.Size()[axis];
    asked = {size, size, 0};
  }
  if (axis == 0 ? _expandWidth : _expandHeight) asked.flexible = std::max(asked.flexible, 1.f);
  return asked;
}

void LinearLayoutGroup::MeasureAxis(int axis) {
  const bool along = IsVertical() == (axis == 1);
  Asked total{0, 0, 0};
  for (const RectTransform* child : Children()) {
    const Asked asked = AskChild(*child, axis);
    if (along) {
      total = {total.min + asked.min, total.preferred + asked.preferred, total.flexible + asked.flexible};
    } else {
      total = {std::max(total.min, asked.min), std::max(total.preferred, asked.preferred),
               std::max(total.flexible, asked.flexible)};
    }
  }
  const float fixed =
      Padding().Sum()[axis] + (along && !Children().empty() ? _spacing * float(Children().size() - 1) : 0);
  SetAsked(axis, {total.min + fixed, std::max(total.min, total.preferred) + fixed, total.flexible});
}

void LinearLayoutGroup::Arrange(int axis) {
  const float inner = InnerSize(axis);
  const bool control = axis == 0 ? _controlWidth : _controlHeight;
  const auto place = [&](RectTransform& child, float position, float size) {
    if (control)
      Place(child, axis, position, size);
    else
      Place(child, axis, position + (size - child.Size()[axis]) * AlignmentOn(axis));
  };
  if (IsVertical() != (axis == 1)) {
    for (RectTransform* child : Children()) {
      const Asked asked = AskChild(*child, axis);
      const float most = asked.flexible > 0 ? std::max(inner, asked.min) : asked.preferred;
      const float size = std::clamp(inner, asked.min, std::max(asked.min, most));
      place(*child, StartOffset(axis, size), size);
    }
    return;
  }
  const Asked& total = AskedOn(axis);
  const float size = Rectangle().Size()[axis], padding = Padding().Sum()[axis];
  const float surplus = size - total.preferred;
  float position = axis == 0 ? Padding().left : Padding().top;
  float share = 0;  // of the surplus for each unit of flexibility
  if (surplus > 0) {
    if (total.flexible > 0)
      share = surplus / total.flexible;
    else
      position = StartOffset(axis, total.preferred - padding);
  }
  const float ratio =
      total.preferred > total.min ? std::clamp((size - total.min) / (total.preferred - total.min), 0.f, 1.f) : 0;
  for (RectTransform* child : Children()) {
    const Asked asked = AskChild(*child, axis);
    const float length = glm::mix(asked.min, asked.preferred, ratio) + asked.flexible * share;
    place(*child, position, length);
    position += length + _spacing;
  }
}

}  // namespace engine
