#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/kit/StepFor.h"
#include "engine/kit/VirtualScreen.h"
#include "tests/engine/Playground.h"

using namespace engine;

static std::string PlayAMinute(Drawing drawing)
{
  {
    Application app({.drawing = drawing});
    Random::Seed(3);
    playground::Prepare();
    app.Start("playground");
    for (int round = 0; round < 8; ++round) {
      app.Tap("row" + std::to_string(round + 1));
      app.Tap("row");
      app.Drag({500, 600}, {500, 900 - 100.0f * round}, 0.3f);
      app.SendKey("Escape");
      app.SendWheel({500, 900}, {0, round % 2 ? 1.0f : -2.0f});
      StepFor(app, 2);
      app.SetPaused(true);
      app.Step(30);
      app.SetPaused(false);
    }
    app.Start("playground");
    app.Tap("row2");
    StepFor(app, 5);
    app.RequestQuit();
    EXPECT_TRUE(Application::IsQuitting());
  }
  return playground::TakeNotes();
}

TEST(DrawingModes, GiveTheSameEventsForTheSameInput)
{
  const VirtualScreen screen;
  const std::string plain = PlayAMinute(Drawing::None);
  EXPECT_NE(plain.find("clicked"), std::string::npos);
  EXPECT_EQ(PlayAMinute(Drawing::Headless), plain);
  EXPECT_EQ(PlayAMinute(Drawing::Window), plain);
}
