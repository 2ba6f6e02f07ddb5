#pragma once
#include "core/Engine.h"

namespace game {

/// Tries the whole flow of consents, from a player who has answered nothing.
class TestUserConsent : public Component {
  FIELDS(TestUserConsent, Component, _settingsButton)
 public:
  void OnFirstFrame() override;
  void OnFrame() override;

  // By its buttons.
  void CheckATTStatus();
  void ShowAtt();
  void ShowCmpIfNeverShown();
  void ShowCmpFromSettings();
  void ShowCmpFromThread();

 private:
  Ref<SceneObject> _settingsButton;
};

}  // namespace game
