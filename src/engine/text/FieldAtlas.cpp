#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H

#include <map>
#include <utility>

#include "engine/base/Pool.h"
#include "engine/text/Font.h"
#include "engine/text/FontFace.h"

namespace engine {

// In pixels: size of an em, distance that the field reaches on both sides of an outline, and width of the
// atlas.
constexpr int emSize = 64, spread = 8, side = 512;

namespace {

// A glyph to draw, with everything that a background thread needs to know of its font.
struct Glyph {
  char32_t character;
  std::string file;
  int face;  // index of the face in the file
  std::uint32_t index;
  float advance;
};

// Fonts opened for one background thread, which can't share those of the main thread.
class Faces {
public:
  Faces()
  {
    FT_Init_FreeType(&m_library);
    FT_Property_Set(m_library, "sdf", "spread", &spread);
  }
  ~Faces() { FT_Done_FreeType(m_library); }

  FT_Face Open(const std::string& file, int index)
  {
    const auto [face, isNew] = m_faces.try_emplace({file, index});
    if (isNew && FT_New_Face(m_library, file.c_str(), index, &face->second))
      face->second = nullptr;
    return face->second;
  }

private:
  FT_Library m_library = nullptr;
  std::map<std::pair<std::string, int>, FT_Face> m_faces;
};

// Returns the distance field of a glyph, and the position of its lower left corner in pixels from the start
// of the baseline.
std::pair<Pixels, Vec2Int> DrawField(FT_Face face, std::uint32_t glyph)
{
  if (!face || FT_Set_Pixel_Sizes(face, 0, emSize) ||
      FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) ||
      FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF))
    return {};
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  Pixels pixels(bitmap.width, bitmap.rows, PixelFormat::Alpha8);
  for (int y = 0; y < pixels.height; ++y)
    std::copy_n(bitmap.buffer + (pixels.height - 1 - y) * bitmap.pitch, pixels.width, pixels.At(0, y));
  return {std::move(pixels), {face->glyph->bitmap_left, face->glyph->bitmap_top - pixels.height}};
}

Font::FieldAtlas DrawAtlas(const std::vector<Glyph>& glyphs)
{
  Font::FieldAtlas atlas;
  atlas.range = 2.0f * spread / emSize;
  Faces faces;
  std::vector<Pixels> fields;
  std::vector<Vec2Int> places;
  Vec2Int pen;
  int rowHeight = 0;
  for (const Glyph& glyph : glyphs) {
    auto [field, corner] = DrawField(faces.Open(glyph.file, glyph.face), glyph.index);
    if (pen.x + field.width > side)
      pen = {0, pen.y + std::exchange(rowHeight, 0)};
    const Rect box{float(corner.x), float(corner.y), float(field.width), float(field.height)};
    atlas.glyphs.push_back({.character = glyph.character,
                            .box = {box.x / emSize, box.y / emSize, box.width / emSize, box.height / emSize},
                            .advance = glyph.advance});
    places.push_back(pen);
    pen.x += field.width;
    rowHeight = std::max(rowHeight, field.height);
    fields.push_back(std::move(field));
  }

  Pixels all(side, std::max(pen.y + rowHeight, 1), PixelFormat::Alpha8);
  for (std::size_t i = 0; i < fields.size(); ++i) {
    const Pixels& field = fields[i];
    for (int y = 0; y < field.height; ++y)
      std::copy_n(field.At(0, y), field.width, all.At(places[i].x, places[i].y + y));
    const Vec2 corner = Vec2(places[i]) / Vec2(Vec2Int{all.width, all.height});
    const Vec2 size = Vec2(Vec2Int{field.width, field.height}) / Vec2(Vec2Int{all.width, all.height});
    atlas.glyphs[i].uv = {corner.x, corner.y, size.x, size.y};
  }
  atlas.pixels = std::move(all);
  return atlas;
}

}  // namespace

std::future<Font::FieldAtlas> Font::DrawFieldAtlas(std::u32string_view characters)
{
  std::vector<Glyph> glyphs;
  for (const char32_t character : characters) {
    const FontFace& face = FindFace(character);
    const std::uint32_t glyph = face.GetGlyph(character);
    glyphs.push_back({character, face.path, face.index, glyph, face.GetAdvance(glyph)});
  }
  const auto drawing =
      std::make_shared<std::packaged_task<FieldAtlas()>>([glyphs] { return DrawAtlas(glyphs); });
  Pool::Run([drawing] { (*drawing)(); });
  return drawing->get_future();
}

}  // namespace engine
