#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/Saved.h"
#include "core/values/BoolValuesList.h"
#include "core/values/IStateController.h"
#include "feedback/HapticConfig.h"
#include "standins/HapticPlugin.h"

namespace game {

class HapticManagerSaveData : public CorvanelSaveData {
  FIELDS(HapticManagerSaveData, CorvanelSaveData, IsKeyEnabled, IsEnabled)
 public:
  std::map<std::string, bool> IsKeyEnabled;
  bool IsEnabled = true;  // the one switch of version 0

  int32_t CurrentVersion() const override { return 1; }
  void SaveMigrate() override;
};

/// Whether one id may be felt: all who have a say must agree, its parent among them.
class HapticContainer : public Object, public IStateController<bool> {
 public:
  explicit HapticContainer(HapticId& id) : _id(&id) {}
  HapticId& Id() const { return *_id; }

  bool IsActive() const { return _isActive.Result(); }
  void SetValue(const std::string& key, bool value) { _isActive.SetValue(key, value); }
  /// Connects it with the containers of its children.
  void Initialize(std::vector<Ref<HapticContainer>> children);

  bool StateValue() const override { return IsActive(); }
  Event<bool>& OnStateChangedEvent() override { return _onStateChanged; }

 private:
  void Refresh();

  Ref<HapticId> _id;
  std::vector<Ref<HapticContainer>> _children;
  AndBoolValuesList _isActive;
  Event<bool> _onStateChanged;
};

struct LoopImpactInfo {
  ImpactFeedback Kind = ImpactFeedback::Light;
  float Delay = 0.1f;
};

/// All that a player feels. Without an id the main one is meant; what is switched off plays nothing.
class HapticManager : public Singleton<HapticManager> {
 public:
  static constexpr const char* DefaultKey = "default";

  bool CanPlayHaptic() const { return HapticPlugin::IsSupported(); }
  bool TryPlay(const HapticId* id = nullptr) const;
  void Impact(ImpactFeedback type, const HapticId* id = nullptr) const;
  void Vibrate(const HapticId* id = nullptr) const;
  void CustomImpact(float amplitude, float duration, const HapticId* id = nullptr) const;
  /// Again and again until it is stopped; one of each kind.
  void StartImpactLoop(const LoopImpactInfo& info, const HapticId* id = nullptr);
  void StopImpactLoop(ImpactFeedback type);
  Task<> Play(HapticSequence sequence, const HapticId* id = nullptr);
  void StopHaptic(Task<>& routine) { routine.Stop(); }

  /// The player's switch.
  void SwitchSaveAvailability(const HapticId& id);
  void SetSaveAvailability(const HapticId& id, bool value);
  void SetContainerAvailability(const HapticId& id, const std::string& key, bool value);
  void ApplyEffect(const HapticEffectConfig& config, bool flag) const;
  void ResetEffect(const HapticEffectConfig& config, bool flag) const;
  /// None for an id outside of the tree.
  HapticContainer* FindContainer(const HapticId* id) const;

  void Initialize() override;

 private:
  void AddContainers(HapticId& id);
  void ReadSwitches();
  Task<> Loop(LoopImpactInfo info, Ref<const HapticId> id);

  Saved<HapticManagerSaveData> _saveData;
  Ref<HapticConfig> _config;
  std::vector<std::unique_ptr<HapticContainer>> _containers;
  std::map<ImpactFeedback, Task<>> _loops;
};

struct HapticUtils {
  static void Apply(const HapticEffectConfig& config, bool flag) {
    HapticManager::Instance().ApplyEffect(config, flag);
  }
  static void Reset(const HapticEffectConfig& config, bool flag) {
    HapticManager::Instance().ResetEffect(config, flag);
  }
};

}  // namespace game
