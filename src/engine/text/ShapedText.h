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

// A text as glyphs. Made once by Shape() and then broken into lines for any width and font size. Lengths are
// shares of the font size, unless another unit is named.
struct ShapedText {
  struct Glyph {
    const FontFace* face;
    std::uint32_t index;
    Vec2 offset;  // position from the start of the piece
    bool isSlanted;
  };
  // Smallest unit that isn't split between lines: a character with its marks, a ligature, or a gap.
  struct Piece {
    int firstGlyph = 0, glyphCount = 0;
    float advance = 0;
    int byte = 0, end = 0;  // range of bytes in the source text
    int color = -1;         // index in "colors"; -1 for the normal text colour
    int gap = -1;
    LineBreak breakAfter = LineBreak::Never;
    bool isSpace = false;
  };
  std::vector<Glyph> glyphs;
  std::vector<Piece> pieces;
  std::vector<StyleColor> colors;  // colours of the <color> tags
  std::vector<Vec2> gaps;          // sizes of the gaps, in canvas units
};

// Options for Shape(). evenDigits gives all digits the same width, letterSpacing is a share of the font size.
struct ShapingOptions {
  bool hasTags = true;
  bool hasLigatures = true;
  bool evenDigits = false;
  float letterSpacing = 0;
  std::vector<TextGap> gaps = {};  // gaps, sorted by their position in the text
};
ShapedText Shape(std::string_view text, Font& font, const ShapingOptions& options);

// A line of a ShapedText.
struct TextLine {
  int first = 0, end = 0;  // range of pieces in this line
  float width = 0;         // width in canvas units, without spaces at the end of the line
  float height = 0;
};
// Result of BreakLines().
struct TextLines {
  std::vector<TextLine> lines;
  Vec2 size;
  int weakBreaks = 0;
  bool breaksWords = false;  // true if a word was longer than a line
};
// Breaks the text into lines of at most this width. With a width of 0, lines end only at line breaks in the
// text.
TextLines BreakLines(const ShapedText& text, float size, float lineHeight, float width);
// Like BreakLines(), but makes the lines about equally long if there are 2 to 5.
TextLines BreakEvenLines(const ShapedText& text, float size, float lineHeight, float width);
float GetWidth(const ShapedText& text, const ShapedText::Piece& piece, float size);

}  // namespace engine
