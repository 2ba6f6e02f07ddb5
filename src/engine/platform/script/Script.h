#pragma once
#include "engine/platform/script/Step.h"

namespace engine {

/// A file of steps, played as a player would: one a line, `#` begins a comment. ./play --help lists them.
class Script {
 public:
  /// Throws a ScriptError when the file cannot be read or a step is written wrongly.
  Script(const std::filesystem::path& file, const ScriptHooks& hooks);

  /// Once a frame, before its input. Throws a ScriptError when a step fails, with a picture of that moment in
  /// failed.png.
  void Advance();
  bool IsDone() const { return _next == _steps.size(); }
  /// The step that is played or waited for, such as "12: wait 1".
  std::string Moment() const;

 private:
  struct Line {
    int number;
    std::string text;
    Step step;
  };
  [[noreturn]] void Fail(const Line& line, std::string_view why) const;

  const std::string _name;
  std::vector<Line> _steps;
  const Step _shootFailure;
  bool _isFailing = false;
  size_t _next = 0;
};

/// File and line of a step, and why it failed.
struct ScriptError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace engine
