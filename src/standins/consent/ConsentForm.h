#pragma once
#include "core/Engine.h"

namespace engine {
class Button;
class Toggle;
}  // namespace engine

namespace game {

/// The consent form: four purposes, each allowed or not. It may come before the game has any screens.
class ConsentForm : public Component {
  FIELDS(ConsentForm, Component, _purposes, _acceptAll, _rejectAll, _save, _close, _eventSystem)
 public:
  /// A digit for each purpose; empty when the player has closed it without an answer.
  static Task<std::string> Ask(std::string purposes);

 private:
  void Begin(const std::string& purposes);
  void Answer(std::string purposes);

  std::vector<Ref<Toggle>> _purposes;
  Ref<Button> _acceptAll;
  Ref<Button> _rejectAll;
  Ref<Button> _save;
  Ref<Button> _close;
  Ref<SceneObject> _eventSystem;  // for a scene that has none
  std::optional<std::string> _answer;
};

}  // namespace game
