#include "tests/Fixture.h"

using namespace engine;

namespace {

TEST_F(EngineTest, AllContentIsSound) {
  Assets::SetFolders({SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"});
  EXPECT_EQ(Assets::Check(), std::vector<std::string>());
  Assets::SetFolders({});
}

}  // namespace
