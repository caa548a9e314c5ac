/*
 * Checks that the animated areas of a picture wake at the right moment, without a visible jump and
 * in the right place. OpenLiving opens a picture and then loads its scene; strokes or buckets
 * paint the rooms, and the scene wakes an area once the rooms it depends on are covered. The drawn
 * tests finish the picture first, then reset only the scene and report the rooms to it again, so
 * that they can compare screenshots of the same painting before and after the start.
 */
#include <cstdlib>
#include <random>
#include <set>

#include "data/FileHelper.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Polygon.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/kit/FilmStrip.h"
#include "engine/pictures/AtlasFile.h"
#include "paint/APAnimationController.h"
#include "paint/APScene.h"
#include "tests/paint/LivingSamples.h"
#include "tests/paint/PaintTest.h"
#include "tools/pictures/TestPicture.h"

namespace {

struct PictureAnimation : PaintTest {
  explicit PictureAnimation(Drawing drawing = Drawing::None) : PaintTest(drawing) {}

  APAnimationController& Scene() { return *APAnimationController::Instance(); }

  // Resets first, because one test opens pictures again and again. The scene comes last, since it
  // is loaded for the picture that is open.
  void OpenLiving(const std::string& name)
  {
    Controller().ResetPaint();
    Open(name, living::ReadServed(name + ".npic"));
    ASSERT_TRUE(living::LoadScene(app, name));
  }
  void PaintByBuckets()
  {
    for (const RoomGroupPtr& group : Controller().GetCurrentPaintTextureData()->roomGroups)
      Controller().PaintRoomGroup(group->groupID, false, {});
  }
};

struct DrawnPictureAnimation : PictureAnimation {
  DrawnPictureAnimation() : PictureAnimation(Drawing::Headless) {}

  void PaintAndShow()
  {
    PaintByBuckets();
    ASSERT_TRUE(
        app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Finished; }));
    app.StepUntil([] { return false; }, 1);
    Controller().Show();
  }
  // Returns the area's outline in pixels of the screenshot.
  std::vector<Vec2> OnPicture(const APAreaMark& area, const Pixels& picture)
  {
    std::vector<Vec2> corners;
    // Goes from the area's own coordinates to the world, then to shares of the view, and
    // multiplies these by the size of the screenshot.
    for (const Vec2 corner : area.GetOutline())
      corners.push_back(Camera::Main()->WorldToViewport(area.GetObject().GetToWorld() * Vec3(corner)) *
                        Vec2(Vec2Int{picture.width, picture.height}));
    return corners;
  }
  // Returns the mean difference per colour channel, from 0 to 255, over the pixels whose centres
  // lie inside the outline. Alpha is left out. A pixel that differs by 3 in red alone adds 1 to
  // the sum. Both pictures must have the same size, and an outline without pixels gives 0.
  static double Compare(const Pixels& one, const Pixels& other, const std::vector<Vec2>& outline)
  {
    double sum = 0;
    int count = 0;
    for (int y = 0; y < one.height; ++y)
      for (int x = 0; x < one.width; ++x) {
        if (!Polygon::Contains(outline, {x + 0.5f, y + 0.5f}))
          continue;
        ++count;
        for (int c = 0; c < 3; ++c)
          sum += std::abs(one.At(x, y)[c] - other.At(x, y)[c]) / 3.0;
      }
    return count == 0 ? 0 : sum / count;
  }
  // Scales the picture and, above zoom 1, moves the middle of the area to the origin. The old
  // position is cleared first, because the middle is measured with the current transform: a middle
  // at (2, 1) then needs the position (-2, -1).
  void ShowArea(const APAreaMark& area, float zoom)
  {
    SceneObject& root = Controller().GetObject();
    root.SetScale(zoom);
    root.SetLocalPosition({});
    Vec3 middle;
    for (const Vec2 corner : area.GetOutline())
      middle = middle + area.GetObject().GetToWorld() * Vec3(corner) * (1.0f / area.GetOutline().size());
    if (zoom > 1)
      root.SetLocalPosition(middle * -1);
  }
};

}  // namespace

