#include "engine/text/ShapedText.h"

#include <hb.h>

#include <algorithm>
#include <limits>

#include "engine/base/Utf8.h"
#include "engine/text/Font.h"
#include "engine/text/FontFace.h"
#include "engine/text/JapanesePhrases.h"
#include "engine/text/TextTags.h"

namespace engine {

namespace {

// A character of the source text, with its style and place.
struct Character {
  char32_t code;
  int byte, end;
  int color = -1, gap = -1;
  bool isBold = false, isSlanted = false;
  const FontFace* face = nullptr;
};

// Splits the text into characters, each with the colour and style that the tags give it.
std::vector<Character> ReadCharacters(std::string_view text, const ShapingOptions& options,
                                      ShapedText& shaped)
{
  const std::vector<TextTag> tags = options.hasTags ? FindTags(text) : std::vector<TextTag>();
  auto tag = tags.begin();
  auto gap = options.gaps.begin();
  std::vector<Character> characters;
  std::vector<int> colors{-1};
  int bold = 0, slanted = 0;
  for (std::size_t at = 0; at < text.size();) {
    if (tag == tags.end() || at != std::size_t(tag->byte)) {
      const auto [code, length] = utf8::ReadCharacter(text.substr(at));
      if (gap != options.gaps.end() && at == std::size_t(gap->byte)) {
        characters.push_back({code, int(at), int(at + length), colors.back(), int(shaped.gaps.size())});
        shaped.gaps.push_back(gap++->size);
      } else if (code >= ' ' || code == '\n' || code == '\t')
        characters.push_back({code == '\t' ? U' ' : code, int(at), int(at + length), colors.back(), -1,
                              bold > 0, slanted > 0});
      at += length;
      continue;
    }
    const int step = tag->closes ? -1 : 1;
    if (tag->kind == TextTag::Kind::Bold) {
      bold += step;
    } else if (tag->kind == TextTag::Kind::Slanted) {
      slanted += step;
    } else if (tag->closes) {
      colors.pop_back();
    } else {
      colors.push_back(shaped.colors.size());
      shaped.colors.push_back(tag->color);
    }
    at = tag++->end;
  }
  return characters;
}

hb_unicode_general_category_t CategoryOf(char32_t code)
{
  return hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
}

bool IsMark(char32_t code)
{
  const auto category = CategoryOf(code);
  return category >= HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK &&
         category <= HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK;
}

// Whether the character is a mark, punctuation, a symbol or a space. These use the font face of the character
// before them, if that face has them.
bool FollowsFormer(char32_t code)
{
  const auto category = CategoryOf(code);
  return category == HB_UNICODE_GENERAL_CATEGORY_FORMAT || IsMark(code) ||
         category >= HB_UNICODE_GENERAL_CATEGORY_CONNECT_PUNCTUATION;
}

void ChooseFaces(std::vector<Character>& characters, Font& font)
{
  const std::shared_ptr<Font> bold = font.GetBold();
  const Character* former = nullptr;
  for (Character& character : characters) {
    const bool keepsFace = former && former->isBold == character.isBold && FollowsFormer(character.code) &&
                           former->face->GetGlyph(character.code);
    Font& own = character.isBold && bold ? *bold : font;
    character.face = keepsFace ? former->face : &own.FindFace(character.code);
    former = character.gap < 0 ? &character : nullptr;
  }
}

float FindWidestDigit(const FontFace& face)
{
  float widest = 0;
  for (char32_t digit = '0'; digit <= '9'; ++digit)
    widest = std::max(widest, face.GetAdvance(face.GetGlyph(digit)));
  return widest;
}

// Returns for each character whether a line may end after it.
std::vector<LineBreak> FindBreaks(const std::vector<Character>& characters)
{
  std::u32string codes;
  codes.reserve(characters.size());
  for (const Character& character : characters)
    codes += character.code;
  std::vector<LineBreak> breaks(codes.size());
  for (std::size_t i = 0; i < codes.size(); ++i)
    breaks[i] = FindBreakBetween(codes[i], i + 1 < codes.size() ? codes[i + 1] : 0);
  KeepJapanesePhrases(codes, breaks);
  return breaks;
}

// Turns characters into glyphs with HarfBuzz, and groups the glyphs into pieces.
class Shaper {
public:
  Shaper(const std::vector<Character>& characters, const ShapingOptions& options, ShapedText& shaped)
      : m_characters(characters), m_options(options), m_shaped(shaped)
  {
  }
  ~Shaper() { hb_buffer_destroy(m_buffer); }

