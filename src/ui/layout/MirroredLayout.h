#pragma once
#include "core/Engine.h"

namespace game {

/// Where one reads from right to left, the parts of its object stand on the other side.
class MirroredLayout : public Component {
  FIELDS(MirroredLayout, Component, _arrows)
 public:
  void OnCreated() override;

 private:
  void Refresh();

  std::vector<Ref<Transform>> _arrows;  // pictures that point to a side
  bool _isMirrored = false;
};

}  // namespace game
