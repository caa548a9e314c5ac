/*
 * Turns picture files into rooms with TextureProcessTask and checks the result against a plain
 * flood fill, with invalid records, with damaged files and with several tasks at once. Read parses
 * a file, and the fixture's Open runs one task on the image and steps the app until the task
 * answers, with null for a picture it can't open. Tests of damage finish by opening a correct
 * picture, so a failure must not spoil later tasks. Destroying a task cancels it, which two of the
 * tests rely on.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/GameStatus.h"
#include "paint/TextureProcessTask.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

// Returns the pixels of the room around the seed, found by a simple flood fill, as a reference for the fast
// algorithm.
std::vector<int> FloodSlowly(const GridCoreData& grid, int seed)
{
  std::vector<int> found{seed};
  std::vector<bool> seen(grid.GetLength());
  seen[seed] = true;
  // The list is both result and queue: the loop goes on while new pixels are added at its end.
  for (std::size_t i = 0; i < found.size(); ++i) {
    const int gx = grid.GetGX(found[i]), gy = grid.GetGY(found[i]);
    for (const auto& [x, y] : {std::pair{gx - 1, gy}, {gx + 1, gy}, {gx, gy - 1}, {gx, gy + 1}}) {
      const int next = grid.GetGridIndex(x, y);
      // Contains comes before the look-ups, because a point outside the grid has no usable index.
      // Only 255 stops the flood, so the fainter pixels of a line belong to the room.
      if (grid.Contains(x, y) && !seen[next] && grid.lineFactors[next] < 255) {
        seen[next] = true;
        found.push_back(next);
      }
    }
  }
  std::ranges::sort(found);
  return found;
}

// Expands the runs, so {4, 3} gives 4, 5 and 6. The result is not sorted, so the comparison with
// FloodSlowly also demands runs in ascending order.
std::vector<int> PixelsOf(const Room& room)
{
  std::vector<int> pixels;
  room.ForEachRun(false, [&](PixelRun run) {
    for (int i = 0; i < run.size; ++i)
      pixels.push_back(run.index + i);
  });
  return pixels;
}

// Needs a file that can be parsed, since the result is dereferenced at once. The test with damaged
// files calls the parser itself and checks its answer.
std::shared_ptr<ImageData> Read(const std::string& file)
{
  return std::make_shared<ImageData>(*ImageDataParser::ToImageData(file));
}

struct TextureProcessTaskTest : testing::Test {
  PaintTextureDataPtr Open(std::shared_ptr<ImageData> image)
  {
    PaintTextureDataPtr opened;
    // Null is a possible answer, so a separate flag tells whether the task has answered.
    bool answered = false;
    TextureProcessTask task(std::move(image), "test", true);
    task.Start([&](PaintTextureDataPtr data) {
      opened = std::move(data);
      answered = true;
    });
    EXPECT_TRUE(app.StepUntil([&] { return answered; }));
    return opened;
  }

  Application app;
};

}  // namespace

TEST_F(TextureProcessTaskTest, FindsTheSameAreasAsAFloodFill)
{
  for (int seed = 1; seed <= 8; ++seed) {
    SCOPED_TRACE(seed);
    const auto picture =
        pictures::MakeTestPicture({.rooms = 10 + seed * 3, .blanks = seed % 3, .seed = seed});
    const auto data = Open(Read(picture.file));
    ASSERT_TRUE(data);
    // Blank rooms don't count: seed 2 makes 16 rooms with 2 blanks, so 14 remain.
    EXPECT_EQ(data->rooms.size(), std::size_t(10 + seed * 3 - seed % 3));
    for (const RoomPtr& room : data->rooms) {
      EXPECT_EQ(PixelsOf(*room), FloodSlowly(*data->gridData, room->centerGrid));
      EXPECT_EQ(data->FindRoomAt(room->centerGrid % data->GetWidth(), room->centerGrid / data->GetWidth()),
                room.get());
      EXPECT_GE(room->groupID, 1);
      EXPECT_EQ(data->GetRoomGroup(room->groupID)->color, room->color);
    }
  }
}

TEST_F(TextureProcessTaskTest, SmallAreasBelongToTheAreaAroundThem)
{
  for (int dots : {1, 3}) {
    const auto data =
        Open(Read(pictures::MakeTestPicture({.rooms = 6, .width = 400, .height = 400, .dots = dots}).file));
    ASSERT_TRUE(data);
    EXPECT_EQ(data->rooms.size(), 6u);
    for (const RoomPtr& room : data->rooms) {
      ASSERT_EQ(room->subRooms.size(), 1u);  // several dots form a single sub-room
      const Room& dot = *room->subRooms[0];
      // A sub-room has no colour group and can't be found by its id, while a look-up at its
      // position gives the room around it.
      EXPECT_EQ(dot.groupID, -1);
      EXPECT_EQ(
          data->FindRoomAt(data->gridData->GetGX(dot.centerGrid), data->gridData->GetGY(dot.centerGrid)),
          room.get());
      EXPECT_FALSE(data->GetRoom(dot.roomID));
    }
  }
}

TEST_F(TextureProcessTaskTest, IgnoresInvalidAreaRecords)
{
  const auto image = Read(pictures::MakeTestPicture({.rooms = 8}).file);
  // A copy, because push_back may move the records in memory.
  RoomData record = image->metaData.roomDatas[0];
  image->metaData.roomDatas.push_back(record);  // adds a room with an id that exists already
  // Too large for the grid's roomIDs, which hold 16 bits per pixel and so at most 65,535.
  record.id = 70'000;
  image->metaData.roomDatas.push_back(record);
  // Fits again, so that this record tests the position outside the picture and not the id.
  record.id = 500;
  record.px = -5;
  image->metaData.roomDatas.push_back(record);
  EXPECT_EQ(Open(image)->rooms.size(), 8u);
}

TEST_F(TextureProcessTaskTest, FailsForUnreadableImagesAndCanBeCancelled)
{
  const auto image = Read(pictures::MakeTestPicture({}).file);
  image->imageBytes = "no image";
  EXPECT_FALSE(Open(image));
  {
    // Destroyed at the end of the block, before the app steps again, so the callback must never
    // run.
    TextureProcessTask task(Read(pictures::MakeTestPicture({}).file), "stopped", true);
    task.Start([](PaintTextureDataPtr) { ADD_FAILURE(); });
  }
  for (int i = 0; i < 10; ++i)
    app.Step();
  EXPECT_TRUE(Open(Read(pictures::MakeTestPicture({}).file)));
}

TEST_F(TextureProcessTaskTest, FindsTheSameAreasInEachRun)
{
  const auto image = Read(
      pictures::MakeTestPicture({.rooms = 60, .colours = 8, .width = 512, .height = 512, .dots = 2}).file);
  const SlowWorkers slow;
  std::vector<std::uint16_t> first;
  for (int run = 0; run < 200; ++run) {
    const auto data = Open(image);
    ASSERT_TRUE(data);
    if (first.empty())
      first = data->gridData->roomIDs;
    // Compares the id of each pixel, so the rooms must get the same numbers in each run, not just
    // the same shapes.
    ASSERT_EQ(data->gridData->roomIDs, first) << run;
  }
}

// Built-in pictures are damaged at random. They may open or not, but the next correct picture must open.
TEST_F(TextureProcessTaskTest, OpensAGoodPictureAfterDamagedOnes)
{
  const std::string good = pictures::MakeTestPicture({}).file;
  const int rounds = std::getenv("FULL_TESTS") ? 100 : 6;
  for (const std::string& icon : Resources::List("Builtin/ImageIcons/")) {
    // Keeps what follows the last slash: "Builtin/ImageIcons/cat" would give "cat".
    const std::string name = icon.substr(icon.rfind('/') + 1);
    SCOPED_TRACE(name);
    const std::string file = Resources::ReadBytes("ImageDatas/" + name + ".npic").value();
    for (int round = 0; round < rounds; ++round) {
      std::string broken = file;
      // The rounds take turns with three kinds of damage: a file cut short, six bytes overwritten
      // near the start, and six bytes overwritten anywhere.
      if (round % 3 == 0) {
        broken.resize(Random::Range(0, int(file.size())));
      } else {
        // Most lengths, ids and runs are near the beginning of the file.
        const int end = round % 3 == 1 ? 400 : int(file.size());
        for (int i = 0; i < 6; ++i)
          broken[Random::Range(0, end)] = char(Random::Range(0, 256));
      }
      if (auto image = ImageDataParser::ToImageData(broken)) {
        // The result may be null, but Open still fails the test if no answer comes.
        Open(std::make_shared<ImageData>(std::move(*image)));
      }
    }
    EXPECT_TRUE(Open(Read(good)));
  }
}

TEST_F(TextureProcessTaskTest, SurvivesExtremeNumbersInAreaRecords)
{
  // Writes an extreme number into one of eight fields and, for some kinds, into the group list or
  // the area data as well. Kind 35 changes pr, because 35 % 8 is 3, and does both extras, because
  // 35 is a multiple of 5 and of 7.
  const auto forge = [](ImageData& image, int kind) {
    ImageMetaData& data = image.metaData;
    RoomData& room = data.roomDatas[Random::Range(0, int(data.roomDatas.size()))];
    const int numbers[] = {-1, 0, 1, 65'535, 65'536, 1 << 30, -(1 << 30), 2'147'483'647};
    const int number = numbers[Random::Range(0, int(std::size(numbers)))];
    int* const fields[] = {&room.id,     &room.px,          &room.py,    &room.pr,
                           &room.parent, &room.useAreaData, &data.width, &data.size};
    *fields[kind % std::size(fields)] = number;
    if (kind % 5 == 0 && !data.roomGroupsData.empty())
      data.roomGroupsData[0].roomIds.push_back(number);
    // The first run gets the same number as index and as size. With 1 << 30, their sum no longer
    // fits into an int.
    if (kind % 7 == 0)
      image.roomAreaDataBytes = ImageDataParser::RoomAreaDataToBytes(
          {{{.roomID = room.id, .indexList = {number, 5}, .sizeList = {number, number}}}});
  };
  const auto whole = Read(pictures::MakeTestPicture({.rooms = 12, .dots = 2}).file);
  for (int kind = 0; kind < 200; ++kind) {
    SCOPED_TRACE(kind);
    // A new copy for each kind keeps the damage from adding up and leaves the original intact for
    // the last check.
    const auto image = std::make_shared<ImageData>(*whole);
    forge(*image, kind);
    Open(image);
  }
  EXPECT_TRUE(Open(whole));
}

// A player opens a picture while others are being repaired. The picture must open first, and the repairs must
// continue after the picture was closed.
TEST_F(TextureProcessTaskTest, RepairsWaitWhileAPictureIsOpen)
{
  const auto image = Read(pictures::MakeTestPicture({.rooms = 60, .width = 1024, .height = 1024}).file);
  std::string order;
  std::vector<std::unique_ptr<TextureProcessTask>> tasks;
  const auto begin = [&](const char* name, bool givesWay) {
    tasks.push_back(std::make_unique<TextureProcessTask>(image, name, false));
    if (givesWay)
      tasks.back()->SetGivesWay();
    // The name is captured by value, because begin has returned long before the answer comes.
    tasks.back()->Start([&order, name](PaintTextureDataPtr data) {
      ASSERT_TRUE(data);
      order += name;
    });
  };
  for (const char* const name : {"1", "2", "3"})
    begin(name, true);
  // Cancels the second repair before it has answered, so "2" must be missing from the final order.
  tasks[1] = nullptr;
  // Set before the app steps for the first time, so the repairs find the flag when their turn
  // comes.
  GameStatus::isInPainting = true;
  begin("opened ", false);
  ASSERT_TRUE(app.StepUntil([&] { return !order.empty(); }));
  // Gives the repairs time in which they must not answer, since the flag is still set.
  app.Step(10);
  EXPECT_EQ(order, "opened ");
  GameStatus::isInPainting = false;
  EXPECT_TRUE(app.StepUntil([&] { return order == "opened 13"; })) << order;
}
