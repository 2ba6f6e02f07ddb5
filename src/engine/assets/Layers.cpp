#include "engine/assets/Layers.h"

#include "engine/objects/Class.h"

namespace engine {
namespace {

struct Layer {
  std::string_view name;
  std::array<std::string_view, 8> touches;  // the rest of the table follows
};

constexpr std::array kLayers = {
    Layer{"Default", {"Default"}},
    Layer{"IgnoreRaycast", {"Default", "IgnoreRaycast"}},
    Layer{"UI", {}},
    Layer{"Weapon", {"Default", "IgnoreRaycast", "Weapon"}},
    // Parts of a falling figure, and the one body that carries a standing one: the two never meet.
    Layer{"Ragdoll", {"Default", "IgnoreRaycast", "Weapon", "Ragdoll"}},
    Layer{"Character", {"Default", "IgnoreRaycast", "Weapon", "Character"}},
    Layer{"Obstacles", {"Default", "Weapon", "Ragdoll", "Character", "Obstacles"}},
    Layer{"Wall", {"Default", "Weapon", "Ragdoll", "Character", "Obstacles"}},
    Layer{"Bullets", {"Default", "Weapon", "Ragdoll", "Character", "Obstacles", "Wall"}},
    Layer{"ObstacleForWeapon", {"Weapon", "Bullets"}},
    Layer{"Fragments", {"Default", "Wall"}},  // of what broke: in nobody's way
    Layer{"Effects", {}},
    Layer{"Background", {}},
};

constexpr int Index(std::string_view name) {
  for (size_t i = 0; i < kLayers.size(); ++i)
    if (kLayers[i].name == name) return int(i);
  return -1;
}

constexpr auto kTouching = [] {
  std::array<uint32_t, 32> masks{};
  for (size_t i = 0; i < kLayers.size(); ++i)
    for (std::string_view name : kLayers[i].touches) {
      if (name.empty()) break;
      masks[i] |= 1u << Index(name);  // an unknown name does not compile
      masks[size_t(Index(name))] |= 1u << i;
    }
  return masks;
}();

}  // namespace

int Layers::Find(std::string_view name) { return Index(name); }

std::string_view Layers::Name(int layer) {
  return layer >= 0 && layer < int(kLayers.size()) ? kLayers[size_t(layer)].name : std::string_view();
}

uint32_t Layers::Mask(std::initializer_list<std::string_view> names) {
  uint32_t mask = 0;
  for (std::string_view name : names)
    if (const int layer = Find(name); layer >= 0) mask |= 1u << layer;
  return mask;
}

std::vector<std::string_view> Layers::Names() {
  std::vector<std::string_view> names;
  for (const Layer& layer : kLayers) names.push_back(layer.name);
  return names;
}

uint32_t Layers::Touching(int layer) { return kTouching[size_t(layer)]; }

bool LayerMask::Parse(std::string_view text, LayerMask& mask) {
  uint32_t bits = 0;
  if (text == "Everything") {
    bits = ~0u;
  } else if (text != "Nothing") {
    while (true) {
      const size_t bar = text.find('|');
      const std::string_view name = text.substr(0, bar);
      const int layer = Layers::Find(name);
      if (layer < 0)
        throw std::runtime_error(fmt::format("no layer is called \"{}\"{}", name, DidYouMean(name, Layers::Names())));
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
  for (int layer = 0; layer < int(kLayers.size()); ++layer)
    if (Has(layer)) text += (text.empty() ? "" : "|") + std::string(Layers::Name(layer));
  return text.empty() ? "Nothing" : text;
}

}  // namespace engine
