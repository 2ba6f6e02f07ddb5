#pragma once
#include "core/Engine.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

class TextUniversal;

/// The store's own dialog. The game below it believes to be in the background, as on a phone.
class PayDialog : public Component {
  FIELDS(PayDialog, Component, _title, _price, _buy, _later, _fail, _cancel)
 public:
  enum class Answer : int32_t { Buy, Later, Fail, Cancel };
  static Task<Answer> Ask(std::string title, std::string price);

 private:
  Ref<TextUniversal> _title;
  Ref<TextUniversal> _price;
  Ref<Button> _buy;
  Ref<Button> _later;
  Ref<Button> _fail;
  Ref<Button> _cancel;
  std::optional<Answer> _answer;
};

}  // namespace game
