#pragma once
#include "core/Engine.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

class TextUniversal;

/// Where the player chooses a test account. The game below it believes to be in the background, as on a phone.
class SocialDialog : public Component {
  FIELDS(SocialDialog, Component, _accounts, _cancel, _permissions)
 public:
  /// The account is called like its button; empty when the player has none.
  static Task<std::string> Ask(std::vector<std::string> permissions);

 private:
  std::vector<Ref<Button>> _accounts;
  Ref<Button> _cancel;
  Ref<TextUniversal> _permissions;
  std::optional<std::string> _answer;
};

}  // namespace game
