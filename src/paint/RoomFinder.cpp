#include <algorithm>
#include <array>
#include <map>
#include <set>
#include <unordered_map>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "loading/ImageData.h"
#include "paint/ImageRooms.h"
#include "paint/PaintTextureData.h"

namespace vessa {

namespace {

constexpr std::uint8_t lineFlag = 0x80;
constexpr std::uint8_t usedFlag = 0x40;

// Finds the pixels of rooms (regions of the picture), one room after another, and marks the used pixels.
class Finder {
public:
  Finder(const GridCoreData& grid, int lineFactorDiff, bool extrudeOutline)
      : m_width(grid.width),
        m_height(grid.height),
        m_extrudeOutline(extrudeOutline),
        m_flags(grid.GetLength())
  {
    const int threshold = 255 - lineFactorDiff;
    for (std::size_t i = 0; i < m_flags.size(); ++i)
      m_flags[i] = grid.lineFactors[i] >= threshold ? lineFlag : 0;
  }

  bool IsFree(int index) const { return m_flags[index] == 0; }

  // Adds all pixels that a flood fill from the seed reaches without crossing a line or another room.
  void Flood(Room& room, int seed)
  {
    Take(room, {seed, 1});  // the seed belongs to the room even if it lies on a line
    m_waiting.assign(1, {seed, 1});
    while (!m_waiting.empty()) {
      const PixelRun run = m_waiting.back();
      m_waiting.pop_back();
      const int row = run.index / m_width * m_width;
      if (run.index > row)
        FloodRow(room, run.index - 1, run.index - 1);
      if (run.index + run.size < row + m_width)
        FloodRow(room, run.index + run.size, run.index + run.size);
      if (row > 0)
        FloodRow(room, run.index - m_width, run.index + run.size - 1 - m_width);
      if (row + m_width < int(m_flags.size()))
        FloodRow(room, run.index + m_width, run.index + run.size - 1 + m_width);
    }
    Finish(room);
  }

  // Adds the seed and the listed pixels. Skips lines and pixels of other rooms, unless ignoresUsed is set, as
  // for sub-rooms.
  void FromRuns(Room& room, int seed, const std::vector<PixelRun>& runs, bool ignoresUsed)
  {
    Take(room, {seed, 1});
    for (const PixelRun& run : runs) {
      for (int i = run.index, end = run.index + run.size; i < end;) {
        int stop = i;
        const int rowEnd = std::min(end, (i / m_width + 1) * m_width);
        while (stop < rowEnd && (ignoresUsed || m_flags[stop] == 0))
          ++stop;
        if (stop > i)
          Take(room, {i, stop - i});
        i = std::max(stop, i + 1);
      }
    }
    Finish(room);
  }

private:
  void Take(Room& room, PixelRun run)
  {
    for (int i = 0; i < run.size; ++i)
      m_flags[run.index + i] |= usedFlag;
    room.runs.push_back(run);
  }

  // Adds each free stretch of the row that touches the pixels from first to last, in its full length.
  void FloodRow(Room& room, int first, int last)
  {
    const int row = first / m_width * m_width;
    for (int i = first; i <= last; ++i) {
      if (m_flags[i] != 0)
        continue;
      int from = i, to = i + 1;
      while (from > row && m_flags[from - 1] == 0)
        --from;
      while (to < row + m_width && m_flags[to] == 0)
        ++to;
      Take(room, {from, to - from});
      m_waiting.push_back({from, to - from});
      i = to;
    }
  }

  void Finish(Room& room)
  {
    Merge(room.runs);
    if (room.runs.empty())
      return;
    room.bounds = RoomBounds::Of(room.runs[0], m_width);
    for (const PixelRun& run : room.runs) {
      room.gridCount += run.size;
      room.bounds.Encapsulate(RoomBounds::Of(run, m_width));
      if (m_extrudeOutline)
        FindOutline(room.outline, run);
    }
    Merge(room.outline);
    for (const PixelRun& run : room.outline)
      room.bounds.Encapsulate(RoomBounds::Of(run, m_width));
  }

  void FindOutline(std::vector<PixelRun>& outline, PixelRun run) const
  {
    const int row = run.index / m_width, column = run.index % m_width;
    if (column > 0)
      FindLines(outline, run.index - 1, run.index);
    if (column + run.size < m_width)
      FindLines(outline, run.index + run.size, run.index + run.size + 1);
    if (row > 0)
      FindLines(outline, run.index - m_width, run.index - m_width + run.size);
    if (row + 1 < m_height)
      FindLines(outline, run.index + m_width, run.index + m_width + run.size);
  }

