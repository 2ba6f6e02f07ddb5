/*
 * Loads the files of a font in their listed order and picks one of them for a whole text or a
 * single character.
 */
#include "engine/text/Font.h"

#include "engine/text/FontFile.h"

namespace engine {

REGISTER(Font)

void Font::OnLoaded() {
  // The search for a single character relies on this: it starts at begin() + 1 and falls back to
  // front().
  if (_files.empty()) throw std::runtime_error("a font needs at least one file");
  for (const std::string& file : _files) _loaded.push_back(&FontFile::Get(file));
}

FontFile* Font::FileFor(std::u32string_view text) const {
  const auto hasAll = [&](const FontFile* file) {
    return std::all_of(text.begin(), text.end(), [&](char32_t letter) {
      // Spaces, sprites and invisible marks rule out no file.
      return letter <= U' ' || letter == U'\uFFFC' || (letter >= U'\u200B' && letter <= U'\u200F') || file->Has(letter);
    });
  };
  const auto found = std::find_if(_loaded.begin(), _loaded.end(), hasAll);
  return found == _loaded.end() ? nullptr : *found;
}

FontFile& Font::FileFor(char32_t character) const {
  const auto found =
      std::find_if(_loaded.begin() + 1, _loaded.end(), [&](const FontFile* file) { return file->Has(character); });
  return found == _loaded.end() ? *_loaded.front() : **found;
}

}  // namespace engine
