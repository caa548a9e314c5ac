/*
 * Checks that a picture drawn by PaintedPicture looks like the one the renderer draws from the
 * same data. Open makes a picture file for one Look and opens it, and the test paints half of its
 * rooms while noting them as steps. PaintedPicture then draws twice, once from the pixels of the
 * paint texture and once from the steps alone. Both drawings must be identical, and the first may
 * differ only slightly from the rendered target.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/drawing/RenderTarget.h"
#include "paint/PaintedPicture.h"
#include "paint/PictureMaterial.h"
#include "paint/TextureProcessTask.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

struct Look {
  const char* name;
  std::string lines = "black", paint = "flat";
  bool hasBothLineColors = false;
  float gray = 0;
};

struct Thumbnails : testing::TestWithParam<Look> {
  PaintTextureDataPtr Open(const Look& look)
  {
    // Turns off line cutouts, which are drawn only on the screen and not in thumbnails.
    const std::string file =
        pictures::MakeTestPicture({.rooms = 16, .width = 512, .height = 512},
                                  {.lines = look.lines, .paint = look.paint, .lineCutout = false})
            .file;
    // The parsed data is copied, so the line colour can still be changed before the task gets it.
    const auto image = std::make_shared<ImageData>(*ImageDataParser::ToImageData(file));
    if (look.hasBothLineColors) {
      image->metaData.useCustomLineColor = 1;
      image->metaData.customLineColor_G = 160;
    }
    PaintTextureDataPtr opened;
    TextureProcessTask task(image, "test", true);
    task.Start([&](PaintTextureDataPtr data) { opened = std::move(data); });
    // The callback writes to a local variable, so the task has to deliver before Open returns.
    EXPECT_TRUE(app.StepUntil([&] { return opened != nullptr; }));
    opened->bgGrayFactor = look.gray;
    return opened;
  }

  Application app{{.drawing = Drawing::Headless}};
};

}  // namespace

TEST_P(Thumbnails, LookLikeThePictureOnTheScreen)
{
  const PaintTextureDataPtr data = Open(GetParam());
  PaintProcessor processor;
  bool isReady = false;
  processor.Create(
      data, [&] { isReady = true; }, false);
  ASSERT_TRUE(app.StepUntil([&] { return isReady; }));
  std::vector<StepInfo> steps;
  // Painting every second room leaves painted and unpainted rooms to compare in one picture.
  for (std::size_t i = 0; i < data->rooms.size(); i += 2) {
    processor.PaintRoom(*data->rooms[i]);
    steps.push_back({data->rooms[i]->roomID});
  }

  Material material("picture");
  SetPicture(material, *data, processor);
  const auto target = RenderTarget::Make(512, 512);
  DrawQuads(*target, std::array{Quad{.place = {0, 0, 1, 1}}}, material);
  const Pixels screen = target->Read();
  const Pixels thumbnail =
      PaintedPicture(data, processor.GetPaintTexture()->SharePixels(), "").Draw({512, 512});
  EXPECT_EQ(PaintedPicture(data, steps, "").Draw({512, 512}).bytes, thumbnail.bytes);
  // Four bytes make a pixel: byte 2052 belongs to pixel 513, which is reported as "1, 1".
  int worst = 0, place = 0;
  for (std::size_t i = 0; i < screen.bytes.size(); ++i) {
    const int difference = std::abs(int(screen.bytes[i]) - int(thumbnail.bytes[i]));
    if (difference > worst) {
      worst = difference;
      place = int(i / 4);
    }
  }
  EXPECT_LE(worst, 2) << "at " << place % 512 << ", " << place / 512;
}

// The names become part of the test names, so they must be unique and free of spaces.
INSTANTIATE_TEST_SUITE_P(
    , Thumbnails,
    testing::Values(Look{.name = "Black"}, Look{.name = "BlackOnGray", .gray = 0.4f},
                    Look{.name = "Custom", .lines = "#3060c0"}, Look{.name = "Tinted", .lines = "tinted"},
                    Look{.name = "CustomBesideTinted", .lines = "tinted", .hasBothLineColors = true},
                    Look{.name = "OwnColours", .paint = "png"},
                    Look{.name = "OwnColoursOnGray", .lines = "tinted", .paint = "png", .gray = 1}),
    [](const auto& look) { return std::string(look.param.name); });
