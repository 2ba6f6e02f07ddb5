#include "standins/social/SocialDialog.h"

#include "core/loop/MainGameBehaviour.h"
#include "engine/assets/Assets.h"
#include "engine/text/Localization.h"
#include "engine/ui/controls/Button.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(SocialDialog)

Task<std::string> SocialDialog::Ask(std::vector<std::string> permissions) {
  const Ref<SocialDialog> dialog = &Instantiate(Assets::Load<SocialDialog>("ui/accounts/SocialDialog"));
  Scenes::Keep(dialog->Owner());
  for (std::string& permission : permissions) permission = Localization::Translate(permission);
  dialog->_permissions->SetText("The game will see: {0}", fmt::format("{}", fmt::join(permissions, " · ")));
  for (const auto& account : dialog->_accounts)
    account->onClick.Add(dialog.Get(), [dialog, name = account->Owner().Name()] { dialog->_answer = name; });
  dialog->_cancel->onClick.Add(dialog.Get(), [dialog] { dialog->_answer = ""; });
  MainGameBehaviour::Instance().OnPause(true);
  co_await Until([dialog] { return !dialog || dialog->_answer; });
  const std::string answer = dialog ? *dialog->_answer : "";
  if (dialog) Destroy(dialog->Owner());
  MainGameBehaviour::Instance().OnPause(false);
  co_return answer;
}

}  // namespace game
