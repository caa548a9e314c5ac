#include <gtest/gtest.h>

#include <deque>

#include "engine/Application.h"
#include "paint/TextureProcessTask.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

// Floods from a seed pixel by pixel.
std::vector<int> FloodSlowly(const GridCoreData& grid, int seed)
{
  std::vector<int> found{seed};
  std::vector<bool> seen(grid.GetLength());
  seen[seed] = true;
  for (std::size_t i = 0; i < found.size(); ++i) {
    const int gx = grid.GetGX(found[i]), gy = grid.GetGY(found[i]);
    for (const auto& [x, y] : {std::pair{gx - 1, gy}, {gx + 1, gy}, {gx, gy - 1}, {gx, gy + 1}}) {
      const int next = grid.GetGridIndex(x, y);
      if (grid.Contains(x, y) && !seen[next] && grid.lineFactors[next] < 255) {
        seen[next] = true;
        found.push_back(next);
      }
    }
  }
  std::ranges::sort(found);
  return found;
}

std::vector<int> PixelsOf(const Room& room)
{
  std::vector<int> pixels;
  room.ForEachRun(false, [&](PixelRun run) {
    for (int i = 0; i < run.size; ++i)
      pixels.push_back(run.index + i);
  });
  return pixels;
}

std::shared_ptr<ImageData> Read(const std::string& file)
{
  return std::make_shared<ImageData>(*ImageDataParser::ToImageData(file));
}

struct ProcessTest : testing::Test {
  ~ProcessTest() override { GridCoreData::ClearCurrent(); }

  PaintTextureDataPtr Open(std::shared_ptr<ImageData> image)
  {
    PaintTextureDataPtr opened;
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

TEST_F(ProcessTest, FindsTheRoomsThatASlowFloodFinds)
{
  for (int seed = 1; seed <= 8; ++seed) {
    SCOPED_TRACE(seed);
    const auto picture =
        pictures::MakeTestPicture({.rooms = 10 + seed * 3, .blanks = seed % 3, .seed = seed});
    const auto data = Open(Read(picture.file));
    ASSERT_TRUE(data);
    EXPECT_EQ(data->rooms.size(), std::size_t(10 + seed * 3 - seed % 3));
    for (const RoomPtr& room : data->rooms) {
      EXPECT_EQ(PixelsOf(*room), FloodSlowly(*data->gridData, room->centerGrid));
      EXPECT_EQ(data->FindRoomAt(room->centerGrid % data->GetWidth(), room->centerGrid / data->GetWidth()),
                room.get());
      EXPECT_GE(room->groupID, 1);
      EXPECT_EQ(data->GetRoomGroup(room->groupID)->color, room->color);
    }
    GridCoreData::ClearCurrent();
  }
}

TEST_F(ProcessTest, SubRoomsBelongToTheRoomAroundThem)
{
  for (int dots : {1, 3}) {
    const auto data =
        Open(Read(pictures::MakeTestPicture({.rooms = 6, .width = 400, .height = 400, .dots = dots}).file));
    ASSERT_TRUE(data);
    EXPECT_EQ(data->rooms.size(), 6u);
    for (const RoomPtr& room : data->rooms) {
      ASSERT_EQ(room->subRooms.size(), 1u);  // several dots are one, listed by its pixels
      const Room& dot = *room->subRooms[0];
      EXPECT_EQ(dot.groupID, -1);
      EXPECT_EQ(
          data->FindRoomAt(data->gridData->GetGX(dot.centerGrid), data->gridData->GetGY(dot.centerGrid)),
          room.get());
      EXPECT_FALSE(data->GetRoom(dot.roomID));
    }
    GridCoreData::ClearCurrent();
  }
}

TEST_F(ProcessTest, ImpossibleRecordsAreLeftOut)
{
  const auto image = Read(pictures::MakeTestPicture({.rooms = 8}).file);
  RoomData record = image->metaData.roomDatas[0];
  image->metaData.roomDatas.push_back(record);  // its id for the second time
  record.id = 70'000;
  image->metaData.roomDatas.push_back(record);
  record.id = 500;
  record.px = -5;
  image->metaData.roomDatas.push_back(record);
  EXPECT_EQ(Open(image)->rooms.size(), 8u);
}

TEST_F(ProcessTest, WhatCantBePaintedAnswersOnceAndLeavesNothingBehind)
{
  const auto image = Read(pictures::MakeTestPicture({}).file);
  image->imageBytes = "no image";
  EXPECT_FALSE(Open(image));
  EXPECT_FALSE(GridCoreData::current);
  {
    TextureProcessTask task(Read(pictures::MakeTestPicture({}).file), "stopped", true);
    task.Start([](PaintTextureDataPtr) { ADD_FAILURE(); });
  }
  for (int i = 0; i < 10; ++i)
    app.Step();
  EXPECT_TRUE(Open(Read(pictures::MakeTestPicture({}).file)));
}
