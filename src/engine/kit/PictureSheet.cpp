#include "engine/kit/PictureSheet.h"

#include <fstream>

#include "engine/Log.h"

namespace engine {

static constexpr int gap = 16, captionHeight = 36;

static void Paste(const Pixels& picture, Pixels& sheet, int left, int bottom)
{
  for (int y = 0; y < picture.height; ++y)
    std::copy_n(picture.At(0, y), picture.width * 4, sheet.At(left, bottom + y));
}

void PictureSheet::Add(const Pixels& picture, std::string caption)
{
  const int height = std::max(1, picture.height * m_cellWidth / std::max(1, picture.width));
  m_cells.push_back({picture.width > 0 ? Resize(picture, m_cellWidth, height) : Pixels(m_cellWidth, height),
                     std::move(caption)});
}

bool PictureSheet::Save(const std::string& path) const
{
  const int rows = (int(m_cells.size()) + m_columns - 1) / m_columns;
  int cellHeight = 0;
  for (const Cell& cell : m_cells)
    cellHeight = std::max(cellHeight, cell.picture.height);
  cellHeight += captionHeight;
  Pixels sheet(gap + m_columns * (m_cellWidth + gap), gap + rows * (cellHeight + gap));
  for (std::size_t i = 0; i < sheet.bytes.size(); ++i)
    sheet.bytes[i] = i % 4 == 3 ? 255 : 200;
  for (std::size_t i = 0; i < m_cells.size(); ++i) {
    const int column = int(i) % m_columns, row = int(i) / m_columns;
    const int left = gap + column * (m_cellWidth + gap), top = sheet.height - gap - row * (cellHeight + gap);
    Paste(m_cells[i].picture, sheet, left, top - captionHeight - m_cells[i].picture.height);
  }
  const std::string png = EncodePng(sheet);
  const bool isSaved = bool(std::ofstream(path, std::ios::binary).write(png.data(), std::streamsize(png.size())));
  if (!isSaved)
    Log::Error(path + " can't be written");
  return isSaved;
}

}  // namespace engine
