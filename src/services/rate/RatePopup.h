#pragma once
#include "engine/tween/Tween.h"
#include "screens/PopupBase.h"
#include "services/rate/RateStarUiElement.h"

namespace engine {
class CanvasGroup;
}

namespace game {

class RatePopup;

struct RatePopupShowInfo : PopupShowInfo {
  std::string ShowReason;
};

/// Lets the prompt react to the number of stars.
class RatePopupExt : public Object {
  FIELDS(RatePopupExt, Object)
 public:
  /// Counted from 0; -1 before there is one.
  virtual void ApplyRateSelect(int /*index*/) {}
  void Initialize(RatePopup& popup) {
    Popup = &popup;
    InitializeImpl();
    ApplyRateSelect(-1);  // the popup may still look as it was left
  }
  void Dispose() {
    DisposeImpl();
    Popup = nullptr;
  }

 protected:
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  Ref<RatePopup> Popup;
};

/// One to five stars, and a way to the store for those who give enough.
class RatePopup : public PopupBase {
  FIELDS(RatePopup, PopupBase, _starTemplate, _starRoot, _starsCount, _startSelectedStar, _minStarsCountToCompleteRate,
         _timeToShowNotRated, _rateButton, _notRateButton, _notRatedCanvasGroup, _rateSwitcher, _starClickAnimation,
         _exts)
 public:
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  void CloseButtonClicked() override;

 private:
  void SelectStar(int index);
  void OnStarClicked(RateStarUiElement& star);
  void SetRated(bool isRated);
  void Rate();
  void ShowNotRated();

  Ref<RateStarUiElement> _starTemplate;
  Ref<SceneObject> _starRoot;
  int32_t _starsCount = 5;
  int32_t _startSelectedStar = 0;  // counted from 1; none
  int32_t _minStarsCountToCompleteRate = 5;
  float _timeToShowNotRated = 0.3f;
  Ref<Button> _rateButton;
  Ref<Button> _notRateButton;
  Ref<CanvasGroup> _notRatedCanvasGroup;  // says that a star must be chosen first
  ObjectsSwitcher _rateSwitcher;
  DynamicShowHideUiElementsSequence _starClickAnimation;
  std::vector<std::unique_ptr<RatePopupExt>> _exts;

  std::string _showReason;
  std::vector<Ref<RateStarUiElement>> _stars;
  int _selected = 0;
  Tween _notRatedFade;
};

}  // namespace game
