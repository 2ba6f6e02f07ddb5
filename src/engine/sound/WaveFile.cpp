/*
 * Writes a 44-byte header and then the samples as 16-bit stereo; sound in floats is first rounded
 * to that form.
 */
#include "engine/sound/WaveFile.h"

#include <fstream>

#include "engine/sound/SoundClip.h"

namespace engine {

void WriteWave(const std::filesystem::path& file, std::span<const int16_t> samples) {
  constexpr uint32_t kChannels = 2, kFrameBytes = kChannels * sizeof(int16_t), kWhole = 1;
  std::ofstream stream(file, std::ios::binary);
  const auto number = [&](uint32_t value, int bytes) { stream.write(reinterpret_cast<const char*>(&value), bytes); };
  const auto size = uint32_t(samples.size_bytes());
  // The size leaves out the first 8 bytes: 4 for WAVE, 24 for the format and 8 for the head of the
  // data make 36.
  stream << "RIFF", number(36 + size, 4);
  stream << "WAVEfmt ", number(16, 4), number(kWhole, 2), number(kChannels, 2);
  number(kSoundRate, 4), number(kSoundRate * kFrameBytes, 4), number(kFrameBytes, 2), number(16, 2);
  stream << "data", number(size, 4);
  stream.write(reinterpret_cast<const char*>(samples.data()), size);
  // A stream stays failed, so this one test also catches a file that didn't open.
  if (!stream.flush()) throw std::runtime_error(fmt::format("{} cannot be written", file.string()));
}

void WriteWave(const std::filesystem::path& file, std::span<const float> samples) {
  std::vector<int16_t> whole;
  whole.reserve(samples.size());
  // Clamped first, or 1.5 would not fit: it becomes 32767.
  for (const float one : samples) whole.push_back(int16_t(std::lround(std::clamp(one, -1.f, 1.f) * 32767)));
  WriteWave(file, whole);
}

}  // namespace engine
