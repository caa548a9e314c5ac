#include "pictures/Areas.h"

#include <algorithm>

#include "pictures/BadArt.h"

namespace pictures {

namespace {

struct Run {
  int begin, end;  // columns; the last one excluded
  int set;
  std::uint32_t value;
};

// Sets of runs that touch one another; each is named by its earliest run.
class RunSets {
public:
  int Add()
  {
    m_parents.push_back(int(m_parents.size()));
    return m_parents.back();
  }
  int Find(int set)
  {
    while (m_parents[set] != set)
      set = m_parents[set] = m_parents[m_parents[set]];
    return set;
  }
  void Join(int one, int other)
  {
    one = Find(one);
    other = Find(other);
    m_parents[std::max(one, other)] = std::min(one, other);
  }

private:
  std::vector<int> m_parents;
};

}  // namespace

static void AppendRuns(const std::uint32_t* row, int width, std::uint32_t none, RunSets& sets,
                       std::vector<Run>& runs)
{
  for (int x = 0; x < width;) {
    const int begin = x;
    const std::uint32_t value = row[x];
    while (x < width && row[x] == value)
      x++;
    if (value != none)
      runs.push_back({begin, x, sets.Add(), value});
  }
}

static void JoinRows(const std::vector<Run>& runs, std::size_t below, std::size_t row, RunSets& sets)
{
  for (std::size_t i = row, j = below; i < runs.size() && j < row;) {
    if (runs[i].value == runs[j].value && runs[i].begin < runs[j].end && runs[j].begin < runs[i].end)
      sets.Join(runs[i].set, runs[j].set);
    runs[i].end < runs[j].end ? i++ : j++;
  }
}

Areas FindAreas(const Grid<std::uint32_t>& values, std::uint32_t none)
{
  std::vector<Run> runs;
  std::vector<std::size_t> rows;  // where each row's runs begin
  RunSets sets;
  for (int y = 0; y < values.height; y++) {
    rows.push_back(runs.size());
    AppendRuns(values.Row(y), values.width, none, sets, runs);
    if (y > 0)
      JoinRows(runs, rows[y - 1], rows[y], sets);
  }
  rows.push_back(runs.size());

  Areas areas{AreaMap(values.width, values.height), {Area{}}};
  std::vector<std::uint16_t> numbers(runs.size());
  for (int y = 0; y < values.height; y++) {
    for (std::size_t i = rows[y]; i < rows[y + 1]; i++) {
      const Run& run = runs[i];
      std::uint16_t& number = numbers[sets.Find(run.set)];
      if (number == noArea) {
        if (areas.list.size() > 65000)
          throw BadArt("There are more than 65,000 areas; gradients and textures can't be painted by number");
        number = std::uint16_t(areas.list.size());
        areas.list.push_back({0, run.begin, y});
      }
      areas.list[number].size += run.end - run.begin;
      std::fill(areas.map.Row(y) + run.begin, areas.map.Row(y) + run.end, number);
    }
  }
  return areas;
}

static inline Grid<std::uint8_t> MarkEvery(const AreaMap& map, int step)
{
  Grid<std::uint8_t> marks(map.width / step, map.height / step);
  for (int y = 0; y < marks.height; y++) {
    const std::uint16_t* row = map.Row(y * step);
    const std::uint16_t* above = map.Row(std::min(y + 1, marks.height - 1) * step);
    std::uint8_t* mark = marks.Row(y);
    for (int x = 0; x + 1 < marks.width; x++)
      mark[x] = (row[x * step] != row[(x + 1) * step]) | (row[x * step] != above[x * step]);
    mark[marks.width - 1] = row[(marks.width - 1) * step] != above[(marks.width - 1) * step];
  }
  return marks;
}

Grid<std::uint8_t> MarkBorders(const AreaMap& map, int step)
{
  return step == 1 ? MarkEvery(map, 1) : MarkEvery(map, step);  // the first handles many pixels at a time
}

}  // namespace pictures
