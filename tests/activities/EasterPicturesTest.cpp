/*
 * Draws decorated eggs without a visible screen and checks the pixels. EggTable gives the first
 * test a bare canvas with a single egg, which is given new records and photographed again after
 * each. The second test runs the real game and compares the egg in its window with the same record
 * on other screens, on the shared card and on a small tile. Cut takes the egg's square out of a
 * larger picture, and Compare brings two such squares to one size and returns their average
 * difference, so each check is a limit on that number.
 */
#include "engine/kit/PictureSheet.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "picture/SavePicRenderController.h"
#include "tests/activities/EasterGame.h"
#include "ui/windows/Panel_CommonTipView.h"

using namespace vessa;

namespace {

// Draws eggs without the rest of the game.
struct EggTable {
  explicit EggTable(Vec2Int size = {948, 948}) : app({.drawing = Drawing::Headless, .size = size})
  {
    RegisterModules();
    OpenAllPackages();
    canvas.Add<Canvas>();
  }
  EggPicture& Add()  // Adds an egg that fills the screen.
  {
    SceneObject& object = *Templates::Make("ui/EggPicture", canvas);
    object.SetScale(canvas.GetRect().width / EggPicture::side);
    return *object.Get<EggPicture>();
  }
  // Steps one frame before the screenshot, so that a record given to Show just before is already
  // in the picture.
  Pixels Look()
  {
    app.Step();
    return app.Screenshot();
  }

  // Members are built in this order, so the application exists before the scene root is asked for
  // the table.
  Application app;
  SceneObject& canvas = Scenes::Root().AddChild("table");
};

// Returns all stickers, each at a different place.
std::vector<StickerRecord> GetAllStickers()
{
  // There are eleven places, and the place's position in the list is also the sticker's index. The
  // decorations must therefore hold at least eleven stickers, which the first test checks.
  const Vec2 places[] = {{-150, -150}, {0, -190},  {0, -270},   {-140, 200}, {130, 190}, {0, 240},
                         {-300, -330}, {170, 215}, {310, -300}, {-230, 230}, {280, 270}};
  std::vector<StickerRecord> stickers;
  for (int i = 0; i < int(std::size(places)); ++i)
    stickers.push_back({.index = i, .deltaPos = {places[i].x, places[i].y}});
  return stickers;
}

// Rounds the box to whole pixels, so 66.6 becomes 67. The box must lie inside the picture, as
// nothing is clipped here.
Pixels Cut(const Pixels& picture, const Rect& box)
{
  Pixels cut(int(box.width + 0.5f), int(box.height + 0.5f));
  for (int y = 0; y < cut.height; ++y) {
    for (int x = 0; x < cut.width; ++x)
      std::copy_n(picture.At(int(box.x + 0.5f) + x, int(box.y + 0.5f) + y), 4, cut.At(x, y));
  }
  return cut;
}

// Returns the average difference of the colour values (0 to 255) at the size of the smaller picture.
// Leaves out a margin, since the corners are rounded.
float Compare(const Pixels& a, const Pixels& b)
{
  // For a side of 420 pixels the margin is 14, which leaves 392 by 392 pixels to compare.
  const int side = std::min(a.width, b.width), corner = side / 30;
  const Pixels first = Resize(a, side, side), second = Resize(b, side, side);
  double sum = 0;
  for (int y = corner; y < side - corner; ++y) {
    for (int x = corner; x < side - corner; ++x) {
      for (int channel = 0; channel < 3; ++channel)
        sum += std::abs(first.At(x, y)[channel] - second.At(x, y)[channel]);
    }
  }
  // Divides by the three channels and the pixels inside the margin, so the result doesn't depend
  // on the picture's size.
  return float(sum / (3.0 * (side - 2 * corner) * (side - 2 * corner)));
}

}  // namespace

