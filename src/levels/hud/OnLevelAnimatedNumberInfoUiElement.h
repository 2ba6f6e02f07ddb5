#pragma once
#include "core/events/Listeners.h"
#include "ui/texts/AnimatedNumberInfoUiElement.h"

namespace game {

/// Goes with the level, wherever it is then.
class OnLevelAnimatedNumberInfoUiElement : public AnimatedNumberInfoUiElement {
  FIELDS(OnLevelAnimatedNumberInfoUiElement, AnimatedNumberInfoUiElement)
 public:
  void Dispose() override;

 protected:
  void InitializeImpl() override;

 private:
  Listeners _heard;
};

}  // namespace game
