#pragma once

#include <cstdint>
#include <string>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// One face of a font file, opened once per run.
class FontFace {
public:
  // Returns the face in a file of assets/fonts/. Collections (.ttc), such as those for Chinese characters,
  // return the face for the present language. Null if the font can't be opened.
  static const FontFace* Get(const std::string& file);

  FontFace(const std::string& path, int index);
  ~FontFace();
  FontFace(const FontFace&) = delete;

  // Index of the character's glyph; 0 if the font lacks the character.
  std::uint32_t GetGlyph(char32_t character) const;
  float GetAdvance(std::uint32_t glyph) const;  // distance to the next glyph, as a share of the font size

  const std::string path;
  const int index;  // index of the face in the file
  int id = 0;
  FT_FaceRec_* outlines = nullptr;
  hb_font_t* shaper = nullptr;
  float unitsPerEm = 1000;
  float ascent = 0, descent = 0;  // height above and depth below the baseline, as shares of the font size
};

}  // namespace engine
