#pragma once
#include "core/lifecycle/Singleton.h"
#include "screens/PopupBase.h"

namespace game {

class NotSavedPopup : public PopupBase {
  FIELDS(NotSavedPopup, PopupBase)
};

/// Tells the player once that his game cannot be kept, as on a full disk: in a place where he can read it and does not
/// lose a fight by it.
class NotSavedWarning : public Singleton<NotSavedWarning> {
 public:
  void Initialize() override;

 private:
  void SavingFailed();
  Task<> Tell();

  bool _isTold = false;
};

}  // namespace game
