/*
 * Draws the glyphs of given characters as distance fields with FreeType and packs them into one
 * texture for a font. The fields are drawn and given places row by row first, as the height of the
 * texture is known only after the last; then they are copied in. Boxes are stored in ems, so that
 * they fit any text size.
 */
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H

#include <utility>

#include "engine/Font.h"
#include "engine/FontFace.h"
#include "engine/Texture.h"

namespace engine {

// In pixels: an em, how far the field reaches from an outline, and the width of the texture.
constexpr int emSize = 64, spread = 8, side = 512;

// The distance field of one glyph, and its place around the baseline's start in pixels.
static std::pair<Pixels, Vec2Int> DrawField(const FontFace& font, std::uint32_t glyph)
{
  const FT_Face face = font.outlines;
  // The spread belongs to the library's renderer and not to the face, so it is set before
  // rendering.
  FT_Property_Set(face->glyph->library, "sdf", "spread", &spread);
  FT_Set_Pixel_Sizes(face, 0, emSize);
  if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) ||
      FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF))
    return {};
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  Pixels pixels(bitmap.width, bitmap.rows, PixelFormat::Alpha8);
  // Rows are turned upside down, so that row 0 is the lowest. The place is therefore the lower
  // edge: with a top at 50 and 60 rows, it is -10.
  for (int y = 0; y < pixels.height; ++y)
    std::copy_n(bitmap.buffer + (pixels.height - 1 - y) * bitmap.pitch, pixels.width, pixels.At(0, y));
  return {std::move(pixels), {face->glyph->bitmap_left, face->glyph->bitmap_top - pixels.height}};
}

std::shared_ptr<Font::FieldAtlas> Font::MakeFieldAtlas(std::u32string_view characters)
{
  auto atlas = std::make_shared<FieldAtlas>();
  // The field reaches 8 pixels to both sides of an outline, 16 of 64 or 0.25 em.
  atlas->range = 2.0f * spread / emSize;
  std::vector<Pixels> fields;
  std::vector<Vec2Int> places;
  Vec2Int pen;
  int rowHeight = 0;
  for (const char32_t character : characters) {
    const FontFace& face = FindFace(character);
    const std::uint32_t glyph = face.GetGlyph(character);
    auto [field, corner] = DrawField(face, glyph);
    // At 480, a field 40 wide would end at 520, beyond 512, so it starts a new row below the
    // tallest of this one.
    if (pen.x + field.width > side)
      pen = {0, pen.y + std::exchange(rowHeight, 0)};
    const Rect box{float(corner.x), float(corner.y), float(field.width), float(field.height)};
    atlas->glyphs.push_back({.character = character,
                             .box = {box.x / emSize, box.y / emSize, box.width / emSize, box.height / emSize},
                             .advance = face.GetAdvance(glyph)});
    places.push_back(pen);
    pen.x += field.width;
    rowHeight = std::max(rowHeight, field.height);
    fields.push_back(std::move(field));
  }

  // At least one row, so that the texture has a size even without characters.
  Pixels all(side, std::max(pen.y + rowHeight, 1), PixelFormat::Alpha8);
  for (std::size_t i = 0; i < fields.size(); ++i) {
    const Pixels& field = fields[i];
    for (int y = 0; y < field.height; ++y)
      std::copy_n(field.At(0, y), field.width, all.At(places[i].x, places[i].y + y));
    const Vec2 corner = Vec2(places[i]) / Vec2(Vec2Int{all.width, all.height});
    const Vec2 size = Vec2(Vec2Int{field.width, field.height}) / Vec2(Vec2Int{all.width, all.height});
    atlas->glyphs[i].uv = {corner.x, corner.y, size.x, size.y};
  }
  atlas->texture = std::make_shared<Texture>(std::move(all), TextureOptions{.isPremultiplied = true});
  return atlas;
}

}  // namespace engine
