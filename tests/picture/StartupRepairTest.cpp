/*
 * Checks that the game redraws a picture's saved images at startup if they are missing, damaged or
 * out of date. The tests share a pattern: a first application paints and saves into a lasting
 * folder, the files are changed, and a second application starts on the resulting data. The
 * helpers Paint and GoHome drive the game, while Images reads the two image files of a picture so
 * that they can be compared with those from before.
 */
#include <filesystem>
#include <fstream>

#include "data/PathDefine.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace fs = std::filesystem;

namespace {

// Images relies on this order: the first type is its "low", the second its "high".
constexpr PicTextureType both[] = {PicTextureType::Paint_Low, PicTextureType::Paint_High};

std::string GetImage(const std::string& picture, PicTextureType type)
{
  return PathDefine::GetPicTexturePath(picture, type, ToAspect(DataHelper::IsWallpaperPic(picture)));
}

// Returns the pixels of an image file, without its other contents.
std::vector<std::uint8_t> GetPixels(const std::string& path)
{
  // A file that can't be decoded gives an empty list, so a broken image never equals an expected
  // one that has pixels.
  const auto decoded = DecodeImage(Files::Read(path));
  return decoded ? decoded->bytes : std::vector<std::uint8_t>();
}

// Reads both files when constructed and keeps their pixels. To see a later state of the files,
// construct a new one.
struct Images {
  explicit Images(const std::string& picture)
      : low(GetPixels(GetImage(picture, both[0]))), high(GetPixels(GetImage(picture, both[1])))
  {
  }
  bool operator==(const Images&) const = default;
  std::vector<std::uint8_t> low, high;
};

// Paints the first groups of the picture until their share is reached, rounded up: with 7 groups
// and a share of 0.5, the limit is 3.5 and groups 0 to 3 are painted. A failed assertion only
// leaves this function, so callers wrap it in ASSERT_NO_FATAL_FAILURE.
void Paint(PictureGame& game, const std::string& picture, float share)
{
  ScreenOpeners::StartPicture(picture, false);
  ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
  PaintController& painting = *PaintController::Instance();
  // This is a copy of the list, so the loop doesn't depend on what painting does to the original.
  const auto groups = painting.GetCurrentPaintTextureData()->roomGroups;
  for (std::size_t i = 0; float(i) < float(groups.size()) * share; ++i)
    painting.PaintRoomGroup(groups[i]->groupID, false, {});
}

void GoHome(PictureGame& game)
{
  game.app.SendKey("Escape");
  ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
}

void Write(const std::string& path, const std::string& bytes)
{
  // The temporary stream closes at the end of the statement, so the file is complete when the
  // function returns.
  std::ofstream(path, std::ios::binary) << bytes;
}

struct Fault {
  const char* picture;
  bool isFinished;
  // damages the image file at path "image"; "other" is the content of another work's image file
  void (*happen)(const std::string& image, const std::string& other);
};

// The lambdas capture nothing, which lets them convert to the plain function pointer in Fault.
// Cottage stands in this list too, although its images serve as the wrong content for others.
const Fault faults[] = {
    {"cottage", false, [](auto& image, auto&) { fs::remove(image); }},
    {"balloons", false,  // this picture is a wallpaper
     [](auto& image, auto&) { fs::remove(image); }},
    {"cat", false, [](auto& image, auto& other) { Write(image, other); }},
    {"cupcake", true, [](auto& image, auto& other) { Write(image, other); }},
    {"fish", true, [](auto& image, auto&) { fs::resize_file(image, fs::file_size(image) / 2); }},
    // The next two images lack the note that tells which state of the painting they show, like images of an
    // older version.
    {"owl", false, [](auto& image, auto& other) { Write(image, EncodePng(*DecodeImage(other))); }},
    {"daisy", true,
     [](auto& image, auto& other) {
       // Decoding and encoding again keeps the pixels but drops the note.
       Write(image, EncodePng(*DecodeImage(other)));
       // The write above has just given the file a new time, so it must be set back afterwards.
       // The image then looks a day older.
       fs::last_write_time(image, fs::last_write_time(image) - std::chrono::hours(24));
     }},
};

}  // namespace

TEST(StartupRepair, RedrawsMissingDamagedAndWrongImages)
{
  const LastingFolder folder;
  // Has the same order as "faults", because the final loop matches both by index.
  std::vector<Images> expected;
  {
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    for (const Fault& fault : faults) {
      if (fault.isFinished) {
        game.Finish(fault.picture);
        ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
      } else {
        ASSERT_NO_FATAL_FAILURE(Paint(game, fault.picture, 0.5f));
      }
      ASSERT_NO_FATAL_FAILURE(GoHome(game));
      expected.emplace_back(fault.picture);
      // Without this check, an image that was never written would equal one that was never
      // repaired, since both are empty.
      ASSERT_FALSE(expected.back().low.empty()) << fault.picture;
    }
    // Writes still under way could otherwise replace the damaged files with good ones.
    Files::WaitForAll();
    for (const PicTextureType type : both) {
      // Must be read before the inner loop, whose first fault removes this very file.
      const std::string other = Files::Read(GetImage("cottage", type));
      for (const Fault& fault : faults)
        fault.happen(folder.path + "/" + GetImage(fault.picture, type), other);
    }
  }
  Application app({.dataFolder = folder.path});
  PictureGame game(app);
  ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
  // Each check reads the files again, since the repair happens while the application steps.
  for (std::size_t i = 0; i < expected.size(); ++i)
    EXPECT_TRUE(app.StepUntil([&] { return Images(faults[i].picture) == expected[i]; }, 5))
        << faults[i].picture;
}

// While the player paints, the painted rooms are saved regularly, but not the picture's images. After a kill,
// the next start must draw them.
TEST(StartupRepair, RedrawsOutdatedImagesAfterAKill)
{
  const LastingFolder folder;
  std::optional<LastingFolder> killed;
  std::optional<Images> expected;
  {
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    ASSERT_NO_FATAL_FAILURE(Paint(game, "cottage", 0.3f));
    ASSERT_NO_FATAL_FAILURE(GoHome(game));
    // Paints further than the first time, so the images from the first visit no longer match the
    // saved rooms.
    ASSERT_NO_FATAL_FAILURE(Paint(game, "cottage", 0.6f));
    PaintController::Instance()->SaveRecordData();
    Files::WaitForAll();
    // Captures the data at the moment of the supposed kill. Going home any earlier would bring the
    // images up to date and leave nothing to repair.
    killed.emplace(folder.path);
    ASSERT_NO_FATAL_FAILURE(GoHome(game));
    // The first application goes on normally, and its images show what the second one must draw
    // from the saved rooms alone.
    expected.emplace("cottage");
  }
  Application app({.dataFolder = killed->path});
  PictureGame game(app);
  ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
  EXPECT_TRUE(app.StepUntil([&] { return Images("cottage") == *expected; }, 5));
}

TEST(StartupRepair, RedrawsDeletedThumbnails)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    game.Finish("cottage");
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
    Files::Delete("PicTex/cottage_PL.png");
    Files::Delete("PicTex/cottage_PH.png");
  }
  {
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    // Asks the game whether the picture still needs recovery and doesn't compare pixels.
    EXPECT_TRUE(app.StepUntil([] { return !DataHelper::IsPicShouldRecover("cottage"); }, 5));
  }
}
