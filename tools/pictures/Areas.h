#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "pictures/Grid.h"

namespace pictures {

// The number of the area to which each pixel belongs. 0 stands for no area.
using AreaMap = Grid<std::uint16_t>;
constexpr std::uint16_t noArea = 0;

// An area of connected pixels.
struct Area {
  int size = 0;
  int x = 0, y = 0;  // position of one of the area's pixels
};

struct Areas {
  AreaMap map;
  std::vector<Area> list;  // by number; the first one is a placeholder for "no area"
};

// Finds areas of connected pixels that have exactly the same value. Pixels that only touch at a corner are
// not connected.
class AreaFinder {
public:
  AreaFinder(int width, std::uint32_t none) : m_width(width), m_none(none) {}

  // Adds the next row, beginning with the bottom row. Pixels with the value `none` belong to no area.
  template <class T>
  void AddRow(const T* row);

  // Numbers the areas, and calls `visit` with the number, y, begin and end of each horizontal run of their
  // pixels. Throws BadArt if there are more than 65,000 areas.
  template <class Visit>
  std::vector<Area> List(Visit visit);

private:
  struct Run {
    int begin, end;  // columns; `end` lies behind the last pixel
    std::uint32_t value;
  };

  void JoinRows();
  int FindFirst(int run);
  static std::uint16_t Add(std::vector<Area>& list, int x, int y);

  int m_width;
  std::uint32_t m_none;
  std::vector<Run> m_runs;
  // for each run, an earlier run of the same area, or the run itself (union-find)
  std::vector<int> m_parents;
  std::vector<int> m_rows;  // index of the first run in each row
};

template <class T>
void AreaFinder::AddRow(const T* row)
{
  m_rows.push_back(int(m_runs.size()));
  for (int x = 0; x < m_width;) {
    const int begin = x;
    x = FindEndOfRun(row, x, m_width);
    if (row[begin] == m_none)
      continue;
    m_parents.push_back(int(m_runs.size()));
    m_runs.push_back({begin, x, row[begin]});
  }
  JoinRows();
}

template <class Visit>
std::vector<Area> AreaFinder::List(Visit visit)
{
  std::vector<Area> list(1);
  std::vector<std::uint16_t> numbers(m_runs.size());
  for (int y = 0, i = 0; y < int(m_rows.size()); y++)
    for (const int end = y + 1 < int(m_rows.size()) ? m_rows[y + 1] : int(m_runs.size()); i < end; i++) {
      const Run& run = m_runs[i];
      std::uint16_t& number = numbers[FindFirst(i)];
      if (number == noArea)
        number = Add(list, run.begin, y);
      list[number].size += run.end - run.begin;
      visit(number, y, run.begin, run.end);
    }
  return list;
}

// Finds all areas of a picture. Pixels with the value `none` belong to no area.
template <class T>
Areas FindAreas(const Grid<T>& values, std::uint32_t none)
{
  AreaFinder finder(values.width, none);
  for (int y = 0; y < values.height; y++)
    finder.AddRow(values.Row(y));
  Areas areas{AreaMap(values.width, values.height), {}};
  areas.list = finder.List([&](std::uint16_t number, int y, int begin, int end) {
    std::fill(areas.map.Row(y) + begin, areas.map.Row(y) + end, number);
  });
  return areas;
}

// Marks borders: wherever two touching pixels belong to different areas, one of them is marked.
Grid<std::uint8_t> MarkBorders(const AreaMap& map);

// Marks the borders of a single row. `above` is the next row.
void MarkBorders(const std::uint16_t* row, const std::uint16_t* above, int width, std::uint8_t* marks);

// Calls `visit` with the numbers of both areas for each pair of touching pixels that belong to different
// areas. Leaves out pairs within the top row and within the last column.
template <class Visit>
void ForEachBorder(const AreaMap& map, Visit visit)
{
  std::vector<std::uint8_t> marks(map.width);
  for (int y = 0; y + 1 < map.height; y++) {
    const std::uint16_t *row = map.Row(y), *above = map.Row(y + 1);
    MarkBorders(row, above, map.width, marks.data());
    ForEachMark(marks.data(), map.width - 1, [&](int x) {
      for (const std::uint16_t other : {row[x + 1], above[x]})
        if (other != row[x])
          visit(row[x], other);
    });
  }
}

}  // namespace pictures
