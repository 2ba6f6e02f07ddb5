#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Color.h"

namespace engine {

/// The colours that belong together have names, so that one place changes them everywhere: "configs/Colors".
class ColorNames : public Asset {
  FIELDS(ColorNames, Asset, _colors)
 public:
  /// Throws when no colour is called so.
  static const Color& Get(std::string_view name);

 private:
  std::map<std::string, Color, std::less<>> _colors;
};

}  // namespace engine
