#include "ui/texts/DropdownUniversal.h"

#include "engine/text/Sprite.h"
#include "engine/ui/controls/Dropdown.h"

namespace game {

REGISTER(DropdownUniversal)

Dropdown* DropdownUniversal::Bound() const { return _dropdown ? _dropdown.Get() : Owner().Get<Dropdown>(); }

std::string DropdownUniversal::ValueText() const {
  const Dropdown* dropdown = Bound();
  const DropdownOption* option = dropdown ? dropdown->Selected() : nullptr;
  return option ? option->text : "";
}

void DropdownUniversal::AddOptions(const std::vector<std::string>& texts) {
  std::vector<DropdownOption> options;
  for (const std::string& text : texts) options.push_back({text, nullptr});
  AddOptions(options);
}

void DropdownUniversal::AddOptions(const std::vector<Ref<Sprite>>& sprites) {
  std::vector<DropdownOption> options;
  for (const auto& sprite : sprites) options.push_back({"", sprite});
  AddOptions(options);
}

void DropdownUniversal::AddOptions(const std::vector<DropdownOption>& options) {
  if (Dropdown* dropdown = Bound()) dropdown->AddOptions(options);
}

}  // namespace game
