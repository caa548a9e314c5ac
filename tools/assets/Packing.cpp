#include "Packing.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

using namespace engine;

namespace {

// Width of the margin around each drawing in pixels. Cells begin at multiples of this number, so drawings
// don't run into each other even in a mip level of 1/8 size.
constexpr int margin = 8;
constexpr int longestSide = 4096;  // longest side of an atlas in pixels

int CellSide(int side)
{
  return (side + 2 * margin + margin - 1) / margin * margin;
}

// Places the cells in rows and returns the height of all rows in pixels. Drawings that are sorted by height
// need the least space.
int PlaceCells(std::span<const Drawing> drawings, int width, std::vector<Vec2Int>& cells)
{
  cells.clear();
  int x = 0, y = 0, rowHeight = 0;
  for (const Drawing& drawing : drawings) {
    const int cellWidth = CellSide(drawing.pixels.width);
    if (x + cellWidth > width) {
      y += std::exchange(rowHeight, 0);
      x = 0;
    }
    cells.push_back({x, y});
    x += cellWidth;
    rowHeight = std::max(rowHeight, CellSide(drawing.pixels.height));
  }
  return y + rowHeight;
}

// Copies a drawing into its cell and fills the margin with the colours of the drawing's edge.
void Copy(const Pixels& from, Vec2Int cell, Pixels& to)
{
  for (int y = 0; y < CellSide(from.height); ++y) {
    for (int x = 0; x < CellSide(from.width); ++x) {
      const std::uint8_t* pixel =
          from.At(std::clamp(x - margin, 0, from.width - 1), std::clamp(y - margin, 0, from.height - 1));
      if (to.format == PixelFormat::Alpha8)
        *to.At(cell.x + x, cell.y + y) = pixel[3];
      else
        std::copy_n(pixel, 4, to.At(cell.x + x, cell.y + y));
    }
  }
}

}  // namespace

AtlasFile Pack(std::vector<Drawing> drawings, PixelFormat format)
{
  std::ranges::sort(drawings, [](const Drawing& a, const Drawing& b) {
    return std::pair(-a.pixels.height, a.name) < std::pair(-b.pixels.height, b.name);
  });
  int widest = 0;
  for (const Drawing& drawing : drawings)
    widest = std::max(widest, CellSide(drawing.pixels.width));

  std::vector<Vec2Int> cells;
  int width = 0, height = 0;
  for (int tried = std::max((widest + 63) / 64 * 64, 64); tried <= longestSide; tried += 64) {
    const int needed = std::max(PlaceCells(drawings, tried, cells), margin);
    if (needed <= longestSide && (width == 0 || tried * needed < width * height)) {
      width = tried;
      height = needed;
    }
  }
  if (width == 0)
    throw std::runtime_error("too much for one atlas; use a second folder");
  PlaceCells(drawings, width, cells);

  AtlasFile atlas;
  atlas.pixels = Pixels(width, height, format);
  for (std::size_t i = 0; i < drawings.size(); ++i) {
    const auto& [name, size, border, pixels] = drawings[i];
    Copy(pixels, cells[i], atlas.pixels);
    atlas.entries.push_back(
        {name, {cells[i].x + margin, cells[i].y + margin, pixels.width, pixels.height}, size, border});
  }
  return atlas;
}
