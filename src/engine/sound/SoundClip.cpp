#include "engine/sound/SoundClip.h"

#include "engine/loop/Task.h"

namespace engine {

REGISTER(SoundClip)

std::shared_ptr<const Samples> SoundClip::Prepare() {
  if (!_samples) {
    _samples = std::make_shared<Samples>();
    Tasks::Background([samples = _samples, make = GetMaker()] {
      samples->data = make();
      samples->ready = true;
    });
  }
  return _samples;
}

std::shared_ptr<const Samples> SoundClip::PrepareNow() {
  if (!_samples || !_samples->ready) {
    _samples = std::make_shared<Samples>();
    _samples->data = GetMaker()();
    _samples->ready = true;
  }
  return _samples;
}

}  // namespace engine
