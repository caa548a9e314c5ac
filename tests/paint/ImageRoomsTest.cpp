/*
 * Checks how rooms get their colour, the place of their number, their pixels and their hidden
 * things. Small rows and a random grid test the colour and centre calculations, with a slow search
 * as the reference for the centres. The shipped pictures are opened from their files, drawn as two
 * images, opened again from these and compared room by room. The last test paints rooms one by one
 * and listens for found items.
 */
#include <cstring>
#include <map>
#include <random>

#include "engine/drawing/Resources.h"
#include "paint/ImageRooms.h"
#include "paint/PaintCollectionCtrl.h"
#include "tests/paint/PaintTest.h"
#include "tools/pictures/TestPicture.h"

namespace {

// Returns a room of a single row of pixels, with these colours and line strengths.
Room MakeRow(const std::vector<Color32>& colors, std::vector<std::uint8_t> lines)
{
  const int width = int(colors.size());
  Pixels pixels(width, 1);
  std::memcpy(pixels.bytes.data(), colors.data(), pixels.bytes.size());
  const GridCoreData grid{.width = width, .height = 1, .lineFactors = std::move(lines)};
  Room room{.runs = {{0, width}}};
  CalcRoomColorAndValid(room, pixels, grid);
  return room;
}

constexpr Color32 red{200, 0, 0}, almostRed{202, 0, 0}, darkRed{197, 0, 0}, white{254, 255, 253};

// Returns the radius of the largest square around this pixel that stays in the room and touches no line.
// Tries each size, as a simple reference for the fast algorithm.
int FindRadiusSlowly(const GridCoreData& grid, int gx, int gy)
{
  // The room is compared before the line strength, so the strength is read only for pixels of the
  // same room. If sizes 0 and 1 fit and 2 doesn't, the result is 1. A pixel that is itself a line
  // gives 0, not -1.
  for (int radius = 0;; ++radius) {
    for (int y = gy - radius; y <= gy + radius; ++y)
      for (int x = gx - radius; x <= gx + radius; ++x)
        if (grid.GetRoomID(x, y) != grid.GetRoomID(gx, gy) || grid.lineFactors[grid.GetGridIndex(x, y)] > 9)
          return std::max(radius - 1, 0);
  }
}

struct PictureFromTwoImages : PaintTest {
  // Returns the picture's lines. Pixels that the file counts as lines are opaque.
  static std::shared_ptr<Pixels> DrawLines(const PaintTextureData& data)
  {
    const auto lines = std::make_shared<Pixels>(data.GetWidth(), data.GetHeight(), PixelFormat::Alpha8);
    // With a lineFactorDiff of 10, strengths from 245 up become 255, and 244 stays as it is.
    std::ranges::transform(data.gridData->lineFactors, lines->bytes.begin(),
                           [&](int factor) { return factor >= 255 - data.lineFactorDiff ? 255 : factor; });
    return lines;
  }
  // Returns the finished picture without its lines.
  static std::shared_ptr<Pixels> DrawFlat(const PaintTextureData& data)
  {
    const auto picture = std::make_shared<Pixels>(data.GetWidth(), data.GetHeight());
    std::ranges::fill(picture->bytes, 255);
    for (const RoomPtr& room : data.rooms) {
      room->ForEachRun(false, [&](PixelRun run) {
        std::fill_n(reinterpret_cast<Color32*>(picture->bytes.data()) + run.index, run.size, room->color);
      });
    }
    return picture;
  }
};

}  // namespace

TEST(PictureAreas, HaveTheColourOfMostOfTheirPixels)
{
  // 200 and 202 average to 201. The three grey pixels would outnumber these two if pixels beside
  // lines counted.
  const Room mixed =
      MakeRow({darkRed, red, almostRed, {9, 9, 9}, {9, 9, 9}, {9, 9, 9}}, {0, 0, 0, 0, 1, 255});
  EXPECT_EQ(mixed.color, Color32(201, 0, 0))
      << "3 apart is another colour, and pixels beside lines don't count";
  EXPECT_TRUE(mixed.CanPaint());
  // In these two rows, a single near-white pixel, even under a strong line, or a single pixel with
  // alpha 0 makes the whole room unpaintable.
  EXPECT_FALSE(MakeRow({red, red, white}, {0, 0, 200}).CanPaint());
  EXPECT_FALSE(MakeRow({red, red, {1, 2, 3, 0}}, {0, 0, 0}).CanPaint());
  // No pixel has line strength 0 here, so the room gets no colour and isn't valid.
  const Room soft = MakeRow({red, red}, {1, 30});
  EXPECT_FALSE(soft.isValid);
  EXPECT_EQ(soft.color, Color32(0, 0, 0));
}

