#pragma once
#include "core/Engine.h"

namespace engine {
class Button;
}

namespace game {

/// On the root of a dialog that isn't the game's own, such as an advert or a payment: the back key belongs to it, and
/// the game below hears nothing of it.
class SystemDialog : public Component {
  FIELDS(SystemDialog, Component, _back)
 public:
  static constexpr int kOrder = -2000;  // before the game looks at the key

  void OnFrame() override;

 private:
  Ref<Button> _back;  // pressed by the key while it is there
};

}  // namespace game
