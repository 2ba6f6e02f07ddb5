#include "standins/consent/ConsentForm.h"

#include "engine/assets/Assets.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/events/EventSystem.h"

namespace game {

REGISTER(ConsentForm)

Task<std::string> ConsentForm::Ask(std::string purposes) {
  const Ref<ConsentForm> form = &Instantiate(Assets::Load<ConsentForm>("ui/consent/Form"));
  Scenes::Keep(form->Owner());
  form->Begin(purposes);
  co_await Until([form] { return !form || form->_answer; });
  const std::string answer = form ? *form->_answer : "";
  if (form) Destroy(form->Owner());
  co_return answer;
}

void ConsentForm::Begin(const std::string& purposes) {
  for (size_t i = 0; i < _purposes.size(); ++i) _purposes[i]->SetOn(i < purposes.size() && purposes[i] == '1');
  _acceptAll->onClick.Add(this, [this] { Answer(std::string(_purposes.size(), '1')); });
  _rejectAll->onClick.Add(this, [this] { Answer(std::string(_purposes.size(), '0')); });
  _save->onClick.Add(this, [this] {
    std::string chosen;
    for (const auto& purpose : _purposes) chosen += purpose->IsOn() ? '1' : '0';
    Answer(chosen);
  });
  _close->onClick.Add(this, [this] { Answer(""); });
  _eventSystem->SetActive(!EventSystem::Current());
}

void ConsentForm::Answer(std::string purposes) {
  if (!_answer) _answer = std::move(purposes);
}

}  // namespace game
