/*
 * Exports the replay video of a finished picture again and again until the program is killed.
 * Afterwards the album must hold either no film or one that plays to its end, and the cache folder
 * must be empty. Each run paints the picture anew and goes through the finish screen to the share
 * window, where the loop deletes the film and asks for another.
 */
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Scenes.h"
#include "engine/video/VideoReader.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// Plays the film and looks at how far it came: with a length of 12, it must reach 11.9. A film
// that gives no picture or stops early counts as partial.
bool IsWhole(Application& app, const std::string& path)
{
  VideoReader& reader = Scenes::Current().AddChild("film").Add<VideoReader>();
  reader.Prepare(path);
  reader.Play();
  app.StepUntil([&] { return !reader.IsPlaying(); }, 60);
  return reader.GetTexture() && reader.GetPosition() >= reader.GetLength() - 0.1;
}

}  // namespace

TEST(KilledGame, LeavesNoPartialReplayVideo)
{
  const std::string film = "Phone/Album/cottage.mp4";
  KillRuns runs({.times = 50,
                 .longestSeconds = 4,
                 .leastConfirmed = 1,
                 .run = {.drawing = Drawing::Headless, .pixelScale = 0.25f}});
  runs.Play([&](Application& app, KillRuns::Child& child) {
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    DataHelper::DeletePicSaveData("cottage", true);
    game.Finish("cottage");
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
    app.Tap("finishPicPanel/btn");
    ASSERT_TRUE(app.StepUntil([&] { return app.Find("btn_save")->IsActiveInTree(); }));
    app.Tap("btn_save");
    ASSERT_TRUE(game.WaitForWindow("Panel_ShareAndSaveView"));
    // Only a kill or a failed assertion ends this loop.
    for (int number = child.Confirmed() + 1;; ++number) {
      Files::Delete("_VideoCache/cottage.mp4");  // deletes the film, so that it must be made again
      Files::Delete(film);
      app.Tap("Panel_ShareAndSaveView/btn_video");
      ASSERT_TRUE(app.StepUntil([&] { return Files::Exists(film); }, 60));
      child.Confirm(number);
      StepFor(app, 0.5f);
    }
  });
  runs.Check([&](Application& app, int) {
    const PictureGame game(app);
    // A missing film is fine, because the loop deletes it before each export.
    EXPECT_TRUE(!Files::Exists(film) || IsWhole(app, film));
    EXPECT_TRUE(Files::List("_VideoCache").empty());
  });
}
