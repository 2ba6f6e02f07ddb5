#include "engine/assets/Layers.h"

namespace engine {
namespace {

constexpr std::array<std::string_view, 12> kNames = {"Default", "IgnoreRaycast",     "UI",      "Weapon",
                                                     "Ragdoll", "Obstacles",         "Wall",    "Character",
                                                     "Bullets", "ObstacleForWeapon", "Effects", "Background"};

}  // namespace

int Layers::Find(std::string_view name) {
  const auto found = std::find(kNames.begin(), kNames.end(), name);
  return found == kNames.end() ? -1 : int(found - kNames.begin());
}

std::string_view Layers::Name(int layer) {
  return layer >= 0 && layer < int(kNames.size()) ? kNames[size_t(layer)] : std::string_view();
}

uint32_t Layers::Mask(std::initializer_list<std::string_view> names) {
  uint32_t mask = 0;
  for (std::string_view name : names)
    if (const int layer = Find(name); layer >= 0) mask |= 1u << layer;
  return mask;
}

std::vector<std::string_view> Layers::Names() { return {kNames.begin(), kNames.end()}; }

bool LayerMask::Parse(std::string_view text, LayerMask& mask) {
  uint32_t bits = 0;
  if (text == "Everything") {
    bits = ~0u;
  } else if (text != "Nothing") {
    while (true) {
      const size_t bar = text.find('|');
      const int layer = Layers::Find(text.substr(0, bar));
      if (layer < 0) return false;
      bits |= 1u << layer;
      if (bar == text.npos) break;
      text = text.substr(bar + 1);
    }
  }
  mask.bits = bits;
  return true;
}

std::string LayerMask::ToText() const {
  if (bits == ~0u) return "Everything";
  std::string text;
  for (int layer = 0; layer < int(kNames.size()); ++layer)
    if (Has(layer)) text += (text.empty() ? "" : "|") + std::string(Layers::Name(layer));
  return text.empty() ? "Nothing" : text;
}

}  // namespace engine
