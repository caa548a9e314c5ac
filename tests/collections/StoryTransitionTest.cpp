/*
 * Plays pictures to their end on a phone-sized and a tablet-sized screen and checks that the
 * picture glides through the finishing windows without a jump. Each case paints all room groups,
 * then taps from window to window while Watch steps the game and records the picture's rectangle
 * after each step. All calls of Watch append to the same list, so a jump between two phases is
 * found as well. If VESSA_SHEETS is set, the game also draws, and a sheet of screenshots is saved
 * for each case.
 */
#include <cstdlib>

#include "engine/kit/LastingFolder.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

struct Case {
  const char* name;
  const char* picture;
  Vec2Int screen;
};

class StoryTransition : public testing::TestWithParam<Case> {
protected:
  // Returns the picture's rectangle on the screen, in whichever window shows it on top.
  Rect FindPicture()
  {
    // The order matters when several of these windows are shown at once: the first one shown wins.
    // The picture's own corners count only if none of them is shown.
    for (const auto& [window, object] : {std::pair("Panel_PaintFinishTransition", "picRoot"),
                                         std::pair("Panel_StoryFinish", "finishPicPanel"),
                                         std::pair("Panel_FinishTransView", "finishPicPanel")}) {
      if (UIManager::Instance()->IsWindowShown(window))
        return PlaceOnScreen(*UIManager::Instance()->GetWindow(window)->GetObject().Find(object));
    }
    const auto corners = player.Picture().GetScreenCorners();
    return Rect::Between(corners[0], corners[2]);
  }
  // Steps the game and checks that the picture never jumps: its corners may not move much further than in the
  // frames before and after.
  void Watch(float seconds)
  {
    // Counts 60 steps to a second, so Watch(2.5f) takes 150 steps.
    const int frames = int(seconds * 60);
    for (int i = 0; i < frames; ++i) {
      player.App().Step();
      m_ways.push_back(FindPicture());
      if (sheets && i % 15 == 0)
        strip.Add(player.App().Screenshot());
    }
    // Starts at 2 and stops one short of the end, because each check needs the step before and the
    // step after.
    for (std::size_t i = 2; i + 1 < m_ways.size(); ++i) {
      const auto step = [&](std::size_t at) {
        return std::max((m_ways[at].Min() - m_ways[at - 1].Min()).Length(),
                        (m_ways[at].Max() - m_ways[at - 1].Max()).Length());
      };
      // If the neighbouring steps are 10 and 4 long, this one may be 10 * 1.6 + 1 = 17 long. The
      // added 1 lets a resting picture start to move, while a single leap of 200 between two rests
      // fails.
      ASSERT_LE(step(i), std::max(step(i - 1), step(i + 1)) * 1.6f + 1) << "frame " << i;
    }
  }

  // Members are built in this order and destroyed in reverse: the player needs the folder's path
  // and the value of sheets, and it's gone before the folder is.
  const LastingFolder folder;
  const char* const sheets = std::getenv("VESSA_SHEETS");
  Player player{{.drawing = sheets ? Drawing::Headless : Drawing::None,
                 .dataFolder = folder.path,
                 .size = GetParam().screen}};
  PictureSheet strip{9, 270};
  std::vector<Rect> m_ways;
};

}  // namespace

TEST_P(StoryTransition, MovesThePictureWithoutJumps)
{
  ScreenOpeners::StartPicture(GetParam().picture, false);
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  if (UIManager::Instance()->IsWindowShown("Panel_NewUserGuide"))
    player.GoBack();
  for (const RoomGroupPtr& group : player.Picture().GetCurrentPaintTextureData()->roomGroups)
    player.Picture().PaintRoomGroup(group->groupID, false, {});
  ASSERT_TRUE(player.WaitFor([] { return UIManager::Instance()->IsWindowShown("Panel_FinishTransView"); }));
  Watch(4);
  player.App().Tap("Panel_FinishTransView/btn_continue");
  Watch(2.5f);
  ASSERT_TRUE(player.WaitFor(
      [&] { return player.App().Find("Panel_StoryFinish/btn_continue")->IsActiveInTree(); }, 60));
  player.App().Tap("Panel_StoryFinish/btn_continue");
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Panel_PaintFinishTransition"));
  Watch(0.3f);
  if (sheets) {
    EXPECT_TRUE(strip.Save(std::string(sheets) + "/story-" + GetParam().name + ".png"));
  }
}

// The empty first argument leaves the test names without a prefix. The names of the cases must be
// unique, since they also name the saved sheets.
INSTANTIATE_TEST_SUITE_P(, StoryTransition,
                         testing::Values(Case{"SquareOnPhone", "owl-wide-awake", {1080, 1920}},
                                         Case{"TallOnPhone", "lantern-owl", {1080, 1920}},
                                         Case{"SquareOnTablet", "owl-wide-awake", {1536, 2048}},
                                         Case{"TallOnTablet", "lantern-owl", {1536, 2048}}),
                         [](const auto& one) { return std::string(one.param.name); });
