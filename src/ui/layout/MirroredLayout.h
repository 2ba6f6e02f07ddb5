#pragma once
#include "core/Engine.h"

namespace game {

/// Where one reads from right to left, the parts of its object stand on the other side.
class MirroredLayout : public Component {
  FIELDS(MirroredLayout, Component)
 public:
  void OnCreated() override;

 private:
  void Refresh();

  bool _isMirrored = false;
};

}  // namespace game
