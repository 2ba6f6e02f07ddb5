#include "standins/HapticPlugin.h"

#include "engine/platform/Rumble.h"

namespace game {

Event<ImpactFeedback>& HapticPlugin::Played() {
  static Event<ImpactFeedback> event;
  return event;
}

void HapticPlugin::Impact(ImpactFeedback kind) {
  struct Feel {
    float heavy, light, seconds;
  };
  static constexpr Feel feels[] = {{0, 0.3f, 0.04f},    {0.2f, 0.5f, 0.06f}, {0.8f, 0.6f, 0.1f}, {0, 0.2f, 0.02f},
                                   {0.2f, 0.7f, 0.15f}, {0.5f, 0.5f, 0.2f},  {0.9f, 0.3f, 0.25f}};
  if (size_t(kind) >= std::size(feels)) return;
  const Feel& feel = feels[size_t(kind)];
  Rumble::Play(feel.heavy, feel.light, feel.seconds);
  Played()(kind);
}

void HapticPlugin::CustomImpact(float amplitude, float seconds) {
  Rumble::Play(amplitude, amplitude, seconds);
  Played()(ImpactFeedback::None);
}

}  // namespace game
