#pragma once
#include "engine/assets/Asset.h"
#include "engine/assets/Assets.h"

namespace engine {

class FontFile;

/// The look of letters: a list of font files, so that between them they know every alphabet of the game.
class Font : public Asset {
  FIELDS(Font, Asset, _files, _lineHeight, _lift)
 public:
  /// Of lines with letters of the first file, in parts of the size.
  float LineHeight() const { return _lineHeight; }
  /// How far letters stand above the line's middle, so that they look centred.
  float Lift() const { return _lift; }
  const std::vector<FontFile*>& Files() const { return _loaded; }
  /// The first file that has all these letters, so that numbers look like the words around them; none when each lacks
  /// some.
  FontFile* FileFor(std::u32string_view text) const;
  /// The first file that has this one; else the first. The display font at the front comes last: next to letters that
  /// it lacks, its numbers would look odd.
  FontFile& FileFor(char32_t character) const;

  static Font& Default() { return Assets::Load<Font>("fonts/Title"); }

  void OnLoaded() override;

 private:
  std::vector<std::string> _files;
  float _lineHeight = 1.15f;
  float _lift = 0;
  std::vector<FontFile*> _loaded;
};

}  // namespace engine
