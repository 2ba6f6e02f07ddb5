#pragma once
#include "core/Engine.h"

namespace game {

/// Hindi for fonts of old, which have their letters in the places of Latin ones and in the order in which they are
/// drawn. The game's own texts need none of this: it draws Hindi as it is written.
struct UnicodeToKruti {
  static std::string Convert(const std::string& text);
  static std::string ReplaceFirstOccurrence(const std::string& text, const std::string& search,
                                            const std::string& replacement);
};

}  // namespace game
