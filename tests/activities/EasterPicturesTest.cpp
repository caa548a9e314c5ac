#include <gtest/gtest.h>

#include "activities/easter/EggPicture.h"
#include "app/Modules.h"
#include "engine/Application.h"
#include "engine/Canvas.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/kit/PictureSheet.h"
#include "sample/OpenAllPackages.h"

using namespace vessa;

namespace {

// A table with eggs on it.
struct EggTable {
  explicit EggTable(Vec2Int size = {948, 948}) : app({.drawing = Drawing::Headless, .size = size})
  {
    RegisterModules();
    OpenAllPackages();
    canvas.Add<Canvas>();
  }
  EggPicture& Add()  // fills the screen
  {
    SceneObject& object = *Templates::Make("ui/EggPicture", canvas);
    object.SetScale(canvas.GetRect().width / EggPicture::side);
    return *object.Get<EggPicture>();
  }
  Pixels Look()
  {
    app.Step();
    return app.Screenshot();
  }

  Application app;
  SceneObject& canvas = Scenes::Root().AddChild("table");
};

// Each sticker has a place of its own.
std::vector<StickerRecord> GetAllStickers()
{
  const Vec2 places[] = {{-150, -150}, {0, -190},  {0, -270},   {-140, 200}, {130, 190}, {0, 240},
                         {-300, -330}, {170, 215}, {310, -300}, {-230, 230}, {280, 270}};
  std::vector<StickerRecord> stickers;
  for (int i = 0; i < int(std::size(places)); ++i)
    stickers.push_back({.index = i, .deltaPos = {places[i].x, places[i].y}});
  return stickers;
}

}  // namespace

// Draws two sheets to look at among the temporary files: easter-scenes.png and easter-faces.png.
TEST(EasterPictures, ShowAllDecorations)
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
    EasterGameRecord record{.sceneIndex = i % 4,
                            .baseColorIndex = i % (colors + 1) - 1,
                            .patternIndex = i % patterns,
                            .expressionIndex = i % faces};
    if (i < 8)
      record.stickerRecords = {GetAllStickers()[i], GetAllStickers()[i + 3]};
    else if (i == 8)
      record.stickerRecords = GetAllStickers();
    egg.Show(record);
    scenes.Add(table.Look());
  }
  EXPECT_TRUE(scenes.Save(testing::TempDir() + "easter-scenes.png"));

  // Each face can be read on each pattern: dark lines where there were none.
  const auto countDark = [](const Pixels& picture) {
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
