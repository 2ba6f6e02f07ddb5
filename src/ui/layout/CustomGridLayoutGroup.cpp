#include "ui/layout/CustomGridLayoutGroup.h"

namespace game {

REGISTER(CustomGridLayoutGroup)

void CustomGridLayoutGroup::MeasureHorizontal() {
  GridLayoutGroup::MeasureHorizontal();
  if (!_isConstraintCountEqualsChildCount || Constraint() == GridConstraint::Flexible ||
      ConstraintCount() == std::max(1, int(Children().size())))
    return;
  SetConstraint(Constraint(), int(Children().size()));
  GridLayoutGroup::MeasureHorizontal();
}

}  // namespace game
