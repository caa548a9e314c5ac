/*
 * Lays out text in stages and turns it into boxes, caret places or a mesh. GetShapes() shapes the
 * string independently of the font size, Solve() breaks the shapes into lines for the object's
 * present size, and ForAllPieces() walks over the placed pieces. Setters drop cached results, and
 * the next query calculates them again. ForgetShapes() drops both stages and ForgetLines() just
 * the second, so a change that affects shaping must use the former.
 */
#include "engine/widgets/Text.h"

#include "engine/drawing/Styles.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/FontFace.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/ShapedText.h"

namespace engine {

bool FromText(std::string_view name, const TextStyle*& value)
{
  value = Styles::FindText(name);
  return value != nullptr;
}

// Cache of everything that is calculated from the text and the size of its object.
struct Text::Solved {
  bool isShaped = false;
  ShapedText shaped;

  bool hasLines = false;
  Vec2 room;
  float size = 0;
  TextLines lines;

  float preferredFor = -1;  // width for which "preferred" was calculated; -1: none
  Vec2 preferred;
};

// A line of the text with its position.
struct Text::PlacedLine {
  const TextLine& line;
  int index;
  Vec2 corner;  // lower left corner of the line
};

// A piece of the text with its position.
struct Text::Placed {
  const ShapedText::Piece& piece;
  int line;
  Vec2 start;  // left end of the piece on the baseline
  Rect box;    // box around the piece, as high as the whole line
};

Text::Text() : m_solved(std::make_unique<Solved>()) {}

// Defined here because the unique_ptr needs the complete type Solved to delete it.
Text::~Text() = default;

void Text::SetText(std::string text, std::vector<TextGap> gaps)
{
  if (text == m_text && gaps == m_gaps)
    return;
  m_text = std::move(text);
  m_gaps = std::move(gaps);
  ForgetShapes();
}

void Text::SetFont(std::shared_ptr<Font> font)
{
  m_font = std::move(font);
  ForgetShapes();
}

void Text::SetSize(float size)
{
  m_size = size;
  ForgetLines();
}

void Text::SetAlign(Align align)
{
  m_align = align;
  // The alignment also decides how Solve() breaks the lines, so just moving them wouldn't do.
  ForgetLines();
}

void Text::SetEvenDigits(bool evenDigits)
{
  if (std::exchange(m_evenDigits, evenDigits) != evenDigits)
    ForgetShapes();
}

void Text::SetBestFit(float minSize, float maxSize)
{
  m_minSize = minSize;
  m_maxSize = maxSize;
  ForgetLines();
}

void Text::ForgetShapes()
{
  m_solved->isShaped = false;
  ForgetLines();
}

void Text::ForgetLines()
{
  m_solved->hasLines = false;
  m_solved->preferredFor = -1;
  MarkSizeChanged();
}

const TextStyle& Text::GetStyle() const
{
  static const TextStyle common;
  return m_style ? *m_style : common;
}

Font& Text::GetFont() const
{
  return m_font ? *m_font : *Font::Get(GetStyle().font);
}

float Text::GetSize() const
{
  return m_size > 0 ? m_size : GetStyle().size;
}

float Text::GetLineHeight(float size) const
{
  return size * (m_lineSpacing > 0 ? m_lineSpacing : GetStyle().lineSpacing);
}

const ShapedText& Text::GetShapes()
{
  if (!std::exchange(m_solved->isShaped, true))
    m_solved->shaped = Shape(m_text, GetFont(), {m_tags, m_ligatures, m_evenDigits, m_letterSpacing, m_gaps});
  return m_solved->shaped;
}

const Text::Solved& Text::Solve()
{
  const Vec2 room = GetObject().GetRect().Size();
  // A change of the object's size is noticed here by comparison, so nothing has to report it.
  if (m_solved->hasLines && room == m_solved->room)
    return *m_solved;
  m_solved->hasLines = true;
  m_solved->room = room;
  m_solved->size = m_maxSize > 0 ? FindBestSize(room) : GetSize();
  const bool isCentered = GetShares(m_align).x == 0.5f;
  m_solved->lines = isCentered && m_wraps
                        ? BreakEvenLines(GetShapes(), m_solved->size, GetLineHeight(m_solved->size), room.x)
                        : Break(m_solved->size, room.x);
  return *m_solved;
}

TextLines Text::Break(float size, float width)
{
  return BreakLines(GetShapes(), size, GetLineHeight(size), m_wraps ? width : 0);
}

// Whether the text fits. Extra line spacing above the first line and below the last one doesn't count.
bool Text::Fits(const TextLines& lines, float size, Vec2 room) const
{
  constexpr float tolerance = 0.5f;
  // Three lines of size 20 with a spacing of 1.5 are 90 high, of which 90 - 30 + 20 = 80 count.
  const float height = lines.size.y - GetLineHeight(size) + size;
  return !lines.breaksWords && lines.size.x <= room.x + tolerance && height <= room.y + tolerance;
}

// Returns the largest whole font size that fits, or m_minSize if none fits.
float Text::FindBestSize(Vec2 room)
{
  // Bisects between a size taken as fitting and one taken as too large. m_minSize isn't tested,
  // and the 1 added lets m_maxSize itself be chosen. From 10 to 20, with 16 as the largest that
  // fits, it tries 15, 18, 16 and 17.
  int fitting = m_minSize, tooLarge = m_maxSize + 1;
  while (tooLarge - fitting > 1) {
    const int size = (fitting + tooLarge) / 2;
    (Fits(Break(size, room.x), size, room) ? fitting : tooLarge) = size;
  }
  return fitting;
}

float Text::GetShownSize()
{
  return Solve().size;
}

Vec2 Text::GetPreferredSize(float width)
{
  if (std::exchange(m_solved->preferredFor, width) != width) {
    // Uses the normal font size, even with best fit. The result is rounded up, as a slightly
    // narrower object could wrap the text once more.
    const Vec2 size = Break(GetSize(), width).size;
    m_solved->preferred = {std::ceil(size.x), std::ceil(size.y)};
  }
  return m_solved->preferred;
}

int Text::CountLines()
{
  return Solve().lines.lines.size();
}

bool Text::IsCut()
{
  const Solved& solved = Solve();
  return !Fits(solved.lines, solved.size, solved.room);
}

template <class Function>
void Text::ForAllLines(const TextLines& lines, Function function)
{
  const Rect rect = GetObject().GetRect();
  const int column = int(m_align) % 3,
            row = int(m_align) / 3;  // columns 0 to 2 from the left, rows 0 to 2 from the top
  // In the middle row, text 60 high starts 20 below the top of a rectangle 100 high. Text 140 high
  // starts 20 above it, so it sticks out equally on both sides.
  float y = rect.Max().y - (rect.height - lines.size.y) * row / 2;
  int index = 0;
  for (const TextLine& line : lines.lines) {
    y -= line.height;
    function(PlacedLine{line, index++, {rect.x + (rect.width - line.width) * column / 2, y}});
  }
}

template <class Function>
void Text::ForAllPieces(Function function)
{
  const Solved& solved = Solve();
  const float ascent = GetFont().GetAscent() * solved.size, descent = GetFont().GetDescent() * solved.size;
  ForAllLines(solved.lines, [&](const PlacedLine& placed) {
    auto [x, y] = placed.corner;
    // Centers ascent and descent in the line: with a height of 30, an ascent of 18 and a descent
    // of 6, the baseline lies (30 - 24) / 2 + 6 = 9 above the lower end.
    const float height = placed.line.height, baseline = y + (height - ascent - descent) / 2 + descent;
    for (int i = placed.line.first; i < placed.line.end; ++i) {
      const ShapedText::Piece& piece = solved.shaped.pieces[i];
      const float width = GetWidth(solved.shaped, piece, solved.size);
      function(Placed{piece, placed.index, {x, baseline}, {x, y, width, height}});
      x += width;
    }
  });
}

std::vector<Rect> Text::GetBoxes()
{
  std::vector<Rect> boxes;
  ForAllPieces([&](const Placed& placed) {
    if (placed.piece.gap < 0)
      return;
    const Vec2 size = m_solved->shaped.gaps[placed.piece.gap];
    boxes.push_back({placed.start.x, placed.box.Center().y - size.y / 2, size.x, size.y});
  });
  return boxes;
}

std::vector<Rect> Text::GetRangeBoxes(int firstByte, int count)
{
  std::vector<Rect> boxes;
  int line = -1;
  ForAllPieces([&](const Placed& placed) {
    // A piece that the range covers only in part counts as a whole. Spaces get no box of their
    // own, but Union() covers those between two words of a line.
    if (placed.piece.end <= firstByte || placed.piece.byte >= firstByte + count || placed.piece.isSpace)
      return;
    if (std::exchange(line, placed.line) == placed.line)
      boxes.back() = boxes.back().Union(placed.box);
    else
      boxes.push_back(placed.box);
  });
  return boxes;
}

std::vector<Text::CaretPlace> Text::GetCaretPlaces()
{
  const Solved& solved = Solve();
  const std::vector<ShapedText::Piece>& pieces = solved.shaped.pieces;
  const float lineHeight = GetLineHeight(solved.size);
  // Stands in for the missing line of an empty text, so that a caret has a place there.
  const TextLines empty{{{0, 0, 0, lineHeight}}, {0, lineHeight}};
  const Rect rect = GetObject().GetRect();
  const Vec2 corner{rect.x, rect.Max().y};
  std::vector<CaretPlace> places;
  places.reserve(pieces.size() + 1);
  ForAllLines(pieces.empty() ? empty : solved.lines, [&](const PlacedLine& placed) {
    const TextLine& line = placed.line;
    Vec2 bottom = placed.corner - corner;
    const auto add = [&](int byte) { places.push_back({byte, placed.index, bottom, line.height}); };
    for (int i = line.first; i < line.end; ++i) {
      add(pieces[i].byte);
      bottom.x += GetWidth(solved.shaped, pieces[i], solved.size);
    }
    // A forced break gets no place after it, because that place is the start of the next line.
    // With a, b and the break as pieces of one byte each, the first line has places at bytes 0, 1
    // and 2, and the next line begins at 3.
    const bool isBroken = line.end > line.first && pieces[line.end - 1].breakAfter == LineBreak::Always;
    if (!isBroken)
      add(line.end > line.first ? pieces[line.end - 1].end : int(m_text.size()));
  });
  return places;
}

// Rounds the position of a glyph to whole pixels. Small text would get uneven gaps that way, so it uses
// fractions of a pixel.
static float RoundPen(float x, float sizeInPixels)
{
  // Steps are quarters of a pixel below 30 pixels and halves below 60. At 20 pixels, 10.3 becomes
  // 10.25.
  const float steps = sizeInPixels < 30 ? 4 : sizeInPixels < 60 ? 2 : 1;
  return std::round(x * steps) / steps;
}

void Text::MakeMesh(Mesh& mesh)
{
  // Calling Solve() here also makes sure that m_solved->shaped is up to date.
  const float scale = GetPixelsPerUnit(), size = Solve().size, sizeInPixels = size * scale;
  const ShapedText& shaped = m_solved->shaped;
  GlyphAtlas& atlas = GlyphAtlas::Get();
  const Color own = GetColor();
  ForAllPieces([&](const Placed& placed) {
    Color color = placed.piece.color < 0 ? own : Color(shaped.colors[placed.piece.color]);
    // Colors from tags fade together with the text.
    if (placed.piece.color >= 0)
      color.a *= own.a;
    const float baseline = std::round(placed.start.y * scale);
    for (int i = 0; i < placed.piece.glyphCount; ++i) {
      const ShapedText::Glyph& glyph = shaped.glyphs[placed.piece.firstGlyph + i];
      const float pen = RoundPen((placed.start.x + glyph.offset.x * size) * scale, sizeInPixels);
      // The whole part places the quad, and the fraction is part of the key of the glyph's image:
      // a pen at 12.25 gives 12 and 0.25. floor() keeps the fraction from being negative left of
      // 0, so -0.25 gives -1 and 0.75.
      const float whole = std::floor(pen);
      const GlyphAtlas::Image& image =
          atlas.Find({glyph.face, glyph.index, sizeInPixels, pen - whole, glyph.isSlanted});
      if (image.uv.IsEmpty())
        continue;
      const Vec2 corner = Vec2{whole, baseline + std::round(glyph.offset.y * sizeInPixels)} + image.offset;
      const Vec2 min = corner / scale, extent = image.size / scale;
      mesh.AddQuad({min.x, min.y, extent.x, extent.y}, image.uv, color);
    }
  });
  KeepOnPixels();
}

std::shared_ptr<Texture> Text::GetTexture() const
{
  return GlyphAtlas::Get().GetTexture();
}

}  // namespace engine
