#pragma once
#include "engine/sound/SoundRenderer.h"

namespace engine {

namespace modules {
void Sound();
}
class AudioSource;
class MixerGroup;

/// Stands between the game and what is heard. Sources and groups say what they want at any time; once a frame all of it
/// goes to the renderer together. Without an output nothing is mixed, and nobody in the game notices.
class SoundDesk {
 public:
  /// Opens the sound card; without one the game runs on in silence.
  static void OpenCard();
  /// Every frame adds its sound to this list from now on, in time with the game's clock: left and right in turn.
  static void Record(std::vector<float>& into);
  static void Close();

 private:
  friend void modules::Sound();
  friend class AudioSource;
  friend class MixerGroup;
  friend class Mixer;
  static size_t Add(AudioSource& source);
  static size_t Add(MixerGroup& group);
  static void Remove(AudioSource& source);
  static void Remove(MixerGroup& group);
  static bool IsHeard();     // else there is no need to send
  static bool IsRecorded();  // then each sound begins where it should, however long it takes to make
  static void Send(size_t voice, VoiceState state);
  static void Send(size_t bus, const BusState& state);
  static void Begin(std::vector<float>* record);
  static void RunInput();
  static void RunFrame();
};

}  // namespace engine
