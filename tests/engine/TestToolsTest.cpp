/*
 * Tests the test tools themselves: each tool must stay quiet about correct behaviour or report a
 * fault that is built in here on purpose. The tools kill a running game, copy its data folder
 * during writes, count living resources, delay the answers of workers and look for badly placed
 * texts.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Pool.h"
#include "engine/base/Workers.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/Counts.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"

using namespace engine;

TEST(KillRuns, SavedFilesSurviveAnyKill)
{
  KillRuns runs({.times = 50, .seed = 7});
  runs.Play([](Application& app, KillRuns::Child& child) {
    // The loop has no end, as the run lasts until it is killed. Each run continues after the last
    // confirmed number, so the numbers keep growing over all the runs.
    for (int i = child.Confirmed() + 1;; ++i) {
      Files::Save("note", std::to_string(i));
      app.StepUntil([] { return Files::IsIdle(); });
      // Confirms only when the file is written, so a confirmed number must never be lost. A kill
      // between the two steps can leave a newer one: 6 in the file with 5 confirmed is correct,
      // hence the check for "at least".
      child.Confirm(i);
    }
  });
  runs.Check(
      [](Application&, int confirmed) { EXPECT_GE(std::atoi(Files::Read("note").c_str()), confirmed); });
}

TEST(KillRuns, DetectHalfWrittenFiles)
{
  KillRuns runs({.times = 300, .longestSeconds = 0.05f, .leastConfirmed = 10});
  runs.Play([](Application&, KillRuns::Child& child) {
    for (int i = child.Confirmed() + 1;; ++i) {
      // Overwrites the file in place instead of using Files::Save(), so a kill during the write
      // leaves fewer than the 2,000,000 characters that each complete file exceeds.
      std::ofstream(Files::DataFolder() + "note") << std::string(2'000'000, 'x') << i;
      child.Confirm(i);
    }
  });
  int torn = 0;
  runs.Check(
      [&](Application&, int confirmed) { torn += confirmed > 0 && Files::GetSize("note") < 2'000'000; });
  EXPECT_GT(torn, 0);
}

// If a data folder is copied while the writing thread changes it, each copy must be in a state that a kill
// could leave.
TEST(LastingFolder, CopiesAConsistentStateDuringWrites)
{
  const LastingFolder folder;
  std::vector<std::unique_ptr<LastingFolder>> copies;
  {
    const Application app({.dataFolder = folder.path});
    for (int i = 0; i < 300; ++i)  // many files, so that copying takes a while
      Files::Save("a/" + std::to_string(i), std::string(10'000, 'x'));
    Files::WaitForAll();
    for (int i = 1; i <= 12; ++i) {
      {
        // The four files belong together and must reach the disk as one change. The scope ends
        // before the copy is made, so the group is complete by then but perhaps not yet written.
        const Files::Together together;
        Files::Save("claim" + std::to_string(i), "1");
        for (const char* const path : {"b/count", "c/count", "d/count"})
          Files::Save(path, std::to_string(i));
      }
      // The copy doesn't wait for the writing, so it may lack the latest groups, but never a part
      // of one. If seven groups have arrived, there are seven claim files and each count is 7.
      copies.push_back(std::make_unique<LastingFolder>(folder.path));
    }
  }
  for (const auto& copy : copies) {
    const Application app({.dataFolder = copy->path});
    // The list can also contain internal files of the writing thread, so only the files "claim1", "claim2"
    // and so on are counted.
    const auto names = Files::List("");
    const auto claims = std::ranges::count_if(names, [](auto& name) { return name.starts_with("claim"); });
    for (const char* const path : {"b/count", "c/count", "d/count"})
      EXPECT_EQ(std::atoi(Files::Read(path).c_str()), claims) << path;
  }
}

TEST(Counts, FindTexturesThatAreNotReleased)
{
  // It is static because a local class can't use the ordinary variables of the function around it.
  // It keeps the texture alive after the album is destroyed, which is the leak to be found.
  static std::vector<std::shared_ptr<Texture>> seen;
  struct Album : Component {
    void OnCreated() override { seen.push_back(std::make_shared<Texture>(64, 64)); }
  };
  Application app;
  app.Step();
  const Counts before = Counts::Now();
  Scenes::Root().AddChild("album").Add<Album>().GetObject().DestroyNow();
  app.Step();
  // 64 * 64 pixels with 4 bytes each are 16384 bytes.
  EXPECT_EQ(before.Differences(Counts::Now()), "textures 0 -> 1, bytes of textures 0 -> 16384");
  seen.clear();
  EXPECT_EQ(before, Counts::Now());
}

TEST(Counts, FindSubscriptionsThatNeverEnd)
{
  struct Player : Tracked {
    void OnPause(bool) {}
  };
  Application app;
  Player player;  // outlives the pictures, but subscribes again for each of them
  const auto openPicture = [&] { Application::onPause.Subscribe(&player, &Player::OnPause); };
  openPicture();
  // The first subscription is already part of this count. The second one comes from the same
  // object for the same method and must still add one.
  const Counts before = Counts::Now();
  openPicture();
  EXPECT_EQ(before.Differences(Counts::Now()), "subscriptions " + std::to_string(before.subscriptions) +
                                                   " -> " + std::to_string(before.subscriptions + 1));
}

TEST(SlowWorkers, AnswerLateAndOutOfOrder)
{
  Application app;
  const Tracked owner;
  std::vector<int> results;
  const SlowWorkers slow(3);
  for (int i = 0; i < 30; ++i)
    Pool::Run(
        &owner, [i] { return i; }, [&](int result) { results.push_back(result); });
  app.Step();
  EXPECT_LT(results.size(), 30u);
  EXPECT_TRUE(app.StepUntil([&] { return results.size() == 30; }));
  // Each result is the number of its request, so a list that isn't sorted proves that answers
  // overtook each other.
  EXPECT_FALSE(std::ranges::is_sorted(results));
}

TEST(SlowWorkers, ExposeResultsThatDependOnTiming)
{
  // Contains a fault on purpose: the answer that arrives last wins, even if it belongs to an earlier request.
  const auto load = [] {
    Application app;
    const Tracked owner;
    int shown = 0;
    for (const int picture : {1, 2, 3, 4, 5})
      Pool::Run(
          &owner, [=] { return picture; }, [&](int loaded) { shown = loaded; });
    app.StepUntil([&] { return !workers::AreLate(); });
    app.Step();
    return shown;
  };
  // At normal speed the fault stays hidden: the last request is also the last to answer.
  EXPECT_EQ(load(), 5);
  bool hasFailed = false;
  // Any single seed may happen to keep the right order, so further ones are tried until one shows
  // the fault. Each SlowWorkers ends before the next begins.
  for (int seed = 1; seed <= 20 && !hasFailed; ++seed) {
    // the delay grows until it shows the fault on any machine
    const SlowWorkers slow(seed, 0.02f * float(seed));
    hasFailed = load() != 5;
  }
  EXPECT_TRUE(hasFailed);
}

TEST(CheckTexts, FindsCutOverlappingAndOffScreenTexts)
{
  Application app;
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
  canvas.Add<Canvas>();
  // The text is also the name of its object, so the messages below show the same words twice.
  const auto add = [&](const char* name, Vec2 position, Vec2 size) {
    SceneObject& object = canvas.AddChild(name);
    object.SetPlace({.size = size, .position = position});
    object.Add<Text>().SetText(name);
  };
  add("fine", {0, 0}, {400, 100});
  // The boxes are 100 high and 100 apart, so they touch without overlapping.
  add("also fine", {0, 100}, {400, 100});
  EXPECT_EQ(CheckTexts(canvas), std::vector<std::string>());
  SceneObject& bar = canvas.AddChild("bar");
  bar.SetPlace({.size = {500, 100}, .position = {0, 100}});
  bar.Add<Image>();
  // This text lies over "also fine" as well, but the bar between them covers the lower text, so
  // nothing may be reported. "over" has no such cover above "fine".
  add("on the bar", {20, 110}, {400, 100});
  EXPECT_EQ(CheckTexts(canvas), std::vector<std::string>());
  add("over", {20, 10}, {400, 100});
  add("outside", {530, 400}, {400, 100});
  add("far too long", {0, -400}, {60, 40});
  EXPECT_EQ(CheckTexts(canvas), (std::vector<std::string>{"'over' (over) lies over 'fine' (fine)",
                                                          "'outside' (outside) leaves the screen",
                                                          "'far too long' (far too long) is cut off"}));
}
