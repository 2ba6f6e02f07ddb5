#include "levels/hud/CharacterHealthBarUi.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "engine/ui/graphics/Image.h"

namespace game {

REGISTER(CharacterHealthBarUi)

void CharacterHealthBarUi::Initialize() {
  if (!Character) return;
  CharacterHealthComponent& health = *Character->HealthComponent();
  _heard.Hear(health.OnHealthChanged, this, &CharacterHealthBarUi::OnHealthChanged);
  _startHealth = health.CurrentStartHealth();
  RefreshHealth(health.CurrentHealth(), false);
}

void CharacterHealthBarUi::Dispose() {
  _heard.End();
  Character = nullptr;
  _fillTween.Kill();
}

void CharacterHealthBarUi::ResetHealthBar() { _currentHealthBar->SetFillAmount(1); }

void CharacterHealthBarUi::RefreshHealth(float newValue, bool isAnimate, const Callback<>& callback) {
  _fillTween.Kill();
  const float fill = newValue / _startHealth;
  const bool isHealed = fill > _currentHealthBar->FillAmount();
  Image& following = isHealed ? *_currentHealthBar : *_fallingHealthBar;
  (isHealed ? _fallingHealthBar : _currentHealthBar)->SetFillAmount(fill);
  if (!isAnimate) {
    following.SetFillAmount(fill);
    return callback();
  }
  _fillTween = Tween::To(&following, &Image::FillAmount, &Image::SetFillAmount, fill, double(_changeFillTime))
                   .Delay(double(_changeFillDelay))
                   .Unscaled()
                   .OnComplete(callback);
}

}  // namespace game
