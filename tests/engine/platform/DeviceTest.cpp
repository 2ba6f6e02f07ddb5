#include "engine/platform/Device.h"

#include "tests/Fixture.h"

namespace engine {
namespace {

TEST_F(EngineTest, ALanguageWithoutACountryBelongsToItsOwn) {
  Frame::Start();  // fixed clocks are always an American's
  const std::string before = std::getenv("LC_ALL") ? std::getenv("LC_ALL") : "";
  for (const auto& [name, language, country] : std::vector<std::array<const char*, 3>>{
           {"de_AT.UTF-8", "de", "AT"},
           {"de", "de", "DE"},
           {"de.UTF-8", "de", "DE"},
           {"sr@latin", "sr", "RS"},
           {"en", "en", "US"},
           {"C.UTF-8", "en", "US"},
           {"POSIX", "en", "US"},
           {"xx", "xx", ""},
       }) {
    ::setenv("LC_ALL", name, 1);
    EXPECT_EQ(Device::SystemLocale().language, language) << name;
    EXPECT_EQ(Device::SystemLocale().country, country) << name;
  }
  ::setenv("LC_ALL", before.c_str(), 1);  // an empty one counts as none
}

}  // namespace
}  // namespace engine
