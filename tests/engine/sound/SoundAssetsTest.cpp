#include "engine/sound/SoundClip.h"
#include "engine/sound/WaveFile.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

class SoundAssetsTest : public EngineTest {
 protected:
  SoundAssetsTest() { Assets::SetFolders({SOURCE_FOLDER "/assets"}); }
  ~SoundAssetsTest() override { Assets::SetFolders({}); }
};

TEST_F(SoundAssetsTest, MusicIsLetGoOnceOtherTunesWereHeard) {
  const auto prepare = [](const char* name) { return Assets::Load<SoundClip>(name).PrepareNow(); };
  std::weak_ptr<const Samples> first = prepare("sounds/air/Vault"), coin = prepare("sounds/Coin");
  std::shared_ptr<const Samples> playing = prepare("sounds/air/Castle");
  std::weak_ptr<const Samples> last;
  for (const char* name : {"sounds/air/Garden", "sounds/air/Harbour", "sounds/music/Boss"}) last = prepare(name);
  EXPECT_TRUE(first.expired());
  EXPECT_FALSE(coin.expired()) << "short ones stay";
  EXPECT_EQ(prepare("sounds/air/Castle"), playing);
  EXPECT_FALSE(last.expired());
  EXPECT_FALSE(prepare("sounds/air/Vault")->data.empty()) << "it comes back";
}

TEST_F(SoundAssetsTest, EveryClipIsClean) {
  for (const std::string& path : Assets::List("sounds")) {
    const auto* clip = dynamic_cast<SoundClip*>(Assets::LoadAny(path));
    if (!clip) continue;
    const std::vector<int16_t>& data = const_cast<SoundClip*>(clip)->PrepareNow()->data;
    if (const char* folder = std::getenv("SOUNDS")) {  // to be looked at and listened to
      const std::filesystem::path file = std::filesystem::path(folder) / (path + ".wav");
      std::filesystem::create_directories(file.parent_path());
      WriteWave(file, data);
    }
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
