#include <gtest/gtest.h>

#include <map>

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Scenes.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Settings.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/lists/PictureItems.h"
#include "paint/APTextureAnimAgent.h"
#include "sample/SampleServer.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

struct AnimatedThumbnails : testing::Test {
  void SetUp() override
  {
    RegisterModules();
    server = std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    ASSERT_TRUE(app.Start("Game"));
    GameManager::Instance();
    ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown<GameMainWindow>(); }));
    StepFor(app, 2);
    ScreenOpeners::ChangeGalleryClass(24, false);
    StepFor(app, 0.2f);
  }
  // Returns the names of the pictures whose thumbnails are moving.
  std::vector<std::string> FindMoving()
  {
    std::vector<std::string> names;
    for (NormalListPictureItem* const item : Scenes::Root().GetAllBelow<NormalListPictureItem>()) {
      for (const APTextureAnimAgent* const agent : item->GetObject().GetAllBelow<APTextureAnimAgent>()) {
        if (agent->IsMoving())
          names.push_back(item->GetPicName());
      }
    }
    return names;
  }

  // turns off random delays of worker threads, since the tests check exact seconds
  const SlowWorkers none{0, 0};
  Application app;
  std::shared_ptr<SampleServer> server;
};

}  // namespace

TEST_F(AnimatedThumbnails, PlayOnceAndOneAtATime)
{
  std::map<std::string, float> moved;
  std::string last;
  int greetings = 0;
  const auto before = Texture::GetFigures().livingBytes;
  for (float time = 0; time < 40; time += Application::frameLength) {
    app.Step();
    const auto moving = FindMoving();
    ASSERT_LE(moving.size(), 1u);
    const std::string now = moving.empty() ? "" : moving[0];
    greetings += !now.empty() && now != last;
    last = now;
    if (!now.empty())
      moved[now] += Application::frameLength;
    if (time < 0.9f) {
      EXPECT_TRUE(now.empty()) << "the list has only just come";
    }
    EXPECT_LT(Texture::GetFigures().livingBytes - before, 4 << 20);
  }
  EXPECT_EQ(moved.size(), 4u);
  EXPECT_EQ(greetings, 4) << "each once";
  for (const auto& [name, seconds] : moved)
    EXPECT_NEAR(seconds, 4.6f, 0.5f) << name << " moves there and back";
}

TEST_F(AnimatedThumbnails, StopOnOtherTabsAndPlayAgainAfterReturning)
{
  ASSERT_TRUE(app.StepUntil([&] { return !FindMoving().empty(); }, 15));
  ScreenOpeners::ChangeGalleryClass(2, false);
  StepFor(app, 8);
  EXPECT_TRUE(FindMoving().empty());
  ScreenOpeners::ChangeGalleryClass(24, false);
  EXPECT_TRUE(app.StepUntil([&] { return !FindMoving().empty(); }, 15)) << "it was interrupted";
}

TEST(APFrameAnimData, PlaysFramesBackAndForthOrInALoop)
{
  APFrameAnimData data{.textures = {"0", "1", "2", "3"}};
  std::string shown;
  for (int i = 1; i <= 8; ++i)
    shown += std::to_string(data.GetFrame(i));
  EXPECT_EQ(shown, "12321012");
  data.animType = APFrameAnimData::AnimType::Loop;
  shown.clear();
  for (int i = 1; i <= 5; ++i)
    shown += std::to_string(data.GetFrame(i));
  EXPECT_EQ(shown, "12301");
  data.textures = {"0"};
  EXPECT_EQ(data.GetFrame(3), 0);
}