  void ShapeAll()
  {
    for (std::size_t i = 0; i < m_characters.size();) {
      const std::size_t end = FindRunEnd(i);
      if (IsAlone(m_characters[i]))
        StartPiece(i);
      else
        ShapeRun(i, end);
      i = end;
    }
    for (std::size_t i = 0; i < m_shaped.pieces.size(); ++i)
      Finish(i);
  }

private:
  static bool IsAlone(const Character& character) { return character.gap >= 0 || character.code == '\n'; }

  // Limits the length of a run. The time for some combining marks grows with the square of their number, so
  // that a few kilobytes of them would block the game for seconds.
  static bool IsLongEnough(std::size_t length, char32_t next)
  {
    constexpr std::size_t usual = 200, most = 400;
    return length >= most || (length >= usual && next == ' ');
  }

  // Returns the end of a run: characters that are shaped together, with the same face and slant.
  std::size_t FindRunEnd(std::size_t first) const
  {
    const Character& start = m_characters[first];
    std::size_t end = first + 1;
    while (!IsAlone(start) && end < m_characters.size() && !IsAlone(m_characters[end]) &&
           m_characters[end].face == start.face && m_characters[end].isSlanted == start.isSlanted &&
           !IsLongEnough(end - first, m_characters[end].code))
      ++end;
    return end;
  }

  // Whether the character is a combining mark that belongs to the character before. Such a mark can begin a
  // new run, for example if another face draws it.
  bool JoinsFormer(std::size_t character) const
  {
    return character > 0 && IsMark(m_characters[character].code) && !IsAlone(m_characters[character - 1]);
  }

  ShapedText::Piece& StartPiece(std::size_t character)
  {
    m_firstOfPiece.push_back(character);
    ShapedText::Piece& piece = m_shaped.pieces.emplace_back();
    piece.firstGlyph = m_shaped.glyphs.size();
    piece.color = m_characters[character].color;
    piece.gap = m_characters[character].gap;
    return piece;
  }

  void ShapeRun(std::size_t start, std::size_t end)
  {
    const Character& first = m_characters[start];
    hb_buffer_clear_contents(m_buffer);
    for (std::size_t i = start; i < end; ++i)
      hb_buffer_add(m_buffer, m_characters[i].code, i);
    hb_buffer_set_content_type(m_buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
    hb_buffer_guess_segment_properties(m_buffer);
    hb_buffer_set_direction(m_buffer, HB_DIRECTION_LTR);
    if (const std::string& language = Font::GetLanguage(); !language.empty())
      hb_buffer_set_language(m_buffer, hb_language_from_string(language.c_str(), -1));
    const hb_feature_t ligatures[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)},
                                      {HB_TAG('c', 'l', 'i', 'g'), 0, 0, unsigned(-1)}};
    hb_shape(first.face->shaper, m_buffer, ligatures, m_options.hasLigatures ? 0 : std::size(ligatures));

    unsigned count = 0;
    const hb_glyph_info_t* const glyphs = hb_buffer_get_glyph_infos(m_buffer, &count);
    const hb_glyph_position_t* const positions = hb_buffer_get_glyph_positions(m_buffer, &count);
    const float unit = 1 / first.face->unitsPerEm;
    for (unsigned i = 0; i < count; ++i) {
      const bool isNew = i == 0 ? !JoinsFormer(start) : glyphs[i].cluster != glyphs[i - 1].cluster;
      ShapedText::Piece& piece = isNew ? StartPiece(glyphs[i].cluster) : m_shaped.pieces.back();
      const Vec2 offset{piece.advance + positions[i].x_offset * unit, positions[i].y_offset * unit};
      m_shaped.glyphs.push_back({first.face, glyphs[i].codepoint, offset, first.isSlanted});
      piece.advance += positions[i].x_advance * unit;
      ++piece.glyphCount;
    }
  }

