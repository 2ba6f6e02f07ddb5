/*
 * Shows the chosen option and, while open, one copy of the sleeping item for each option. The
 * copies double as the open state: Open fills the list and Close empties it. A click on a copy's
 * button goes to Choose, which closes the list, returns the selection to the dropdown and sets the
 * value.
 */
#include "engine/ui/controls/Dropdown.h"

#include "engine/objects/Method.h"
#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

REGISTER(DropdownItem)
REGISTER(Dropdown)
METHOD(Dropdown, Close)

void DropdownItem::Show(const DropdownOption* option, bool isChosen) {
  if (_label) _label->SetText(option ? option->text : "");
  if (_picture) {
    _picture->SetSprite(option ? option->sprite.Get() : nullptr);
    // Without a sprite the picture's object is switched off.
    _picture->Owner().SetActive(_picture->Sprite());
  }
  if (_mark) _mark->SetActive(isChosen);
}

const DropdownOption* Dropdown::Selected() const {
  return _value >= 0 && _value < int(_options.size()) ? &_options[size_t(_value)] : nullptr;
}

void Dropdown::AddOptions(const std::vector<DropdownOption>& options) {
  // The copies were made from the old options, so an open list goes first.
  Close();
  _options.insert(_options.end(), options.begin(), options.end());
  ShowChosen();
}

void Dropdown::SetValue(int value) {
  // Any number is stored, even one without an option; Selected then gives none and the chosen item
  // is shown empty.
  if (std::exchange(_value, value) == value) return;
  ShowChosen();
  onValueChanged(value);
}

void Dropdown::ShowChosen() {
  if (_chosen) _chosen->Show(Selected(), true);
}

void Dropdown::Open() {
  if (IsOpen() || !IsInteractable() || !_list || !_item || _options.empty()) return;
  _list->SetActive(true);
  for (int i = 0; i < int(_options.size()); ++i) {
    DropdownItem& item = Instantiate(*_item, _item->Owner().Parent());
    item.Owner().SetActive(true);
    item.Show(&_options[size_t(i)], i == _value);
    if (Button* button = item.Owner().Get<Button>()) button->onClick.Add(this, [this, i] { Choose(i); });
    _items.emplace_back(&item);
  }
  // A value outside the options puts the selection on the first copy.
  const size_t chosen = Selected() ? size_t(_value) : 0;
  if (EventSystem* system = EventSystem::Current()) system->Select(&_items[chosen]->Owner());
}

void Dropdown::Close() {
  // The list is emptied before the copies are destroyed, so the dropdown already counts as closed
  // meanwhile.
  for (const auto& item : std::exchange(_items, {}))
    if (item) DestroyNow(item->Owner());
  if (_list) _list->SetActive(false);
}

void Dropdown::Choose(int value) {
  Close();
  // Comes before SetValue, so a listener that selects something else has the last word.
  if (EventSystem* system = EventSystem::Current()) system->Select(&Owner());
  SetValue(value);
}

void Dropdown::OnPointerClick(PointerEvent& event) {
  if (event.button == PointerButton::Left) Toggle();
}

void Dropdown::OnSubmit(SelectionEvent& event) {
  event.isUsed = true;
  Toggle();
}

void Dropdown::OnEnabled() {
  Selectable::OnEnabled();
  if (_list) _list->SetActive(false);
  ShowChosen();
}

void Dropdown::OnDisabled() {
  Close();
  Selectable::OnDisabled();
}

}  // namespace engine
