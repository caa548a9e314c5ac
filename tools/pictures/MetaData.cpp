/*
 * Turns a layout into the records of a picture file. Rooms that aren't insets get their records
 * first, then the painted ones are grouped into numbers, and insets follow as sub-rooms that refer
 * to the ids of their parents. The header comes last, since it depends on the number of groups and
 * the colours of sub-rooms. The steps share one result and a table that leads from room numbers in
 * the layout to ids in the file.
 */
#include "pictures/MetaData.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "pictures/BadArt.h"
#include "pictures/Numbers.h"

namespace pictures {

constexpr std::size_t mostNumbers = 30;  // most numbers that a picture with Wishes::joinColours gets
constexpr float smallThreeDigits = 0.7f;

// Stores a colour in a room or a group of rooms, which have the same members for it.
template <class T>
static void SetColour(T& record, Colour colour)
{
  record.R = colour.r;
  record.G = colour.g;
  record.B = colour.b;
}

namespace {

// Makes the data about rooms in a picture file: their numbers, colours and sub-rooms.
class Describer {
public:
  Describer(const Layout& layout, const Wishes& wishes) : m_layout(layout), m_wishes(wishes)
  {
    // Rooms start as white with alpha 0, which means unpainted, and with id -1 until they get a
    // record.
    m_result.colours.resize(layout.rooms.list.size(), Colour{255, 255, 255, 0});
    m_ids.resize(layout.rooms.list.size(), -1);
  }

  Description Run()
  {
    std::vector<std::uint16_t> paintable;
    for (std::uint16_t room = 1; room < m_layout.rooms.list.size(); room++)
      if (!m_layout.IsInset(room)) {
        AddRoom(room);
        if (m_layout.IsPainted(room))
          paintable.push_back(room);
      }
    if (paintable.empty())
      throw BadArt("The drawing has nothing that can be painted");
    // Without joining, the threshold is 0 and the limit is the number of rooms, so just rooms with
    // equal paint colours share a number.
    AddNumbers(PutInOrder(m_wishes.joinColours ? ChooseNumbers(m_layout, paintable, indistinct, mostNumbers)
                                               : ChooseNumbers(m_layout, paintable, 0, paintable.size())));
    AddInsets();
    FillHeader();
    return std::move(m_result);
  }

private:
  vessa::ImageMetaData& MetaData() { return m_result.metaData; }

  int TakeId()
  {
    // An id is also the index of its record, and AddNumbers relies on this. Ids in
    // Wishes::goneRooms are filled with invalid records: if 2 is gone and two records exist, a
    // filler takes 2 and the next room gets 3. The caller must append its record before another id
    // is taken.
    std::vector<vessa::RoomData>& rooms = MetaData().roomDatas;
    while (std::ranges::count(m_wishes.goneRooms, int(rooms.size())) > 0)
      rooms.push_back({.id = int(rooms.size()), .valid = 0, .notPaintCol = 1});
    return int(rooms.size());
  }

  vessa::RoomData& AddRoom(std::uint16_t number)
  {
    const Room& room = m_layout.rooms.list[number];
    vessa::RoomData data;
    data.id = m_ids[number] = TakeId();
    data.valid = m_layout.IsPainted(number);
    data.notPaintCol = !data.valid;
    data.px = room.x;
    data.py = room.y;
    data.pr = room.radius;
    // The reference is valid until the next record is added, because the vector may then move its
    // elements.
    return MetaData().roomDatas.emplace_back(data);
  }

  // Puts the numbers into the order in which players first saw them, as given in Wishes::numbers.
  std::vector<Number> PutInOrder(std::vector<Number> numbers) const
  {
    std::vector<int> places = m_wishes.numbers;
    // Numbers without a given place keep their own position. With the wish 2, 1 and three numbers,
    // the places are 2, 1, 3, so the first two swap.
    for (int next = int(places.size()) + 1; places.size() < numbers.size(); next++)
      places.push_back(next);
    std::vector<Number> ordered(numbers.size());
    for (std::size_t i = 0; i < numbers.size(); i++) {
      // The range is tested before the place is used as an index. A number has at least one room,
      // so a place that already has rooms was given twice.
      if (places[i] < 1 || places[i] > int(numbers.size()) || !ordered[places[i] - 1].rooms.empty())
        throw BadArt("\"numbers\" must contain each number from 1 on exactly once");
      ordered[places[i] - 1] = std::move(numbers[i]);
    }
    return ordered;
  }

  void AddNumbers(const std::vector<Number>& numbers)
  {
    for (const Number& number : numbers) {
      vessa::RoomGroupData group;
      group.id = int(MetaData().roomGroupsData.size()) + 1;
      SetColour(group, number.colour);
      for (const std::uint16_t room : number.rooms) {
        m_result.colours[room] = number.colour;
        SetColour(MetaData().roomDatas[m_ids[room]], number.colour);
        // The ids end up in ascending order, since ChooseNumbers sorts the rooms and Run gave out
        // ids by rising room number. The binary search in AddSecondColours needs this order.
        group.roomIds.push_back(m_ids[room]);
      }
      MetaData().roomGroupsData.push_back(std::move(group));
    }
  }

