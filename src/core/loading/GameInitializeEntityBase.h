#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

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
  /// Names those of a run that could never begin: they wait for one another, or for one that nobody starts. To be
  /// called before any of them starts.
  static void CheckOrder(std::vector<Ref<GameInitializeEntityBase>> entities);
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

}  // namespace game
