#pragma once

#include <cstdint>
#include <string>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// One font file, opened once in a run. Its widths are whole numbers of which an em has unitsPerEm.
class FontFace {
public:
  // Files of several faces, as those for Chinese characters, open the one of the present language. Null:
  // there is no such font.
  static const FontFace* Get(const std::string& file);

  FontFace(const std::string& path, int index);
  ~FontFace();
  FontFace(const FontFace&) = delete;

  std::uint32_t GetGlyph(char32_t character) const;  // 0: it has none
  float GetAdvance(std::uint32_t glyph) const;       // as a share of the size

  const std::string path;
  const int index;  // in the file
  int id = 0;
  FT_FaceRec_* outlines = nullptr;
  hb_font_t* shaper = nullptr;
  float unitsPerEm = 1000;
  float ascent = 0, descent = 0;  // as shares of the size
};

}  // namespace engine
