#pragma once
#include "core/Engine.h"

namespace game {

/// A short message of the system over the game. Desktops have no such thing, so the game draws it itself.
class SystemToast {
 public:
  static void Show(const std::string& text);
  /// What is shown at the moment; empty for nothing.
  static const std::string& Text();
};

}  // namespace game
