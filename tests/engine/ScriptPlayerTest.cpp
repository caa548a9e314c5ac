/*
 * Plays one script against the playground scene without a window and compares the reported errors,
 * the notes of the scene, the saved picture and the touches that remain. Faulty lines are reported
 * and skipped, so the valid lines after them still run, but PlayAll() then returns false.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/app/Application.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "tests/engine/Playground.h"

using namespace engine;

TEST(ScriptPlayer, PlaysCommandsAndReportsInvalidLines)
{
  Application app({.drawing = Drawing::Headless});
  Random::Seed(1);
  playground::Prepare();
  app.Start("playground");
  const std::string picture = testing::TempDir() + "script.png";
  std::istringstream script(R"(# a comment, and an empty line

touch 540 180
touch row2
drag 540 1500 540 1100 0.5
wheel 540 900 -1
key back
wait 1.5
touch 2000 100
touch nobody
tuch 1 1
wait long
key a b
lift
picture )" + picture + "\npress 100 100\nmove 200 300");
  std::ostringstream output;
  EXPECT_FALSE(ScriptPlayer(app).PlayAll(script, output));
  EXPECT_EQ(output.str(), R"(Line 9: The point is outside the screen
Line 10: There is no such object, or it can't be touched
Line 11: There is no command 'tuch'; the commands are touch, press, move, lift, drag, wheel, key, type, wait and picture
Line 12: 'long' is not a number
Line 13: 'key' has too many arguments
Line 14: The finger isn't down
)");
  const std::string notes = playground::TakeNotes();
  for (const char* heard : {"row: clicked", "row2: clicked", "screen: moved to", "screen: back"})
    EXPECT_NE(notes.find(heard), std::string::npos) << heard;
  std::ifstream file(picture, std::ios::binary);
  EXPECT_EQ(ReadImageSize(std::string(std::istreambuf_iterator(file), {})), (Vec2Int{1080, 1920}));
  app.Step();
  EXPECT_TRUE(Input::GetTouches().empty()) << "the last finger was lifted at the end";
}
