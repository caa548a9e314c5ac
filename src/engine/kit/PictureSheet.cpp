/*
 * Scales pictures to one common width, draws a caption for each and arranges them in a grid that
 * is saved as a PNG. Add() does the scaling and the drawing of text at once, so a game must be
 * running at that moment for the caption to show; Save() only pastes the finished cells. Row 0 is
 * the bottom of a picture here, so Save() places cells by subtracting from the height of the
 * sheet.
 */
#include "engine/kit/PictureSheet.h"

#include <fstream>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/ShapedText.h"

namespace engine {

static constexpr int gap = 16, captionHeight = 36;
static constexpr std::uint8_t background = 225;

static void Paste(const Pixels& picture, Pixels& sheet, int left, int bottom)
{
  for (int y = 0; y < picture.height; ++y)
    std::copy_n(picture.At(0, y), picture.width * 4, sheet.At(left, bottom + y));
}

// Draws dark text on a light strip.
static Pixels DrawCaption(const std::string& text, int width)
{
  Pixels line(width, captionHeight);
  std::ranges::fill(line.bytes, background);
  if (!Application::Current())
    return line;  // without a running game there are no fonts
  constexpr float size = 22;
  GlyphAtlas& atlas = GlyphAtlas::Get();
  const Pixels& glyphs = *atlas.GetTexture()->GetPixels();
  const ShapedText shaped = Shape(text, *Font::Get("medium"), {.hasTags = false});
  Vec2 pen{0, 10};
  for (const ShapedText::Piece& piece : shaped.pieces) {
    for (int i = piece.firstGlyph; i < piece.firstGlyph + piece.glyphCount; ++i) {
      const ShapedText::Glyph& glyph = shaped.glyphs[i];
      const auto& [uv, offset, glyphSize] = atlas.Find({glyph.face, glyph.index, size, 0, false});
      // The atlas gives the glyph's place as a fraction of the texture, so its size turns that
      // into pixels.
      const Vec2 from = uv.Min() * atlas.GetTexture()->GetSize(), to = pen + glyph.offset * size + offset;
      for (int y = 0; y < int(glyphSize.y); ++y) {
        for (int x = 0; x < int(glyphSize.x); ++x) {
          const int left = int(std::lround(to.x)) + x, bottom = int(std::lround(to.y)) + y;
          // Cuts off text that is too long for the strip instead of writing outside it.
          if (left < 0 || left >= width || bottom < 0 || bottom >= captionHeight)
            continue;
          const int ink = *glyphs.At(int(from.x) + x, int(from.y) + y);
          // Darkens the background by the glyph's coverage: ink 0 keeps 225, 128 gives 112 and 255
          // gives 0.
          for (int channel = 0; channel < 3; ++channel)
            line.At(left, bottom)[channel] = std::uint8_t(background * (255 - ink) / 255);
        }
      }
    }
    pen.x += GetWidth(shaped, piece, size);
  }
  return line;
}

void PictureSheet::Add(const Pixels& picture, const std::string& caption)
{
  // Keeps the proportions: 1080 x 1920 in a cell 540 wide becomes 960 high. The limits of 1 avoid
  // a division by zero and a picture without rows; an empty picture gets a blank cell.
  const int height = std::max(1, picture.height * m_cellWidth / std::max(1, picture.width));
  m_cells.push_back({picture.width > 0 ? Resize(picture, m_cellWidth, height) : Pixels(m_cellWidth, height),
                     DrawCaption(caption, m_cellWidth)});
}

bool PictureSheet::Save(const std::string& path) const
{
  // Rounds up, so 5 cells in 4 columns need 2 rows.
  const int rows = (int(m_cells.size()) + m_columns - 1) / m_columns;
  int cellHeight = 0;
  for (const Cell& cell : m_cells)
    cellHeight = std::max(cellHeight, cell.picture.height);
  cellHeight += captionHeight;
  Pixels sheet(gap + m_columns * (m_cellWidth + gap), gap + rows * (cellHeight + gap));
  std::ranges::fill(sheet.bytes, background);
  for (std::size_t i = 0; i < m_cells.size(); ++i) {
    const int column = int(i) % m_columns, row = int(i) / m_columns;
    const int left = gap + column * (m_cellWidth + gap), top = sheet.height - gap - row * (cellHeight + gap);
    Paste(m_cells[i].caption, sheet, left, top - captionHeight);
    Paste(m_cells[i].picture, sheet, left, top - captionHeight - m_cells[i].picture.height);
  }
  // Makes the whole sheet opaque, since the fill and the pasted pictures also wrote to the alpha
  // bytes.
  for (std::size_t i = 3; i < sheet.bytes.size(); i += 4)
    sheet.bytes[i] = 255;
  const std::string png = EncodePng(sheet);
  const bool isSaved =
      bool(std::ofstream(path, std::ios::binary).write(png.data(), std::streamsize(png.size())));
  if (!isSaved)
    Log::Error(path + " can't be written");
  return isSaved;
}

}  // namespace engine
