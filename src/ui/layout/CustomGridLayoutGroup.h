#pragma once
#include "core/Engine.h"
#include "engine/ui/layout/GridLayoutGroup.h"

namespace game {

/// A grid whose last line is aligned by itself when it is not full.
class CustomGridLayoutGroup : public GridLayoutGroup {
  FIELDS(CustomGridLayoutGroup, GridLayoutGroup, _isConstraintCountEqualsChildCount)
 public:
  void MeasureHorizontal() override;

 protected:
  bool AlignsLastLineAlone() const override { return true; }

 private:
  bool _isConstraintCountEqualsChildCount = false;  // all children stand in one line
};

}  // namespace game
