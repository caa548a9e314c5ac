/*
 * Writes one line of text into a picture with FreeType. Write opens the font, adds up the widths
 * of the letters, then loads each again and blends it in from left to right. The face holds one
 * glyph at a time, so a letter has to be stamped before the next is loaded.
 */
#include "films/Lettering.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <memory>
#include <stdexcept>

namespace films {

namespace {

// Makes a deleter for unique_ptr out of a C function.
template <auto close>
struct Close {
  template <class T>
  void operator()(T* object) const
  {
    close(object);
  }
};
using Library = std::unique_ptr<FT_LibraryRec_, Close<&FT_Done_FreeType>>;
using Face = std::unique_ptr<FT_FaceRec_, Close<&FT_Done_Face>>;

void Check(FT_Error error)
{
  if (error != 0)
    throw std::runtime_error("The font can't be used");
}

float LoadLetter(FT_Face face, char letter)
{
  Check(FT_Load_Char(face, FT_ULong(letter), FT_LOAD_RENDER | FT_LOAD_NO_HINTING));
  // FreeType gives the advance in 64ths of a pixel.
  return float(face->glyph->advance.x) / 64;
}

void Mix(std::uint8_t* pixel, engine::Color color, float share)
{
  const float parts[] = {color.r, color.g, color.b};
  for (int i = 0; i < 3; ++i)
    pixel[i] = std::uint8_t(pixel[i] + (parts[i] * 255 - pixel[i]) * share + 0.5f);
}

void Stamp(engine::Pixels& picture, const FT_GlyphSlot glyph, int left, int baseline, engine::Color color)
{
  // The first bitmap row is the top one and y grows upwards, so rows are counted down.
  for (int row = 0; row < int(glyph->bitmap.rows); ++row) {
    const int y = baseline + glyph->bitmap_top - row - 1;
    for (int column = 0; column < int(glyph->bitmap.width); ++column)
      Mix(picture.At(left + glyph->bitmap_left + column, y), color,
          float(glyph->bitmap.buffer[row * glyph->bitmap.pitch + column]) / 255);
  }
}

}  // namespace

void Write(engine::Pixels& picture, const std::string& font, const std::string& text, engine::Vec2 middle,
           float size, engine::Color color)
{
  FT_Library opened = nullptr;
  Check(FT_Init_FreeType(&opened));
  // Declared before the face, so it is closed after it, also when a later check throws.
  const Library library(opened);
  FT_Face loaded = nullptr;
  Check(FT_New_Face(library.get(), font.c_str(), 0, &loaded));
  const Face face(loaded);
  Check(FT_Set_Char_Size(face.get(), FT_F26Dot6(size * 64), 0, 72, 72));
  float width = 0;
  for (const char letter : text)
    width += LoadLetter(face.get(), letter);
  float x = middle.x - width / 2;
  for (const char letter : text) {
    const float advance = LoadLetter(face.get(), letter);
    Stamp(picture, face->glyph, int(x), int(middle.y - size / 3), color);
    x += advance;
  }
}

}  // namespace films
