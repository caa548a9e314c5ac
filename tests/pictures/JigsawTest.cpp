#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <optional>

#include "Refill.h"
#include "engine/base/Json.h"
#include "paint/JigsawPiece.h"
#include "pictures/CatalogueEntry.h"

namespace {

// A jigsaw piece with the colours of all its rooms, as it looks when finished.
struct Painted : Refill {
  explicit Painted(const std::string& file) : Refill(file)
  {
    for (const vessa::RoomData& room : metaData.roomDatas)
      colours[room.id] = room.valid || room.parent >= 0 ? (room.R << 16 | room.G << 8 | room.B) : blank;
  }
  // Returns the colour of the room at this pixel, or nullopt if no room covers the pixel.
  std::optional<int> ColourAt(int x, int y) const
  {
    const int owner = owners[std::size_t(y) * width + x];
    return owner >= 0 ? std::optional(colours.at(owner)) : std::nullopt;
  }
  int LineAt(int x, int y) const { return lines[std::size_t(y) * width + x]; }

  static constexpr int blank = -1;
  std::map<int, int> colours;
};

// Returns the size in pixels of the smallest room that the player has to touch.
int MeasureSmallest(const Painted& piece)
{
  std::map<int, int> sizes;
  for (const vessa::RoomData& room : piece.metaData.roomDatas) {
    if (room.valid && room.parent < 0)
      sizes[room.id] = 0;
  }
  for (const int owner : piece.owners) {
    if (const auto room = sizes.find(owner); room != sizes.end())
      ++room->second;
  }
  return std::ranges::min_element(sizes, {}, &std::pair<const int, int>::second)->second;
}

// number of pixels at each edge of a piece that the finished jigsaw doesn't show
constexpr int hidden = int(2048 * vessa::lineAroundPiece);

struct Place {
  int x, y;
};

// Counts the pixels that differ between both sides of a seam. The seam is vertical if isUpright is true,
// otherwise horizontal.
int CountBreaks(const Painted& one, Place at, const Painted& other, Place there, bool isUpright)
{
  int breaks = 0;
  for (int i = hidden; i < one.width - hidden; i++) {
    const int dx = isUpright ? 0 : i, dy = isUpright ? i : 0;
    const auto colour = one.ColourAt(at.x + dx, at.y + dy),
               beyond = other.ColourAt(there.x + dx, there.y + dy);
    breaks += colour && beyond && (*colour != *beyond || *colour == Painted::blank);
    breaks += std::abs(one.LineAt(at.x + dx, at.y + dy) - other.LineAt(there.x + dx, there.y + dy)) > 64;
  }
  return breaks;
}

}  // namespace

// In a finished jigsaw, colours and lines must match where two pieces meet.
TEST(Jigsaws, PiecesMatchAtTheirSeamsAndHaveNoTinyAreas)
{
  std::vector<pictures::CatalogueEntry> entries;
  ASSERT_TRUE(engine::FromJson(ReadMadeFile("sample/pictures.json"), entries));
  // the files of each jigsaw's pieces; the keys are negative so that the highest order comes first
  std::map<std::string, std::map<int, std::string>> jigsaws;
  for (const pictures::CatalogueEntry& entry : entries)
    if (!entry.picJigsawId.empty())
      jigsaws[entry.picJigsawId][-entry.picOrder] = "sample/files/" + entry.picAssets.picNpic.url;
  EXPECT_GE(jigsaws.size(), 4u);
  for (const auto& [id, files] : jigsaws) {
    SCOPED_TRACE(id);
    std::vector<Painted> pieces;
    for (const auto& [order, file] : files) {
      pieces.emplace_back(ReadMadeFile(file));
      ExpectGoodRooms(pieces.back());
      EXPECT_GE(MeasureSmallest(pieces.back()), 1000) << "a fingertip";
    }
    ASSERT_EQ(pieces.size(), 4u);
    const int first = hidden, last = pieces[0].width - hidden;
    for (const int row : {0, 2})
      EXPECT_EQ(CountBreaks(pieces[row], {last, 0}, pieces[row + 1], {first, 0}, true), 0);
    for (const int column : {0, 1})
      EXPECT_EQ(CountBreaks(pieces[column], {0, first}, pieces[column + 2], {0, last}, false), 0);
  }
}
