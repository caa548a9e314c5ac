/*
 * Draws glyphs with FreeType on first use and packs them into one shared texture. Find() looks up
 * the key, and on a miss Draw() renders the outline, Place() reserves space on a shelf and the
 * pixels are copied there. Once space runs out, new glyphs get empty images until MakeRoom()
 * forgets all places and raises the version.
 */
#include "engine/text/GlyphAtlas.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/base/PerRun.h"
#include "engine/pictures/Pixels.h"
#include "engine/text/FontFace.h"

namespace engine {

static PerRun<GlyphAtlas> atlas;
static unsigned version = 1;

constexpr int atlasSide = 2048;

GlyphAtlas& GlyphAtlas::Get()
{
  return *atlas;
}

GlyphAtlas::GlyphAtlas()
    : m_texture(std::make_shared<Texture>(atlasSide, atlasSide, PixelFormat::Alpha8,
                                          TextureOptions{.isPremultiplied = true}))
{
}

unsigned GlyphAtlas::GetVersion()
{
  return version;
}

bool GlyphAtlas::MakeRoom()
{
  if (!atlas.Exists() || !atlas->m_isFull)
    return false;
  // The pixels keep the old glyphs, as Draw() clears each place before it fills it.
  atlas->m_images.clear();
  atlas->m_shelves.clear();
  atlas->m_top = 0;
  atlas->m_isFull = false;
  ++version;
  return true;
}

std::size_t GlyphAtlas::Hash::operator()(const Key& key) const
{
  std::size_t hash = key.face->id;
  // Fractions are scaled before they are cut off: a shift of 0.25 gives 2, or 3 if slanted. Keys
  // with equal hashes are still told apart by operator==.
  for (const std::size_t part :
       {std::size_t(key.glyph), std::size_t(key.size * 64), std::size_t(key.shift * 8 + key.isSlanted)})
    hash = hash * 1'000'003 + part;
  return hash;
}

const GlyphAtlas::Image& GlyphAtlas::Find(const Key& key)
{
  // An empty result is stored too, so a glyph that failed isn't drawn again until MakeRoom()
  // clears the map.
  const auto [entry, isNew] = m_images.try_emplace(key);
  if (isNew)
    entry->second = Draw(key);
  return entry->second;
}

GlyphAtlas::Image GlyphAtlas::Draw(const Key& key)
{
  const FT_Face face = key.face->outlines;
  // FreeType counts in 64ths of a point, and at 72 dpi a point is a pixel: size 12.5 becomes 800.
  FT_Set_Char_Size(face, 0, std::lround(key.size * 64), 72, 72);
  // Light hinting aligns strokes with the pixel rows, but leaves widths as they are.
  if (FT_Load_Glyph(face, key.glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
    return {};
  if (key.isSlanted) {
    // In 16.16 fixed point, 0x3000 is 0.1875, so a point 16 pixels above the baseline moves 3
    // pixels right.
    FT_Matrix slant{0x10000, 0x3000, 0, 0x10000};
    FT_Outline_Transform(&face->glyph->outline, &slant);
  }
  FT_Outline_Translate(&face->glyph->outline, std::lround(key.shift * 64), 0);
  if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL))
    return {};
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  if (bitmap.width == 0 || bitmap.rows == 0)
    return {};

  const Vec2Int size{int(bitmap.width) + 2, int(bitmap.rows) + 2};
  const Vec2Int place = Place(size);
  if (place.x < 0)
    return {};
  Pixels& pixels = *m_texture->GetPixels();
  for (int y = 0; y < size.y; ++y)
    std::fill_n(pixels.At(place.x, place.y + y), size.x, 0);
  for (int y = 0; y < int(bitmap.rows); ++y) {
    // With a positive pitch, FreeType's rows run from the top down, but the atlas stores the
    // bottom row first.
    const std::uint8_t* const row = bitmap.buffer + (int(bitmap.rows) - 1 - y) * bitmap.pitch;
    std::copy_n(row, bitmap.width, pixels.At(place.x + 1, place.y + 1 + y));
  }
  m_texture->MarkChanged({place.x, place.y, size.x, size.y});
  return {
      .uv = {float(place.x) / atlasSide, float(place.y) / atlasSide, float(size.x) / atlasSide,
             float(size.y) / atlasSide},
      .offset = {float(face->glyph->bitmap_left - 1), float(face->glyph->bitmap_top - int(bitmap.rows) - 1)},
      .size = Vec2(size)};
}

// Reserves space for a glyph and returns its lower left corner, or {-1, -1} if the atlas is full.
Vec2Int GlyphAtlas::Place(Vec2Int size)
{
  for (Shelf& shelf : m_shelves) {
    // Glyphs must fill at least four fifths of the shelf's height, to waste little space: a shelf
    // of 20 takes heights from 16 to 20.
    if (size.y <= shelf.height && size.y * 5 >= shelf.height * 4 && shelf.end + size.x <= atlasSide)
      return {std::exchange(shelf.end, shelf.end + size.x), shelf.y};
  }
  if (m_top + size.y > atlasSide) {
    m_isFull = true;
    return {-1, -1};
  }
  m_shelves.push_back({m_top, size.y, size.x});
  m_top += size.y;
  return {0, m_shelves.back().y};
}

}  // namespace engine
