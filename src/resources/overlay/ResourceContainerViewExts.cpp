/*
 * Gives a resource widget optional behaviours, from spawning counters to switching itself on and
 * bouncing. Extensions reach the counters through IRewardsUiContainerView, so a spawning extension
 * must be initialized before those that read its counters. MinCountSwitcherResContainerView
 * publishes IsActive, and EnabledMinSwitchResourceContainerViewExt turns it into the activity of
 * the parent widget's counters.
 */
#include "resources/overlay/ResourceContainerViewExts.h"

#include "core/scene/ComplexTransform.h"
#include "resources/counters/CollectAnimateRewardViewExt.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "ui/animation/DynamicUiElementsSequence.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(CallerResourceContainerViewExt)
REGISTER(CreateResourceContainerViewExt)
REGISTER(LinkRewardsContainerVewExt)
REGISTER(ParentContainerViewExt)
REGISTER(MinCountSwitcherResContainerView)
REGISTER(EnabledMinSwitchResourceContainerViewExt)
REGISTER(RegisterRewardsAnimationContainerViewExt)

namespace {

// A widget without an extension that supplies counters yields an empty list, so callers simply
// loop over nothing.
std::vector<RewardView*> CountersOf(ResourceContainerView& container) {
  const auto* counters = container.Exts().GetExt<IRewardsUiContainerView>();
  return counters ? counters->RewardsUi() : std::vector<RewardView*>();
}

}  // namespace

void CallerResourceContainerViewExt::InitializeImpl() {
  _caller.SetDefaultRoot(ContainerView().Owner());
  _caller.Show(ContainerView().VisualRoot());
}
void CallerResourceContainerViewExt::DisposeImpl() { _caller.Hide(); }

void CreateResourceContainerViewExt::InitializeImpl() {
  _spawner->Spawn(ContainerView().RewardsEntities(), ContainerView().VisualRoot());
}
void CreateResourceContainerViewExt::DisposeImpl() { _spawner->DeSpawn(); }

void MinCountSwitcherResContainerView::InitializeImpl() {
  for (RewardView* view : CountersOf(ContainerView())) {
    auto* info = view->Reward() ? view->Reward()->UiInfo().GetExt<ConditionRewardUiInfo>() : nullptr;
    // Counters without a reward or without conditions are left out and never count towards
    // _minCount.
    if (!info) continue;
    _conditionsExts.emplace_back(info);
    CommonConditionsUtils::AddListener(info->Conditions,
                                       _heard.Listener(this, &MinCountSwitcherResContainerView::Recount));
  }
  // Sets the state at once instead of waiting for a condition to change.
  Recount();
}

void MinCountSwitcherResContainerView::Recount() {
  const auto count = std::count_if(_conditionsExts.begin(), _conditionsExts.end(), [](const auto& info) {
    return CommonConditionsUtils::IsConditionsSuccess(info->Conditions);
  });
  // With _minCount 2, one fulfilled entry keeps the widget off and two turn it on. With 0 it is on
  // even without counters.
  const bool isActive = count >= _minCount;
  if (_switchable) _switchable->SwitchActivity(isActive);
  // Set even when there is no switchable, since other extensions listen to this value.
  IsActive.SetValue(isActive);
}

void MinCountSwitcherResContainerView::DisposeImpl() {
  _conditionsExts.clear();
  IsActive.RemoveValue();
}

void EnabledMinSwitchResourceContainerViewExt::InitializeImpl() {
  auto& exts = ContainerView().Exts();
  _minExt = exts.GetExt<MinCountSwitcherResContainerView>();
  const auto* parent = exts.GetExt<ParentContainerViewExt>();
  // Without the switcher or a parent widget nothing is collected, so refresh and disposal have
  // nothing to do.
  if (!_minExt || !parent || !parent->ParentContainer) return;
  // Picks the parent's counters whose reward this widget shows too. ComplexRoot is checked here
  // because RefreshParent and DisposeImpl use it unchecked.
  for (RewardView* view : CountersOf(*parent->ParentContainer))
    if (view->ComplexRoot() && ContainerView().Shows(view->Reward())) _replaced.emplace_back(view);
  _heard.Hear(_minExt->IsActive.OnValueChangedEvent, this, &EnabledMinSwitchResourceContainerViewExt::RefreshParent);
  // IsActive may have been set before the listener was attached, so its present value is applied
  // by hand.
  RefreshParent();
}

void EnabledMinSwitchResourceContainerViewExt::RefreshParent() {
  // The value is inverted: an active widget sets false for the parent's counter. It is stored
  // under _key, which DisposeImpl uses to withdraw it. Views that are gone by now are skipped.
  for (const auto& view : _replaced)
    if (view) view->ComplexRoot()->Activity().SetValue(_key, !_minExt->IsActive.Value());
}

void EnabledMinSwitchResourceContainerViewExt::DisposeImpl() {
  _minExt = nullptr;
  // The list is emptied before the values are withdrawn, so a refresh in the meantime would find
  // no views and never touch the cleared _minExt.
  for (const auto& view : std::exchange(_replaced, {}))
    if (view) view->ComplexRoot()->Activity().RemoveValue(_key);
}

void RegisterRewardsAnimationContainerViewExt::CreateImpl() { _interactAnimation->Create(); }

void RegisterRewardsAnimationContainerViewExt::InitializeImpl() {
  // Only counters that carry CollectAnimateRewardViewExt can trigger the bounce; the others are
  // passed over.
  for (RewardView* view : CountersOf(ContainerView()))
    if (auto* counter = view->GetExt<CollectAnimateRewardViewExt>())
      _heard.Hear(counter->OnInteracted, this, &RegisterRewardsAnimationContainerViewExt::Bounce);
  // Puts the sequence at its start state, so that a new binding does not begin with the pose left
  // by an earlier one.
  _interactAnimation->ForceSetTargetValue(AnimationTargetValueType::Start);
}

void RegisterRewardsAnimationContainerViewExt::Bounce() {
  // A call that TryPlay refuses is dropped, not played later.
  if (MulticallLockerUtils::TryPlay(_interactMultiCall)) _interactAnimation->AnimateShow();
}

void RegisterRewardsAnimationContainerViewExt::DisposeImpl() { _interactAnimation->Close(); }

}  // namespace game
