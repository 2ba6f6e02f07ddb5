#include "engine/platform/StartOptions.h"

#include "engine/maths/Number.h"
#include "engine/objects/Class.h"
#include "engine/platform/script/Step.h"

namespace engine {
namespace {

struct Option {
  std::string_view name, value, meaning;
  void (*read)(StartOptions& options, const std::string& value);
};

constexpr Option kOptions[] = {
    {"--offscreen", "", "draw in memory, without a display or a sound card",
     [](StartOptions& options, const std::string&) { options.isOffscreen = true; }},
    {"--fixed", "", "every frame counts as 1/60 s and the next follows at once, so that each run is the same",
     [](StartOptions& options, const std::string&) { options.isFixed = true; }},
    {"--size", "WIDTHxHEIGHT", "of the window in pixels",
     [](StartOptions& options, const std::string& value) {
       const std::string_view text = value;
       const size_t cross = std::min(text.find('x'), text.size() - 1);
       const glm::ivec2 size(ToNumber<int>(text.substr(0, cross)).value_or(0),
                             ToNumber<int>(text.substr(cross + 1)).value_or(0));
       if (std::min(size.x, size.y) < 1 || std::max(size.x, size.y) > 8192)
         throw std::invalid_argument(fmt::format("--size wants something like 540x960, not \"{}\"", value));
       options.size = size;
     }},
    {"--data", "DIR", "keep saves, settings and logs in one folder",
     [](StartOptions& options, const std::string& value) { options.data = value; }},
    {"--services", "DIR", "where the stand-ins of outside services keep theirs",
     [](StartOptions& options, const std::string& value) { options.services = value; }},
    {"--locale", "NAME", "of the player instead of the desktop's, such as de_DE",
     [](StartOptions& options, const std::string& value) { options.locale = value; }},
    {"--seed", "N", "of the game's random numbers",
     [](StartOptions& options, const std::string& value) {
       options.seed = ToNumber<uint64_t>(value);
       if (!options.seed) throw std::invalid_argument(fmt::format("--seed wants a number, not \"{}\"", value));
     }},
    {"--scene", "NAME", "start a scene of the gallery instead of the game",
     [](StartOptions& options, const std::string& value) { options.scene = value; }},
    {"--developer", "", "with the game's test tools; its events say so",
     [](StartOptions& options, const std::string&) { options.isDeveloper = true; }},
    {"--script", "FILE", "play the steps in a file, then end with 0 when all passed",
     [](StartOptions& options, const std::string& value) { options.script = value; }},
    {"--sound", "FILE", "write what is heard to a .wav file, in the game's own time",
     [](StartOptions& options, const std::string& value) { options.sound = value; }},
    {"--long-frames", "MS", "tell at the end which frames took the game longer, and what in them did",
     [](StartOptions& options, const std::string& value) {
       const auto milliseconds = ToNumber<double>(value);
       if (!milliseconds || !(*milliseconds > 0))
         throw std::invalid_argument(fmt::format("--long-frames wants a number above 0, not \"{}\"", value));
       options.longFrames = *milliseconds / 1000;
     }},
    {"--help", "", "show this", [](StartOptions& options, const std::string&) { options.wantsHelp = true; }},
};

std::vector<StartOption> All(StartOptions& options, std::span<const StartOption> ofGame) {
  std::vector<StartOption> all;
  for (const Option& one : kOptions)
    all.push_back({one.name, one.value, one.meaning, [&](const std::string& value) { one.read(options, value); }});
  all.insert(all.end() - 1, ofGame.begin(), ofGame.end());  // the last one is --help
  return all;
}

}  // namespace

StartOptions StartOptions::Read(std::span<const std::string> arguments, std::span<const StartOption> ofGame) {
  StartOptions options;
  const std::vector<StartOption> all = All(options, ofGame);
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& name = arguments[i];
    const auto known = std::find_if(all.begin(), all.end(), [&](const StartOption& one) { return one.name == name; });
    if (known == all.end()) {
      std::vector<std::string_view> names;
      for (const StartOption& one : all) names.push_back(one.name);
      throw std::invalid_argument(fmt::format("there is no option \"{}\"{}", name, DidYouMean(name, names)));
    }
    if (known->value.empty()) {
      known->read("");
      continue;
    }
    if (i + 1 == arguments.size() || arguments[i + 1].empty())
      throw std::invalid_argument(fmt::format("{} wants a value: {}", name, known->value));
    known->read(arguments[++i]);
  }
  return options;
}

std::string StartOptions::Help(std::string_view program, std::span<const StartOption> ofGame) {
  std::string text = fmt::format("{} [options]\n\n", program);
  StartOptions unused;
  for (const StartOption& one : All(unused, ofGame))
    text += fmt::format("  {:<26}{}\n", fmt::format("{} {}", one.name, one.value), one.meaning);
  return text + "\nSteps of a script, one a line; # begins a comment:\n" + StepsHelp();
}

}  // namespace engine
