#pragma once
#include "core/events/Listeners.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
}

namespace game {

class Character;

/// The health of one character. What was just lost stays to be seen for a moment.
class CharacterHealthBarUi : public Component {
  FIELDS(CharacterHealthBarUi, Component, _currentHealthBar, _fallingHealthBar, _changeFillTime, _changeFillDelay)
 public:
  /// Whose it is; to be set before it is initialized.
  Ref<game::Character> Character;

  virtual void Initialize();
  virtual void Dispose();
  void ResetHealthBar();
  void RefreshHealth(float newValue, bool isAnimate, const Callback<>& callback = {});

 private:
  void OnHealthChanged(float health) { RefreshHealth(health, true); }

  Ref<Image> _currentHealthBar;
  Ref<Image> _fallingHealthBar;
  float _changeFillTime = 0.3f;  // real seconds, as is the delay before
  float _changeFillDelay = 0.3f;

  float _startHealth = 1;
  Tween _fillTween;
  Listeners _heard;
};

}  // namespace game
