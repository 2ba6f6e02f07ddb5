#pragma once
#include "core/Engine.h"

namespace game {

/// The name under which services know this installation.
struct ApplicationIdentity {
  struct OperationResult {
    bool IsSuccess = false;
    std::string Message;
    std::string Result;
  };
  /// Answers in a later frame.
  static Task<OperationResult> RequestAsync();
};

}  // namespace game
