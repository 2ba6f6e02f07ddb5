#pragma once
#include <future>

#include "engine/pch.h"

namespace engine {

/// Two threads for files and computations, and one for what the player is about to see: music takes long to make.
class Workers {
 public:
  static void Run(std::function<void()> work);
  /// For what the player is about to see. Gives what the work returns, or its error.
  template <class F, class R = std::invoke_result_t<F>>
  static std::future<R> Ask(F work) {
    const auto task = std::make_shared<std::packaged_task<R()>>(std::move(work));
    std::future<R> answer = task->get_future();
    RunSoon([task] { (*task)(); });
    return answer;
  }
  /// Waits for the work that was given to them, and ends them. To be called before the program ends: what they use
  /// would be gone.
  static void Finish();
  /// While that runs, nobody waits any longer for what only the game wanted, such as a server's answer. For any thread.
  static bool AreFinishing();

 private:
  static void RunSoon(std::function<void()> work);
};

}  // namespace engine
