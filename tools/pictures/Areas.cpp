/*
 * Finds connected areas by joining horizontal runs of equal pixels with union-find, and marks the
 * borders between areas. AddRow stores the runs of a row and lets JoinRows link them to touching
 * runs of the row before. List numbers the areas through FindFirst, so it has to come after the
 * last AddRow.
 */
#include "pictures/Areas.h"

#include <algorithm>

#include "pictures/BadArt.h"

namespace pictures {

int AreaFinder::FindFirst(int run)
{
  while (m_parents[run] != run)
    run = m_parents[run] = m_parents[m_parents[run]];
  return run;
}

void AreaFinder::JoinRows()
{
  if (m_rows.size() < 2)
    return;
  const int row = m_rows.back(), end = int(m_runs.size());
  for (int i = row, j = m_rows[m_rows.size() - 2]; i < end && j < row;) {
    const Run &run = m_runs[i], &below = m_runs[j];
    if (run.value == below.value && run.begin < below.end && below.begin < run.end) {
      const int one = FindFirst(i), other = FindFirst(j);
      m_parents[std::max(one, other)] = std::min(one, other);
    }
    // The run that ends first can't touch later runs of the other row. If `run` ends at 5 and
    // `below` at 8, only `i` moves on.
    if (run.end < below.end)
      i++;
    else
      j++;
  }
}

std::uint16_t AreaFinder::Add(std::vector<Area>& list, int x, int y)
{
  if (list.size() > 65000)
    throw BadArt("There are more than 65,000 areas; gradients and textures can't be painted by number");
  list.push_back({0, x, y});
  return std::uint16_t(list.size() - 1);
}

void MarkBorders(const std::uint16_t* row, const std::uint16_t* above, int width, std::uint8_t* marks)
{
  for (int x = 0; x + 1 < width; x++)
    marks[x] = (row[x] != row[x + 1]) | (row[x] != above[x]);
  marks[width - 1] = row[width - 1] != above[width - 1];
}

Grid<std::uint8_t> MarkBorders(const AreaMap& map)
{
  Grid<std::uint8_t> marks(map.width, map.height);
  for (int y = 0; y < map.height; y++)
    MarkBorders(map.Row(y), map.Row(std::min(y + 1, map.height - 1)), map.width, marks.Row(y));
  return marks;
}

}  // namespace pictures
