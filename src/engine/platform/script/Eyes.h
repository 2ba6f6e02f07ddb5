#pragma once
#include "engine/pch.h"

namespace engine {

/// What a player would make of a name in a script: an object's name, or the end of its path such as "Menu/Play". When
/// several have it, the first that will do counts.
class Eyes {
 public:
  /// Empty when one of these objects is active and in sight. What has nothing to show counts while it is active.
  static std::string WhyHidden(std::string_view name);
  /// In pixels of the screen. Throws a std::runtime_error that says why a player could not hit it.
  static glm::vec2 PointToTap(std::string_view name);
  /// Its middle on the screen, whatever stands before it. Throws when nobody sees it.
  static glm::vec2 PlaceOf(std::string_view name);
  /// All texts that the object and those below it show, with spaces between. Throws when nobody sees it.
  static std::string TextOf(std::string_view name);
};

/// The words stand in the text, not as a part of longer ones.
bool HoldsWords(std::string_view text, std::string_view words);

}  // namespace engine
