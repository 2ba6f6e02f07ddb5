#include "engine/text/Localization.h"
#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Slider.h"
#include "ui/input/CommonInputReader.h"
#include "ui/progress/ProgressUiElementBase.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/DropdownUniversal.h"
#include "ui/texts/TextTypewriterEffect.h"

namespace gallery {
namespace {

using namespace game;

/// Hands what its toggle says to a switchable element.
class ElementSwitch : public Component {
  FIELDS(ElementSwitch, Component, _toggle, _element)
 public:
  void OnFirstFrame() override {
    _toggle->onValueChanged.Add(this, [this](bool isOn) { _element->SwitchActivity(isOn); });
    _element->SwitchActivity(_toggle->IsOn());
  }

 private:
  Ref<Toggle> _toggle;
  Ref<SwitchableUiElementBase> _element;
};
REGISTER(ElementSwitch)

/// Hands what its slider says to a progress element.
class ProgressMover : public Component {
  FIELDS(ProgressMover, Component, _slider, _progress)
 public:
  void OnFirstFrame() override {
    _slider->onValueChanged.Add(this, [this](float value) { _progress->ApplyProgress(value); });
    _progress->ApplyProgress(_slider->Value());
  }

 private:
  Ref<Slider> _slider;
  Ref<ProgressUiElementBase> _progress;
};
REGISTER(ProgressMover)

/// Goes on to the next language, with a higher number in its text, and types a text anew.
class WordsBoard : public Component {
  FIELDS(WordsBoard, Component, _next, _level, _type, _typewriter)
 public:
  void OnFirstFrame() override {
    _level->SetText("Bonus Level {0}", _number);
    _next->onClick.Add(this, &WordsBoard::ShowNextLanguage);
    _type->onClick.Add(this, &WordsBoard::Type);
  }

 private:
  void ShowNextLanguage() {
    const std::vector<std::string>& languages = Localization::Languages();
    const auto current = std::find(languages.begin(), languages.end(), Localization::CurrentLanguage());
    Localization::SetCurrentLanguage(languages[size_t(current - languages.begin() + 1) % languages.size()]);
    _level->SetText("Bonus Level {0}", _number *= 10);
    if (_number >= 1'000'000) _number = 7;
  }
  void Type() {
    _typing.Kill();
    _typewriter->ForceHideText();
    _typing = TextTypewriterUtils::DoProgress(*_typewriter, 1, -1);
  }

  Ref<Button> _next;
  Ref<TextUniversal> _level;
  Ref<Button> _type;
  Ref<TextTypewriterEffect> _typewriter;
  int _number = 7;
  Tween _typing;
};
REGISTER(WordsBoard)

/// Fills its dropdown with weapons.
class ChoiceList : public Component {
  FIELDS(ChoiceList, Component, _dropdown, _icons)
 public:
  void OnFirstFrame() override {
    constexpr const char* kNames[] = {"Sword", "Axe", "Knife", "Shield"};
    std::vector<DropdownOption> options;
    for (size_t i = 0; i < std::size(kNames) && i < _icons.size(); ++i) options.push_back({kNames[i], _icons[i]});
    _dropdown->AddOptions(options);
  }

 private:
  Ref<DropdownUniversal> _dropdown;
  std::vector<Ref<Sprite>> _icons;
};
REGISTER(ChoiceList)

/// Tells which way a finger drags.
class DragWords : public Component {
  FIELDS(DragWords, Component, _reader, _text)
 public:
  void OnFirstFrame() override {
    _reader->OnDrag.Add(this, [this](const NewInputInfo& info) {
      const float degrees = glm::degrees(std::atan2(info.Direction.y, info.Direction.x));
      _text->SetText(info.Magnitude > 0 ? fmt::format("{:.0f}°", degrees < 0 ? degrees + 360 : degrees) : "");
    });
  }

 private:
  Ref<CommonInputReader> _reader;
  Ref<Text> _text;
};
REGISTER(DragWords)

}  // namespace
}  // namespace gallery
