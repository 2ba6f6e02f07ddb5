#pragma once
#include "engine/sound/SoundClip.h"
#include "engine/sound/effects/SoundEffect.h"

namespace engine {

/// What a source wants to be heard.
struct VoiceState {
  std::shared_ptr<const Samples> samples;  // none: what still sounds ends
  size_t bus = 0;
  float volume = 1;
  float pitch = 1;
  bool loop = false;
  bool playing = false;
  bool jump = false;    // go to `position` now; else the voice goes on from where it is
  double position = 0;  // in seconds
};

/// What a group wants to be done to its sounds. Bus 0 is the way out.
struct BusState {
  size_t parent = 0;
  int depth = 0;
  Knobs knobs = Knobs::AtRest();
};

/// Mixes voices through buses into stereo. Knows nothing of the game: the same calls give the same samples.
class SoundRenderer {
 public:
  static constexpr size_t kBlock = 256;         // frames; a change begins with a block and glides through it
  using Block = std::array<float, kBlock * 2>;  // left and right in turn

  SoundRenderer();
  void SetVoice(size_t voice, const VoiceState& state);
  void SetBus(size_t bus, const BusState& state);
  /// Everything stands still, and goes on later from there.
  void SetHalted(bool halted) { _halted = halted; }
  bool IsSilent() const { return _halted && _gain == 0; }
  void Render(Block& out);

 private:
  struct Voice {
    VoiceState state;
    double at = 0;  // in frames of the clip
    float gain = 0;
    bool begins = false;  // the start of a clip is heard in full, everything else fades in
  };
  struct Bus {
    BusState state;
    Block mix{};
    EffectChain effects;
    Knobs now;      // glides to what the state says
    int awake = 0;  // blocks until it has been silent for long
  };
  void Mix(Voice& voice);
  Bus& Wake(size_t bus);
  void Process(Bus& bus);

  std::vector<Voice> _voices;
  std::vector<Voice> _fading;  // what was cut off, for one last block
  std::vector<std::unique_ptr<Bus>> _buses;
  std::vector<Bus*> _order;  // children before parents
  bool _halted = false;
  float _gain = 1;
};

}  // namespace engine
