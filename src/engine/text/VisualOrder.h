#pragma once
#include <string>

namespace engine {

/// Joins Arabic letters and puts each line of a right-to-left text into the order in which it is seen, for texts that
/// are shown as they stand. Vowel marks go, digits become Arabic ones.
std::string ToVisualOrder(const std::string& text);
/// All characters from the last to the first.
std::string Reversed(const std::string& text);

}  // namespace engine
