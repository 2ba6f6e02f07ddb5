#pragma once
#include "engine/maths/Within.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

enum class GridCorner : uint8_t { UpperLeft, UpperRight, LowerLeft, LowerRight };
ENUM(GridCorner, UpperLeft, UpperRight, LowerLeft, LowerRight)
enum class GridAxis : uint8_t { Horizontal, Vertical };
ENUM(GridAxis, Horizontal, Vertical)
enum class GridConstraint : uint8_t {
  Flexible,  // as many as fit
  FixedColumnCount,
  FixedRowCount,
};
ENUM(GridConstraint, Flexible, FixedColumnCount, FixedRowCount)

inline GridCorner Mirrored(GridCorner corner) {
  switch (corner) {
    case GridCorner::UpperLeft:
      return GridCorner::UpperRight;
    case GridCorner::UpperRight:
      return GridCorner::UpperLeft;
    case GridCorner::LowerLeft:
      return GridCorner::LowerRight;
    default:
      return GridCorner::LowerLeft;
  }
}

/// Children in cells of one size, line after line.
class GridLayoutGroup : public LayoutGroup {
  FIELDS(GridLayoutGroup, LayoutGroup, _cellSize, _spacing, _startCorner, _startAxis, _constraint, _constraintCount)
 public:
  const glm::vec2& CellSize() const { return _cellSize; }
  void SetCellSize(const glm::vec2& size) { Set(_cellSize, size); }
  const glm::vec2& Spacing() const { return _spacing; }
  void SetSpacing(const glm::vec2& spacing) { Set(_spacing, spacing); }
  /// Where the first child stands, and which way the first line runs.
  void SetStart(GridCorner corner, GridAxis axis);
  GridCorner StartCorner() const { return _startCorner; }
  GridAxis StartAxis() const { return _startAxis; }
  GridConstraint Constraint() const { return _constraint; }
  int ConstraintCount() const { return _constraintCount; }
  void SetConstraint(GridConstraint constraint, int count);

  void MeasureHorizontal() override;
  void MeasureVertical() override;
  void SetLayoutHorizontal() override;
  void SetLayoutVertical() override;

 protected:
  /// Whether a last line that is not full is aligned by itself.
  virtual bool AlignsLastLineAlone() const { return false; }

 private:
  /// Columns and rows that the present size has room for, or that are demanded.
  glm::ivec2 CellCounts() const;
  float LengthOf(int axis, int cells) const;

  glm::vec2 _cellSize{100};
  glm::vec2 _spacing{0};
  GridCorner _startCorner = GridCorner::UpperLeft;
  GridAxis _startAxis = GridAxis::Horizontal;
  GridConstraint _constraint = GridConstraint::Flexible;
  Within<1, 1000> _constraintCount = 2;
};

}  // namespace engine
