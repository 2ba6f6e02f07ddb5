#pragma once
#include "skins/views/SkinView.h"

namespace engine {
class Button;
}

namespace game {

class SwitchableUiElementBase;
class ToastInfoBase;

/// Says where a locked skin is won: at the end of the bar, in a chest, as the gift of a mission, or else by chance. A
/// touch tells it in words.
class WaySkinUiElementExt : public SkinViewExt {
  FIELDS(WaySkinUiElementExt, SkinViewExt, _button, _progressWay, _chestWay, _missionWay, _chanceWay)
 public:
  struct Way {
    VALUE(Way, Switcher, Toast)
    Ref<SwitchableUiElementBase> Switcher;
    Ref<ToastInfoBase> Toast;
  };
  void Initialize() override;
  void Refresh() override;

 private:
  void Explain();
  const Way& WayTo(SkinRewardEntity& skin) const;

  Ref<Button> _button;
  Way _progressWay;
  Way _chestWay;
  Way _missionWay;
  Way _chanceWay;
  const Way* _way = nullptr;  // none while it is not locked
};

}  // namespace game