TEST(PictureAreas, HaveTheirNumberInTheMiddleOfTheLargestSquare)
{
  constexpr int size = 40;
  std::mt19937 random(5);
  GridCoreData grid{.width = size, .height = size};
  for (int i = 0; i < grid.GetLength(); ++i) {
    // Strengths up to 8 stay below the limit in FindRadiusSlowly, so only the pixels with 255
    // count as lines.
    grid.lineFactors.push_back(random() % 40 == 0 ? 255 : random() % 9);
    // Splits the columns at 13, 26 and 39 and the rows at 20, which gives eight rooms with IDs 0
    // to 7. The two in column 39 are one pixel wide, so their radius can only be 0.
    grid.roomIDs.push_back(i % size / 13 + (i / size) / 20 * 4);
  }
  std::map<int, RoomPtr> rooms;
  for (int i = 0; i < grid.GetLength(); ++i) {
    RoomPtr& room = rooms.emplace(grid.roomIDs[i], std::make_shared<Room>()).first->second;
    room->runs.push_back({i, 1});
  }
  std::vector<RoomPtr> all;
  for (const auto& [id, room] : rooms)
    all.push_back(room);
  CalcCenters(all, grid, false);
  for (const RoomPtr& room : all) {
    const auto radiusOf = [&](PixelRun run) {
      return FindRadiusSlowly(grid, grid.GetGX(run.index), grid.GetGY(run.index));
    };
    // max_element returns the first of equal values, so in a tie the lowest pixel index must win.
    const PixelRun first = *std::ranges::max_element(room->runs, {}, radiusOf);
    EXPECT_EQ(room->centerGrid, first.index);
    EXPECT_EQ(room->centerGridRadius, radiusOf(first));
  }
}

// A picture that is given as two images, lines and flat colours, must get the same rooms as from its file.
TEST_F(PictureFromTwoImages, HasTheSameAreasAsFromItsFile)
{
  int pictures = 0;
  for (const std::string& path : Resources::List("ImageDatas/")) {
    SCOPED_TRACE(path);
    Open("file", Resources::ReadBytes(path + ".npic").value());
    // Shares ownership, so the data outlives the reset below.
    const PaintTextureDataPtr wanted = Controller().ShareCurrentPaintTextureData();
    Controller().ResetPaint();
    Controller().SetTex(DrawFlat(*wanted), DrawLines(*wanted), "images");
    Controller().StartPaint();
    ASSERT_TRUE(
        app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Ready; }));
    const PaintTextureData& found = *Controller().GetCurrentPaintTextureData();
    int count = 0;
    for (const RoomPtr& room : wanted->rooms) {
      // White rooms look like the background that DrawFlat leaves, so they can't be told apart in
      // the images.
      if (!room->CanPaint() || PaintColorUtil::IsSameRGB(room->color, {255, 255, 255}, 2))
        continue;
      ++count;
      const Room* const same = found.FindRoomAt(wanted->gridData->GetGX(room->centerGrid),
                                                wanted->gridData->GetGY(room->centerGrid));
      ASSERT_TRUE(same);
      EXPECT_EQ(same->color, room->color);
      EXPECT_EQ(same->runs, room->runs) << room->roomID;
    }
    // Equal counts show that the images gave no extra paintable rooms.
    EXPECT_EQ(count,
              std::ranges::count_if(found.rooms, [](const RoomPtr& room) { return room->CanPaint(); }));
    Controller().ResetPaint();
    ++pictures;
  }
  EXPECT_EQ(pictures, 12);
}

using HiddenThings = PaintTest;

// No shipped picture has hidden things yet, so the test defines two.
TEST_F(HiddenThings, AreFoundWhenTheirLastAreaIsPainted)
{
  struct Finder : Tracked {
    void OnFound(const PaintCollectionNewItemArgs& args) { found.push_back(args.collectedItemName); }
    std::vector<std::string> found;
  } finder;
  GameResponse::Paint::onPaintCollectionNewItem.Subscribe(&finder, &Finder::OnFound);
  Open("test", pictures::MakeTestPicture({.rooms = 4, .colours = 1}).file);
  const auto rooms = Controller().GetRemainRoomsInGroup(1);
  Controller().GetSide<PaintCollectionCtrl>()->InitData(
      {{.itemName = "key", .roomdIds = {rooms[0]->roomID, rooms[2]->roomID}},
       {.itemName = "shell", .roomdIds = {rooms[3]->roomID}}});
  Select(1);
  Touch(*rooms[0]);
  Touch(*rooms[1]);
  EXPECT_TRUE(finder.found.empty());
  // Completes the key, which needs rooms 0 and 2. The second touch must not report it again, and
  // the shell stays hidden because its room is never touched.
  Touch(*rooms[2]);
  Touch(*rooms[2]);
  EXPECT_EQ(finder.found, std::vector<std::string>{"key"});
}