TEST_F(PictureAnimation, StartsEachPartWhenItsAreasArePainted)
{
  const int orders = std::getenv("FULL_TESTS") ? 50 : 3;  // number of random painting orders for each picture
  for (const std::string& name : living::ListSamples()) {
    SCOPED_TRACE(name);
    for (int seed = 0; seed < orders; ++seed) {
      std::mt19937 random(seed);
      OpenLiving(name);
      const auto areas = living::FindRoomsOfAreas();
      // The stroke before which the painting is saved and opened again. A picture finished in
      // fewer strokes is not interrupted.
      const int restart = random() % 100;
      for (int strokes = 0; !Controller().GetIsFinishAllPaint(); ++strokes) {
        if (strokes == restart) {
          Controller().CheckSave();
          OpenLiving(name);
        }
        const auto& remaining = Controller().GetCurrentRuntimeData()->GetRemainRooms();
        const Room& room = *Controller().GetCurrentPaintTextureData()->GetRoom(
            remaining[random() % remaining.size()]->roomID);
        Select(room.groupID);
        if (random() % 20 == 0)
          Controller().PaintRoomGroup(room.groupID, false, {});
        else
          Touch(room);
        // Lets time pass after about a third of the strokes, so that the next stroke meets the
        // spreading colour at different stages.
        if (random() % 3 == 0)
          app.StepUntil([] { return false; }, 0.05f * (random() % 20));
        for (std::size_t i = 0; i < areas.size(); ++i) {
          const APAreaMark& area = *Scene().GetAreas()[i];
          // Awake must match the state of the rooms after each stroke, so an area that wakes too
          // early fails just like one that wakes too late.
          ASSERT_EQ(area.IsAwake(),
                    std::ranges::all_of(areas[i], [&](int id) { return living::HasSpread(id); }))
              << area.GetObject().name;
        }
      }
      ASSERT_TRUE(
          app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Finished; }));
      for (const APAreaMark* area : Scene().GetAreas())
        EXPECT_TRUE(area->IsAwake());
      // Without this, the next order would start from the finished painting.
      FileHelper::DeletePicSaveDataAndTex(name);
      Files::WaitForAll();
    }
    OpenLiving(name);
    EXPECT_FALSE(Scene().IsAlive()) << "repainted from the start";
  }
}

TEST_F(DrawnPictureAnimation, StartsWithoutAVisibleJump)
{
  const char* const sheets = std::getenv("VESSA_SHEETS");
  for (const std::string& name : living::ListSamples()) {
    OpenLiving(name);
    PaintAndShow();
    PictureSheet sheet(3, 540);
    for (APAreaMark* const area : Scene().GetAreas()) {
      for (const float zoom : {1.0f, 8.0f}) {
        ShowArea(*area, zoom);
        // Puts the areas back to sleep while the picture stays painted, so the next screenshot
        // shows the moment before the start.
        Scene().ResetDataToInit();
        app.Step();
        const Pixels still = app.Screenshot();
        for (const RoomPtr& room : Controller().GetCurrentPaintTextureData()->rooms)
          Scene().OnPaintRoom(room->roomID);
        EXPECT_TRUE(area->IsAwake());
        // Draws without letting time pass, so the screenshot shows the first moment of the
        // animation.
        app.Step(0);
        const Pixels living = app.Screenshot();
        const double difference = Compare(still, living, OnPicture(*area, still));
        EXPECT_LT(difference, 1) << name << ", " << area->GetObject().name << ", zoom " << zoom;
        if (!sheets)
          continue;
        Pixels apart = still;
        // Shows the difference four times as strong: 10 becomes 40, and 64 or more becomes 255.
        // Alpha, the last of each four bytes, is set to opaque.
        for (std::size_t i = 0; i < apart.bytes.size(); ++i)
          apart.bytes[i] =
              i % 4 == 3 ? 255 : std::uint8_t(std::min(255, 4 * std::abs(still.bytes[i] - living.bytes[i])));
        const std::string caption = area->GetObject().name + " " + std::to_string(difference);
        sheet.Add(still, caption);
        sheet.Add(living, caption);
        sheet.Add(apart, caption);
      }
    }
    if (sheets) {
      EXPECT_TRUE(sheet.Save(std::string(sheets) + "/seam-" + name + ".png"));
    }
  }
}

