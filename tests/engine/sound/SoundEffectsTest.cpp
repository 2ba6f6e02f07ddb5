#include <gtest/gtest.h>

#include "engine/sound/Filters.h"
#include "engine/sound/SoundRenderer.h"

using namespace engine;

namespace {

using enum MixerKnob;
using Turned = std::vector<std::pair<MixerKnob, float>>;
using Sound = std::vector<float>;

Sound Tone(float hertz, float volume = 0.5f, float seconds = 2) {
  Sound sound(size_t(seconds * kSoundRate));
  for (size_t i = 0; i < sound.size(); ++i) sound[i] = volume * std::sin(2 * kPi * hertz * float(i) / kSoundRate);
  return sound;
}
Sound Knock(float seconds = 2) {
  Sound sound(size_t(seconds * kSoundRate));
  sound[0] = 0.5f;
  return sound;
}

/// What comes out on the left when the knobs of its group stand so.
Sound Through(const Turned& turned, const Sound& in) {
  Knobs knobs = Knobs::AtRest();
  for (const auto& [knob, value] : turned) knobs.Turn(knob, value);
  EffectChain effects;
  Sound out;
  SoundRenderer::Block block;
  for (size_t at = 0; at + SoundRenderer::kBlock <= in.size(); at += SoundRenderer::kBlock) {
    for (size_t i = 0; i < block.size(); ++i) block[i] = in[at + i / 2];
    effects.Process({block, knobs, knobs});
    for (size_t i = 0; i < block.size(); i += 2) out.push_back(block[i]);
  }
  return out;
}

/// In dB, between two moments.
float Level(const Sound& sound, float from = 1, float to = 1.9f) {
  double sum = 0;
  const auto first = size_t(from * kSoundRate), last = size_t(to * kSoundRate);
  for (size_t i = first; i < last; ++i) sum += double(sound[i]) * double(sound[i]);
  return float(10 * std::log10(sum / double(last - first) + 1e-20));
}
/// By how many dB a tone comes out louder than it went in, once all has settled.
float Change(const Turned& knobs, float hertz, float volume = 0.5f) {
  const Sound in = Tone(hertz, volume);
  return Level(Through(knobs, in)) - Level(in);
}

TEST(SoundEffectsTest, KnobsAtRestLeaveASoundAsItIs) {
  const Sound in = Tone(300, 0.5f, 0.256f);
  EXPECT_EQ(Through({{EchoDelay, 1}, {CompressorAttack, 0.2f}, {EqualizerCentre, 300}, {LowpassResonance, 5}}, in), in);
}

TEST(SoundEffectsTest, BandsAreLiftedAndLowered) {
  const struct {
    const char* name;
    Turned knobs;
    float hertz, change, tolerance = 0.5f;
  } cases[] = {
      {"a band is lifted", {{Equalizer, 12}, {EqualizerCentre, 1000}}, 1000, 12},
      {"at its edge by half", {{Equalizer, 12}, {EqualizerCentre, 1000}, {EqualizerOctaves, 2}}, 500, 6, 1},
      {"a narrow one leaves the same tone", {{Equalizer, 12}, {EqualizerOctaves, 0.2f}}, 500, 0},
      {"a band is lowered", {{Equalizer, -12}, {EqualizerCentre, 3000}}, 3000, -12},
      {"all else stays", {{Equalizer, -12}, {EqualizerCentre, 3000}}, 100, 0},
      {"a low-pass is flat up to its cutoff", {{Lowpass, 1000}}, 1000, -3},
      {"resonance lifts what lies there", {{Lowpass, 1000}, {LowpassResonance, 4}}, 1000, 9},
      {"and nothing below", {{Lowpass, 1000}, {LowpassResonance, 4}}, 100, 0},
      {"or above", {{Lowpass, 1000}, {LowpassResonance, 4}}, 8000, -37, 2},
      {"so in a high-pass", {{Highpass, 1000}, {HighpassResonance, 4}}, 1000, 9},
      {"above it all stays", {{Highpass, 1000}, {HighpassResonance, 4}}, 10000, 0},
  };
  for (const auto& one : cases) EXPECT_NEAR(Change(one.knobs, one.hertz), one.change, one.tolerance) << one.name;
}

TEST(SoundEffectsTest, ACompressorKeepsAQuarterOfWhatIsOverItsThreshold) {
  const Turned knobs{{Compressor, -30}, {CompressorAttack, 0.001f}, {CompressorRelease, 0.5f}};
  const float louder = Change(knobs, 500, 0.8f) - Change(knobs, 500, 0.2f);
  EXPECT_NEAR(12.04f + louder, 3, 0.2f) << "12 dB between two loud tones become 3";
  EXPECT_NEAR(Change(knobs, 500, 0.02f), 0, 0.01f) << "what is below passes";
  EXPECT_NEAR(Change({{CompressorGain, 6}}, 500), 6, 0.1f);

  Sound burst = Tone(500, 0.02f, 1);
  const Sound loud = Tone(500, 0.8f, 1);
  burst.insert(burst.end(), loud.begin(), loud.end());
  const Sound slow = Through({{Compressor, -30}, {CompressorAttack, 0.2f}}, burst);
  EXPECT_GT(Level(slow, 1, 1.02f), Level(slow, 1.8f, 1.9f) + 6) << "a slow one lets a stroke through";
}

TEST(SoundEffectsTest, ANormalizerLiftsWhatIsQuiet) {
  const Turned knobs{{Normalizer, 20}, {NormalizerFadeIn, 0.1f}};
  EXPECT_NEAR(Change(knobs, 500, 0.07f), 20, 0.2f);
  EXPECT_NEAR(Change(knobs, 500, 0.35f), 6, 0.2f) << "up to the top and no further";
  EXPECT_NEAR(Change(knobs, 500, 0.9f), 0, 0.01f);
  EXPECT_NEAR(Change(knobs, 500, 0.005f), 0, 0.01f) << "noise is no sound";
  EXPECT_LT(Change({{Normalizer, 20}, {NormalizerFadeIn, 10}}, 500, 0.07f), 10) << "it takes its time";
}

TEST(SoundEffectsTest, TheNotchesOfAFlangeMove) {
  // The copy is up to 5 ms late: each time there or back, a tone of 1000 Hz meets its opposite five times.
  const Sound out = Through({{Flange, 0}, {FlangeRate, 1}}, Tone(1000, 0.5f, 2));
  int notches = 0;
  bool isIn = false;
  for (float at = 0.5f; at < 1.5f; at += 0.002f) {
    const bool isQuiet = Level(out, at, at + 0.002f) < -20;
    notches += isQuiet && !isIn;
    isIn = isQuiet;
  }
  EXPECT_EQ(notches, 10);
  EXPECT_NEAR(Change({{Flange, 0}, {FlangeDepth, 0}}, 1000), 6, 0.1f) << "standing still it only doubles";
}

TEST(SoundEffectsTest, AnEchoComesBackAsOftenAsItIsTold) {
  const Sound out = Through({{Echo, -6.0206f}, {EchoDry, -20}, {EchoDelay, 0.25f}, {EchoDecay, 0.8f}}, Knock());
  const size_t delay = kSoundRate / 4;
  EXPECT_NEAR(out[0], 0.05f, 1e-3f);
  EXPECT_NEAR(out[delay], 0.25f, 1e-3f);
  EXPECT_NEAR(out[2 * delay], 0.2f, 1e-3f);
  EXPECT_NEAR(out[3 * delay], 0.16f, 1e-3f);
}

TEST(SoundEffectsTest, AShortSoundIsHeardThoughAnEffectHoldsAllOfItForLong) {
  const auto click = std::make_shared<Samples>();
  click->data.assign(2000, 16384);
  click->ready = true;
  BusState late{.depth = 1};
  for (const auto& [knob, value] : Turned{{Echo, 0}, {EchoDry, -80}, {EchoDelay, 1.5f}, {EchoDecay, 0}})
    late.knobs.Turn(knob, value);
  SoundRenderer renderer;
  renderer.SetBus(1, late);
  renderer.SetVoice(0, {.samples = click, .bus = 1, .playing = true, .jump = true});
  SoundRenderer::Block block;
  float before = 0, after = 0;
  for (float at = 0; at < 2; at += float(SoundRenderer::kBlock) / kSoundRate) {
    renderer.Render(block);
    float& peak = at < 1.49f ? before : after;
    peak = std::max(peak, std::ranges::max(block));
  }
  EXPECT_LT(before, 1e-3f);
  EXPECT_GT(after, 0.4f);
}

TEST(SoundEffectsTest, AChorusHasThreeVoices) {
  const Turned still{{ChorusDry, -80}, {ChorusDelay, 0.01f}, {ChorusDepth, 0}};
  const auto with = [&](Turned more) {
    more.insert(more.end(), still.begin(), still.end());
    return Through(more, Knock(0.5f))[size_t(0.01f * kSoundRate)];
  };
  EXPECT_NEAR(with({{Chorus, 0}}), 0.5f, 1e-3f);
  EXPECT_NEAR(with({{Chorus, 0}, {Chorus2, -6.0206f}, {Chorus3, 0}}), 1.25f, 1e-3f);
  EXPECT_NEAR(Through({{Chorus, 0}, {ChorusDelay, 0.01f}, {ChorusDepth, 0}, {ChorusFeedback, 0.5f}},
                      Knock(0.5f))[size_t(0.02f * kSoundRate)],
              0.25f, 0.01f);
}

TEST(SoundEffectsTest, ARoomHasWallsAndALength) {
  const auto room = [](Turned more) {
    more.insert(more.end(), {{Reverb, 0}, {ReverbDry, -80}});
    return Through(more, Knock());
  };
  const Sound plain = room({});
  EXPECT_GT(Level(room({{ReverbSeconds, 4}}), 0.8f), Level(plain, 0.8f) + 20);
  EXPECT_EQ(Level(room({{ReverbLateDelay, 0.2f}}), 0, 0.2f), -200) << "nothing comes back before";
  EXPECT_EQ(Level(room({{ReverbLate, -80}}), 0, 1), -200);
  const Sound walls = room({{ReverbLate, -80}, {ReverbEarly, 0}, {ReverbEarlyDelay, 0.1f}});
  EXPECT_EQ(Level(walls, 0, 0.0999f), -200);
  EXPECT_GT(walls[size_t(0.1f * kSoundRate)], 0.4f);
  EXPECT_EQ(Level(walls, 0.3f, 1), -200) << "the first walls answer once";
  const Sound farWalls = room({{ReverbLate, -80}, {ReverbEarly, 0}, {ReverbEarlyDelay, 0.3f}});
  EXPECT_EQ(Level(farWalls, 0, 0.2999f), -200);
  EXPECT_GT(Level(farWalls, 0.77f, 0.78f), -100) << "the last of them";

  const auto heard = [](Turned more, float hertz) {
    more.insert(more.end(), {{Reverb, 0}, {ReverbDry, -80}});
    return Level(Through(more, Tone(hertz)));
  };
  const float bright = heard({}, 12000), deep = heard({}, 60);
  EXPECT_LT(heard({{ReverbHighs, -40}}, 12000), bright - 6);
  EXPECT_LT(heard({{ReverbLows, -40}}, 60), deep - 6);
  EXPECT_LT(heard({{ReverbBrightness, 0.1f}}, 12000), bright - 6);
}

TEST(SoundEffectsTest, WhatGoesOnForeverStaysInBounds) {
  const struct {
    const char* name;
    Turned knobs;
  } cases[] = {
      {"echo", {{Echo, 0}, {EchoDecay, 5}, {EchoDelay, 0}}},
      {"room",
       {{Reverb, 0}, {ReverbSeconds, 100}, {ReverbDiffusion, 0.5f}, {ReverbDensity, 0.3f}, {ReverbBrightness, 1}}},
      {"chorus", {{Chorus, 0}, {ChorusFeedback, 3}, {ChorusDepth, 1}, {ChorusDelay, 1}}},
      {"pitch", {{Pitch, 9}, {PitchWindow, 9}, {PitchOverlap, 99}}},
      {"low-pass", {{Lowpass, 1e6f}, {LowpassResonance, 99}}},
      {"equalizer", {{Equalizer, -80}, {EqualizerOctaves, 0}}},
      {"compressor", {{Compressor, -80}, {CompressorAttack, 0}}},
  };
  for (const auto& one : cases) {
    const Sound out = Through(one.knobs, Tone(150, 0.5f, 10));
    EXPECT_LT(
        std::abs(*std::ranges::max_element(out, {}, [](float x) { return std::isfinite(x) ? std::abs(x) : 1e9f; })), 30)
        << one.name;
  }
}

}  // namespace
