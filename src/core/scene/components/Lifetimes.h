#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

namespace game {

/// Shrinks to nothing after a while.
class ScalingObject : public Component {
  FIELDS(ScalingObject, Component, _time, _scaleDuration)
 public:
  void Scale();
  void OnFirstFrame() override;
  void OnDestroyed() override;

 private:
  float _time = 0;           // seconds until it begins
  float _scaleDuration = 0;  // seconds
  Task<> _delay;
};

class AutoDestroyObject : public Component {
  FIELDS(AutoDestroyObject, Component, _destroyTime)
 public:
  void OnFirstFrame() override { Destroy(Owner(), _destroyTime); }

 private:
  float _destroyTime = 0;  // seconds
};

/// Survives the loading of other scenes.
class KeepAliveObject : public Component {
  FIELDS(KeepAliveObject, Component)
 public:
  void OnCreated() override { Scenes::Keep(Owner()); }
};

/// Loads what it names along with itself.
class BuildObjectsLinker : public Asset {
  FIELDS(BuildObjectsLinker, Asset, _linked)
 private:
  std::vector<Ref<Object>> _linked;
};

}  // namespace game
