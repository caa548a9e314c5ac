/*
 * Builds a picture of seven pixels by hand and checks what PaintProcessor writes into its paint
 * texture and its special mask texture. MakeData supplies the rooms, Create steps the app until
 * the processor reports that it is ready, and the tests then paint rooms and read single pixels
 * back. Painting comes after a finished Create; the last test stops one halfway and expects no
 * texture.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "paint/PaintProcessor.h"

using namespace vessa;

namespace {

// Returns two rooms of three pixels, separated by a line: aaa|bbb
PaintTextureDataPtr MakeData()
{
  const auto data = std::make_shared<PaintTextureData>();
  data->gridData = std::make_shared<GridCoreData>();
  data->gridData->width = 7;
  data->gridData->height = 1;
  data->gridData->lineFactors = {0, 0, 0, 255, 0, 0, 0};
  data->isExtrudeRoomOutline = true;
  for (int i = 0; i < 2; ++i) {
    const auto room = std::make_shared<Room>();
    room->roomID = i;
    room->isValid = true;
    room->color = i == 0 ? Color32(200, 10, 20) : Color32(1, 2, 3);
    // Room 0 covers pixels 0 to 2 and room 1 pixels 4 to 6. Pixel 3, the line, is in neither run
    // but in both outlines.
    room->runs = {{i * 4, 3}};
    room->outline = {{3, 1}};
    room->bounds = i == 0 ? RoomBounds{0, 3, 0, 0} : RoomBounds{3, 6, 0, 0};
    data->rooms.push_back(room);
    const auto group = std::make_shared<RoomGroup>();
    group->rooms = {room};
    group->SetNumber(i + 1);
    data->roomGroups.push_back(group);
  }
  return data;
}

struct PaintProcessorTest : testing::Test {
  void Create(PaintTextureDataPtr data)
  {
    bool isReady = false;
    // The answer arrives while the app steps, so the flag has to outlive the wait below.
    processor.Create(data, [&] { isReady = true; });
    ASSERT_TRUE(app.StepUntil([&] { return isReady; }));
  }
  Color32 ColorAt(int x)
  {
    return reinterpret_cast<Color32*>(processor.GetPaintTexture()->GetPixels()->bytes.data())[x];
  }
  // Returns the mask's channels R, G, B and A as one number, with one hexadecimal digit for each.
  int MaskAt(int x)
  {
    const std::uint8_t* const pixel = processor.GetSpecialMaskTexture()->GetPixels()->At(x, 0);
    return pixel[1] << 8 | pixel[0];
  }

  // Stands before the processor, so it is built first and destroyed last.
  Application app;
  PaintProcessor processor;
};

}  // namespace

TEST_F(PaintProcessorTest, PaintingMakesTransparentPixelsOpaque)
{
  const auto data = MakeData();
  Create(data);
  EXPECT_EQ(ColorAt(0), Color32(200, 10, 20, 0));
  EXPECT_EQ(ColorAt(3), Color32(0, 0, 0, 0));
  processor.PaintRoom(*data->rooms[0]);
  EXPECT_EQ(ColorAt(2), Color32(200, 10, 20));
  // The shared line takes the colour of the painted room, while pixel 4 beyond it stays
  // transparent.
  EXPECT_EQ(ColorAt(3), Color32(200, 10, 20));
  EXPECT_EQ(ColorAt(4), Color32(1, 2, 3, 0));
  // Taking the changes also empties them.
  EXPECT_FALSE(processor.TakeChanges().IsEmpty());
  EXPECT_TRUE(processor.TakeChanges().IsEmpty());
}

TEST_F(PaintProcessorTest, MaskChannelsChangeIndependently)
{
  const auto data = MakeData();
  Create(data);
  processor.ShowHighlightRoomGroup(1);
  processor.PaintRoomAndPaintMaskWithChannel(*data->rooms[0], 255, ColorChannel::G);
  processor.PaintRoomAndPaintMaskWithChannel(*data->rooms[0], 5, ColorChannel::A);
  // R is f from the highlight of group 1, G is f from 255, and A is 5.
  EXPECT_EQ(MaskAt(0), 0xff05);
  processor.ShowHighlightRoomGroup(2);
  EXPECT_EQ(MaskAt(0), 0x0f05);
  // Both rooms meet in pixel 3: R comes from the highlight of group 2, G and A still come from
  // room 0.
  EXPECT_EQ(MaskAt(3), 0xff05);
  EXPECT_EQ(MaskAt(4), 0xf000);
  processor.ClearRoomMaskWithChannel(*data->rooms[0], ColorChannel::G);
  processor.HideHighlightRoomGroup();
  EXPECT_EQ(MaskAt(0), 0x0005);
  EXPECT_EQ(MaskAt(4), 0);
}

TEST_F(PaintProcessorTest, StoresOneBytePerPixelForOriginalColours)
{
  const auto data = MakeData();
  data->useOriginalPicColors = true;
  data->rooms[1]->isValid = false;
  Create(data);
  // A reference, so the second check sees what PaintRoom has written.
  const auto& marks = processor.GetPaintTexture()->GetPixels()->bytes;
  // The invalid room counts as painted from the start, but its outline, pixel 3, does not.
  EXPECT_EQ(marks, (std::vector<std::uint8_t>{0, 0, 0, 0, 255, 255, 255}));
  processor.PaintRoom(*data->rooms[0]);
  EXPECT_EQ(marks, (std::vector<std::uint8_t>{255, 255, 255, 255, 255, 255, 255}));
}

TEST_F(PaintProcessorTest, ResetCancelsAnUnfinishedCreate)
{
  processor.Create(MakeData(), [] { ADD_FAILURE(); });
  processor.Reset();
  for (int i = 0; i < 5; ++i)
    app.Step();
  EXPECT_FALSE(processor.GetPaintTexture());
}
