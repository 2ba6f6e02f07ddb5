#include "engine/assets/ColorNames.h"

#include "engine/assets/Assets.h"

namespace engine {

REGISTER(ColorNames)

const Color* ColorNames::Find(std::string_view name) {
  constexpr std::string_view kPath = "configs/Colors";
  if (name.starts_with('#') || !Assets::Exists(kPath)) return nullptr;
  const auto& colors = Assets::Load<ColorNames>(kPath)._colors;
  const auto found = colors.find(name);
  return found == colors.end() ? nullptr : &found->second;
}

}  // namespace engine
