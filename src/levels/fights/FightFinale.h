#pragma once
#include "core/Engine.h"
#include "engine/loop/Task.h"

namespace game {

class Character;
class LevelBase;

/// What one sees when a fight is decided.
class FightFinale : public Object {
 public:
  explicit FightFinale(LevelBase& level) : _level(&level) {}

  /// The camera follows whom the last blow sends flying, then comes to the winner. Without him it comes at once.
  Task<> Win(Ref<Character> winner, Ref<Character> beaten);
  /// The camera stays with the player, and whoever still stands laughs at him.
  void Lose(Character& player);
  /// A moment later he lands on his feet, wherever the last throw has left him, and cheers.
  Task<> Celebrate(Ref<Character> winner);

 private:
  void LookAt(const Character& character, const char* cameraType) const;
  void Cheer(Character& winner);

  Ref<LevelBase> _level;
};

}  // namespace game
