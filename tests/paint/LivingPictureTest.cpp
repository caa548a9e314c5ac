/*
 * Checks that the areas of a living picture wake exactly when the paint of their last room has
 * spread, and that this moment can't be seen. OpenLiving opens a picture and then loads its scene,
 * which gets HasSpread to ask about rooms. The first test paints in random order with restarts and
 * compares the areas with a search through the pixels. The others draw the finished picture, reset
 * the scene and wake it by reporting all rooms.
 */
#include <cstdlib>
#include <random>
#include <set>

#include "data/FileHelper.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Polygon.h"
#include "engine/Resources.h"
#include "engine/kit/FilmStrip.h"
#include "paint/APAnimationController.h"
#include "paint/APScene.h"
#include "tests/paint/PaintTest.h"

namespace {

std::string ReadServed(const std::string& name)
{
  return Resources::ReadBytes("sample/files/vessa/1.0/pictures/" + name).value_or("");
}

std::vector<std::string> ListSamples()
{
  JsonValue list;
  EXPECT_TRUE(FromJson(Resources::ReadBytes("sample/living.json").value_or(""), list));
  std::vector<std::string> names;
  for (const JsonValue& entry : list.GetElements())
    names.push_back(entry["picName"].GetText());
  EXPECT_GE(names.size(), 4u);
  return names;
}

struct LivingTest : PaintTest {
  explicit LivingTest(Drawing drawing = Drawing::None) : PaintTest(drawing) {}

  APAnimationController& Scene() { return *APAnimationController::Instance(); }

  void OpenLiving(const std::string& name)
  {
    // Closes the open picture first, so this also serves as a restart in the middle of painting.
    Controller().ResetPaint();
    Open(name, ReadServed(name + ".npic"));
    const auto archive = AssetbundleDataParser::DecodeBundleBytes(ReadServed(name + ".aba"));
    ASSERT_TRUE(archive);
    Scene().LoadAPScene(
        Controller().ShareCurrentPaintTextureData(), [this](int roomID) { return HasSpread(roomID); },
        Bundle::Read(*archive));
    ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }));
  }
  bool HasSpread(int roomID)
  {
    // A painted room may still be filling, and an area must wait for the end of that animation.
    return Controller().GetCurrentRuntimeData()->IsPainted(roomID) &&
           !Controller().GetSide<PaintRoomAnimation>()->IsFilling(roomID);
  }
  void PaintByBuckets()
  {
    for (const RoomGroupPtr& group : Controller().GetCurrentPaintTextureData()->roomGroups)
      Controller().PaintRoomGroup(group->groupID, false, {});
  }
};

struct DrawnLivingTest : LivingTest {
  DrawnLivingTest() : LivingTest(Drawing::Headless) {}

