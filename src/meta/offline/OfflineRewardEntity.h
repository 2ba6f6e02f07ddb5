#pragma once
#include "core/events/Listeners.h"
#include "core/save/Saved.h"
#include "meta/offline/OfflineRewardConfig.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "ui/CanvasVisualInfos.h"

namespace game {

class OfflineRewardEntity;
class OfflineRewardPopup;

/// Earns something while the player is away.
struct IOfflineController {
  virtual ~IOfflineController() = default;
  virtual double OfflineIncomeInMinute() const = 0;
};

struct OfflineRewardScreenShowInfo : PopupShowInfo {
  Ref<OfflineRewardEntity> Entity;
  CommonRewardEntity RewardEntity;
  float MinutesOffline = 0;
  Ref<OfflineRewardPopup> Popup;  // set by itself
};

/// Measures how long the player was away, and offers what its owner earned meanwhile. What he does not take goes on
/// growing.
class OfflineRewardEntity : public Object {
 public:
  static constexpr const char* DebugTag = "======Offline ";
  enum class RewardState { None = 0, WaitShow = 1, Popup = 2 };

  OfflineRewardEntity(OfflineRewardConfig& config, IOfflineController& owner);

  Event<> OnStartShow;
  Event<> OnShowed;

  const OfflineRewardConfig& Config() const { return *_config; }
  const MinMaxFloat& MinutesRange() const { return _minutesRange; }
  void SetRangeMaxMultiplier(float multiplier);
  RewardState State() const { return _state; }

  void Initialize();
  void Dispose();

  bool CanShowPopup() const;
  bool TryShowRewardPopup(float delay);
  /// Ends when the reward was collected; at once when there is none.
  Task<> TryShowRewardPopupRoutine(float delay);
  // No popup comes while somebody holds a key.
  void LockPopupShow(int key);
  void UnlockPopupShow(int key, bool shouldTryShow);

 private:
  void GoOnline();
  void GoOffline();
  void ApplicationPaused(bool isPaused);
  void StartShowPopup(float delay);
  void FinishShowPopup();
  void PopupCollected();
  void PopupClosed();
  template <class... A>
  void Debug(fmt::format_string<A...> text, A&&... values) const {
    if (_config->IsDebugLog) log::Info(text, std::forward<A>(values)...);
  }

  DateTime& GoOfflineTime() { return _config->GetSaveData(*_saves).GoOfflineTime; }

  Saved<OfflineSaves> _saves;
  Ref<OfflineRewardConfig> _config;
  Ref<IOfflineController> _owner;
  MinMaxFloat _minutesRange;
  RewardState _state = RewardState::None;
  bool _isUncollected = false;
  float _minutesOffline = 0;
  std::vector<int> _blockKeys;
  std::optional<Signal> _collected;
  Task<> _showing;
  Ref<OfflineRewardPopup> _popup;
  Listeners _heard;
};

}  // namespace game
