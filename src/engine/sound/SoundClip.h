#pragma once
#include <atomic>

#include "engine/assets/Asset.h"

namespace engine {

constexpr int kSoundRate = 48000;

/// A finished sound in stereo, left and right in turn, `kSoundRate` pairs a second. Made by one thread and read by
/// others once it is ready.
struct Samples {
  std::vector<int16_t> data;
  std::atomic<bool> ready = false;
};

/// Something that sources play. Its samples are made in the background when they are wanted. Long ones, such as music,
/// are let go some time after they were last heard.
class SoundClip : public Asset {
  FIELDS(SoundClip, Asset)
 public:
  /// In seconds; known before the samples are.
  virtual double Length() const = 0;
  /// Where the next play of it begins, in seconds.
  virtual double NextBeginning() { return 0; }
  /// Begins to make the samples unless that was done before.
  std::shared_ptr<const Samples> Prepare();
  /// Makes them here and now when they are missing.
  std::shared_ptr<const Samples> PrepareNow();

 protected:
  /// Runs on any thread, so it holds copies of all it needs.
  using Maker = std::function<std::vector<int16_t>()>;
  virtual Maker GetMaker() const = 0;

 private:
  void LetOthersGo();

  std::shared_ptr<Samples> _samples;
};

}  // namespace engine
