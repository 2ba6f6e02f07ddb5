#include "standins/store/PayDialog.h"

#include "core/loop/MainGameBehaviour.h"
#include "engine/assets/Assets.h"
#include "engine/text/Localization.h"
#include "engine/ui/controls/Button.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(PayDialog)

Task<PayDialog::Answer> PayDialog::Ask(std::string title, std::string price) {
  const Ref<PayDialog> dialog = &Instantiate(Assets::Load<PayDialog>("ui/shop/PayDialog"));
  Scenes::Keep(dialog->Owner());
  dialog->_title->SetText(title);
  dialog->_price->SetPlainText(Localization::WritePrice(price));
  const std::pair<Button*, Answer> buttons[] = {{dialog->_buy, Answer::Buy},
                                                {dialog->_later, Answer::Later},
                                                {dialog->_fail, Answer::Fail},
                                                {dialog->_cancel, Answer::Cancel}};
  for (const auto& [button, answer] : buttons)
    button->onClick.Add(dialog.Get(), [dialog, chosen = answer] { dialog->_answer = chosen; });
  MainGameBehaviour::Instance().OnPause(true);
  co_await Until([dialog] { return !dialog || dialog->_answer; });
  const Answer answer = dialog ? *dialog->_answer : Answer::Cancel;
  if (dialog) Destroy(dialog->Owner());
  MainGameBehaviour::Instance().OnPause(false);
  co_return answer;
}

}  // namespace game
