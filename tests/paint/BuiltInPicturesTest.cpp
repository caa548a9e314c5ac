/*
 * Paints each built-in picture to the end and compares the saved image with a drawing of the
 * finished picture. It opens the picture data, paints all rooms, waits until the files are
 * written, and checks the step record and the average colour difference before it resets the
 * controller for the next picture.
 */
#include <cstdlib>

#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "tests/paint/PaintTest.h"

namespace {

struct BuiltInPictures : PaintTest {
  // Returns the average difference of two pictures' colour values, from 0 to 255. Returns 255 if their sizes
  // differ.
  static float Compare(const Pixels& a, const Pixels& b)
  {
    if (a.width != b.width || a.height != b.height)
      return 255;
    double sum = 0;
    for (int y = 0; y < a.height; ++y) {
      for (int x = 0; x < a.width; ++x) {
        for (int channel = 0; channel < 3; ++channel)
          sum += std::abs(a.At(x, y)[channel] - b.At(x, y)[channel]);
      }
    }
    // Divides by the pixels and the three channels; alpha isn't compared. If only red differs, by
    // 6 everywhere, the result is 2.
    return float(sum / a.width / a.height / 3);
  }
};

}  // namespace

TEST_F(BuiltInPictures, LookLikeTheirDrawingWhenFinished)
{
  int count = 0;
  for (const std::string& icon : Resources::List("Builtin/ImageIcons/")) {
    const std::string name = icon.substr(icon.rfind('/') + 1);
    SCOPED_TRACE(name);
    const std::string file = Resources::ReadBytes("ImageDatas/" + name + ".npic").value();
    Open(name, file);
    events.clear();
    PaintAll();
    ASSERT_TRUE(app.StepUntil([&] { return !events.empty() && events.back() == "all"; }));
    const int rooms = int(std::ranges::count_if(events, [](const auto& e) { return e.starts_with("room"); }));
    // Saving can go on after the last event, so the files are read only when no file work is left.
    EXPECT_TRUE(app.StepUntil([] { return Files::IsIdle(); }));
    const auto record = FileHelper::LoadPicSaveData(name);
    EXPECT_EQ(int(record->record.steps.size()), rooms);

    const bool isWallpaper = Controller().GetRendererSize().x < Controller().GetRendererSize().y;
    const auto painted = DecodeImage(Files::Read(PathDefine::GetPicTexturePath(
        name, PicTextureType::Paint_Low, isWallpaper ? PicAspectType::Wallpaper : PicAspectType::Normal)));
    const auto drawn =
        DecodeImage(*Resources::ReadBytes("sample/files/vessa/1.0/pictures/" + name + ".painted.png"));
    ASSERT_TRUE(drawn);
    ASSERT_TRUE(painted);
    EXPECT_LT(Compare(*painted, *drawn), 3);
    Controller().ResetPaint();
    ++count;
  }
  // Without this, an empty or shortened icon list would pass unnoticed.
  EXPECT_EQ(count, 12);
}
