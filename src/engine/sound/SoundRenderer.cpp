/*
 * Mixes voices through a tree of buses into blocks of 256 stereo frames. SetVoice and SetBus only
 * store what is wanted; Render moves towards it. It adds the voices to the mixes of their buses,
 * runs the buses from the deepest up, each adding its result to its parent, and sends out what has
 * gathered in bus 0. A bus must be set before anything that names it is rendered, since Wake takes
 * it to exist.
 */
#include "engine/sound/SoundRenderer.h"

#include "engine/sound/Filters.h"

namespace engine {
namespace {

constexpr int kSilentBlocks = int(3.5f * kSoundRate / SoundRenderer::kBlock);  // longer than all effects hold a sound

bool IsHeard(std::span<const float> sound) {
  return std::ranges::any_of(sound, [](float sample) { return std::abs(sample) > 1e-5f; });
}

/// One frame of the clip for a place between two of its frames, through the four around it.
struct Reader {
  const int16_t* data;
  int64_t count;
  bool loop;

  float At(int64_t frame, int channel) const {
    if (frame < 0 || frame >= count) {
      if (!loop) return 0;
      // Wraps a step past either end: in a loop of 100 frames, -1 becomes 99 and 101 becomes 1.
      frame = (frame + count) % count;
    }
    return data[frame * 2 + channel];
  }
  float Between(int64_t frame, float part, int channel) const {
    float a, b, c, d;
    if (frame > 0 && frame + 2 < count) {
      const int16_t* from = data + (frame - 1) * 2 + channel;
      a = from[0], b = from[2], c = from[4], d = from[6];
    } else {
      a = At(frame - 1, channel), b = At(frame, channel), c = At(frame + 1, channel), d = At(frame + 2, channel);
    }
    // A cubic from b to c whose slope at each end is half the difference of the neighbours: part 0
    // gives b, part 1 gives c.
    const float slope = 0.5f * (c - a);
    const float bend = b - c;
    const float end = slope + bend;
    const float turn = end + bend + 0.5f * (d - b);
    return ((turn * part - (end + turn)) * part + slope) * part + b;
  }
};

}  // namespace

SoundRenderer::SoundRenderer() { SetBus(0, {}); }

void SoundRenderer::SetVoice(size_t index, const VoiceState& state) {
  if (_voices.size() <= index) _voices.resize(index + 1);
  Voice& voice = _voices[index];
  // The old sound goes on as a copy that fades out within one block, since breaking it off would
  // click. A start at exactly 0 is marked, so that Mix doesn't fade it in.
  if (state.jump) {
    if (voice.gain > 0) {
      _fading.push_back(voice);
      _fading.back().state.playing = false;
    }
    voice.at = state.position * kSoundRate;
    voice.gain = 0;
    voice.begins = state.position == 0;
  }
  // Without new samples the last ones stay, so that Mix still has something to fade out.
  std::shared_ptr<const Samples> last = std::move(voice.state.samples);
  voice.state = state;
  if (!state.samples) voice.state.samples = std::move(last);
}

void SoundRenderer::SetBus(size_t index, const BusState& state) {
  if (_buses.size() <= index) _buses.resize(index + 1);
  if (!_buses[index]) {
    _buses[index] = std::make_unique<Bus>();
    _buses[index]->now = state.knobs;
    if (index > 0) _order.push_back(_buses[index].get());
  }
  _buses[index]->state = state;
  // With depths that grow from parent to child, a bus has its children's sound before its own turn
  // comes.
  std::sort(_order.begin(), _order.end(), [](const Bus* a, const Bus* b) { return a->state.depth > b->state.depth; });
}

void SoundRenderer::Mix(Voice& voice) {
  VoiceState& state = voice.state;
  const float target = state.playing ? state.volume : 0;
  if (!state.playing && voice.gain == 0) state.samples = nullptr;
  // Until the samples are ready neither the place nor the start mark is touched, so a late clip
  // still begins where it should.
  if (!state.samples || !state.samples->ready) return;
  Bus& bus = Wake(state.bus);
  if (std::exchange(voice.begins, false)) voice.gain = target;
  const Reader clip{state.samples->data.data(), int64_t(state.samples->data.size() / 2), state.loop};
  const double step = double(state.pitch);
  const float slope = (target - voice.gain) / kBlock;
  constexpr float kScale = 1 / 32768.f;
  for (size_t frame = 0; frame < kBlock; ++frame) {
    if (voice.at >= double(clip.count)) {
      if (!state.loop || clip.count == 0) {
        state.playing = false;
        voice.gain = 0;
        return;
      }
      voice.at -= double(clip.count);
    }
    const float gain = (voice.gain + slope * float(frame)) * kScale;
    const auto whole = int64_t(voice.at);
    const float part = float(voice.at - double(whole));
    if (part == 0) {
      bus.mix[frame * 2] += gain * clip.data[whole * 2];
      bus.mix[frame * 2 + 1] += gain * clip.data[whole * 2 + 1];
    } else {
      bus.mix[frame * 2] += gain * clip.Between(whole, part, 0);
      bus.mix[frame * 2 + 1] += gain * clip.Between(whole, part, 1);
    }
    voice.at += step;
  }
  voice.gain = target;
}

SoundRenderer::Bus& SoundRenderer::Wake(size_t index) {
  Bus& bus = *_buses[index];
  bus.awake = std::max(bus.awake, 1);
  return bus;
}

void SoundRenderer::Process(Bus& bus) {
  const Knobs before = bus.now;
  // The knobs move on even while the bus sleeps, so it doesn't wake with old ones.
  bus.now.Follow(bus.state.knobs);
  if (bus.awake == 0) return;
  --bus.awake;

  const SoundPart part{bus.mix, before, bus.now};
  const bool wasHeard = IsHeard(bus.mix);  // an effect may still keep all of it
  bus.effects.Process(part);
  // Anything audible before or after the effects starts the countdown again, so an echo can ring
  // out after the last voice.
  if (EffectChain::IsOn(bus.now) && (wasHeard || IsHeard(bus.mix))) bus.awake = kSilentBlocks;

  Bus& parent = Wake(bus.state.parent);
  const auto volume = part[MixerKnob::Volume];
  for (size_t i = 0; i < bus.mix.size(); ++i) parent.mix[i] += bus.mix[i] * volume.At(i);
  bus.mix.fill(0);
}

void SoundRenderer::Render(Block& out) {
  out.fill(0);
  if (IsSilent()) return;
  for (Voice& voice : _fading) Mix(voice);
  _fading.clear();
  for (Voice& voice : _voices) Mix(voice);
  for (Bus* bus : _order) Process(*bus);

  Block& mix = _buses[0]->mix;
  // Halting takes one block, from 1 down to 0; after it IsSilent keeps the voices from moving on.
  const float gain = std::exchange(_gain, _halted ? 0.f : 1.f), slope = (_gain - gain) / kBlock;
  for (size_t i = 0; i < out.size(); ++i) out[i] = Soften(mix[i]) * (gain + slope * float(i / 2));
  mix.fill(0);
}

}  // namespace engine
