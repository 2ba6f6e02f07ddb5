#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

namespace game {

/// Something that can be felt. Ids form a tree: what is switched off takes all below it along.
class HapticId : public Asset {
  FIELDS(HapticId, Asset, Id, Children)
 public:
  std::string Id;  // in saved data
  std::vector<Ref<HapticId>> Children;
};

struct SavableInfo {
  VALUE(SavableInfo, Id, IsDefaultEnabled, ShouldSave)
  Ref<HapticId> Id;
  bool IsDefaultEnabled = true;
  bool ShouldSave = false;  // the player's to switch
};

class HapticConfig : public Asset {
  FIELDS(HapticConfig, Asset, Main, IdInfos)
 public:
  /// The root of the tree, and what is meant where no id is named.
  Ref<HapticId> Main;
  std::vector<SavableInfo> IdInfos;
};

/// Switches an id for as long as something lasts.
class HapticEffectExtBase : public Object {
  FIELDS(HapticEffectExtBase, Object, HapticId, ValueKey)
 public:
  Ref<game::HapticId> HapticId;
  std::string ValueKey;
  virtual void Apply(bool flag) = 0;
  virtual void Reset(bool flag) = 0;
};

class OnOffHapticEffectExt : public HapticEffectExtBase {
  FIELDS(OnOffHapticEffectExt, HapticEffectExtBase, _isActive)
 public:
  void Apply(bool flag) override;
  void Reset(bool flag) override;

 private:
  bool _isActive = false;
};

class HapticEffectConfig : public Asset {
  FIELDS(HapticEffectConfig, Asset, Effects)
 public:
  std::vector<std::unique_ptr<HapticEffectExtBase>> Effects;
};

}  // namespace game
