#pragma once
#include "core/lifecycle/Singleton.h"

namespace game {

struct ICustomUpdate {
  virtual ~ICustomUpdate() = default;
  virtual void CustomUpdate(float deltaTime) = 0;
};

/// Ticks registered objects every frame with scaled or with real time. They join and leave at the end of a frame, so
/// the lists never change while they are walked.
class CustomUpdater : public Singleton<CustomUpdater> {
 public:
  void Initialize() override;

  void Register(ICustomUpdate& object);
  void Unregister(ICustomUpdate& object);
  void RegisterUnscaled(ICustomUpdate& object);
  void UnregisterUnscaled(ICustomUpdate& object);

 private:
  using List = std::vector<Ref<ICustomUpdate>>;
  static void Join(List& list, ICustomUpdate& object);
  static void Leave(List& list, ICustomUpdate& object);
  void AtEndOfFrame(void (*change)(List&, ICustomUpdate&), List& list, ICustomUpdate& object);
  void UpdateScaled();
  Task<> UpdateUnscaled();

  List _customUnscaledUpdateObjects;
  List _customUpdateObjects;
  double _lastUpdateTime = 0;
};

}  // namespace game
