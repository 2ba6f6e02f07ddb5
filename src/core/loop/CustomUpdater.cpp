#include "core/loop/CustomUpdater.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/time/DelayManager.h"

namespace game {

void CustomUpdater::Initialize() {
  _lastUpdateTime = Time::Real();
  UpdateUnscaled();
  MainGameBehaviour::Instance().UpdateEvent.Add(this, &CustomUpdater::UpdateScaled);
}

void CustomUpdater::Join(List& list, ICustomUpdate& object) { list.push_back(&object); }

void CustomUpdater::Leave(List& list, ICustomUpdate& object) {
  std::erase(list, nullptr);
  if (const auto found = std::find(list.begin(), list.end(), &object); found != list.end()) list.erase(found);
}

void CustomUpdater::AtEndOfFrame(void (*change)(List&, ICustomUpdate&), List& list, ICustomUpdate& object) {
  DelayManager::Instance().ExecuteInEndOnFrame(Callback<>(this, [change, &list, target = Ref<ICustomUpdate>(&object)] {
    if (target) change(list, *target);
  }));
}

void CustomUpdater::Register(ICustomUpdate& object) { AtEndOfFrame(&Join, _customUpdateObjects, object); }
void CustomUpdater::Unregister(ICustomUpdate& object) { AtEndOfFrame(&Leave, _customUpdateObjects, object); }
void CustomUpdater::RegisterUnscaled(ICustomUpdate& object) {
  AtEndOfFrame(&Join, _customUnscaledUpdateObjects, object);
}
void CustomUpdater::UnregisterUnscaled(ICustomUpdate& object) {
  AtEndOfFrame(&Leave, _customUnscaledUpdateObjects, object);
}

void CustomUpdater::UpdateScaled() {
  for (size_t i = 0; i < _customUpdateObjects.size(); ++i)
    if (ICustomUpdate* object = _customUpdateObjects[i]) object->CustomUpdate(Time::Delta());
}

Task<> CustomUpdater::UpdateUnscaled() {
  while (true) {
    co_await NextFrame();
    const float delta = float(Time::Real() - _lastUpdateTime);
    _lastUpdateTime = Time::Real();
    try {
      for (size_t i = 0; i < _customUnscaledUpdateObjects.size(); ++i)
        if (ICustomUpdate* object = _customUnscaledUpdateObjects[i]) object->CustomUpdate(delta);
    } catch (...) {
      // Advert time-outs hang on this list: an error ends this frame's pass, not the clock.
      log::Error("A timer in real time failed: {}", Describe(std::current_exception()));
    }
  }
}

}  // namespace game
