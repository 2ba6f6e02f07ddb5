#pragma once
#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/sources/AudioSystemSource.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundDesk.h"
#include "tests/core/CoreTest.h"

/// The game's audio system with its shipped mixer and channels.
class AudioTest : public CoreTest {
 protected:
  AudioTest() { engine::Assets::SetFolders({SOURCE_FOLDER "/assets"}); }
  ~AudioTest() override {
    engine::SoundDesk::Close();
    Restart();
    engine::Frame::Clear();
    engine::Assets::SetFolders({});
  }

  static game::AudioSystemManager& Audio() { return game::AudioSystemManager::Instance(); }
  static engine::Mixer& Mixer() { return engine::Assets::Load<engine::Mixer>("sounds/Mixer"); }
  static engine::MixerGroup* Group(const char* name) {
    for (engine::MixerGroup* group : Mixer().Groups())
      if (group->Name() == name) return group;
    return nullptr;
  }
  /// A sound of the Ui group that lasts about a third of a second.
  game::AudioSystemUnit& MakeUnit(const char* clip = "sounds/Coin") {
    game::AudioSystemUnit& unit = *_units.emplace_back(std::make_unique<game::AudioSystemUnit>());
    unit.Clips = {&engine::Assets::Load<engine::SoundClip>(clip)};
    unit.MixerGroup = Group("Ui");
    return unit;
  }
  game::AudioSystemUnit& MakeLoop() {
    game::AudioSystemUnit& unit = MakeUnit("sounds/music/Menu");
    unit.IsLoop = true;
    unit.DisabledPlayType = game::DisabledGroupPlayType::Default;
    return unit;
  }

 private:
  std::vector<std::unique_ptr<game::AudioSystemUnit>> _units;
};
