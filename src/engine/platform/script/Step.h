#pragma once
#include "engine/pch.h"

namespace engine {

/// What the steps of a script need of the program that plays them.
struct ScriptHooks {
  std::function<void()> close;                // as if the player closed the window
  std::function<void()> restart;              // inside the running game; none when it cannot
  std::function<void()> showPicture;          // this frame is to be drawn
  const std::vector<float>* heard = nullptr;  // everything so far, left and right in turn; none when nobody listens
};

/// Called once a frame until it gives true; throws what is wrong when the step fails.
using Step = std::function<bool()>;

/// What a line may begin with. Programs add their own ones to those that every script knows:
///
///   const bool kFight = AddStepKind({"fight", {"SECONDS"}, "plays the level", &MakeFight});
struct StepKind {
  std::string_view name;
  std::vector<std::string_view> arguments;
  std::string_view meaning;
  Step (*make)(std::span<const std::string> words, const ScriptHooks& hooks);

  std::string Usage() const;
};
bool AddStepKind(StepKind kind);

/// From the words of a line; throws a std::invalid_argument when they are no step.
Step MakeStep(std::span<const std::string> words, const ScriptHooks& hooks);
/// One line for each kind.
std::string StepsHelp();
/// Nothing can follow a step that ends the program.
bool EndsProgram(std::string_view command);

}  // namespace engine
