#pragma once
#include "core/events/Listeners.h"

namespace game {

class CommonLevel;

/// Gives a level a behaviour of its own at the steps of its life. It stands in the level's template and belongs to it.
class CommonLevelExt : public Object {
  FIELDS(CommonLevelExt, Object, _isDisabled)
 public:
  bool IsDisabled() const { return _isDisabled; }
  CommonLevel* Level() const { return _level; }

  // For the level, in this order. A disabled extension hears of none of these.
  void Create(CommonLevel& level);
  void FinishSetup() {
    if (!_isDisabled) FinishSetupImpl();
  }
  void Initialize() {
    if (!_isDisabled) InitializeImpl();
  }
  void PostInitialize() {
    if (!_isDisabled) PostInitializeImpl();
  }
  void Dispose() {
    if (!_isDisabled) DisposeImpl();
    _heard.End();
  }

  // These reach a disabled one, too.
  virtual void OnFrame() {}
  virtual void StartLevel() {}
  virtual void PreFinishLevel() {}

 protected:
  virtual void CreateImpl() {}
  virtual void FinishSetupImpl() {}
  virtual void InitializeImpl() {}
  /// The level itself is initialized.
  virtual void PostInitializeImpl() {}
  virtual void DisposeImpl() {}

  Listeners _heard;  // from `Initialize` to `Dispose`

 private:
  bool _isDisabled = false;
  Ref<CommonLevel> _level;
};

}  // namespace game
