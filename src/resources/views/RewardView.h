#pragma once
#include "core/events/Listeners.h"
#include "resources/views/RewardElementBase.h"
#include "resources/views/RewardUiExt.h"
#include "ui/ICanvasVisual.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class RectTransform;
}

namespace game {

class AudioSystemUnit;
class ComplexTransform;

/// When a view no longer looks as if there was something to take.
enum class CollectSwitchType : int32_t {
  None = 0,    // never
  Before = 1,  // when the reward begins to be handed over
  After = 2,   // when it has been
};
ENUM(CollectSwitchType, None, Before, After)

/// Shows one reward. Views come from the pool, out of the template that the reward's look names, and are bound to a
/// reward for as long as that is shown:
///
///   view.Initialize(entity, &popup);      view.AnimateShow();
///   view.Collect(ResourceChangeInfo::At("chest"));
///   view.Dispose();
///
/// Spawners do all this for whole lists.
class RewardView : public RewardElementBase {
  FIELDS(RewardView, RewardElementBase, _collectSwitcher, _collectSwitch, _sequence, _spawnSoundDelay, _valueRoundType,
         _spawnSound, _exts, _exts1, _exts2, _exts3, _complexRoot)
 public:
  Event<RewardView&> OnCollected;

  CommonRewardEntity* RewardEntity() const { return _rewardEntity; }
  /// None while no reward is bound.
  RewardSO* Reward() const { return _rewardEntity ? _rewardEntity->Reward() : nullptr; }
  const RewardUiInfo* UIInfo() const { return _uiInfo; }
  RectTransform& Root() const;
  /// Of the icon, where there is one.
  Transform& ImageTransform() const;
  engine::Sprite* Sprite() const;
  ComplexTransform* ComplexRoot() const { return _complexRoot; }
  DynamicShowHideUiElementsSequence& Sequence() { return _sequence; }
  game::ValueRoundType ValueRoundType() const { return _valueRoundType; }
  /// It has appeared.
  bool IsComplete() const { return _isComplete; }
  /// Of the collect that is under way.
  const ResourceChangeInfo& ChangeInfo() const { return _changeInfo; }
  /// The screen or popup that shows it.
  ICanvasVisual* VisualRoot() const { return _visualRoot; }
  const ExtController<RewardUiExt>& CurrentExts() const { return _currentExts; }

  /// Without a look it is the reward's usual one.
  virtual void Initialize(CommonRewardEntity& entity, ICanvasVisual* visualRoot, const RewardUiInfo* info = nullptr);
  virtual void Dispose();
  virtual void Refresh();
  /// Shows the reward as in another place. On a view without a reward it counts for the next one.
  void ApplyUiInfoTag(const std::string& infoTag);
  /// The current look for an empty tag.
  const RewardUiInfo* UIInfoByOverrideTag(const std::string& infoTag) const;

  void AnimateShow(float delay = 0, const Callback<>& showCallback = {});
  /// Skips the rest of the animation.
  void CompleteShow();
  void AnimateHide();

  /// Hands the reward over, unless the caller does that.
  void Collect(const ResourceChangeInfo& changeInfo, bool shouldCollectReward = true);
  /// Ends when all extensions are through with it.
  Task<> CollectAwait(ResourceChangeInfo changeInfo, bool shouldCollectReward = true);
  // Its three steps.
  void StartCollect(const ResourceChangeInfo& changeInfo);
  void ProcessCollect(bool shouldCollectReward);
  void FinishCollect();

  /// Icons fly from its picture to the counter.
  void TryPlayAnimation(const RewardAnimationInfo& animationInfo, const CurrencyAnimationSpawnInfo& spawnInfo);
  /// Ends when all of them have arrived.
  Task<> TryPlayAnimationTask(RewardAnimationInfo animationInfo, CurrencyAnimationSpawnInfo spawnInfo);

  template <class T>
  T* GetExt() {
    TryCreate();
    return _currentExts.GetExt<T>();
  }
  template <class T>
  bool TryGetExt(T*& ext) {
    return ext = GetExt<T>();
  }

 protected:
  virtual void CreateImpl() {}
  virtual void FinishInitialize() {}

 private:
  void TryCreate();
  void FinishShow();
  void PlaySpawnSound();

  ObjectsSwitcher _collectSwitcher;  // on while there is something to take
  CollectSwitchType _collectSwitch = CollectSwitchType::After;
  DynamicShowHideUiElementsSequence _sequence;
  float _spawnSoundDelay = 0;
  game::ValueRoundType _valueRoundType = game::ValueRoundType::None;
  Ref<AudioSystemUnit> _spawnSound;
  std::vector<std::unique_ptr<RewardUiExt>> _exts;
  std::vector<std::unique_ptr<RewardUiExt>> _exts1;
  std::vector<std::unique_ptr<RewardUiExt>> _exts2;
  std::vector<std::unique_ptr<RewardUiExt>> _exts3;
  Ref<ComplexTransform> _complexRoot;

  ExtController<RewardUiExt> _currentExts{this};
  bool _isCreated = false;
  glm::vec2 _baseSize{0};
  std::string _overrideInfoTag;

  Ref<CommonRewardEntity> _rewardEntity;
  Ref<ICanvasVisual> _visualRoot;
  Ref<const RewardUiInfo> _uiInfo;
  Callback<> _showCallback;
  bool _isComplete = false;
  ResourceChangeInfo _changeInfo;
  Task<> _spawnSoundRoutine;
  Listeners _heard;
};

/// Says how much of the reward there is in one piece, whatever the amount.
class RewardUIElement : public RewardView {
  FIELDS(RewardUIElement, RewardView, _coinsCountFormat)
 public:
  void Refresh() override;

 private:
  std::string _coinsCountFormat;
};

}  // namespace game
