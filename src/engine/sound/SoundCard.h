#pragma once
#include <condition_variable>
#include <thread>

#include "engine/sound/SoundRenderer.h"

namespace engine {

/// Plays blocks of sound on the machine's default device, from a thread of its own. While there is no device it looks
/// for one now and then.
class SoundCard {
 public:
  /// Fills the next block, on the card's thread; false when it stays silent for now.
  using Source = std::function<bool(SoundRenderer::Block&)>;
  explicit SoundCard(Source next);

 private:
  void Run(std::stop_token ending);
  void Play(void* device, const std::stop_token& ending);
  void Sleep(const std::stop_token& ending, int milliseconds);

  Source _next;
  std::mutex _mutex;
  std::condition_variable_any _wake;
  std::jthread _thread;  // last: it ends before what it uses
};

}  // namespace engine
