#pragma once
#include "screens/PopupBase.h"

namespace game {

/// Covers the whole screen and so catches every touch. When an answer from outside is long in coming, a sign tells the
/// player that there is something to wait for.
class UiBlocker : public PopupBase {
  FIELDS(UiBlocker, PopupBase, _waits, _sign)
 public:
  bool IsPassedByBack() const override { return true; }
  void OnFrame() override;

 private:
  bool IsWaiting() const;

  std::vector<std::string> _waits;  // the blocks of those who wait for somebody outside
  Ref<SceneObject> _sign;
  float _waited = 0;
};

}  // namespace game
