#include "engine/sound/SoundClip.h"

#include "engine/loop/Task.h"

namespace engine {

REGISTER(SoundClip)

// A minute takes 12 MB, and a quarter of a second to make again.
void SoundClip::LetOthersGo() {
  constexpr double kLong = 10;
  constexpr int kKept = 2;  // besides those that play: one goes back and forth between menu and fight
  static auto& heard = *new std::vector<Ref<SoundClip>>;  // the last one at the end
  if (Length() < kLong || (!heard.empty() && heard.back() == this)) return;
  std::erase_if(heard, [this](const Ref<SoundClip>& one) { return !one || one == this; });
  heard.emplace_back(this);
  int idle = 0;
  for (size_t i = heard.size() - 1; i-- > 0;)
    if (heard[i]->_samples.use_count() == 1 && ++idle > kKept) heard[i]->_samples = nullptr;
}

std::shared_ptr<const Samples> SoundClip::Prepare() {
  LetOthersGo();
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
  LetOthersGo();
  if (!_samples || !_samples->ready) {
    _samples = std::make_shared<Samples>();
    _samples->data = GetMaker()();
    _samples->ready = true;
  }
  return _samples;
}

}  // namespace engine
