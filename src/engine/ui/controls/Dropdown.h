#pragma once
#include "engine/objects/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

class Image;
class Sprite;
class Text;

struct DropdownOption {
  VALUE(DropdownOption, text, sprite)
  std::string text;
  Ref<Sprite> sprite;
};

/// Shows one option.
class DropdownItem : public Component {
  FIELDS(DropdownItem, Component, _label, _picture, _mark)
 public:
  /// None empties it.
  void Show(const DropdownOption* option, bool isChosen);

 private:
  Ref<Text> _label;
  Ref<Image> _picture;
  Ref<SceneObject> _mark;  // there on the chosen one
};

/// Lets the player choose one of several: a touch opens a list of them.
class Dropdown : public Selectable, public IPointerClickHandler, public ISubmitHandler {
  FIELDS(Dropdown, Selectable, _chosen, _list, _item, _options, _value)
 public:
  const std::vector<DropdownOption>& Options() const { return _options; }
  void AddOptions(const std::vector<DropdownOption>& options);

  int Value() const { return _value; }
  /// Raises the event when it changes, whoever changes it.
  void SetValue(int value);
  Event<int> onValueChanged;
  /// None when there is none of this number.
  const DropdownOption* Selected() const;

  bool IsOpen() const { return !_items.empty(); }
  void Open();
  void Close();

  void OnPointerClick(PointerEvent& event) override;
  void OnSubmit(SelectionEvent& event) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Toggle() { IsOpen() ? Close() : Open(); }
  void Choose(int value);
  void ShowChosen();

  Ref<DropdownItem> _chosen;
  Ref<SceneObject> _list;   // active while it is open
  Ref<DropdownItem> _item;  // a sleeping one with a button, copied for each option
  std::vector<DropdownOption> _options;
  int _value = 0;

  std::vector<Ref<DropdownItem>> _items;
};

}  // namespace engine
