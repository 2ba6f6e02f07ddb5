#include "engine/sound/SoundClip.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

/// Writes what it hears to $SOUNDS, to be looked at and listened to.
void WriteWave(const std::string& name, const std::vector<int16_t>& data) {
  const char* folder = std::getenv("SOUNDS");
  if (!folder) return;
  const std::filesystem::path file = std::filesystem::path(folder) / (name + ".wav");
  std::filesystem::create_directories(file.parent_path());
  std::ofstream stream(file, std::ios::binary);
  const auto number = [&](uint32_t value, int bytes) { stream.write(reinterpret_cast<const char*>(&value), bytes); };
  const auto size = uint32_t(data.size() * 2);
  stream << "RIFF", number(36 + size, 4), stream << "WAVEfmt ", number(16, 4), number(1, 2), number(2, 2);
  number(kSoundRate, 4), number(kSoundRate * 4, 4), number(4, 2), number(16, 2), stream << "data", number(size, 4);
  stream.write(reinterpret_cast<const char*>(data.data()), size);
}

class SoundAssetsTest : public EngineTest {
 protected:
  SoundAssetsTest() { Assets::SetFolders({SOURCE_FOLDER "/assets"}); }
  ~SoundAssetsTest() override { Assets::SetFolders({}); }
};

TEST_F(SoundAssetsTest, EveryClipIsClean) {
  for (const std::string& path : Assets::List("sounds")) {
    const auto* clip = dynamic_cast<SoundClip*>(Assets::LoadAny(path));
    if (!clip) continue;
    const std::vector<int16_t>& data = const_cast<SoundClip*>(clip)->PrepareNow()->data;
    WriteWave(path, data);
    ASSERT_GT(data.size(), 100u) << path;
    EXPECT_NEAR(double(data.size()) / 2 / kSoundRate, clip->Length(), 0.002) << path;
    const auto [least, most] = std::minmax_element(data.begin(), data.end());
    EXPECT_LT(std::max(-*least, int(*most)), 32000) << path << " clips";
    EXPECT_GT(std::max(-*least, int(*most)), 3000) << path << " is hardly there";
    double sum = 0;
    for (const int16_t one : data) sum += one;
    EXPECT_LT(std::abs(sum / double(data.size())), 100) << path << " is off the middle";
  }
}

}  // namespace
