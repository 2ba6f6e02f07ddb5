#pragma once
#include "engine/pch.h"

namespace engine {

/// Something that the command line can say.
struct StartOption {
  std::string_view name, value, meaning;  // no value: the name says it all
  std::function<void(const std::string& value)> read;
};

/// What the command line says.
struct StartOptions {
  bool isOffscreen = false;
  bool isFixed = false;
  bool isDeveloper = false;
  std::optional<glm::ivec2> size;
  std::filesystem::path data, services, script, sound;
  std::optional<uint64_t> seed;
  std::optional<double> longFrames;  // in seconds
  std::string scene, locale;
  bool wantsHelp = false;

  /// Throws std::invalid_argument with what is wrong.
  static StartOptions Read(std::span<const std::string> arguments, std::span<const StartOption> ofGame = {});
  static std::string Help(std::string_view program, std::span<const StartOption> ofGame = {});
};

}  // namespace engine
