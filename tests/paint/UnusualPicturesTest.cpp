/*
 * Builds picture data in memory with odd sizes, overlapping areas or extreme values, and runs it
 * through the whole life of a picture. PaintToTheEnd opens the data, paints everything, counts the
 * rooms in the save, checks the exported image and cleans up. Its result tells a test how many
 * rooms could really be painted, where 0 stands for a refused picture. All pictures share one
 * name, so the cleanup is what keeps the runs apart.
 */
#include "data/FileHelper.h"
#include "engine/files/Files.h"
#include "tests/paint/PaintTest.h"
#include "tools/pictures/TestPicture.h"

// Pictures that no correct tool would create. Each must either refuse to open, or be paintable to the end and
// saved.

namespace {

struct UnusualPictures : PaintTest {
  // Returns a picture of this size without lines, except in the given pixels.
  static ImageData Make(Vec2Int size, const std::vector<int>& lines = {})
  {
    // A line pixel is one with full alpha. Its number is y * width + x, so 1800 in a picture 60
    // pixels wide is the first pixel of row 30.
    Pixels image(size.x, size.y);
    for (const int i : lines)
      image.bytes[i * 4 + 3] = 255;
    ImageData data;
    data.metaData.width = size.x;
    data.metaData.height = size.y;
    data.imageBytes = EncodePng(image);
    return data;
  }
  static RoomData At(int id, int px, int py)
  {
    // Red cycles through six values from 0 to 200, so rooms with successive ids differ in colour.
    return {.id = id, .valid = 1, .px = px, .py = py, .R = 40 * (id % 6), .G = 90, .useAreaData = 1};
  }

  // Opens the picture and paints all rooms. Returns the number of rooms, or 0 if the picture doesn't open.
  int PaintToTheEnd(const ImageData& data)
  {
    PaintController& controller = Controller();
    bool hasFailed = false;
    controller.SetConfig(std::make_shared<ImageData>(data), "hostile");
    controller.StartPaint([&] { hasFailed = true; });
    // Waiting for either result lets a refused picture end the wait at once.
    EXPECT_TRUE(app.StepUntil(
        [&] { return hasFailed || controller.GetCurrentState() == PaintController::State::Ready; }));
    if (hasFailed)
      return 0;
    controller.Show();
    PaintAll();
    EXPECT_TRUE(app.StepUntil([&] { return !events.empty() && events.back() == "all"; }));
    // Without this, a second call in the same test would find the old "all" and stop waiting too
    // early.
    events.clear();
    const int rooms = int(FileHelper::LoadPicSaveData("hostile")->record.steps.size());
    // The image is read from disk below, so pending writes must end first.
    Files::WaitForAll();
    EXPECT_TRUE(DecodeImage(Files::Read("PicTex/hostile_PH.png")) ||
                DecodeImage(Files::Read("PicTex/hostile_PH_w.png")));
    controller.ResetPaint();
    // A save left behind would let the next picture of this name start with painted rooms.
    Files::Delete("PicSave/hostile.pg");
    return rooms;
  }
};

}  // namespace

TEST_F(UnusualPictures, CanBePaintedAtTinySizes)
{
  for (int width = 1; width <= 3; ++width) {
    for (int height = 1; height <= 3; ++height) {
      SCOPED_TRACE(testing::Message() << width << " x " << height);
      ImageData data = Make({width, height});
      data.metaData.roomDatas = {At(0, 0, 0)};
      data.metaData.useOriginPicColor = 1;
      data.imageOriginalColorBytes = EncodePng([&] {
        Pixels colors(width, height);
        std::fill(colors.bytes.begin(), colors.bytes.end(), 200);
        return colors;
      }());
      EXPECT_EQ(PaintToTheEnd(data), 1);
    }
  }
}

TEST_F(UnusualPictures, OpenUpTo4096PixelsWide)
{
  for (const int width : {4096, 4097}) {
    ImageData data = Make({width, 1});
    data.metaData.roomDatas = {At(0, 0, 0)};
    // The comparison gives 1 for the width that opens with its single room, and 0 for the one that
    // is refused.
    EXPECT_EQ(PaintToTheEnd(data), width == 4096) << width;
  }
}

TEST_F(UnusualPictures, CanBePaintedWithOverlappingAreas)
{
  ImageData data = Make({40, 40}, {0, 1, 2, 3});
  data.metaData.roomDatas = {At(0, 1, 0), At(1, 20, 20), At(2, 20, 20), At(3, 30, 30), At(4, 30, 31)};
  // The run starts at pixel 810 and covers 20 pixels, which are columns 10 to 29 of row 20. Rooms
  // 1 and 2 both lie at column 20 of it and claim the same pixels.
  const RoomAreaRawData middle{.indexList = {20 * 40 + 10}, .sizeList = {20}};
  RoomAreaData areas{{{.roomID = 0, .indexList = {0}, .sizeList = {4}}, middle, middle}};
  areas.datas[1].roomID = 1;
  areas.datas[2].roomID = 2;
  data.roomAreaDataBytes = ImageDataParser::RoomAreaDataToBytes(areas);
  // Room 3 takes the whole free area, and room 4 gets one pixel of it.
  EXPECT_EQ(PaintToTheEnd(data), 5);

  // A single pixel can't belong to two rooms.
  data = Make({1, 1});
  data.metaData.roomDatas = {At(0, 0, 0), At(1, 0, 0)};
  EXPECT_EQ(PaintToTheEnd(data), 1);
}

TEST_F(UnusualPictures, CanBePaintedWithNegativeColourTolerance)
{
  ImageData data = Make({60, 60}, {30 * 60});
  data.metaData.roomDatas = {At(0, 5, 5)};
  data.metaData.colorDiff = -1;
  data.metaData.lineFactorDiff = -2'000'000'000;
  // The trip through the file format makes sure that the parser meets the negative values too.
  const auto read = ImageDataParser::ToImageData(ImageDataParser::ToImageDataBytes(data));
  EXPECT_EQ(PaintToTheEnd(*read), 1);
}

TEST_F(UnusualPictures, CanBePaintedWithThousandsOfNestedAreas)
{
  ImageData data = Make({300, 200});
  for (int id = 0; id < 60'000; ++id) {
    data.metaData.roomDatas.push_back(At(id, id % 300, id / 300));
    // Each room names the one before it as its parent, which gives a chain of 60,000 rooms, one
    // per pixel. Code that follows parents by recursion would go that deep.
    data.metaData.roomDatas.back().parent = id - 1;
    data.metaData.roomDatas.back().useAreaData = 0;
  }
  EXPECT_EQ(PaintToTheEnd(data), 1);
}
