#include "engine/sound/SoundCard.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>

#include "engine/platform/Log.h"

namespace engine {
namespace {

constexpr int kSearchPause = 5000, kSilentPause = 50, kPause = 8;  // milliseconds
constexpr size_t kQueued = 6;                                      // blocks: 32 ms ahead of the ear

void SayNothing(const char*, int, const char*, int, const char*, ...) {}

/// The libraries would tell the terminal at length that there is no card, each time that one is looked for.
void SilenceLibraries() {
  ::setenv("ALSOFT_LOGLEVEL", "0", 0);
  if (void* setHandler = ::dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler"))
    reinterpret_cast<int (*)(decltype(&SayNothing))>(setHandler)(&SayNothing);
}

}  // namespace

SoundCard::SoundCard(Source next) : _next(std::move(next)) {
  SilenceLibraries();
  _thread = std::jthread([this](std::stop_token ending) { Run(std::move(ending)); });
}

void SoundCard::Sleep(const std::stop_token& ending, int milliseconds) {
  std::unique_lock lock(_mutex);
  _wake.wait_for(lock, ending, std::chrono::milliseconds(milliseconds), [] { return false; });
}

void SoundCard::Run(std::stop_token ending) {
  bool isMissed = false;
  while (!ending.stop_requested()) {
    ALCdevice* device = alcOpenDevice(nullptr);
    const char* name = device ? alcGetString(device, ALC_ALL_DEVICES_SPECIFIER) : nullptr;
    if (name && std::string_view(name) != "No Output") {
      log::Info("Sound comes from \"{}\"", name);
      Play(device, ending);
      isMissed = false;
    } else if (!std::exchange(isMissed, true)) {
      log::Warning("There is no sound device; the game is silent until one comes");
    }
    if (device) alcCloseDevice(device);
    Sleep(ending, kSearchPause);
  }
}

void SoundCard::Play(void* handle, const std::stop_token& ending) {
  auto* device = static_cast<ALCdevice*>(handle);
  const ALCint wishes[] = {ALC_FREQUENCY, kSoundRate, ALC_REFRESH, kSoundRate / int(SoundRenderer::kBlock * 2), 0};
  ALCcontext* context = alcCreateContext(device, wishes);
  if (!context || !alcMakeContextCurrent(context)) return log::Warning("Sound: the device cannot be used");
  ALuint source = 0;
  std::array<ALuint, kQueued> buffers;
  alGenSources(1, &source);
  alGenBuffers(kQueued, buffers.data());
  std::vector<ALuint> empty(buffers.begin(), buffers.end());

  SoundRenderer::Block block;
  ALCint connected = ALC_TRUE;
  while (!ending.stop_requested() && connected) {
    ALint used = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &used);
    while (used-- > 0) alSourceUnqueueBuffers(source, 1, &empty.emplace_back());
    bool silent = false;
    while (!empty.empty() && !silent) {
      silent = !_next(block);
      if (silent) break;
      alBufferData(empty.back(), AL_FORMAT_STEREO_FLOAT32, block.data(), sizeof block, kSoundRate);
      alSourceQueueBuffers(source, 1, &empty.back());
      empty.pop_back();
    }
    ALint state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING && silent) alcDevicePauseSOFT(device);  // the library would go on mixing silence
    if (state != AL_PLAYING && !silent) {
      alcDeviceResumeSOFT(device);
      alSourcePlay(source);
    }
    Sleep(ending, silent ? kSilentPause : kPause);
    alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
  }
  alDeleteSources(1, &source);
  alDeleteBuffers(kQueued, buffers.data());
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(context);
}

}  // namespace engine
