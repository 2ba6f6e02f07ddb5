#pragma once
#include "levels/model/CommonLevel.h"

namespace game {

/// Decides the end of a level from inside it, as a component that a mode derives.
class FinishImplementation : public Component {
  FIELDS(FinishImplementation, Component)
 public:
  CommonLevel* Level() const { return _level; }

  void Create(CommonLevel& level) {
    _level = &level;
    CreateImpl();
  }
  void PreInitialize() { PreInitializeImpl(); }
  void Initialize() { InitializeImpl(); }
  void StartLevel() { StartLevelImpl(); }
  void FinishLevel() { FinishLevelImpl(); }
  void Dispose() { DisposeImpl(); }

 protected:
  virtual void CreateImpl() {}
  virtual void PreInitializeImpl() {}
  virtual void InitializeImpl() {}
  virtual void StartLevelImpl() {}
  virtual void FinishLevelImpl() {}
  virtual void DisposeImpl() {}

 private:
  Ref<CommonLevel> _level;
};

/// Takes such a component through the level's steps.
class FinishLevelExt : public CommonLevelExt {
  FIELDS(FinishLevelExt, CommonLevelExt, _implementation)
 public:
  void StartLevel() override;
  void PreFinishLevel() override;

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  Ref<FinishImplementation> _implementation;
};

}  // namespace game
