#pragma once
#include "engine/pch.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

/// Where the atlas has a letter, and how it stands on the line. Lengths are in parts of the font's size.
struct Glyph {
  glm::vec4 part{0};          // left, bottom, right, top in the atlas
  glm::vec2 min{0}, size{0};  // from the pen to the lower left corner, Y up; nothing to draw when the size is 0
  static constexpr float kReach = 9.f / 56;  // of its distance field: the widest outline
};

/// One font file of the system.
class FontFile {
 public:
  /// By its path below the system's font folder, such as "truetype/noto/NotoSans-Black.ttf". Throws when it is missing.
  static FontFile& Get(const std::string& path);

  bool Has(char32_t character) const;
  /// Drawn when first asked for.
  const Glyph& GetGlyph(uint32_t index);
  /// Drops all letters that were drawn; false when there were none.
  bool Forget() { return !std::exchange(_glyphs, {}).empty(); }
  size_t GlyphCount() const { return _glyphs.size(); }
  /// From the base line up and down, both above 0.
  float Ascent() const { return _ascent; }
  float Descent() const { return _descent; }
  /// Of capital letters.
  float CapitalHeight() const { return _capitalHeight; }
  hb_font_t* Shaper() const { return _shaper; }
  static constexpr int kShaperUnits = 1000;  // for the font's size

 private:
  explicit FontFile(const std::string& path);

  FT_FaceRec_* _face = nullptr;
  hb_font_t* _shaper = nullptr;
  float _ascent = 0, _descent = 0, _capitalHeight = 0;
  uint32_t _version = 0;  // of the atlas
  std::unordered_map<uint32_t, Glyph> _glyphs;
};

}  // namespace engine
