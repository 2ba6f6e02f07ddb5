#include "engine/ui/layout/LayoutGroup.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(LayoutGroup)
REGISTER(LinearLayoutGroup)
REGISTER(HorizontalLayoutGroup)
REGISTER(VerticalLayoutGroup)

RectTransform& LayoutGroup::Rectangle() const { return OwnRect(*this); }

void LayoutGroup::Mark() {
  if (RectTransform* rect = RectOf(Owner())) Layout::MarkForRebuild(*rect);
}

void LayoutGroup::OnDisabled() { Mark(); }

void LayoutGroup::MeasureHorizontal() {
  _children.clear();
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
  child.SetAtSide(axis, axis == 1, position, size);
}

void LayoutGroup::Place(RectTransform& child, int axis, float position) {
  child.SetAtSide(axis, axis == 1, position, child.Size()[axis]);
}

void LinearLayoutGroup::MeasureHorizontal() {
  LayoutGroup::MeasureHorizontal();
  MeasureAxis(0);
}

Layout::Wish LinearLayoutGroup::WishOfChild(const RectTransform& child, int axis) const {
  Layout::Wish wish;
  if (axis == 0 ? _controlWidth : _controlHeight) {
    wish = Layout::WishOf(child, axis);
  } else {
    const float size = child.Size()[axis];
    wish = {size, size, 0};
  }
  if (axis == 0 ? _expandWidth : _expandHeight) wish.flexible = std::max(wish.flexible, 1.f);
  return wish;
}

void LinearLayoutGroup::MeasureAxis(int axis) {
  const bool along = IsVertical() == (axis == 1);
  auto& wishes = _childWishes[size_t(axis)];
  wishes.clear();
  Layout::Wish total;
  for (const RectTransform* child : Children()) {
    const Layout::Wish& wish = wishes.emplace_back(WishOfChild(*child, axis));
    if (along) {
      total = {total.min + wish.min, total.preferred + wish.preferred, total.flexible + wish.flexible};
    } else {
      total = {std::max(total.min, wish.min), std::max(total.preferred, wish.preferred),
               std::max(total.flexible, wish.flexible)};
    }
  }
  const float fixed =
      Padding().Sum()[axis] + (along && !Children().empty() ? _spacing * float(Children().size() - 1) : 0);
  SetWish(axis, {total.min + fixed, total.preferred + fixed, total.flexible});
}

void LinearLayoutGroup::Arrange(int axis) {
  const auto& wishes = _childWishes[size_t(axis)];
  const float inner = InnerSize(axis);
  const bool control = axis == 0 ? _controlWidth : _controlHeight;
  const auto place = [&](size_t index, float position, float size) {
    RectTransform& child = *Children()[index];
    if (control)
      Place(child, axis, position, size);
    else
      Place(child, axis, position + (size - child.Size()[axis]) * AlignmentOn(axis));
  };
  if (IsVertical() != (axis == 1)) {
    for (size_t i = 0; i < wishes.size(); ++i) {
      const float most = wishes[i].flexible > 0 ? inner : wishes[i].preferred;
      const float size = std::clamp(inner, wishes[i].min, std::max(wishes[i].min, most));
      place(i, StartOffset(axis, size), size);
    }
    return;
  }
  const Layout::Wish& total = OwnWish(axis);
  const float size = inner + Padding().Sum()[axis];
  const float surplus = size - total.preferred;
  float position = axis == 0 ? Padding().left : Padding().top;
  float share = 0;  // of the surplus for each unit of flexibility
  if (surplus > 0) {
    if (total.flexible > 0)
      share = surplus / total.flexible;
    else
      position = StartOffset(axis, total.preferred - Padding().Sum()[axis]);
  }
  const float ratio =
      total.preferred > total.min ? std::clamp((size - total.min) / (total.preferred - total.min), 0.f, 1.f) : 0;
  for (size_t at = 0; at < wishes.size(); ++at) {
    const size_t i = _isReversed ? wishes.size() - 1 - at : at;
    const float length = glm::mix(wishes[i].min, wishes[i].preferred, ratio) + wishes[i].flexible * share;
    place(i, position, length);
    position += length + _spacing;
  }
}

}  // namespace engine
