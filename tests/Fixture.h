#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>

#include "engine/assets/Assets.h"
#include "engine/assets/Layers.h"
#include "engine/loop/Frame.h"
#include "engine/loop/Time.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Log.h"
#include "engine/tween/Tween.h"

/// Where tests write: in memory, where there is such a place.
inline std::filesystem::path TestFolder() {
  return std::filesystem::path(std::filesystem::exists("/dev/shm") ? "/dev/shm" : testing::TempDir()) /
         fmt::format("knockabout-test-{}", getpid());
}
inline void ChooseEmptyFolder() {
  std::filesystem::remove_all(TestFolder());
  engine::Folders::Choose(TestFolder());
}

/// A running engine without window, sound and assets. Each test begins with an empty scene and fixed clocks.
class EngineTest : public testing::Test {
 protected:
  EngineTest() {
    engine::Frame::Start(true, 1'780'000'000'000'000);
    engine::log::Listen([this](engine::log::Level level, std::string_view text) {
      if (level == engine::log::Level::Error) errors.emplace_back(text);
    });
    engine::Scenes::Create("Test");
  }
  ~EngineTest() override {
    engine::Tween::KillAll();
    engine::Frame::Clear();
    engine::log::Listen({});
    EXPECT_EQ(errors, std::vector<std::string>()) << "errors were logged; a test that wants them clears `errors`";
  }

  static void RunFrames(int count = 1, double seconds = 1 / 60.0) {
    while (count-- > 0) engine::Frame::Run(seconds);
  }
  static engine::SceneObject& Add(std::string name) { return engine::Scenes::Active().Add(std::move(name)); }

  std::vector<std::string> errors;
};

/// With an assets folder of its own, which the test fills.
class ContentTest : public EngineTest {
 protected:
  ContentTest() : _folder(std::filesystem::path(testing::TempDir()) / fmt::format("assets{}", getpid())) {
    std::filesystem::create_directories(_folder);
  }
  ~ContentTest() override {
    engine::Frame::Clear();
    engine::Assets::SetFolders({});
    std::filesystem::remove_all(_folder);
  }
  void Write(const std::string& path, std::string_view text) {
    std::filesystem::create_directories((_folder / path).parent_path());
    std::ofstream(_folder / path) << text;
    engine::Assets::SetFolders({_folder});
  }

  const std::filesystem::path _folder;
};