  // Returns for each inset the surrounding room: the one with the longest common border.
  std::vector<std::uint16_t> FindParents() const
  {
    // A parent stays noArea if the inset touches no painted room. If two borders are equally long,
    // the first one found wins.
    std::vector<std::uint16_t> parents(m_ids.size());
    std::vector<int> borders(m_ids.size());
    for (const auto& [pair, border] : FindNeighbours(m_layout.owners))
      for (const auto& [inset, other] : {pair, std::pair(pair.second, pair.first)})
        if (m_layout.IsInset(inset) && !m_layout.IsInset(other) && m_layout.IsPainted(other) &&
            border > borders[inset]) {
          parents[inset] = other;
          borders[inset] = border;
        }
    return parents;
  }

  // Adds sub-rooms for the insets. Insets of the same colour within one room become a single sub-room. If it
  // has only one inset, the game fills it from its seed; otherwise the pixels of all insets are listed.
  void AddInsets()
  {
    using Key = std::tuple<std::uint16_t, std::uint8_t, std::uint8_t, std::uint8_t>;
    std::map<Key, std::vector<std::uint16_t>> subRooms;
    const std::vector<std::uint16_t> parents = FindParents();
    for (std::uint16_t room = 1; room < parents.size(); room++)
      if (parents[room] != noArea) {
        const Colour colour = m_result.colours[room] = MakePaintable(m_layout.PartOf(room).colour);
        subRooms[{parents[room], colour.r, colour.g, colour.b}].push_back(room);
      } else if (m_layout.IsInset(room)) {
        vessa::RoomData& data = AddRoom(room);
        // An inset without a parent can't be a sub-room. AddRoom may have marked it as valid
        // because of its own colour, so this is undone.
        data.valid = 0;
        data.notPaintCol = 1;
      }

    std::vector<int> listedBy(parents.size(), -1);
    for (const auto& [key, rooms] : subRooms) {
      // The first inset provides the seed and the id for its whole group; the others get no record
      // of their own.
      vessa::RoomData& data = AddRoom(rooms[0]);
      data.parent = m_ids[std::get<0>(key)];
      SetColour(data, m_result.colours[rooms[0]]);
      if (rooms.size() == 1)
        continue;
      data.useAreaData = 1;
      // The index is taken before the list is appended, so it is the one that the new list will
      // have.
      for (const std::uint16_t room : rooms)
        listedBy[room] = int(m_result.areas.datas.size());
      m_result.areas.datas.push_back({data.id});
    }
    ListPixels(listedBy);
  }

  void ListPixels(const std::vector<int>& listedBy)
  {
    const AreaMap& map = m_layout.rooms.map;
    for (int y = 0; y < map.height; y++) {
      const std::uint16_t* row = map.Row(y);
      for (int x = 0; x < map.width;) {
        // Stores runs of equal pixels as a start index and a length. In a map 100 pixels wide,
        // columns 5 to 8 of row 2 become index 205 and size 4. A run ends with its row.
        const int begin = x;
        while (x < map.width && row[x] == row[begin])
          x++;
        if (const int list = listedBy[row[begin]]; list >= 0) {
          m_result.areas.datas[list].indexList.push_back(y * map.width + begin);
          m_result.areas.datas[list].sizeList.push_back(x - begin);
        }
      }
    }
  }

  // Sets each number's second colour: the most common colour of its sub-rooms.
  void AddSecondColours()
  {
    for (vessa::RoomGroupData& group : MetaData().roomGroupsData) {
      std::map<std::array<int, 3>, int> counts;
      for (const vessa::RoomData& room : MetaData().roomDatas)
        if (std::binary_search(group.roomIds.begin(), group.roomIds.end(), room.parent))
          counts[{room.R, room.G, room.B}]++;
      // Sub-rooms are counted, not their pixels. In a tie, the colour that sorts first wins, and a
      // number without sub-rooms keeps its default second colour.
      const auto most = std::max_element(counts.begin(), counts.end(),
                                         [](const auto& a, const auto& b) { return a.second < b.second; });
      if (most != counts.end())
        std::tie(group.SR, group.SG, group.SB) = std::tuple_cat(most->first);
    }
  }

  void FillHeader()
  {
    vessa::ImageMetaData& data = MetaData();
    data.colorDiff = 2;
    data.lineFactorDiff = m_wishes.lineFactorDiff;
    data.size = data.width = m_layout.lines.width;
    data.height = m_layout.lines.height;
    data.useLineCutout = m_wishes.lineCutout;
    data.useOriginPicColor = m_wishes.KeepsArt();
    data.useOriginLineColor = m_wishes.lines == "tinted";
    if (Colour colour; ReadColour(m_wishes.lines, colour)) {
      data.useCustomLineColor = 1;
      data.customLineColor_R = colour.r;
      data.customLineColor_G = colour.g;
      data.customLineColor_B = colour.b;
    }
    if (data.roomGroupsData.size() > 99)
      data.scaleNumWhenOver100 = smallThreeDigits;
    if (m_wishes.secondColours)
      AddSecondColours();
    // The groups can't be cleared earlier, because the size of the labels and the second colours
    // are derived from them.
    if (m_wishes.groups == "byColour")
      data.roomGroupsData.clear();
  }

  const Layout& m_layout;
  const Wishes& m_wishes;
  Description m_result;
  std::vector<int> m_ids;  // ids in the picture file, by number in the layout
};

}  // namespace

Description Describe(const Layout& layout, const Wishes& wishes)
{
  return Describer(layout, wishes).Run();
}

}  // namespace pictures
