#include "resources/views/RewardView.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "core/scene/BehaviourUtils.h"
#include "core/scene/ComplexTransform.h"
#include "core/time/DelayManager.h"
#include "engine/text/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/Layout.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(RewardUiExt)
REGISTER(RewardView)
REGISTER(RewardUIElement)

RectTransform& RewardView::Root() const { return OwnRect(*this); }
Transform& RewardView::ImageTransform() const { return RewardImage() ? RewardImage()->GetTransform() : Root(); }
engine::Sprite* RewardView::Sprite() const { return RewardImage() ? RewardImage()->Sprite() : nullptr; }

void RewardView::TryCreate() {
  if (std::exchange(_isCreated, true)) return;
  _baseSize = Root().SizeDelta();
  _sequence.Create();
  _sequence.ForceShow();
  for (const auto* exts : {&_exts, &_exts1, &_exts2, &_exts3}) _currentExts.AddExts(*exts);
  _currentExts.Create();
  CreateImpl();
}

void RewardView::Initialize(CommonRewardEntity& entity, ICanvasVisual* visualRoot, const RewardUiInfo* info) {
  TryCreate();
  if (_currentExts.IsInitialized()) Dispose();
  _rewardEntity = &entity;
  _visualRoot = visualRoot;
  _uiInfo = info && _overrideInfoTag.empty() ? info : &entity.UiInfo(_overrideInfoTag);
  _heard.Hear(entity.OnValueChanged, this, &RewardView::Refresh);
  Refresh();
  _collectSwitcher.SwitchActivity(true);
  _isComplete = false;
  _sequence.ForceShow();  // the last reward may have left in the middle of an animation
  for (RewardUiExt* ext : _currentExts.Exts()) ext->PreInitialize();
  if (_spawnSound)
    _spawnSoundRoutine =
        DelayManager::Instance().ExecuteInTime(_spawnSoundDelay, Callback<>(this, &RewardView::PlaySpawnSound));
  _currentExts.Initialize();
  FinishInitialize();
}

void RewardView::PlaySpawnSound() { AudioUtils::Play(_spawnSound); }

void RewardView::Dispose() {
  _currentExts.Dispose();
  _spawnSoundRoutine.Stop();
  _sequence.Close();
  _heard.End();
  _rewardEntity = nullptr;
  _overrideInfoTag.clear();
  _visualRoot = nullptr;
  _showCallback = {};
  _uiInfo = nullptr;
}

void RewardView::Refresh() {
  TryCreate();
  if (!_rewardEntity || !_uiInfo) return;
  ShowReward(*_rewardEntity, *_uiInfo, _valueRoundType);
  Root().SetSizeDelta(_uiInfo->Has(RewardUiInfoSelection::Size) ? _uiInfo->Size() : _baseSize);
  for (RewardUiExt* ext : _currentExts.Exts()) ext->Refresh();
  Layout::MarkForRebuild(Root());
}

void RewardView::ApplyUiInfoTag(const std::string& infoTag) {
  TryCreate();
  _overrideInfoTag = infoTag;
  if (!_rewardEntity) return;
  _uiInfo = &_rewardEntity->UiInfo(infoTag);
  Refresh();
}

const RewardUiInfo* RewardView::UIInfoByOverrideTag(const std::string& infoTag) const {
  return infoTag.empty() || !_rewardEntity ? _uiInfo.Get() : &_rewardEntity->UiInfo(infoTag);
}

void RewardView::AnimateShow(float delay, const Callback<>& showCallback) {
  TryCreate();
  _showCallback = showCallback;
  if (!_sequence.IsValid()) return FinishShow();
  _sequence.ShowAnimation()->SequenceInfo().CommonDelay = delay;
  _sequence.Show({this, &RewardView::FinishShow});
}

void RewardView::CompleteShow() {
  TryCreate();
  _sequence.ForceShow();
  FinishShow();
}

void RewardView::FinishShow() {
  for (RewardUiExt* ext : _currentExts.Exts()) ext->FinishShow();
  std::exchange(_showCallback, {})();
  _isComplete = true;
}

void RewardView::AnimateHide() {
  TryCreate();
  _sequence.Hide();
}

void RewardView::Collect(const ResourceChangeInfo& changeInfo, bool shouldCollectReward) {
  TryCreate();
  StartCollect(changeInfo);
  for (RewardUiExt* ext : _currentExts.Exts()) ext->Collect();
  ProcessCollect(shouldCollectReward);
  FinishCollect();
}

Task<> RewardView::CollectAwait(ResourceChangeInfo changeInfo, bool shouldCollectReward) {
  TryCreate();
  StartCollect(changeInfo);
  const Ref<CommonRewardEntity> entity = _rewardEntity;
  std::vector<Task<>> collects;
  for (RewardUiExt* ext : _currentExts.Exts()) collects.push_back(ext->Collect());
  ProcessCollect(shouldCollectReward);
  for (const Task<>& one : collects) co_await one;
  // While it flew, the view may have gone on to another one, or be free with its reward gone.
  if (entity && _rewardEntity == entity) FinishCollect();
}

void RewardView::StartCollect(const ResourceChangeInfo& changeInfo) {
  if (_collectSwitch == CollectSwitchType::Before) _collectSwitcher.SwitchActivity(false);
  _changeInfo = changeInfo;
}
void RewardView::ProcessCollect(bool shouldCollectReward) {
  if (shouldCollectReward && _rewardEntity) _rewardEntity->Collect(_changeInfo);
}
void RewardView::FinishCollect() {
  if (_collectSwitch == CollectSwitchType::After) _collectSwitcher.SwitchActivity(false);
  _changeInfo = {};
  OnCollected(*this);
}

void RewardView::TryPlayAnimation(const RewardAnimationInfo& animationInfo,
                                  const CurrencyAnimationSpawnInfo& spawnInfo) {
  TryCreate();
  if (!_rewardEntity) return;
  CurrencyAnimationSpawnInfo info = spawnInfo;
  const glm::vec3 position = ImageTransform().Position();
  const bool isAnchored = info.IsAnchoredPosition && info.SpawnType != CurrencyAnimationSpawnType::Default;
  info.SetPosition(isAnchored ? glm::vec3(BehaviourUtils::GetScreenPosition(position), 0) : position);
  _rewardEntity->TryPlayAnimation(animationInfo, info);
}

Task<> RewardView::TryPlayAnimationTask(RewardAnimationInfo animationInfo, CurrencyAnimationSpawnInfo spawnInfo) {
  const Signal finished;
  spawnInfo.AnimationCallback.Add(Callback<>(this, [finished] { finished.Set(); }));
  TryPlayAnimation(animationInfo, spawnInfo);
  co_await finished;
}

void RewardUIElement::Refresh() {
  if (RewardText() && Reward()) RewardText()->SetText(_coinsCountFormat, Reward()->ValueText());
}

}  // namespace game
