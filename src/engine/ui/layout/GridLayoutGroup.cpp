#include "engine/ui/layout/GridLayoutGroup.h"

#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(GridLayoutGroup)

namespace {
int RoundedUp(int count, int by) { return (count + by - 1) / by; }
}  // namespace

void GridLayoutGroup::SetStart(GridCorner corner, GridAxis axis) {
  Set(_startCorner, corner);
  Set(_startAxis, axis);
}

void GridLayoutGroup::SetConstraint(GridConstraint constraint, int count) {
  Set(_constraint, constraint);
  Set(_constraintCount.value, std::max(1, count));
}

float GridLayoutGroup::LengthOf(int axis, int cells) const {
  return float(cells) * (_cellSize[axis] + _spacing[axis]) - _spacing[axis];
}

void GridLayoutGroup::MeasureHorizontal() {
  LayoutGroup::MeasureHorizontal();
  const int count = int(Children().size());
  int least = 1, preferred = int(std::ceil(std::sqrt(float(count)) - 0.001f));
  if (_constraint == GridConstraint::FixedColumnCount) least = preferred = _constraintCount;
  if (_constraint == GridConstraint::FixedRowCount) least = preferred = RoundedUp(count, _constraintCount);
  const float padding = Padding().Sum().x;
  SetWish(0, {padding + LengthOf(0, least), padding + LengthOf(0, preferred), -1});
}

void GridLayoutGroup::MeasureVertical() {
  const int count = int(Children().size());
  const int rows = _constraint == GridConstraint::FixedRowCount ? ConstraintCount() : RoundedUp(count, CellCounts().x);
  const float height = Padding().Sum().y + LengthOf(1, rows);
  SetWish(1, {height, height, -1});
}

glm::ivec2 GridLayoutGroup::CellCounts() const {
  const int count = int(Children().size());
  if (_constraint == GridConstraint::FixedColumnCount)
    return {_constraintCount, std::max(1, RoundedUp(count, _constraintCount))};
  if (_constraint == GridConstraint::FixedRowCount)
    return {std::max(1, RoundedUp(count, _constraintCount)), _constraintCount};
  glm::ivec2 counts(0);
  for (int axis = 0; axis < 2; ++axis) {
    const float step = _cellSize[axis] + _spacing[axis];
    const float room = (InnerSize(axis) + _spacing[axis] + 0.001f) / step;
    counts[axis] = step > 0 ? std::max(1, int(std::floor(std::min(room, 1e6f)))) : std::max(1, count);
  }
  return counts;
}

// The sizes first; places need both axes and follow with the vertical one.
void GridLayoutGroup::SetLayoutHorizontal() {
  for (RectTransform* child : Children())
    for (int axis = 0; axis < 2; ++axis) Place(*child, axis, 0, _cellSize[axis]);
}

void GridLayoutGroup::SetLayoutVertical() {
  const int count = int(Children().size());
  if (count == 0) return;
  const glm::ivec2 room = CellCounts();
  const int along = _startAxis == GridAxis::Horizontal ? 0 : 1, across = 1 - along;
  const int perLine = room[along];
  glm::ivec2 used;
  used[along] = std::clamp(perLine, 1, count);
  used[across] = std::clamp(room[across], 1, RoundedUp(count, perLine));
  const int inLastLine = count % perLine == 0 ? std::min(perLine, count) : count % perLine;

  const bool isRight = _startCorner == GridCorner::UpperRight || _startCorner == GridCorner::LowerRight;
  const bool isLower = _startCorner == GridCorner::LowerLeft || _startCorner == GridCorner::LowerRight;
  for (int i = 0; i < count; ++i) {
    glm::ivec2 line = used;  // the cells that this child's line is aligned by
    if (AlignsLastLineAlone() && i >= count - inLastLine) line[along] = inLastLine;
    glm::ivec2 cell;
    cell[along] = i % perLine;
    cell[across] = i / perLine;
    if (isRight) cell.x = line.x - 1 - cell.x;
    if (isLower) cell.y = line.y - 1 - cell.y;
    for (int axis = 0; axis < 2; ++axis)
      Place(*Children()[size_t(i)], axis,
            StartOffset(axis, LengthOf(axis, line[axis])) + float(cell[axis]) * (_cellSize[axis] + _spacing[axis]),
            _cellSize[axis]);
  }
}

}  // namespace engine