  void Finish(std::size_t index)
  {
    ShapedText::Piece& piece = m_shaped.pieces[index];
    const bool isLast = index + 1 == m_firstOfPiece.size();
    const std::size_t next = isLast ? m_characters.size() : m_firstOfPiece[index + 1];
    const Character& last = m_characters[next - 1];
    piece.byte = m_characters[m_firstOfPiece[index]].byte;
    piece.end = last.end;
    piece.isSpace = last.code == '\n' || IsBreakingSpace(last.code);
    piece.breakAfter = m_breaks[next - 1];
    if (m_options.evenDigits && last.code >= '0' && last.code <= '9' && piece.glyphCount == 1) {
      ShapedText::Glyph& glyph = m_shaped.glyphs[piece.firstGlyph];
      piece.advance = FindWidestDigit(*glyph.face);
      glyph.offset.x = (piece.advance - glyph.face->GetAdvance(glyph.index)) / 2;
    }
    if (piece.glyphCount > 0)
      piece.advance += m_options.letterSpacing;
  }

  const std::vector<Character>& m_characters;
  const std::vector<LineBreak> m_breaks = FindBreaks(m_characters);
  const ShapingOptions& m_options;
  ShapedText& m_shaped;
  std::vector<std::size_t> m_firstOfPiece;
  hb_buffer_t* m_buffer = hb_buffer_create();
};

}  // namespace

ShapedText Shape(std::string_view text, Font& font, const ShapingOptions& options)
{
  ShapedText shaped;
  std::vector<Character> characters = ReadCharacters(text, options, shaped);
  ChooseFaces(characters, font);
  Shaper(characters, options, shaped).ShapeAll();
  return shaped;
}

float GetWidth(const ShapedText& text, const ShapedText::Piece& piece, float size)
{
  return piece.gap < 0 ? piece.advance * size : text.gaps[piece.gap].x;
}

namespace {

struct BrokenLine {
  TextLine line;
  LineBreak end = LineBreak::Always;  // kind of break at the end of the line; Never means within a word
};

}  // namespace

// Returns the line that begins with the piece "first".
static BrokenLine BreakLine(const ShapedText& text, int first, float size, float lineHeight, float limit)
{
  TextLine line{first, first, 0, lineHeight};
  BrokenLine best{line, LineBreak::Never};  // the line up to the best break found so far
  float reached = 0;
  for (int i = first; i < int(text.pieces.size()); ++i) {
    const ShapedText::Piece& piece = text.pieces[i];
    reached += GetWidth(text, piece, size);
    if (reached > limit && !piece.isSpace && i > first)
      return best.end == LineBreak::Never ? BrokenLine{line, LineBreak::Never} : best;
    line.end = i + 1;
    if (!piece.isSpace)
      line.width = reached;
    if (piece.gap >= 0)
      line.height = std::max(line.height, text.gaps[piece.gap].y);
    if (piece.breakAfter == LineBreak::Always)
      break;
    if (piece.breakAfter != LineBreak::Never && piece.breakAfter >= best.end)
      best = {line, piece.breakAfter};
  }
  return {line};
}

TextLines BreakLines(const ShapedText& text, float size, float lineHeight, float width)
{
  TextLines result;
  const int count = text.pieces.size();
  const float limit = width > 0 ? width + 0.01f : std::numeric_limits<float>::max();
  for (int first = 0; first < count; first = result.lines.back().end) {
    const auto [line, end] = BreakLine(text, first, size, lineHeight, limit);
    result.lines.push_back(line);
    result.weakBreaks += end == LineBreak::Weak;
    result.breaksWords |= end == LineBreak::Never;
  }
  if (count > 0 && text.pieces.back().breakAfter == LineBreak::Always)
    result.lines.push_back({count, count, 0, lineHeight});
  for (const TextLine& line : result.lines)
    result.size = {std::max(result.size.x, line.width), result.size.y + line.height};
  return result;
}

TextLines BreakEvenLines(const ShapedText& text, float size, float lineHeight, float width)
{
  TextLines lines = BreakLines(text, size, lineHeight, width);
  const std::size_t count = lines.lines.size();
  // Leaves single lines, long texts (which look no better with even lines) and texts with broken words as
  // they are.
  if (width <= 0 || count < 2 || count > 5 || lines.breaksWords)
    return lines;
  // Finds the narrowest width that needs no more lines, by bisection.
  float tooNarrow = 0, room = lines.size.x;
  for (int step = 0; step < 8; ++step) {
    const float middle = (tooNarrow + room) / 2;
    TextLines narrower = BreakLines(text, size, lineHeight, middle);
    const bool fits =
        narrower.lines.size() == count && narrower.weakBreaks <= lines.weakBreaks && !narrower.breaksWords;
    (fits ? room : tooNarrow) = middle;
    if (fits)
      lines = std::move(narrower);
  }
  return lines;
}

}  // namespace engine
