#pragma once
#include "analytics/AnalyticsParameters.h"
#include "analytics/ResourceChangeInfo.h"
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "skins/ISkinReward.h"
#include "skins/SkinExtendData.h"

namespace game {

enum class SkinState : int32_t {
  Locked = 0,
  Unlocked = 1,  // the player has it
  Used = 2,      // and wears it
};
ENUM(SkinState, Locked, Unlocked, Used)

/// Adds to every copy of a skin a way to get it.
class SkinEntityExt : public HostExt<SkinRewardEntity> {
 protected:
  SkinRewardEntity& Skin() const { return *Host(); }
};

/// One copy of a skin that the player has, or the skin itself while he has none. Made and kept by the skin's handler,
/// which alone changes its state.
class SkinRewardEntity : public Object {
 public:
  SkinRewardEntity(ISkinReward& reward, SkinExtendData& saveData, ISkinHandler& handler);

  Event<> OnEntityRefreshed;
  ChangeableValue<SkinState> CurrentSkinState{SkinState::Locked};

  ISkinReward& Reward() const { return *_reward; }
  ISkinHandler& Handler() const { return *_handler; }
  SkinExtendData& SaveData() const { return *_saveData; }
  ExtController<SkinEntityExt>& Exts() { return _exts; }
  std::string Id() const { return _reward->Id(); }
  bool IsNewSkin() const { return _saveData->IsNewSkin.Value(); }
  bool IsUsed() const { return CurrentSkinState.Value() == SkinState::Used; }
  int Index() const { return _saveData->Index; }
  void SetIndex(int index) { _saveData->Index = index; }

  void Initialize();
  void Dispose();
  void InvokeRefresh() { OnEntityRefreshed(); }

  void Collect(const ResourceChangeInfo& changeInfo);
  void UnCollect(const ResourceChangeInfo& changeInfo);
  /// Puts it on.
  void Use();
  void SetNew(bool isNew);
  void FillAnalytics(AnalyticsParameters& parameters) const;

 private:
  void StateChanged(SkinState) { InvokeRefresh(); }

  Ref<ISkinReward> _reward;
  Ref<SkinExtendData> _saveData;
  Ref<ISkinHandler> _handler;
  std::vector<std::unique_ptr<SkinEntityExt>> _ownExts;
  ExtController<SkinEntityExt> _exts{this};
  Listeners _heard;
};

}  // namespace game