  void FindLines(std::vector<PixelRun>& outline, int from, int to) const
  {
    for (int i = from; i < to; ++i) {
      const int first = i;
      while (i < to && m_flags[i] & lineFlag)
        ++i;
      if (i > first)
        outline.push_back({first, i - first});
    }
  }

  // Sorts the runs and joins those that touch or overlap in the same row.
  void Merge(std::vector<PixelRun>& runs) const
  {
    std::ranges::sort(runs, {}, &PixelRun::index);
    std::size_t count = 0;
    for (const PixelRun run : runs) {
      PixelRun* const last = count > 0 ? &runs[count - 1] : nullptr;
      if (last && run.index <= last->index + last->size && run.index / m_width == last->index / m_width)
        last->size = std::max(last->size, run.index + run.size - last->index);
      else
        runs[count++] = run;
    }
    runs.resize(count);
    runs.shrink_to_fit();
  }

  int m_width, m_height;
  bool m_extrudeOutline;
  std::vector<std::uint8_t> m_flags;
  std::vector<PixelRun> m_waiting;
};

// Returns the runs of each room, without those outside the picture. Their total is limited to 16 times the
// picture's size, because a small, damaged file could otherwise list the whole picture a million times.
std::map<int, std::vector<PixelRun>> ReadAreas(const RoomAreaData* areas, int length)
{
  constexpr int mostLayers = 16;
  std::int64_t left = std::int64_t(length) * mostLayers;
  std::map<int, std::vector<PixelRun>> result;
  bool hasBadRuns = false;
  for (const RoomAreaRawData& area : areas ? areas->datas : std::vector<RoomAreaRawData>()) {
    std::vector<PixelRun> runs;
    for (std::size_t i = 0; i < std::min(area.indexList.size(), area.sizeList.size()); ++i) {
      const PixelRun run{area.indexList[i], area.sizeList[i]};
      if (run.index >= 0 && run.size > 0 && run.size <= std::min<std::int64_t>(length, left) &&
          run.index <= length - run.size) {
        runs.push_back(run);
        left -= run.size;
      } else {
        hasBadRuns = true;
      }
    }
    if (!runs.empty())
      result.emplace(area.roomID, std::move(runs));
  }
  if (hasBadRuns)
    Log::Error("Some areas are ignored: they are outside the picture or overlap too often");
  return result;
}

// Returns the usable records in the order in which rooms get their pixels: sub-rooms come last. Leaves out
// invalid records and those with notPaintCol.
std::vector<const RoomData*> GetUsableRecords(const ImageMetaData& metaData, const GridCoreData& grid)
{
  std::vector<const RoomData*> records;
  std::set<int> ids;
  for (const RoomData& record : metaData.roomDatas) {
    const bool isUsable =
        record.id >= 0 && record.id < GridCoreData::noRoom && grid.Contains(record.px, record.py);
    if (isUsable && ids.insert(record.id).second)
      records.push_back(&record);
  }
  if (records.size() < metaData.roomDatas.size())
    Log::Error(Format("{0} rooms are ignored, as their position or id is invalid",
                      metaData.roomDatas.size() - records.size()));
  std::erase_if(records, [](const RoomData* record) { return record->notPaintCol != 0; });
  std::ranges::stable_sort(records, [](const RoomData* a, const RoomData* b) {
    return std::pair(a->parent >= 0, a->id) < std::pair(b->parent >= 0, b->id);
  });
  return records;
}

RoomPtr MakeRoom(const RoomData& record, const GridCoreData& grid)
{
  const auto room = std::make_shared<Room>();
  room->roomID = record.id;
  room->isValid = record.valid != 0;
  room->color = {std::uint8_t(record.R), std::uint8_t(record.G), std::uint8_t(record.B)};
  room->centerGrid = grid.GetGridIndex(record.px, record.py);
  room->centerGridRadius = record.pr;
  room->parentRoomID = record.parent;
  return room;
}

void MarkRooms(GridCoreData& grid, const std::vector<RoomPtr>& rooms)
{
  grid.roomIDs.assign(grid.GetLength(), GridCoreData::noRoom);
  for (const RoomPtr& room : rooms) {
    for (const PixelRun& run : room->runs)
      std::fill_n(&grid.roomIDs[run.index], run.size, std::uint16_t(room->roomID));
  }
}

// Moves each sub-room from the list into its parent, from the last to the first. Drops and logs a sub-room if
// its parent is no longer in the list or doesn't exist, or if too many levels of sub-rooms lie inside it.
void MoveSubRooms(std::vector<RoomPtr>& rooms)
{
  constexpr int mostLevels = 100;  // limited, because functions that visit sub-rooms are recursive
  std::vector<int> ids, levels(rooms.size());
  std::ranges::transform(rooms, std::back_inserter(ids), &Room::roomID);
  for (int i = int(rooms.size()) - 1; i >= 0; --i) {
    const int parentID = rooms[i]->parentRoomID;
    if (parentID < 0)
      continue;
    const RoomPtr room = std::exchange(rooms[i], nullptr);
    const std::size_t place = std::ranges::lower_bound(ids, parentID) - ids.begin();
    Room* const parent = place < ids.size() && ids[place] == parentID ? rooms[place].get() : nullptr;
    if (parent && levels[i] < mostLevels) {
      levels[place] = std::max(levels[place], levels[i] + 1);
      parent->AddSubColorRoom(room);
    } else {
      Log::Error(Format(parent ? "subRoom({0}) is nested too deeply in room({1})"
                               : "subRoom({0}) can't find parent room({1})",
                        room->roomID, parentID));
    }
  }
  std::erase(rooms, nullptr);
}

// Gives each paintable room at least one pixel that can be touched; otherwise the picture could never be
// finished. A room covered by others gets the pixel at its number. If that is the last pixel of another room,
// the covered room becomes unpaintable.
void KeepReachable(const std::vector<RoomPtr>& rooms, GridCoreData& grid)
{
  std::vector<int> pixels(GridCoreData::noRoom + 1);  // number of pixels per room ID
  for (const std::uint16_t id : grid.roomIDs)
    ++pixels[id];
  for (const RoomPtr& room : rooms) {
    std::uint16_t& owner = grid.roomIDs[room->centerGrid];
    if (!room->CanPaint() || pixels[room->roomID] > 0)
      continue;
    room->isNotPaintColor = pixels[owner] == 1 && std::ranges::binary_search(rooms, owner, {}, &Room::roomID);
    if (room->isNotPaintColor) {
      Log::Error(Format("room({0}) can't be painted, as other rooms cover it", room->roomID));
    } else {
      --pixels[owner];
      ++pixels[room->roomID];
      owner = std::uint16_t(room->roomID);
    }
  }
}

}  // namespace

std::vector<RoomPtr> RoomFinder::FindRooms(const ImageMetaData& metaData, const RoomAreaData* areas,
                                           GridCoreData& grid, bool extrudeOutline,
                                           const std::atomic<bool>& stop)
{
  Finder finder(grid, metaData.lineFactorDiff, extrudeOutline);
  const auto areaRuns = ReadAreas(areas, grid.GetLength());
  std::vector<RoomPtr> rooms;
  for (const RoomData* record : GetUsableRecords(metaData, grid)) {
    if (stop)
      return {};
    RoomPtr room = MakeRoom(*record, grid);
    const auto area = record->useAreaData != 0 ? areaRuns.find(record->id) : areaRuns.end();
    if (area != areaRuns.end())
      finder.FromRuns(*room, room->centerGrid, area->second, record->parent >= 0);
    else
      finder.Flood(*room, room->centerGrid);
    rooms.push_back(std::move(room));
  }
  std::ranges::sort(rooms, {}, &Room::roomID);
  MarkRooms(grid, rooms);
  MoveSubRooms(rooms);
  KeepReachable(rooms, grid);
  return rooms;
}

std::vector<RoomPtr> RoomFinder::FindRooms(const Pixels& colors, GridCoreData& grid,
                                           const std::atomic<bool>& stop)
{
  Finder finder(grid, 0, false);
  std::vector<RoomPtr> rooms;
  for (int i = 0; i < grid.GetLength() && rooms.size() < GridCoreData::noRoom; ++i) {
    if (!finder.IsFree(i))
      continue;
    if (stop)
      return {};
    const auto room = std::make_shared<Room>();
    room->roomID = int(rooms.size());
    finder.Flood(*room, i);
    CalcRoomColorAndValid(*room, colors, grid);
    rooms.push_back(room);
  }
  MarkRooms(grid, rooms);
  CalcCenters(rooms, grid, stop);
  return rooms;
}

namespace {

// Finds the first group with a similar colour. Known colours are stored in cells of a colour cube, so that
// only 27 neighbouring cells must be searched.
class KnownColors {
public:
  explicit KnownColors(int difference) : m_difference(difference) {}

