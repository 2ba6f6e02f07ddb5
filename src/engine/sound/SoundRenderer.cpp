#include "engine/sound/SoundRenderer.h"

namespace engine {
namespace {

constexpr float kLowpassOpen = 20000, kHighpassOpen = 15;
constexpr float kReverbSeconds = 1.1f;
constexpr int kReverbBlocks = int(1.5f * kReverbSeconds * kSoundRate / SoundRenderer::kBlock);
constexpr int kEchoBlocks = int(Echo::kSeconds * kSoundRate / SoundRenderer::kBlock);
constexpr int kDelayBlocks = int(0.1f * kSoundRate / SoundRenderer::kBlock);

/// One frame of the clip for a place between two of its frames, through the four around it.
struct Reader {
  const int16_t* data;
  int64_t count;
  bool loop;

  float At(int64_t frame, int channel) const {
    if (frame < 0 || frame >= count) {
      if (!loop) return 0;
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
  if (state.jump) {
    if (voice.gain > 0) {
      _fading.push_back(voice);
      _fading.back().state.playing = false;
    }
    voice.at = state.position * kSoundRate;
    voice.gain = 0;
    voice.begins = state.position == 0;
  }
  voice.state = state;
}

void SoundRenderer::SetBus(size_t index, const BusState& state) {
  if (_buses.size() <= index) _buses.resize(index + 1);
  if (!_buses[index]) {
    _buses[index] = std::make_unique<Bus>();
    _buses[index]->now.volume = state.volume;
    if (index > 0) _order.push_back(_buses[index].get());
  }
  _buses[index]->state = state;
  std::sort(_order.begin(), _order.end(), [](const Bus* a, const Bus* b) { return a->state.depth > b->state.depth; });
}

void SoundRenderer::Mix(Voice& voice) {
  VoiceState& state = voice.state;
  const float target = state.playing ? state.volume : 0;
  if ((!state.playing && voice.gain == 0) || !state.samples || !state.samples->ready) return;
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
  bus.awake = std::max({1, bus.state.reverb > 0 ? kReverbBlocks : 0, bus.state.echo > 0 ? kEchoBlocks : 0,
                        bus.state.chorus > 0 || bus.state.pitch != 1 ? kDelayBlocks : 0});
  return bus;
}

void SoundRenderer::Process(Bus& bus) {
  const BusState& state = bus.state;
  const auto glide = [](float& now, float target) {
    now = std::abs(now / target - 1) < 0.001f ? target : std::sqrt(now * target);
  };
  const BusState before = std::exchange(bus.now, state);
  bus.now.lowpass = before.lowpass;
  bus.now.highpass = before.highpass;
  bus.now.pitch = before.pitch;
  glide(bus.now.lowpass, std::clamp(state.lowpass, 20.f, 22000.f));
  glide(bus.now.highpass, std::clamp(state.highpass, 10.f, 20000.f));
  glide(bus.now.pitch, std::clamp(state.pitch, 0.5f, 2.f));
  if (bus.awake == 0) return;
  --bus.awake;

  const auto filter = [&](std::array<SoundFilter, 2>& filters, float cutoff, float (SoundFilter::*method)(float)) {
    for (size_t channel = 0; channel < 2; ++channel) {
      filters[channel].Tune(cutoff, kSoundRate);
      for (size_t i = channel; i < bus.mix.size(); i += 2) bus.mix[i] = (filters[channel].*method)(bus.mix[i]);
    }
  };
  // What is off forgets what it has heard, or it would come back minutes later.
  const auto use = [](auto& effect, bool isOn) {
    if (!isOn)
      effect.reset();
    else if (!effect)
      effect = std::make_unique<std::decay_t<decltype(*effect)>>();
    return isOn;
  };
  if (state.distortion > 0)
    for (float& sample : bus.mix) sample = Distort(sample, state.distortion);
  if (use(bus.pitch, bus.now.pitch != 1)) bus.pitch->Process(bus.mix, bus.now.pitch);
  if (bus.now.lowpass < kLowpassOpen) filter(bus.low, bus.now.lowpass, &SoundFilter::Low);
  if (bus.now.highpass > kHighpassOpen) filter(bus.high, bus.now.highpass, &SoundFilter::High);
  if (use(bus.chorus, before.chorus > 0 || state.chorus > 0)) bus.chorus->Process(bus.mix, before.chorus, state.chorus);
  if (use(bus.echo, before.echo > 0 || state.echo > 0)) bus.echo->Process(bus.mix, before.echo, state.echo);
  if (before.reverb > 0 || state.reverb > 0) {
    if (!bus.reverb) bus.reverb = std::make_unique<Reverb>(kReverbSeconds, float(kSoundRate));
    const Block dry = bus.mix;
    bus.reverb->Process(dry, bus.mix, before.reverb, state.reverb);
  }

  Bus& parent = Wake(state.parent);
  const float slope = (state.volume - before.volume) / kBlock;
  for (size_t i = 0; i < bus.mix.size(); ++i) parent.mix[i] += bus.mix[i] * (before.volume + slope * float(i / 2));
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
  const float gain = std::exchange(_gain, _halted ? 0.f : 1.f), slope = (_gain - gain) / kBlock;
  for (size_t i = 0; i < out.size(); ++i) out[i] = Soften(mix[i]) * (gain + slope * float(i / 2));
  mix.fill(0);
}

}  // namespace engine
