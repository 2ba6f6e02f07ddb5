#include "modes/rewards/RewardChestUiController.h"

#include "analytics/AnalyticsKeys.h"
#include "core/pools/PoolUtils.h"
#include "core/time/DelayManager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "resources/views/RewardView.h"
#include "ui/animation/kinds/Move.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(RewardChestUiImpl)
REGISTER(DefaultRewardChestUiImpl)
REGISTER(SkinRewardChestUiImpl)
REGISTER(ChestRewardsImpl)
REGISTER(AnimatedChestRewardsImpl)
REGISTER(RewardChestUiExt)
REGISTER(RewardCountChestUiExt)
REGISTER(RewardChestUiController)

// ---- Its end

void DefaultRewardChestUiImpl::RewardsShowFinish() { Host()->Complete(); }

void SkinRewardChestUiImpl::InitializeImpl() {
  _continueSwitcher->SwitchActivity(false);
  _heard.Hear(_continueButton->onClick, Host(), &RewardChestUiController::Complete);
}
void SkinRewardChestUiImpl::RewardsShowFinish() { _continueSwitcher->SwitchActivity(true); }

// ---- What comes out of it

void AnimatedChestRewardsImpl::CreateImpl() { _rewardsLayout->SetEnabled(false); }

void AnimatedChestRewardsImpl::DisposeImpl() {
  for (const auto& view : std::exchange(_rewardsUi, {})) {
    if (!view) continue;
    view->Dispose();
    PoolUtils::ReturnObject(*view);
  }
}

void AnimatedChestRewardsImpl::ProcessOpen() {
  DisposeImpl();
  std::vector<CommonRewardEntity>& rewards = Host()->Rewards();
  _rewardsLeft = int(rewards.size());
  for (CommonRewardEntity& reward : rewards) {
    const RewardUiInfo& look = reward.UiInfo(_rewardTag);
    RewardView& view = PoolUtils::GetFromPool(*look.UIElement(), &_rewardsRoot->Owner());
    view.Initialize(reward, Host()->VisualRoot(), &look);
    _rewardsUi.emplace_back(&view);
  }
  // They keep the places that the layout gives them now.
  _rewardsLayout->SetEnabled(true);
  Layout::RebuildNow(*_rewardsRoot);
  _rewardsLayout->SetEnabled(false);
  Host()->Disappear();

  const glm::vec3 from(_rewardsRoot->Size().x / 2,
                       _showRewardsPoint->LocalPosition().y - _rewardsRoot->LocalPosition().y, 0);
  for (size_t i = 0; i < _rewardsUi.size(); ++i) {
    RewardView& view = *_rewardsUi[i];
    DynamicUiElementsSequence* show = view.Sequence().ShowAnimation();
    if (auto* move = show ? show->TryGetTween<MoveUiAnimationTween>() : nullptr) {
      move->MoveUiSettings().StartValue = from;
      move->MoveUiSettings().EndValue = view.Root().AnchoredPosition3D();
    }
    view.AnimateShow(_delayBetweenRewardsShow * float(i), {this, &AnimatedChestRewardsImpl::CountDown});
  }
  if (rewards.empty()) CountDown();
}

void AnimatedChestRewardsImpl::CountDown() {
  if (--_rewardsLeft <= 0) Host()->RewardsShown();
}

void AnimatedChestRewardsImpl::SkipShow() {
  for (const auto& view : std::vector(_rewardsUi))
    if (view && !view->IsComplete()) view->CompleteShow();
}

void RewardCountChestUiExt::SetCount(int count) {
  _zeroCountSwitcher->SwitchActivity(count == 0);
  _countText->SetText(_countFormat, ToText(count));
}

// ---- The chest

void RewardChestUiController::OnFieldsSet() {
  if (!_impl) throw std::invalid_argument("impl is missing; what follows when all is shown?");
}

void RewardChestUiController::OnCreated() {
  if (std::exchange(_isCreated, true)) return;
  _componentCaller.SetDefaultRoot(Owner());
  for (auto* animation : {&_chestAppearAnimation, &_chestOpenAnimation, &_showFinishAnimation}) animation->Create();
  for (const auto* list : {&_exts, &_extsOverride1, &_extsOverride2}) _currentExts.AddExts(*list);
  _impl->Create(*this);
  _rewardsImpl->Create(*this);
  _currentExts.Create();
}

void RewardChestUiController::Switch(SwitchableUiElementBase* control, bool isOn) const {
  if (control) control->SwitchActivity(isOn);
}