// Draws two sheets into the folder for temporary files, for visual checks: easter-scenes.png and
// easter-faces.png.
TEST(EggPicture, ShowsEachFaceOnEachPattern)
{
  EggTable table;
  PictureSheet scenes(4, 600);
  const auto decorations = EggDecorations::Load();
  const int colors = decorations->Count(SelectType::Color), faces = decorations->Count(SelectType::Emoji),
            patterns = decorations->Count(SelectType::Pattern);
  EXPECT_GE(colors, 9);
  EXPECT_GE(faces, 9);
  EXPECT_GE(patterns, 6);
  EXPECT_GE(decorations->Count(SelectType::Sticker), 11);
  EggPicture& egg = table.Add();
  for (int i = 0; i < 12; ++i) {
    // With nine colours the colour index runs from -1 at i = 0 to 8 at i = 9, and is -1 again at i
    // = 10.
    EasterGameRecord record{.sceneIndex = i % 4,
                            .baseColorIndex = i % (colors + 1) - 1,
                            .patternIndex = i % patterns,
                            .expressionIndex = i % faces};
    // The first eight eggs get two stickers each. The last of them takes 7 and 10, which is the
    // end of the list. Egg 8 gets all stickers, and the last three get none.
    if (i < 8)
      record.stickerRecords = {GetAllStickers()[i], GetAllStickers()[i + 3]};
    else if (i == 8)
      record.stickerRecords = GetAllStickers();
    egg.Show(record);
    scenes.Add(table.Look());
  }
  EXPECT_TRUE(scenes.Save(testing::TempDir() + "easter-scenes.png"));

  // Each face must be visible on each pattern: it adds dark pixels where the egg had nearly none.
  const auto countDark = [](const Pixels& picture) {
    // Counts pixels with a low green value in a fixed box of 350 by 210 pixels on the 948 pixel
    // screen.
    int count = 0;
    for (int y = 290; y < 500; ++y) {
      for (int x = 300; x < 650; ++x)
        count += picture.At(x, y)[1] < 90;
    }
    return count;
  };
  PictureSheet sheet(faces, 160);
  for (int pattern = 0; pattern < patterns; ++pattern) {
    for (int face = 0; face < faces; ++face) {
      // The expression is left unset here, so the first count shows how dark the colour and
      // pattern are by themselves. The second count differs only by the face.
      EasterGameRecord record{.baseColorIndex = (face + 2 * pattern) % colors, .patternIndex = pattern};
      egg.Show(record);
      EXPECT_LT(countDark(table.Look()), 50) << pattern << " " << face;
      record.expressionIndex = face;
      egg.Show(record);
      sheet.Add(table.Look());
      EXPECT_GT(countDark(table.Look()), 500) << pattern << " " << face;
    }
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "easter-faces.png"));
}

// The egg must look the same on all screen sizes, on the shared card (also while a toast covers the egg) and
// on its small tile.
TEST(EggPicture, LooksTheSameOnAllScreensAndWhenShared)
{
  EasterGameRecord egg{.sceneIndex = 2,
                       .baseColorIndex = 7,
                       .patternIndex = 4,
                       .expressionIndex = 3,
                       .stickerRecords = GetAllStickers()};
  egg.stickerRecords.resize(6);
  Pixels first;
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1080, 2400}, Vec2Int{1536, 2048}}) {
    SCOPED_TRACE(size.y);
    EasterGame game(RunOptions{.drawing = Drawing::Headless, .size = size});
    // The record must be in place before Open, so that the window already shows this egg.
    EasterEggMemoryData::GetRecord(2) = egg;
    ASSERT_NO_FATAL_FAILURE(game.Open(2));
    const Rect square = PlaceOnScreen(*game.Window().Find("picture"));
    const Pixels seen = Cut(game.app.Screenshot(), square);
    // The first screen becomes the reference for the later ones and is compared with itself, which
    // gives 0.
    if (first.bytes.empty())
      first = seen;
    EXPECT_LT(Compare(seen, first), 3) << "another screen";

    Panel_CommonTipView::ShowView("Decorate your Easter eggs first～");
    StepFor(game.app, 1);
    // Makes sure that the toast really changes the screen. Otherwise the card check below would
    // say nothing about a covered egg.
    EXPECT_GT(Compare(Cut(game.app.Screenshot(), square), seen), 1) << "the toast doesn't cover it";
    std::shared_ptr<const Pixels> card;
    SavePicRenderController::Instance()->RenderPic(
        {.templateName = "ui/EasterCard", .data = game.Record(), .useHighResolution = true},
        [&](std::shared_ptr<const Pixels> image) { card = std::move(image); });
    // The callback writes to the local variable card, so the test steps the game until the image
    // has arrived.
    ASSERT_TRUE(game.app.StepUntil([&] { return card != nullptr; }));
    // The card is laid out 1080 units wide, with the egg's 948 units between two margins of 66. An
    // image 2160 pixels wide gives a scale of 2, so the square starts at x = 132, is 1896 wide and
    // ends 132 pixels before the last row.
    const float scale = float(card->width) / 1080;
    const Rect onCard{66 * scale, float(card->height) - (66 + 948) * scale, 948 * scale, 948 * scale};
    EXPECT_LT(Compare(Cut(*card, onCard), seen), 3) << "the card";
    game.app.SendKey("Escape");
    StepFor(game.app, 4);

    SceneObject& canvas = Scenes::Root().AddChild("tile");
    // The screenshot takes in the whole screen, so the tile has to be drawn above the game's
    // windows.
    canvas.Add<Canvas>().SetOrder(1000);
    SceneObject& tile = *Templates::Make("ui/EggPicture", canvas);
    tile.SetScale(420 / PlaceOnScreen(tile).width);  // the tile gets a width of 420 pixels
    tile.Get<EggPicture>()->Show(game.Record());
    game.app.Step();
    EXPECT_LT(Compare(Cut(game.app.Screenshot(), PlaceOnScreen(tile)), seen), 3) << "the tile";
  }
}
