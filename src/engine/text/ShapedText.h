#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/drawing/StyleColor.h"
#include "engine/text/LineBreaks.h"
#include "engine/text/TextGap.h"

namespace engine {

class Font;
class FontFace;

// A text as glyphs, made once and then broken into lines for any width and size. Measures without a unit are
// shares of the size.
struct ShapedText {
  struct Glyph {
    const FontFace* face;
    std::uint32_t index;
    Vec2 offset;  // from the start of its piece
    bool isSlanted;
  };
  // What stays together: a character with its marks, a ligature, or a gap.
  struct Piece {
    int firstGlyph = 0, glyphCount = 0;
    float advance = 0;
    int byte = 0, end = 0;  // in the source
    int color = -1;         // -1: the text's own
    int gap = -1;
    LineBreak breakAfter = LineBreak::Never;
    bool isSpace = false;
  };
  std::vector<Glyph> glyphs;
  std::vector<Piece> pieces;
  std::vector<StyleColor> colors;  // of <color>
  std::vector<Vec2> gaps;          // their sizes, in canvas units
};

struct ShapingOptions {
  bool hasTags = true;
  bool hasLigatures = true;
  bool evenDigits = false;
  float letterSpacing = 0;
  std::vector<TextGap> gaps = {};  // in their order
};
ShapedText Shape(std::string_view text, Font& font, const ShapingOptions& options);

struct TextLine {
  int first = 0, end = 0;  // pieces
  float width = 0;         // in canvas units, without the spaces at its end
  float height = 0;
};
struct TextLines {
  std::vector<TextLine> lines;
  Vec2 size;
  int weakBreaks = 0;
  bool breaksWords = false;  // one was longer than a line
};
// A width of 0 breaks only where the text itself does.
TextLines BreakLines(const ShapedText& text, float size, float lineHeight, float width);
// The same, with lines of about equal length.
TextLines BreakEvenLines(const ShapedText& text, float size, float lineHeight, float width);
float GetWidth(const ShapedText& text, const ShapedText::Piece& piece, float size);

}  // namespace engine
