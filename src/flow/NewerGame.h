#pragma once
#include "core/lifecycle/Singleton.h"

namespace game {

/// The player has played on elsewhere while the game was open here: it restarts into that as soon as he is free in the
/// menu, where it takes nothing from him.
class NewerGame : public Singleton<NewerGame> {
 public:
  void Initialize() override;

 private:
  Task<> TakeOver();
};

}  // namespace game
