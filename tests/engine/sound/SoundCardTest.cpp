#include <atomic>
#include <thread>

#include "engine/sound/Filters.h"
#include "engine/sound/SoundCard.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

// The library writes a file here in place of a card.
TEST(SoundCardTest, PlaysWhatItIsGiven) {
  const std::filesystem::path folder = testing::TempDir();
  const std::filesystem::path config = folder / "alsoft.conf", file = folder / "card.wav";
  std::ofstream(config) << "[general]\ndrivers = wave\nsample-type = float32\nfrequency = 48000\n[wave]\nfile = "
                        << file.string() << "\n";
  setenv("ALSOFT_CONF", config.c_str(), 1);
  {
    std::atomic<int> frame = 0;
    const SoundCard card([&](SoundRenderer::Block& block) {
      for (size_t i = 0; i < block.size(); i += 2)
        block[i] = block[i + 1] = 0.5f * std::sin(float(frame++) * 440 * 2 * kPi / kSoundRate);
      return true;
    });
    for (int i = 0; i < 1000 && frame < kSoundRate / 2; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  std::ifstream stream(file, std::ios::binary);
  const std::string bytes(std::istreambuf_iterator<char>(stream), {});
  ASSERT_GT(bytes.size(), 44u);
  std::vector<float> sound((bytes.size() - 80) / sizeof(float));
  std::memcpy(sound.data(), bytes.data() + bytes.size() - sound.size() * sizeof(float), sound.size() * sizeof(float));
  EXPECT_GT(sound.size(), size_t(kSoundRate) / 4);
  EXPECT_NEAR(*std::max_element(sound.begin(), sound.end()), 0.5f, 0.02f);
  std::filesystem::remove(config);
  std::filesystem::remove(file);
}

}  // namespace
