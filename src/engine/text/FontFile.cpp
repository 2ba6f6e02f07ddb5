/*
 * Opens font files with FreeType for pictures and HarfBuzz for measures, and turns letters into
 * distance fields in the shared atlas. Get keeps one FontFile per path, and GetGlyph draws a
 * letter on its first request and remembers its place. Remembered places hold for one version of
 * the atlas and are dropped when it changes.
 */
#include "engine/text/FontFile.h"
#include "engine/loop/LongFrames.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>
#include <hb.h>

#include "engine/text/Atlas.h"
#include "engine/text/DistanceField.h"

namespace engine {
namespace {

const std::filesystem::path kFontFolder = "/usr/share/fonts";
constexpr int kPixels = 56;  // of the field, for the font's size
constexpr int kReach = 9;    // around the letter, for outlines
// The header states the reach as 9 / 56 by itself; changing one side alone stops the build.
static_assert(Glyph::kReach == float(kReach) / kPixels);

FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("the font library does not start");
    return made;
  }();
  return library;
}

}  // namespace

FontFile& FontFile::Get(const std::string& path) {
  static auto& files = *new std::map<std::string, std::unique_ptr<FontFile>>;
  // When the constructor throws, the entry stays empty, so the next call tries again. The map is
  // never destroyed, which keeps the references valid.
  auto& file = files[path];
  if (!file) file.reset(new FontFile(path));
  return *file;
}

FontFile::FontFile(const std::string& path) {
  const std::string file = kFontFolder / path;
  if (FT_New_Face(Library(), file.c_str(), 0, &_face))
    throw std::runtime_error("the font " + file + " is missing; ./play installs it");
  FT_Set_Pixel_Sizes(_face, 0, kPixels);
  hb_blob_t* const blob = hb_blob_create_from_file(file.c_str());
  hb_face_t* const face = hb_face_create(blob, 0);
  _shaper = hb_font_create(face);
  hb_font_set_scale(_shaper, kShaperUnits, kShaperUnits);
  // The font holds its own reference to the face, and the face one to the blob, so these calls
  // give up only ours.
  hb_face_destroy(face);
  hb_blob_destroy(blob);
  hb_font_extents_t extents{};
  hb_font_get_h_extents(_shaper, &extents);
  _ascent = float(extents.ascender) / kShaperUnits;
  // HarfBuzz counts the descender downwards as negative: -250 of 1000 units becomes 0.25.
  _descent = -float(extents.descender) / kShaperUnits;
  hb_position_t capitals = 0;
  hb_ot_metrics_get_position_with_fallback(_shaper, HB_OT_METRICS_TAG_CAP_HEIGHT, &capitals);
  _capitalHeight = float(capitals) / kShaperUnits;
}

bool FontFile::Has(char32_t character) const { return FT_Get_Char_Index(_face, character) != 0; }

const Glyph& FontFile::GetGlyph(uint32_t index) {
  Atlas& atlas = Atlas::Glyphs();
  // Places from an older version of the atlas no longer hold.
  if (std::exchange(_version, atlas.Version()) != atlas.Version()) _glyphs.clear();
  if (const auto known = _glyphs.find(index); known != _glyphs.end()) return known->second;

  const LongFrames::Watch watch("drawing letters");
  Glyph glyph;
  const FT_GlyphSlot slot = _face->glyph;
  // From the picture and not from the outline: strokes of one letter may overlap.
  if (const FT_Bitmap& picture = slot->bitmap;
      !FT_Load_Glyph(_face, index, FT_LOAD_RENDER | FT_LOAD_NO_HINTING) && picture.width && picture.rows) {
    // A picture of 30 by 40 pixels gives a field of 48 by 58. With bitmap_left 2 and bitmap_top
    // 40, min is (-7, -9) / 56: the margin reaches 9 pixels below the base line.
    const glm::ivec2 inner(picture.width, picture.rows), size = inner + 2 * kReach;
    const glm::vec2 corner = atlas.Add(size, DistanceField::Of(picture.buffer, inner, picture.pitch, kReach));
    const glm::vec2 end = corner + glm::vec2(size);
    glyph.part = {corner.x, end.y, end.x, corner.y};
    glyph.size = glm::vec2(size) / float(kPixels);
    glyph.min = glm::vec2(slot->bitmap_left - kReach, slot->bitmap_top + kReach - size.y) / float(kPixels);
  }
  // Add may itself have changed the version; then the letters remembered before it go, and only
  // the new one is kept. A letter without a picture, such as a space, is kept too, with size 0.
  if (std::exchange(_version, atlas.Version()) != atlas.Version()) _glyphs.clear();
  return _glyphs[index] = glyph;
}

}  // namespace engine
