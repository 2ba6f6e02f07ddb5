#pragma once
#include <string>

namespace game {

/// How a level ended. Modes derive from it for what they add.
struct CommonLevelFinishInfo {
  /// An ordinary end; only this one leads to a result screen.
  static constexpr const char* DefaultFinishType = "default";
  /// Taken down before anything was decided.
  static constexpr const char* DestroyFinishType = "destroy_level";

  bool IsWin = false;
  std::string FinishType;

  virtual ~CommonLevelFinishInfo() = default;
};

}  // namespace game