  void PaintAndShow()
  {
    PaintByBuckets();
    ASSERT_TRUE(
        app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Finished; }));
    // The condition never holds, so this just lets one second pass.
    app.StepUntil([] { return false; }, 1);
    Controller().Show();
  }
  // From the scene to the pixels of a screenshot.
  std::vector<Vec2> OnPicture(const APAreaMark& area, const Pixels& picture)
  {
    std::vector<Vec2> corners;
    // Goes from the area's own space to the world, then to the viewport and to pixels. A viewport
    // x of 0.5 is pixel 270 in a picture 540 wide.
    for (const Vec2 corner : area.GetOutline())
      corners.push_back(Camera::Main()->WorldToViewport(area.GetObject().GetToWorld() * Vec3(corner)) *
                        Vec2(Vec2Int{picture.width, picture.height}));
    return corners;
  }
  // Averages over the channels and over the pixels whose centre lies in the outline. If each of
  // them differs by 6 in red only, the result is 2. With no pixel inside, it is 0.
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
  void ShowArea(const APAreaMark& area, float zoom)
  {
    SceneObject& root = Controller().GetObject();
    // Scale and position are set before the middle is measured, since GetToWorld depends on them.
    // Moving the root by the negative middle then brings the area to the origin. At zoom 1 the
    // whole picture stays in place.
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

namespace {

// By each pixel of the picture.
std::vector<std::set<int>> FindRoomsOfAreas(const std::vector<APAreaMark*>& areas,
                                            const PaintTextureData& data)
{
  std::vector<std::set<int>> rooms;
  for (const APAreaMark* area : areas) {
    std::vector<Vec2> outline;
    Vec2 min{1e9f, 1e9f}, max;
    for (const Vec2 corner : area->GetOutline()) {
      // Scene coordinates run from -500 to 500 across the picture. In a picture 1024 wide, 250
      // becomes (0.25 + 0.5) * 1024 = 768.
      const Vec2 pixel = (corner / 1000 + Vec2{0.5f, 0.5f}) * float(data.GetWidth());
      outline.push_back(pixel);
      min = {std::min(min.x, pixel.x), std::min(min.y, pixel.y)};
      max = {std::max(max.x, pixel.x), std::max(max.y, pixel.y)};
    }
    // Adds a set even for an area without rooms, so the indexes match those of the areas.
    std::set<int>& inside = rooms.emplace_back();
    for (int y = int(min.y); y <= int(max.y); ++y) {
      for (int x = int(min.x); x <= int(max.x); ++x) {
        const Room* const room = data.FindRoomAt(x, y);
        const bool isPaper = room && data.gridData->lineFactors[data.gridData->GetGridIndex(x, y)] < 128;
        if (isPaper && room->groupID != -1 && Polygon::Contains(outline, {x + 0.5f, y + 0.5f}))
          inside.insert(room->roomID);
      }
    }
  }
  return rooms;
}

}  // namespace

TEST_F(LivingTest, EachAreaWakesWithItsLastRoom)
{
  const int orders = std::getenv("FULL_TESTS") ? 50 : 3;  // of each picture
  for (const std::string& name : ListSamples()) {
    SCOPED_TRACE(name);
    for (int seed = 0; seed < orders; ++seed) {
      std::mt19937 random(seed);
      OpenLiving(name);
      const auto areas = FindRoomsOfAreas(Scene().GetAreas(), *Controller().GetCurrentPaintTextureData());
      const int restart = random() % 100;
      for (int strokes = 0; !Controller().GetIsFinishAllPaint(); ++strokes) {
        // If the picture is finished in fewer strokes, this seed has no restart. Saving first lets
        // the reopened picture keep its painted rooms.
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
        // After about a third of the strokes up to 0.95 seconds pass, so the check below can meet
        // rooms that are still filling as well as rooms that are done.
        if (random() % 3 == 0)
          app.StepUntil([] { return false; }, 0.05f * (random() % 20));
        for (std::size_t i = 0; i < areas.size(); ++i) {
          // Reads the area from the scene each time because a restart loads the scene again. The
          // sets hold room IDs, so they stay usable. For an empty set all_of is true, so such an
          // area must be awake from the start.
          const APAreaMark& area = *Scene().GetAreas()[i];
          ASSERT_EQ(area.IsAwake(), std::ranges::all_of(areas[i], [&](int id) { return HasSpread(id); }))
              << area.GetObject().name;
        }
      }
      ASSERT_TRUE(
          app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Finished; }));
      for (const APAreaMark* area : Scene().GetAreas())
        EXPECT_TRUE(area->IsAwake());
      // Without this, the next seed would open a picture that is already finished.
      FileHelper::DeletePicSaveDataAndTex(name);
      Files::WaitForAll();
    }
    OpenLiving(name);
    EXPECT_FALSE(Scene().IsAlive()) << "repainted from the start";
  }
}

TEST_F(DrawnLivingTest, NobodySeesWhereItBeginsToLive)
{
  const char* const sheets = std::getenv("VESSA_SHEETS");
  for (const std::string& name : ListSamples()) {
    OpenLiving(name);
    PaintAndShow();
    PictureSheet sheet(3, 540);
    for (APAreaMark* const area : Scene().GetAreas()) {
      for (const float zoom : {1.0f, 8.0f}) {
        ShowArea(*area, zoom);
        Scene().ResetDataToInit();
        app.Step();
        const Pixels still = app.Screenshot();
        for (const RoomPtr& room : Controller().GetCurrentPaintTextureData()->rooms)
          Scene().OnPaintRoom(room->roomID);
        EXPECT_TRUE(area->IsAwake());
        // No time passes in this step, so the living picture is caught at the very start of its
        // movement.
        app.Step(0);
        const Pixels living = app.Screenshot();
        const double difference = Compare(still, living, OnPicture(*area, still));
        EXPECT_LT(difference, 1) << name << ", " << area->GetObject().name << ", zoom " << zoom;
        if (!sheets)
          continue;
        // Shows the differences four times as strong: 10 becomes 40, and 64 or more becomes 255.
        // Every fourth byte is alpha and stays opaque.
        Pixels apart = still;
        for (std::size_t i = 0; i < apart.bytes.size(); ++i)
          apart.bytes[i] =
              i % 4 == 3 ? 255 : std::uint8_t(std::min(255, 4 * std::abs(still.bytes[i] - living.bytes[i])));
        const std::string caption = area->GetObject().name + " " + std::to_string(difference);
        sheet.Add(still, caption);
        sheet.Add(living, caption);
        sheet.Add(apart, caption);
      }
    }
    if (sheets)
      EXPECT_TRUE(sheet.Save(std::string(sheets) + "/seam-" + name + ".png"));
  }
}

// To look at: each picture after its last room.
TEST_F(DrawnLivingTest, FilmStrips)
{
  const char* const sheets = std::getenv("VESSA_SHEETS");
  if (!sheets)
    GTEST_SKIP();
  for (const std::string& name : ListSamples()) {
    OpenLiving(name);
    PaintAndShow();
    // Puts the scene back to its start, so the strip begins with the waking.
    Scene().ResetDataToInit();
    for (const RoomPtr& room : Controller().GetCurrentPaintTextureData()->rooms)
      Scene().OnPaintRoom(room->roomID);
    FilmStrip strip(app, 0.9f, 4, 540);
    strip.Record(14);
    EXPECT_TRUE(strip.Save(std::string(sheets) + "/living-" + name + ".png"));
  }
}
