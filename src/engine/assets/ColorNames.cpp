#include "engine/assets/ColorNames.h"

#include "engine/assets/Assets.h"

namespace engine {

REGISTER(ColorNames)

const Color& ColorNames::Get(std::string_view name) {
  constexpr std::string_view kPath = "configs/Colors";
  std::vector<std::string_view> names;
  if (Assets::Exists(kPath)) {
    const auto& colors = Assets::Load<ColorNames>(kPath)._colors;
    if (const auto found = colors.find(name); found != colors.end()) return found->second;
    for (const auto& [known, color] : colors) names.push_back(known);
  }
  throw std::runtime_error(fmt::format("no colour is called \"{}\"{}", name, DidYouMean(name, names)));
}

}  // namespace engine
