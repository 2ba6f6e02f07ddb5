#pragma once
#include "screens/PopupBase.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
}  // namespace engine

namespace game {

/// Offers what was earned while the player was away: as it is, or more after a video.
class IdlePopUp : public PopupBase {
  FIELDS(IdlePopUp, PopupBase, _collectButton, _noThanksButtonCanvasGroup, _collectIncreaseButton, _incomeText,
         _currencySpawnPoint, _beforeShowTime, _showTime)
 public:
  // Listeners go with the popup's hide.
  Event<> CollectEvent;
  Event<> CollectIncreaseEvent;

  void SetPopUp(int income);
  /// Where the coins fly from.
  glm::vec3 CurrencySpawnPoint() const;

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  void Collect() { CollectEvent(); }
  void CollectIncreased() { CollectIncreaseEvent(); }
  Task<> ShowCollectButton();

  Ref<Button> _collectButton;
  Ref<CanvasGroup> _noThanksButtonCanvasGroup;
  Ref<Button> _collectIncreaseButton;
  Ref<Text> _incomeText;
  Ref<Transform> _currencySpawnPoint;
  float _beforeShowTime = 2;  // seconds
  float _showTime = 1;
  Task<> _showing;
};

}  // namespace game