  int Find(Color32 color) const
  {
    int first = -1;
    for (int i = 0; i < 27; ++i) {
      const auto known = m_cells.find(CellOf(color, {i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1}));
      if (known != m_cells.end() && PaintColorUtil::IsSameRGB(known->second.first, color, m_difference) &&
          (first < 0 || known->second.second < first))
        first = known->second.second;
    }
    return first;
  }
  void Add(Color32 color, int group) { m_cells[CellOf(color, {})] = {color, group}; }

private:
  int CellOf(Color32 color, std::array<int, 3> steps) const
  {
    const int size = m_difference + 1;
    return ((color.r / size + steps[0]) * 1000 + color.g / size + steps[1]) * 1000 + color.b / size +
           steps[2];
  }

  int m_difference;
  std::unordered_map<int, std::pair<Color32, int>> m_cells;
};

// Groups rooms by colour, from the last room to the first. Each room joins the first group with a similar
// colour, or starts a new group.
std::vector<RoomGroupPtr> MergeByColor(const std::vector<RoomPtr>& rooms, int colorDiff)
{
  std::vector<RoomGroupPtr> groups;
  KnownColors known(colorDiff);
  for (std::size_t i = rooms.size(); i-- > 0;) {
    const Color32 color = rooms[i]->color;
    int place = known.Find(color);
    if (place < 0) {
      place = int(groups.size());
      known.Add(color, place);
      groups.push_back(std::make_shared<RoomGroup>());
      groups.back()->color = color;
    }
    groups[place]->rooms.push_back(rooms[i]);
  }
  return groups;
}

void SortGroups(std::vector<RoomGroupPtr>& groups, RoomGroupSortType type)
{
  const auto key = [type](const RoomGroupPtr& group) {
    const int rooms = int(group->rooms.size());
    switch (type) {
      case RoomGroupSortType::TotalAreaFirst:
        return -group->CalcTotalGridCount();
      case RoomGroupSortType::FewestRoomsFirst:
        return rooms;
      case RoomGroupSortType::MostRoomsFirst:
        return -rooms;
      case RoomGroupSortType::AverageAreaFirst:
        return -group->CalcAverageGridCount();
    }
    return 0;
  };
  std::ranges::stable_sort(groups, {}, key);
}

std::vector<RoomGroupPtr> GroupAsListed(const std::vector<RoomGroupData>& records, std::vector<RoomPtr> rooms)
{
  std::map<int, RoomPtr> free;
  for (const RoomPtr& room : rooms)
    free.emplace(room->roomID, room);
  std::vector<RoomGroupPtr> groups;
  for (const RoomGroupData& record : records) {
    const auto group = std::make_shared<RoomGroup>();
    group->color = {std::uint8_t(record.R), std::uint8_t(record.G), std::uint8_t(record.B)};
    if (record.SR != 0 || record.SG != 0 || record.SB != 0)
      group->subColor = {std::uint8_t(record.SR), std::uint8_t(record.SG), std::uint8_t(record.SB)};
    for (int id : record.roomIds) {
      if (auto room = free.extract(id))
        group->rooms.push_back(room.mapped());
    }
    if (!group->rooms.empty())
      groups.push_back(group);
  }
  if (!free.empty()) {
    const auto rest = std::make_shared<RoomGroup>();
    rest->color = free.begin()->second->color;
    for (const auto& [id, room] : free)
      rest->rooms.push_back(room);
    groups.push_back(rest);
  }
  return groups;
}

}  // namespace

std::vector<RoomGroupPtr> RoomFinder::GroupRooms(const ImageMetaData& metaData,
                                                 const std::vector<RoomPtr>& rooms,
                                                 RoomGroupSortType sortType, int groupCountLimit)
{
  std::vector<RoomPtr> paintable;
  std::ranges::copy_if(rooms, std::back_inserter(paintable),
                       [](const RoomPtr& room) { return room->CanPaint(); });
  std::vector<RoomGroupPtr> groups;
  if (!metaData.roomGroupsData.empty()) {
    groups = GroupAsListed(metaData.roomGroupsData, paintable);
  } else {
    int difference = metaData.colorDiff;
    groups = MergeByColor(paintable, difference);
    while (groupCountLimit > 0 && int(groups.size()) > groupCountLimit && difference < 251)
      groups = MergeByColor(paintable, difference += 10);
    SortGroups(groups, sortType);
  }
  for (std::size_t i = 0; i < groups.size(); ++i)
    groups[i]->SetNumber(int(i) + 1);
  return groups;
}

}  // namespace vessa
