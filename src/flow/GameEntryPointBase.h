#pragma once
#include "analytics/AnalyticsKeys.h"
#include "analytics/AnalyticsManager.h"
#include "core/lifecycle/SingletonBehaviour.h"
#include "core/loading/GameInitializeEntityBase.h"
#include "core/save/CustomPreferences.h"

namespace game {

/// Runs the start-up tasks of one scene and knows how far they are. Derived classes describe `_isLogAvailable` and
/// `_initializeSettings` among their fields.
template <class T>
class GameEntryPointBase : public SingletonBehaviour<T> {
 public:
  static constexpr const char* Tag = "GameLoading: ";
  static constexpr const char* FirstStartKey = "is_first_start";

  /// All tasks have finished; drops its listeners when raised.
  Event<> OnLoadedEvent;

  float LoadingWeight() const { return _loadingWeight; }
  static bool IsFirstStart() { return CustomPreferences::Bool.ReadValue(FirstStartKey, true); }
  static void SetFirstStart(bool isFirst) { CustomPreferences::Bool.WriteValue(FirstStartKey, isFirst); }

  void Initialize() override {
    _loadingData.clear();
    _loadingWeight = 0;
    for (const auto& settings : _initializeSettings)
      for (const auto& entity : settings->InitializeEntities) {
        _initializeEntities.push_back(entity);
        _loadingWeight += entity->Weight();
      }
  }

  void StartLoading(const Callback<GameInitializeEntityBase*>& finishCallback) {
    _finishInitializeEntityCallback = finishCallback;
    _awaitEntites = int(_initializeEntities.size());
    _startLoadingTime = Time::Real();
    for (const auto& entity : _initializeEntities) entity->Initialize();
    GameInitializeEntityBase::CheckOrder(_initializeEntities);
    for (const auto& entity : _initializeEntities) {
      entity->OnLoaded.Add(this, &GameEntryPointBase::EntityOnLoaded);
      entity->TryLoad();
    }
    if (_initializeEntities.empty()) FinishLoadEntities();
  }

  /// Whether a task of this kind is among those of the start, by a part of what names it in the log.
  template <class E>
  bool HasInitializeEntity(std::string_view key) const {
    return std::ranges::any_of(_initializeEntities, [&](GameInitializeEntityBase* entity) {
      return dynamic_cast<E*>(entity) && entity->LoadingInfo().find(key) != std::string::npos;
    });
  }

  void AddLoadingData(const std::string& text) { _loadingData += text + "\n"; }

 protected:
  virtual void FinishLoadEntities() { OnLoadedEvent.RaiseOnce(); }

  /// The number of the last finished task, for each entry point on its own.
  static inline int LoadStepIndex = 0;
  bool _isLogAvailable = true;
  std::vector<Ref<GameInitializeSettings>> _initializeSettings;
  double _loadingTimeOffset = 0;

 private:
  void EntityOnLoaded(GameInitializeEntityBase* entity) {
    _finishInitializeEntityCallback(entity);
    TryLog(*entity);
    if (--_awaitEntites > 0) return;
    if (_isLogAvailable)
      log::Info("{}Game Loaded. Time:{:.5f}\n{}", Tag, Time::Real() - _startLoadingTime + _loadingTimeOffset,
                _loadingData);
    FinishLoadEntities();
  }

  void TryLog(const GameInitializeEntityBase& entity) {
    if (_isLogAvailable) AddLoadingData(entity.ToString());
    ++LoadStepIndex;
    using Keys = AnalyticsKeys::Loading;
    AnalyticsManager::SendWhenActiveEvent(
        Keys::EventName,
        {{Keys::StepNameParam, fmt::format("{:02}_{}", LoadStepIndex, entity.AnalyticsName())},
         {Keys::FirstStartParam, IsFirstStart()}},
        AnalyticsType::CustomEvents, true);
  }

  std::vector<Ref<GameInitializeEntityBase>> _initializeEntities;
  int _awaitEntites = 0;
  double _startLoadingTime = 0;
  Callback<GameInitializeEntityBase*> _finishInitializeEntityCallback;
  std::string _loadingData;
  float _loadingWeight = 0;
};

}  // namespace game
