#include <gmock/gmock.h>
#include <sys/resource.h>

#include <csignal>

#include "engine/platform/Device.h"
#include "engine/platform/FixedDate.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/SafeFile.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

namespace fs = std::filesystem;

class FilesTest : public EngineTest {
 protected:
  FilesTest() : folder(fs::path(testing::TempDir()) / fmt::format("files{}", getpid())) { Folders::Choose(folder); }
  ~FilesTest() override {
    fs::remove_all(folder);
    ChooseEmptyFolder();
  }

  const fs::path folder;
};

TEST_F(FilesTest, FullDiskLeavesTheOldFile) {
  const fs::path file = folder / "save";
  SafeFile::Write(file, "old");
  // No file may grow beyond this: what a full disk does to a write.
  rlimit limit{};
  ::getrlimit(RLIMIT_FSIZE, &limit);
  const rlimit little{.rlim_cur = 4096, .rlim_max = limit.rlim_max};
  std::signal(SIGXFSZ, SIG_IGN);
  ::setrlimit(RLIMIT_FSIZE, &little);
  EXPECT_THROW(SafeFile::Write(file, std::string(100'000, 'x')), std::system_error);
  ::setrlimit(RLIMIT_FSIZE, &limit);

  EXPECT_EQ(SafeFile::Read(file), "old");
  EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 2)
      << "a part of the new file is left";  // and "services"
  EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST_F(FilesTest, NothingIsWrittenThroughALink) {
  const fs::path dear = folder / "dear", file = folder / "save";
  SafeFile::Write(dear, "mine");
  for (const char* name : {"save.tmp", "save.damaged", "log.txt", "fixed-date"})
    fs::create_symlink(dear, folder / name);
  SafeFile::Write(file, "new");
  SafeFile::KeepDamaged(file);
  log::OpenFile(folder / "log.txt");
  log::OpenFile("/dev/null");
  FixedDate().Keep(1);
  EXPECT_EQ(SafeFile::Read(dear), "mine");
  EXPECT_EQ(SafeFile::Read(file), "new");
}

TEST_F(FilesTest, WhatHasNotChangedIsNotWrittenAgain) {
  const fs::path file = folder / "save";
  SafeFile::Write(file, "old");
  fs::last_write_time(file, {});
  SafeFile::Write(file, "old");
  EXPECT_EQ(fs::last_write_time(file), fs::file_time_type());
  SafeFile::Write(file, "new");
  EXPECT_EQ(SafeFile::Read(file), "new");
}

TEST_F(FilesTest, PreferencesKeepTheirTypes) {
  Preferences written("test");
  written.SetInt("level", -7);
  written.SetFloat("volume", 0.1f);
  written.SetText("a name\twith\nall\\n", "tab\t, line\n and \\ \xF0\x9F\x98\x80");
  written.SetText("gone", "soon");
  written.Delete("gone");
  written.Save();

  Preferences read("test");
  EXPECT_EQ(read.GetInt("level"), -7);
  EXPECT_EQ(read.GetFloat("volume"), 0.1f);
  EXPECT_EQ(read.GetText("a name\twith\nall\\n"), "tab\t, line\n and \\ \xF0\x9F\x98\x80");
  EXPECT_EQ(read.GetFloat("level", 3), 3) << "an entry of another type reads as absent";
  EXPECT_FALSE(read.Has("gone"));
  read.DeleteAll();
  read.Save();
  EXPECT_FALSE(Preferences("test").Has("level"));
}

TEST_F(FilesTest, DamagedPreferenceCostsOnlyItself) {
  const std::string content("int\tcoins\t5\nint\tgems\t5x\n\0\xFF\nfloat\tvol", 35);
  SafeFile::Write(Folders::Settings() / "test", content);
  Preferences read("test");
  EXPECT_EQ(read.GetInt("coins"), 5);
  EXPECT_FALSE(read.Has("gems"));
  EXPECT_EQ(errors.size(), 3u);
  EXPECT_THAT(errors.front(), testing::HasSubstr("test:2:"));
  EXPECT_EQ(SafeFile::Read(Folders::Settings() / "test.damaged"), content) << "what was there is lost";
  EXPECT_EQ(Preferences("test").GetInt("coins"), 5);
  errors.clear();
}

TEST_F(FilesTest, RelativeStandardFoldersDoNotCount) {
  const std::map<std::string, std::string> before{{"HOME", getenv("HOME") ? getenv("HOME") : "/"}};
  ::setenv("HOME", folder.c_str(), 1);
  ::setenv("XDG_DATA_HOME", "relative", 1);
  ::setenv("XDG_CONFIG_HOME", (folder / "config").c_str(), 1);
  Folders::ChooseStandard("game");
  EXPECT_EQ(Folders::Data(), folder / ".local/share/game");
  EXPECT_EQ(Folders::Settings(), folder / "config/game");
  EXPECT_TRUE(fs::is_directory(Folders::Services()));
  ::unsetenv("XDG_DATA_HOME");
  ::unsetenv("XDG_CONFIG_HOME");
  ::setenv("HOME", before.at("HOME").c_str(), 1);
}

TEST_F(FilesTest, FixedDateNeverRunsBackwards) {
  const int64_t first = FixedDate().Start();
  {
    const FixedDate date;
    EXPECT_EQ(date.Start(), first);
    date.Keep(first + 5'000'000);
  }
  EXPECT_EQ(FixedDate().Start(), first + 5'000'000);
}

TEST_F(FilesTest, OnlyWebAddressesAreOpened) {
  for (const char* address :
       {"file:///etc/passwd", "--help", "https://", "https://a b", "javascript:1", "https://a\nb"})
    EXPECT_FALSE(Device::OpenLink(address)) << address;
  EXPECT_EQ(errors.size(), 6u);
  errors.clear();
}

}  // namespace
