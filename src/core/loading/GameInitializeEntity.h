#pragma once
#include "core/config/AssetLink.h"
#include "core/lifecycle/RestartEvent.h"
#include "engine/assets/Assets.h"

namespace game {

/// One task of the start: an asset, so that it is configuration which tasks there are and what waits for what. All
/// start together; each waits only for those that it depends on.
class GameInitializeEntityBase : public Asset {
  FIELDS(GameInitializeEntityBase, Asset, _weight, _name, _analyticsName, _awaitEntities)
 public:
  /// Drops its listeners when raised.
  Event<GameInitializeEntityBase*> OnLoaded;

  /// Its share of the loading progress.
  float Weight() const { return _weight; }
  const std::string& EntityName() const { return _name; }
  const std::string& AnalyticsName() const { return _analyticsName; }
  float LoadingTime() const { return _loadingTime; }
  /// Names it in the log.
  virtual std::string LoadingInfo() const { return _name; }
  /// "Save.	Weight:2. Time: 0.25000"
  std::string ToString() const;

  /// A new run: to be called on all before any of them starts.
  void Initialize() { _entityTask = Signal(); }
  /// Returns at its first wait.
  Task<> TryLoad();

 protected:
  /// Does its work, then calls `FinishLoading`. One that never does holds back the start.
  virtual Task<> Load();
  void FinishLoading();

 private:
  float _weight = 1;
  std::string _name;
  std::string _analyticsName;
  std::vector<Ref<GameInitializeEntityBase>> _awaitEntities;

  double _startLoadingTime = 0;
  float _loadingTime = 0;
  Signal _entityTask;
};

class GameInitializeSettings : public Asset {
  FIELDS(GameInitializeSettings, Asset, InitializeEntities)
 public:
  std::vector<Ref<GameInitializeEntityBase>> InitializeEntities;
};

/// Only waits.
class DummyGameInitializeEntity : public GameInitializeEntityBase {
  FIELDS(DummyGameInitializeEntity, GameInitializeEntityBase, _dummyDelay)
 protected:
  Task<> Load() override;

 private:
  int _dummyDelay = -1;  // in milliseconds
};

/// Where the managers of a template are: nowhere, on its root, or anywhere in it.
enum class InitializeEntitySearchType : int32_t { None = 0, Root = 1, Child = 2 };
ENUM(InitializeEntitySearchType, None, Root, Child)

/// Something that a template brings and that takes its time.
struct ILoadableInitializeEntity {
  virtual ~ILoadableInitializeEntity() = default;
  virtual Task<> LoadInitEntity() = 0;
};

/// Makes a copy of a template and the managers in it the game's own.
class TemplateGameInitializeEntityBase : public GameInitializeEntityBase {
  FIELDS(TemplateGameInitializeEntityBase, GameInitializeEntityBase, _initializeEntitySearchType)
 protected:
  Task<> LoadTemplate(Ref<SceneObject> original);

 private:
  InitializeEntitySearchType _initializeEntitySearchType = InitializeEntitySearchType::Root;
};

class TemplateGameInitializeEntity : public TemplateGameInitializeEntityBase {
  FIELDS(TemplateGameInitializeEntity, TemplateGameInitializeEntityBase, _template)
 public:
  std::string LoadingInfo() const override { return _template ? _template->Name() : ""; }

 protected:
  Task<> Load() override;

 private:
  Ref<SceneObject> _template;
};

class AssetGameInitializeEntity : public TemplateGameInitializeEntityBase {
  FIELDS(AssetGameInitializeEntity, TemplateGameInitializeEntityBase, _asset)
 public:
  std::string LoadingInfo() const override { return _asset.Name(); }

 protected:
  Task<> Load() override;

 private:
  ResourceAssetLink _asset;
};

}  // namespace game
