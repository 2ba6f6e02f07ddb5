/*
 * Runs the star prompt from its opening to the answer. Create makes the stars once; ShowImpl
 * connects and resets them at each show, and HideImpl undoes this. Each choice of a star goes
 * through SelectStar, which keeps the index and passes it to the stars and extensions. Rate turns
 * that index into a mark for RateManager.
 */
#include "services/rate/RatePopup.h"

#include "analytics/AnalyticsKeys.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "services/rate/RateManager.h"

namespace game {

REGISTER(RatePopupExt)
REGISTER(RatePopup)

void RatePopup::Create() {
  PopupBase::Create();
  _starClickAnimation.Create();
  for (int i = 0; i < _starsCount; ++i) _stars.emplace_back(&Instantiate(*_starTemplate, _starRoot));
}

void RatePopup::ShowImpl() {
  PopupBase::ShowImpl();
  const auto* info = dynamic_cast<RatePopupShowInfo*>(ShowData().get());
  _showReason = info ? info->ShowReason : "";
  _shown.Hear(_rateButton->onClick, this, &RatePopup::Rate);
  _shown.Hear(_notRateButton->onClick, this, &RatePopup::ShowNotRated);
  for (const auto& star : _stars) {
    star->Initialize(*this);
    star->OnStarClicked.Add(this, &RatePopup::OnStarClicked);
  }
  SetRated(false);
  _starClickAnimation.ForceShow();  // as after a click, not as before the first one
  _notRatedCanvasGroup->SetAlpha(0);
  // Counted when shown, not when answered, so a prompt closed without an answer starts the pause,
  // too.
  RateManager::Instance().RememberShow();
  for (const auto& ext : _exts) ext->Initialize(*this);
  // Must follow the extensions' Initialize, which sends them -1 and would undo the choice. The
  // setting counts from 1: 3 selects index 2, and 7 with five stars selects index 4.
  if (_startSelectedStar > 0) SelectStar(std::min(_startSelectedStar, _starsCount) - 1);
}

void RatePopup::HideImpl() {
  PopupBase::HideImpl();
  for (const auto& ext : _exts) ext->Dispose();
  for (const auto& star : _stars) star->Dispose();
  _notRatedFade.Kill();
  _starClickAnimation.Close();
}

void RatePopup::SetRated(bool isRated) { _rateSwitcher.SwitchActivity(isRated); }

void RatePopup::SelectStar(int index) {
  SetRated(true);
  _selected = index;
  // All stars up to the chosen one are full: index 2 fills the first three.
  for (int i = 0; i < int(_stars.size()); ++i) _stars[size_t(i)]->SwitchState(i <= index);
  for (const auto& ext : _exts) ext->ApplyRateSelect(index);
}

void RatePopup::OnStarClicked(RateStarUiElement& star) {
  SelectStar(int(std::find(_stars.begin(), _stars.end(), &star) - _stars.begin()));
  _starClickAnimation.Show();
}

void RatePopup::Rate() {
  RateManager& manager = RateManager::Instance();
  const int mark = _selected + 1;
  manager.InvokeRateEvent(mark, _showReason);
  // With the default of 5, index 3 is mark 4 and is only remembered, while index 4 is mark 5 and
  // opens the store.
  if (mark < _minStarsCountToCompleteRate)
    manager.RememberRate();
  else
    manager.TryRateApp(true);
  ClosePopup();
}

void RatePopup::ShowNotRated() {
  // Further clicks don't start the fade anew while there is one.
  if (_notRatedFade) return;
  _notRatedFade =
      Tween::To(_notRatedCanvasGroup.Get(), &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, _timeToShowNotRated);
}

void RatePopup::CloseButtonClicked() {
  // The game isn't marked as rated here, so the prompt may come again after the pause.
  RateManager::Instance().InvokeRateEvent(AnalyticsKeys::RateUs::CloseMark, _showReason);
}

}  // namespace game
