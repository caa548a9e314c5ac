#include "engine/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>

#include <map>
#include <memory>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"
#include "engine/text/Font.h"

namespace engine {

namespace {

// FreeType and all font faces that the present run has opened.
struct Library {
  FT_Library library = nullptr;

  Library() { FT_Init_FreeType(&library); }
  ~Library()
  {
    faces.clear();
    FT_Done_FreeType(library);
  }
  std::map<std::pair<std::string, int>, std::unique_ptr<FontFace>> faces;
};
PerRun<Library> library;

// Returns the index of the language's face in a font collection. Collections for Chinese characters have
// their faces at these indices.
int FindFaceOfLanguage()
{
  const std::string& language = Font::GetLanguage();
  const struct {
    std::string_view start;
    int index;
  } faces[] = {{"ja", 0}, {"ko", 1}, {"zh-HK", 4}, {"zh-Hant", 3}, {"zh-TW", 3}, {"zh", 2}};
  for (const auto& [start, index] : faces) {
    if (language.starts_with(start))
      return index;
  }
  return 0;
}

}  // namespace

const FontFace* FontFace::Get(const std::string& file)
{
  const int index = file.ends_with(".ttc") ? FindFaceOfLanguage() : 0;
  auto& face = library->faces[{file, index}];
  if (!face) {
    const std::string path = Resources::FindFile("fonts/" + file);
    if (path.empty())
      Log::Error("There is no font '" + file + "'");
    face = std::make_unique<FontFace>(path, index);
    face->id = library->faces.size();
  }
  return face->outlines ? face.get() : nullptr;
}

FontFace::FontFace(const std::string& path, int index) : path(path), index(index)
{
  // The file is mapped into memory once, for both FreeType and HarfBuzz.
  hb_blob_t* const file = hb_blob_create_from_file(path.c_str());
  unsigned size = 0;
  const auto* const data = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(file, &size));
  hb_face_t* const face = hb_face_create(file, index);
  hb_blob_destroy(file);
  shaper = hb_font_create(face);
  hb_face_destroy(face);
  unitsPerEm = hb_face_get_upem(face);
  if (size == 0 || FT_New_Memory_Face(library->library, data, size, index, &outlines))
    return;
  ascent = outlines->ascender / unitsPerEm;
  descent = -outlines->descender / unitsPerEm;
}

FontFace::~FontFace()
{
  if (outlines)
    FT_Done_Face(outlines);
  hb_font_destroy(shaper);
}

std::uint32_t FontFace::GetGlyph(char32_t character) const
{
  hb_codepoint_t glyph = 0;
  return hb_font_get_nominal_glyph(shaper, character, &glyph) ? glyph : 0;
}

float FontFace::GetAdvance(std::uint32_t glyph) const
{
  return hb_font_get_glyph_h_advance(shaper, glyph) / unitsPerEm;
}

}  // namespace engine
