#include <gmock/gmock.h>

#include "engine/sound/AudioSource.h"
#include "engine/sound/synth/Tune.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

std::string Shown(std::string_view pattern, std::vector<std::string> chordNames, int steps) {
  std::vector<Chord> chords;
  for (const std::string& name : chordNames) chords.push_back(Chord::Parse(name));
  std::string text;
  for (const ScoreNote& note : ReadPattern(pattern, chords, 4, steps))
    text += fmt::format("{}{}:{}x{}", text.empty() ? "" : " ", note.step, note.pitch, note.length);
  return text;
}

TEST(ScoreTest, PatternsBecomeTones) {
  const struct {
    std::string pattern, tones;
    std::vector<std::string> chords;
    int steps;
  } cases[] = {
      {"1.5-", "0:9x1 2:16x2 4:5x1 6:12x2", {"Am", "F"}, 8},
      {"1378", "0:7x1 1:11x1 2:17x1 3:19x1", {"G7"}, 4},
      {"(13)-.9", "0:0x2 0:3x2 3:14x1", {"Cm"}, 4},
      {"c#a' | b,-", "0:1x1 1:21x1 2:-1x2", {"C"}, 4},
      {"x.", "0:0x1 2:0x1", {"C"}, 4},
  };
  for (const auto& one : cases) EXPECT_EQ(Shown(one.pattern, one.chords, one.steps), one.tones) << one.pattern;
}

TEST(ScoreTest, MistakesAreNamed) {
  for (const char* wrong : {"1.5", "1... | 1..", "1..h", "(13..", "", "1...1...1"})
    EXPECT_THROW(Shown(wrong, {"C"}, 8), std::runtime_error) << wrong;
  EXPECT_THROW(Chord::Parse("H"), std::runtime_error);
  EXPECT_THROW(Chord::Parse("Cmajor"), std::runtime_error);
}

class TuneTest : public ContentTest {};

TEST_F(TuneTest, TheEndOfALoopRingsOnInItsBeginning) {
  const auto build = [&](std::string_view loop) {
    Write("Bell.json", R"({ "class": "SoundRecipe", "layers": [{ "pitch": 261.63, "volume": "0 1@0.01 0@2" }] })");
    Write("Tune.json", fmt::format(R"({{ "class": "Tune", "tempo": 120, "loop": {}, "order": "A",
      "tracks": [{{ "name": "bell", "sound": "Bell", "room": 1 }}],
      "parts": {{ "A": {{ "chords": "C", "patterns": {{ "bell": "........ ....1---" }} }} }} }})",
                                   loop));
    return Assets::Load<Tune>("Tune").PrepareNow()->data;
  };
  const std::vector<int16_t> loop = build("true"), once = build("false");
  EXPECT_EQ(loop.size(), size_t(kSoundRate) * 4) << "four beats at 120 a minute, in stereo";
  const auto peak = [](const std::vector<int16_t>& sound, size_t from, size_t to) {
    int highest = 0;
    for (size_t i = from; i < to; ++i) highest = std::max(highest, std::abs(int(sound[i])));
    return highest;
  };
  EXPECT_GT(peak(loop, 0, 2000), 500);
  EXPECT_EQ(peak(once, 0, 2000), 0);
  EXPECT_GT(once.size(), loop.size()) << "the last tone rings out";
  // Nowhere does it move further from one sample to the next than at the seam.
  int natural = 0;
  for (size_t i = 2; i < loop.size(); ++i) natural = std::max(natural, std::abs(loop[i] - loop[i - 2]));
  EXPECT_LE(std::abs(loop[0] - loop[loop.size() - 2]), natural);
}

TEST_F(TuneTest, ABellIsNotDamped) {
  const auto isHeardAfterASecond = [&](std::string_view rings) {
    Write("Bell.json",
          fmt::format(R"({{ "class": "SoundRecipe", "rings": {}, "layers": [{{ "volume": "1 0@4" }}] }})", rings));
    Write("Tune.json",
          R"({ "class": "Tune", "tempo": 120, "order": "A", "tracks": [{ "name": "bell", "sound": "Bell" }],
      "parts": { "A": { "chords": "C", "patterns": { "bell": "1..............." } } } })");
    const std::vector<int16_t> data = Assets::Load<Tune>("Tune").PrepareNow()->data;
    return std::any_of(data.begin() + kSoundRate * 2, data.end(), [](int16_t one) { return std::abs(one) > 300; });
  };
  EXPECT_TRUE(isHeardAfterASecond("true"));
  EXPECT_FALSE(isHeardAfterASecond("false")) << "a flute stops with its tone";
}

TEST_F(TuneTest, ItsBeginningsTakeTurns) {
  Write("Bell.json", R"({ "class": "SoundRecipe", "layers": [{ "volume": "1 0@1" }] })");
  Write("Tune.json",
        R"({ "class": "Tune", "tempo": 120, "order": "A A", "tracks": [{ "name": "bell", "sound": "Bell" }],
      "parts": { "A": { "chords": "C C", "patterns": { "bell": "1..............." } } }, "beginnings": [0, 2],
      "loop": false })");
  auto& source = Add("Band").Add<AudioSource>();
  source.SetClip(&Assets::Load<Tune>("Tune"));
  for (const double wanted : {0, 4, 0}) {
    source.Play();
    EXPECT_EQ(source.Position(), wanted);
  }
}

TEST_F(TuneTest, ARecipeWithAMistakeSaysWhere) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({ "class": "SoundRecipe", "layers": [{ "volume": "1 0@x" }] })", "layers/0/volume"},
      {R"({ "class": "SoundRecipe", "layers": [{ "volume": 1 }] })", "has no end"},
      {R"({ "class": "SoundRecipe", "layers": [{ "wave": "Sin" }] })", "did you mean \"Sine\""},
      {R"({ "class": "Tune", "order": "B", "parts": { "A": {} } })", "no part \"B\""},
  };
  for (const auto& [text, message] : cases) {
    Write("Wrong.json", text);
    try {
      Assets::Load<SoundClip>("Wrong");
      ADD_FAILURE() << text;
    } catch (const AssetError& error) {
      EXPECT_THAT(error.what(), testing::HasSubstr(message));
    }
  }
}

}  // namespace
