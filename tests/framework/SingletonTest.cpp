/*
 * These tests check when singletons are created, initialized and destroyed. SceneSingleton lives
 * as a component in the scene, while Singleton is a plain object that several threads may request
 * at once. Each test creates its own Application, and the instances end with it, so no test sees
 * those of another.
 */
#include <gtest/gtest.h>

#include <thread>

#include "framework/SceneSingleton.h"
#include "framework/Singleton.h"

using namespace vessa;

namespace {

class Clerk : public SceneSingleton<Clerk> {
public:
  void OnInit() override { ++inits; }

  int inits = 0;
};

class Painter : public SceneSingleton<Painter> {
public:
  void OnInit() override {}
  bool ShouldKeepAcrossSceneLoads() const override { return false; }
};

TEST(SceneSingleton, IsCreatedOnceOnAnObjectWithItsName)
{
  Application app;
  EXPECT_EQ(Clerk::InstanceNotAutoCreate(), nullptr);
  Clerk* const clerk = Clerk::Instance();
  // Instance() has already initialized the clerk, so this call must not run OnInit() again.
  clerk->Init();
  EXPECT_EQ(Clerk::Instance(), clerk);
  EXPECT_EQ(clerk->inits, 1);
  EXPECT_EQ(app.Find("[Clerk]")->Get<Clerk>(), clerk);
}

TEST(SceneSingleton, UsesTheFirstComponentOfTheScene)
{
  Application app;
  auto& first = Scenes::Current().AddChild("first").Add<Clerk>();
  auto& second = Scenes::Current().AddChild("second").Add<Clerk>();
  EXPECT_EQ(Clerk::Instance(), &first);
  EXPECT_EQ(first.inits, 1);
  EXPECT_EQ(second.inits, 0);
}

// Painter overrides ShouldKeepAcrossSceneLoads(), so it is destroyed with its scene.
TEST(SceneSingleton, SurvivesSceneChangesByDefault)
{
  Application app;
  Clerk* const clerk = Clerk::Instance();
  EXPECT_NE(Painter::Instance(), nullptr);
  // The clerk is not destroyed with the scene it was created in. The painter is, and Instance()
  // doesn't create a new one afterwards.
  Scenes::Current().DestroyNow();
  EXPECT_EQ(Clerk::Instance(), clerk);
  EXPECT_EQ(Painter::Instance(), nullptr);
}

TEST(SceneSingleton, IsNullAfterADuplicateWasDestroyed)
{
  {
    Application app;
    Clerk::Instance();
    Scenes::Current().AddChild("second").Add<Clerk>();
    app.Find("second")->DestroyNow();
    // The first clerk still exists, yet Instance() returns null for the rest of this Application.
    // The next Application starts afresh.
    EXPECT_EQ(Clerk::Instance(), nullptr);
  }
  Application app;
  EXPECT_NE(Clerk::Instance(), nullptr);
}

class Archive : public Singleton<Archive> {
public:
  Archive() { ++living; }
  ~Archive() override
  {
    --living;
    // Keeps the result of all runs, since a destructor of a later run must not hide an earlier
    // hit.
    sawItselfAtTheEnd |= Instance() != nullptr;
  }

  void OnInit() override
  {
    // The creating thread can already get the instance here. The pause gives the other threads
    // time to ask for it before isReady is set, and they must wait.
    EXPECT_EQ(Instance(), this);
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    isReady = true;
  }

  bool isReady = false;
  static inline int living = 0;
  static inline bool sawItselfAtTheEnd = false;
};

TEST(Singleton, AllThreadsGetTheSameReadyInstance)
{
  for (int run = 0; run < 3; ++run) {
    Application app;
    std::vector<std::thread> threads;
    // Has its full size from the start, because each thread writes through a reference to its own
    // element.
    std::vector<Archive*> seen(4);
    for (Archive*& place : seen) {
      threads.emplace_back([&place] {
        place = Archive::Instance();
        EXPECT_TRUE(place->isReady);
      });
    }
    for (std::thread& thread : threads)
      thread.join();
    EXPECT_EQ(seen, std::vector(4, Archive::Instance()));
    EXPECT_EQ(Archive::living, 1);
  }
  EXPECT_EQ(Archive::living, 0);
  EXPECT_FALSE(Archive::sawItselfAtTheEnd);
}

}  // namespace
