#pragma once
#include "core/config/ResourceAssetLink.h"

namespace game {

class CommonLevel;
class CommonLocationsSettings;
class LevelProvider;
class MarketingManager;
struct CommonCreateLevelInfo;

/// Decides which tools the panel has.
class MarketingBuilder : public Component {
  FIELDS(MarketingBuilder, Component)
 public:
  static constexpr const char* DebugCollectPlacement = "debug";
  static constexpr const char* MarketingKey = "marketing";

  Event<> OnDebugLevelSelected;
  Event<> OnDebugLevelCreated;

  MarketingManager& Manager() const { return *_manager; }
  void Initialize(MarketingManager& manager);
  /// The player counts as somebody who has come that far.
  Task<> CreateDebugLevel(std::shared_ptr<CommonCreateLevelInfo> createInfo, Ref<CommonLocationsSettings> config);

 protected:
  virtual void PreInitializeImpl() {}
  virtual void InitializeImpl() {}
  virtual void InstanceOnOnLevelCreated(CommonLevel* /*level*/) {}
  virtual void InstanceOnOnLevelDisposed(CommonLevel* /*level*/) {}
  virtual Task<> CreateDebugLevelImpl(std::shared_ptr<CommonCreateLevelInfo> createInfo, Ref<LevelProvider> provider);

 private:
  Task<> ShowDebugLevel(std::shared_ptr<CommonCreateLevelInfo> createInfo, Ref<CommonLocationsSettings> config);

  Ref<MarketingManager> _manager;
};

/// The game's own tools.
class LocalMarketingBuilder : public MarketingBuilder {
  FIELDS(LocalMarketingBuilder, MarketingBuilder, _events)
 protected:
  void InitializeImpl() override;
  Task<> CreateDebugLevelImpl(std::shared_ptr<CommonCreateLevelInfo> createInfo, Ref<LevelProvider> provider) override;

 private:
  /// What the stand-ins of outside services can be asked for.
  void AddServices();
  ResourceAssetLink _events;
};

}  // namespace game
