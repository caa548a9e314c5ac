#pragma once

#include <string>
#include <vector>

#include "engine/pictures/Pixels.h"

namespace engine {

// Arranges several pictures with captions in one PNG file, for developers to look at.
class PictureSheet {
public:
  explicit PictureSheet(int columns = 4, int cellWidth = 540) : m_columns(columns), m_cellWidth(cellWidth) {}

  void Add(const Pixels& picture, const std::string& caption = "");
  bool Save(const std::string& path) const;  // returns false and logs the reason if the file can't be written

private:
  struct Cell {
    Pixels picture, caption;
  };
  int m_columns, m_cellWidth;
  std::vector<Cell> m_cells;
};

}  // namespace engine
