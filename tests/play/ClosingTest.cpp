/*
 * Alternates between a player who paints and closes the game, and bare runs of the application on
 * the same data folder that are asked to quit after 0 to 2.5 seconds. The count in rooms links the
 * rounds: a painting sets it, and the next opening must find it again.
 */
#include "data/GamePrefs.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "tests/ads/UseToken.h"
#include "tests/play/Player.h"

using namespace vessa;

// The player closes the game's window while it starts and while he paints. The program must end by itself and
// save everything.
TEST(ClosingTheGame, IsPossibleDuringTheStartAndSavesPaintings)
{
  const LastingFolder folder;
  const PlayerOptions options{.dataFolder = folder.path};
  Player player(options);
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  int rooms = 0;
  const auto open = [&] {
    player.OpenPicture("cottage");
    // A count of 0 marks the first opening, before the picture is begun.
    if (rooms == 0)
      UseTokenIfAsked(player.App());
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    EXPECT_EQ(player.CountPaintedRooms(), rooms);
  };
  for (const int colour : {4, 1}) {
    open();
    player.PaintColour(colour);
    rooms = player.CountPaintedRooms();
    player.Close();
    for (const float seconds : {0.0f, 0.1f, 0.3f, 0.6f, 1.0f, 1.5f, 2.5f}) {
      Application app(options);
      RegisterModules();
      ASSERT_TRUE(app.Start("Splash"));
      StepFor(app, seconds);
      app.RequestQuit();
      EXPECT_TRUE(app.StepUntil([] { return Application::IsQuitting(); })) << "after " << seconds;
    }
    player.Start();
  }
  EXPECT_GT(rooms, 10);
  // Checks what the last round painted.
  open();
}