void RewardChestUiController::Initialize(std::vector<CommonRewardEntity>& rewards, bool canClose,
                                         ICanvasVisual& visualRoot) {
  OnCreated();
  _rewards = &rewards;
  _visualRoot = &visualRoot;
  _changeInfo = {visualRoot.Placement(), ChestPurpose, AnalyticsKeys::PurchaseType::Free};
  _state = RewardPopupChestState::None;
  _isOpened = false;
  _componentCaller.Show(&visualRoot);
  Switch(_skipRewardSwitcher, false);
  Switch(_openSwitcher, true);
  if (_skipRewardButton) _heard.Hear(_skipRewardButton->onClick, this, &RewardChestUiController::SkipClicked);
  if (_openButton) _heard.Hear(_openButton->onClick, this, &RewardChestUiController::Open);
  if (_closeButton) _heard.Hear(_closeButton->onClick, this, &RewardChestUiController::CloseClicked);
  _impl->Initialize();
  Switch(_canCloseSwitcher, canClose);
  _rewardsImpl->Initialize();
  _currentExts.Initialize();
  _showFinishAnimation.ForceHide();
  _chestOpenAnimation.ForceHide();
  _chestAppearAnimation.Show({this, &RewardChestUiController::AppearFinished});
}

void RewardChestUiController::AppearFinished() {
  if (!_openButton && !_isOpened) Open();
}

void RewardChestUiController::Open() {
  if (std::exchange(_isOpened, true)) return;
  _chestAppearAnimation.ForceShow();
  _chestOpenAnimation.ShowSilent();
  _state = RewardPopupChestState::OpeningChest;
  if (_animator) _animator->SetTrigger(OpenAnimationName);
  _openTimer =
      DelayManager::Instance().ExecuteInTime(_openChestDuration, {this, &RewardChestUiController::ProcessOpen});
  Switch(_openSwitcher, false);
  Switch(_canCloseSwitcher, false);
  Switch(_skipRewardSwitcher, true);
  OnStartOpening();
}

void RewardChestUiController::ProcessOpen() {
  _state = RewardPopupChestState::ShowRewards;
  for (RewardChestUiExt* ext : _currentExts.Exts()) ext->ProcessOpen();
  _rewardsImpl->ProcessOpen();
}

void RewardChestUiController::Disappear() {
  if (_animator) _animator->SetTrigger(DisappearAnimationName);
  _showFinishAnimation.ShowSilent();
  Switch(_skipRewardSwitcher, true);
}

void RewardChestUiController::RewardsShown() {
  Switch(_skipRewardSwitcher, false);
  _impl->RewardsShowFinish();
  Switch(_canCloseSwitcher, true);
}

void RewardChestUiController::SkipClicked() {
  Switch(_skipRewardSwitcher, false);
  Skip();
}
void RewardChestUiController::Skip() {
  if (_state == RewardPopupChestState::ShowRewards) return _rewardsImpl->SkipShow();
  if (_state != RewardPopupChestState::OpeningChest) return;
  DelayManager::StopExecuter(_openTimer);
  ProcessOpen();
}

void RewardChestUiController::CloseClicked() {
  if (_isOpened) return Complete();  // the end of the flight closes it
  OnCloseEvent();
}

void RewardChestUiController::Complete() {
  if (_state >= RewardPopupChestState::Collecting || !_rewards) return;
  _state = RewardPopupChestState::Collecting;
  Collect();
}

// The player has them already: this is only their flight.
Task<> RewardChestUiController::Collect() {
  std::vector<Task<>> flights;
  for (const auto& view : std::vector(_rewardsImpl->RewardsUi())) {
    if (!view) continue;
    if (_shouldAwaitCollect)
      flights.push_back(view->CollectAwait(_changeInfo, false));
    else
      view->Collect(_changeInfo, false);
  }
  for (const Task<>& flight : flights) co_await flight;
  _state = RewardPopupChestState::Collected;
  OnFinishCollect();
}

void RewardChestUiController::Dispose() {
  _heard.End();
  for (auto* animation : {&_chestAppearAnimation, &_chestOpenAnimation, &_showFinishAnimation}) animation->Close();
  _componentCaller.Hide();
  _impl->Dispose();
  _rewardsImpl->Dispose();
  _currentExts.Dispose();
  DelayManager::StopExecuter(_openTimer);
  _state = RewardPopupChestState::None;
  _rewards = nullptr;
}

}  // namespace game
