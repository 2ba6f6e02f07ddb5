#pragma once
#include "screens/ScreenBase.h"

namespace game {

class ButtonListener;
class LevelBase;
class TextUniversal;
struct CommonLevelFinishInfo;

struct StealthGameScreenShowInfo : ScreenShowInfo {
  std::string BossName;
  bool IsRevive = false;
  bool IsTutorial = false;
  Ref<LevelBase> Level;

  /// For the level that begins now.
  static std::shared_ptr<StealthGameScreenShowInfo> Of(LevelBase& level);
};

class StealthGameScreen : public ScreenBase {
  FIELDS(StealthGameScreen, ScreenBase, _bossName, _anyUiListener, _tapToStartSwitcher)
 protected:
  void ShowImpl() override;

 private:
  void HideHint() { _tapToStartSwitcher.SwitchActivity(false); }

  Ref<TextUniversal> _bossName;
  Ref<ButtonListener> _anyUiListener;
  ObjectsSwitcher _tapToStartSwitcher;  // the hint, until the first touch
};

/// The edge of the picture turns red when the player is found.
class VignetteView : public Component, public IScreenComponent {
  FIELDS(VignetteView, Component, _animmation)
 public:
  void Show() override;
  void Hide() override;

 protected:
  void Create() override;

 private:
  void LevelFinished(const CommonLevelFinishInfo& info);
  Ref<DynamicUiElementsSequence> _animmation;
};

}  // namespace game
