#pragma once
#include "core/lifecycle/Singleton.h"
#include "levels/provider/LevelProvider.h"

namespace game {

/// Where the rest of the game finds the levels: one provider for each list of locations, one of them active.
class LevelsManager : public Singleton<LevelsManager>, public IAnalyticsGlobalExt, public IConditionController {
 public:
  // Of the active provider, whichever it is.
  Event<CommonLevel*> OnLevelCreated;
  Event<CommonLevel*> OnLevelDisposed;
  ChangeableValueObject<LevelProvider> ProviderListener;

  LevelProvider& Provider() const { return *_provider; }
  LevelProvider& MainProvider() const { return *_mainProvider; }
  template <class T>
  T* GetProvider() const {
    return dynamic_cast<T*>(_provider.Get());
  }
  template <class T = CommonLevel>
  T* GetCurrentLevel() const {
    return _provider ? _provider->GetCurrentLevel<T>() : nullptr;
  }

  /// Made when it is first asked for. Two lists with one key share their provider.
  LevelProvider& ProviderByConfig(CommonLocationsSettings& settings);
  /// The level of the one that was active ends.
  void SetupProvider(LevelProvider& provider);
  void SetupMainProvider() { SetupProvider(*_mainProvider); }
  LevelProviderSave& GetProviderSave(const std::string& key);

  void InvokeRefreshCondition() { OnConditionRefresh(); }

  void FillGlobalParameters(AnalyticsParameters& parameters) override;

  void Initialize() override;

 protected:
  void PostInitialize() override;
  void DestroyImpl() override;

 private:
  void TellLevelCreated(CommonLevel* level) { OnLevelCreated(level); }
  void TellLevelDisposed(CommonLevel* level) { OnLevelDisposed(level); }
  void InstanceOnOnExitSavingEvent();

  std::map<std::string, std::unique_ptr<LevelProvider>> _providers;
  Ref<LevelProvider> _mainProvider;
  Ref<LevelProvider> _provider;
  Listeners _heard;                                  // of the provider
  std::unique_ptr<LevelsSaveDataMain> _unsavedData;  // where nothing is saved, as in a gallery
};

}  // namespace game
