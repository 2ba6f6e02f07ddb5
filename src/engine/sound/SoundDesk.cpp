#include "engine/sound/SoundDesk.h"

#include "engine/Modules.h"
#include "engine/loop/Frame.h"
#include "engine/loop/Time.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundCard.h"

namespace engine {
namespace {

/// Numbers for objects, used again when their holder has ended; 0 is nobody's.
template <class T>
struct Places {
  std::vector<T*> taken{nullptr};

  size_t Add(T& one) {
    const auto free = std::find(taken.begin() + 1, taken.end(), nullptr);
    if (free == taken.end()) return taken.push_back(&one), taken.size() - 1;
    *free = &one;
    return size_t(free - taken.begin());
  }
};

struct Desk {
  Places<AudioSource> voices;
  Places<MixerGroup> buses;
  std::vector<std::pair<size_t, VoiceState>> voiceChanges;
  std::vector<std::pair<size_t, BusState>> busChanges;

  std::mutex mutex;  // of the renderer
  std::unique_ptr<SoundRenderer> renderer;
  std::unique_ptr<SoundCard> card;
  std::vector<float>* record = nullptr;
  double recorded = 0;  // until when, in the game's unscaled time
};

Desk& The() {
  static Desk& desk = *new Desk;
  return desk;
}

}  // namespace

void modules::Sound() {
  Frame::On(Phase::Input, &SoundDesk::RunInput, 1000);   // after the window said whether the game is seen
  Frame::On(Phase::Layout, &SoundDesk::RunFrame, 1000);  // all callbacks of the frame have spoken
}

bool SoundDesk::IsHeard() { return The().renderer != nullptr; }
bool SoundDesk::IsRecorded() { return The().record != nullptr; }
void SoundDesk::Send(size_t voice, VoiceState state) { The().voiceChanges.emplace_back(voice, std::move(state)); }
void SoundDesk::Send(size_t bus, const BusState& state) { The().busChanges.emplace_back(bus, state); }

size_t SoundDesk::Add(AudioSource& source) { return The().voices.Add(source); }
size_t SoundDesk::Add(MixerGroup& group) { return The().buses.Add(group); }
void SoundDesk::Remove(AudioSource& source) {
  if (IsHeard()) Send(source._voice, VoiceState());
  The().voices.taken[source._voice] = nullptr;
}
void SoundDesk::Remove(MixerGroup& group) { The().buses.taken[group._bus] = nullptr; }

void SoundDesk::Begin(std::vector<float>* record) {
  Close();
  Desk& desk = The();
  desk.record = record;
  desk.recorded = Time::Unscaled();
  desk.renderer = std::make_unique<SoundRenderer>();
  for (MixerGroup* group : desk.buses.taken)
    if (group) group->Send();
  for (AudioSource* source : desk.voices.taken)
    if (source) source->Send(true);
}

void SoundDesk::OpenCard() {
  Begin(nullptr);
  The().card = std::make_unique<SoundCard>([](SoundRenderer::Block& block) {
    Desk& desk = The();
    std::lock_guard lock(desk.mutex);
    desk.renderer->Render(block);
    return !desk.renderer->IsSilent();
  });
}

void SoundDesk::Record(std::vector<float>& into) { Begin(&into); }

void SoundDesk::Close() {
  Desk& desk = The();
  desk.card.reset();
  desk.renderer.reset();
  desk.record = nullptr;
  desk.voiceChanges.clear();
  desk.busChanges.clear();
}

// While the game is paused only this runs.
void SoundDesk::RunInput() {
  Desk& desk = The();
  if (!desk.renderer) return;
  std::lock_guard lock(desk.mutex);
  desk.renderer->SetHalted(Frame::IsPaused());
}

void SoundDesk::RunFrame() {
  Desk& desk = The();
  if (!desk.renderer) return;
  {
    std::lock_guard lock(desk.mutex);
    for (const auto& [bus, state] : desk.busChanges) desk.renderer->SetBus(bus, state);
    for (const auto& [voice, state] : desk.voiceChanges) desk.renderer->SetVoice(voice, state);
  }
  desk.busChanges.clear();
  desk.voiceChanges.clear();
  if (!desk.record) return;
  constexpr double kBlockSeconds = double(SoundRenderer::kBlock) / kSoundRate;
  SoundRenderer::Block block;
  for (; desk.recorded + kBlockSeconds <= Time::Unscaled(); desk.recorded += kBlockSeconds) {
    desk.renderer->Render(block);
    desk.record->insert(desk.record->end(), block.begin(), block.end());
  }
}

}  // namespace engine
