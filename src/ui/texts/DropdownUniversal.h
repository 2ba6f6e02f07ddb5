#pragma once
#include "core/Engine.h"

namespace engine {
class Dropdown;
class Sprite;
struct DropdownOption;
}  // namespace engine

namespace game {

/// What the player chooses in the dropdown on its own object, unless another one is named.
class DropdownUniversal : public Component {
  FIELDS(DropdownUniversal, Component, _dropdown)
 public:
  /// Of the chosen option; empty when there is none.
  std::string ValueText() const;
  void AddOptions(const std::vector<std::string>& texts);
  void AddOptions(const std::vector<Ref<Sprite>>& sprites);
  void AddOptions(const std::vector<DropdownOption>& options);

 private:
  engine::Dropdown* Bound() const;

  Ref<engine::Dropdown> _dropdown;
};

}  // namespace game