// The sample server has no tall animated picture, so the test makes one. Its only area is a red square in the
// upper half.
TEST_F(DrawnPictureAnimation, LiesInPlaceOnATallPicture)
{
  // The entry has 8 by 8 pixels but a size of 500 by 500, which is the size of the area's outline
  // below.
  AtlasFile atlas{.entries = {{"red", {0, 0, 8, 8}, {500, 500}, {}}}, .pixels = Pixels(8, 8)};
  std::ranges::fill(std::span(reinterpret_cast<Color32*>(atlas.pixels.bytes.data()), 64), Color32(255, 0, 0));
  const auto bundle = Bundle::Read(Zip::Pack({{"name", "tall"},
                                              {"art/tall.atlas", WriteAtlas(atlas)},
                                              {"textures/tall/lines.png", EncodePng(Pixels(8, 8))},
                                              {"ui/tall/tall.xml", R"(
    <object name="tall" scale="0.005">
      <APRoot sizeType="_1x2" lines="textures/tall/lines"/>
      <object name="area">
        <APAreaMark outline="-250 250, 250 250, 250 750, -250 750"/>
        <object name="content" active="false"><APPart sprite="tall/red" at="-250 250"/></object>
      </object>
    </object>)"}}));
  Open("tall", pictures::MakeTestPicture({.rooms = 40, .width = 512, .height = 1024}).file);
  Scene().LoadAPScene(Controller().ShareCurrentPaintTextureData(), &living::HasSpread, bundle);
  ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }));
  const PaintTextureData& data = *Controller().GetCurrentPaintTextureData();
  for (const RoomPtr& room : data.rooms) {
    // The picture spans 2000 units of the scene in height, with 0 in the middle. The outline's y
    // from 250 to 750 is therefore 0.625 to 0.875 of the height, or rows 640 to 896 of 1024. Rooms
    // that end below row 640 must not wake the area.
    const bool isBelow = room->bounds.up < 640;
    if (isBelow)
      Scene().OnPaintRoom(room->roomID);
  }
  EXPECT_FALSE(Scene().IsAlive());
  for (const RoomPtr& room : data.rooms) {
    // Rooms that begin above the area stay unpainted and must not hold it back. The lower rooms
    // are reported a second time here.
    const bool isAbove = room->bounds.down > 896;
    if (!isAbove)
      Scene().OnPaintRoom(room->roomID);
  }
  EXPECT_TRUE(Scene().IsAlive());
  Controller().GetObject().SetScale(0.8f);
  app.Step();
  const Pixels picture = app.Screenshot();
  const auto corners = Controller().GetScreenCorners();
  const float scale = picture.width / app.GetScreenSize().x;
  const auto isRed = [&](Vec2 share) {
    // Corners 0 and 2 are opposite, so a share of the way between them gives a point on the
    // picture. The factor turns screen units into pixels of the screenshot.
    const Vec2 place = (corners[0] + (corners[2] - corners[0]) * share) * scale;
    const std::uint8_t* const pixel = picture.At(int(place.x), int(place.y));
    return pixel[0] == 255 && pixel[1] == 0 && pixel[2] == 0;
  };
  for (const float x : {0.26f, 0.5f, 0.74f})
    for (const float y : {0.63f, 0.75f, 0.87f})
      EXPECT_TRUE(isRed({x, y})) << x << " " << y;
  for (const Vec2 outside : {Vec2{0.24f, 0.75f}, {0.76f, 0.75f}, {0.5f, 0.62f}, {0.5f, 0.88f}})
    EXPECT_FALSE(isRed(outside)) << outside.x << " " << outside.y;
}

// Draws a film strip of each animated picture for visual checks. Runs only if the environment variable
// VESSA_SHEETS names a folder.
TEST_F(DrawnPictureAnimation, SavesFilmStripsForVisualChecks)
{
  const char* const sheets = std::getenv("VESSA_SHEETS");
  if (!sheets)
    GTEST_SKIP();
  for (const std::string& name : living::ListSamples()) {
    OpenLiving(name);
    PaintAndShow();
    // Starts the areas afresh, so the strip begins with their first movement.
    Scene().ResetDataToInit();
    for (const RoomPtr& room : Controller().GetCurrentPaintTextureData()->rooms)
      Scene().OnPaintRoom(room->roomID);
    FilmStrip strip(app, 0.9f, 4, 540);
    strip.Record(14);
    EXPECT_TRUE(strip.Save(std::string(sheets) + "/living-" + name + ".png"));
  }
}
