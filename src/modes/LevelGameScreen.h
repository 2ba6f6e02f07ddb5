#pragma once

namespace game {

class LevelBase;

/// Over a level, the screen of its kind.
void ShowGameScreen(LevelBase& level);

}  // namespace game
