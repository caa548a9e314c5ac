#include <gtest/gtest.h>

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "config/UIConfigHelper.h"
#include "data/GlobalData.h"
#include "engine/Application.h"
#include "engine/HttpClient.h"
#include "engine/Text.h"
#include "framework/ScreenOpeners.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/TotalListItems.h"
#include "net/NetDataHelper.h"
#include "sample/SampleServer.h"
#include "ui/UIManager.h"

using namespace vessa;

namespace {

// The gallery of a running game, played by touches.
struct GalleryWindowTest : testing::Test {
  void SetUp() override
  {
    RegisterModules();
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    content.Multiply(1000);
    server = std::make_shared<SampleServer>(std::move(content));
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    ASSERT_TRUE(app.Start("Game"));
    GameManager::Instance();
    ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown<GameMainWindow>(); }));
    Wait(2);
    window = NewGalleryWindow::m_instance.Get();
  }
  void Wait(float seconds)
  {
    for (float time = 0; time < seconds; time += Application::frameLength)
      app.Step();
  }
  GalleryScrollView& List() const
  {
    return static_cast<GallerySinglePicList*>(window->GetObject().GetAllBelow<PageView>()[0]->GetMainItem())
        ->GetList();
  }
  std::string SelectedTab() const
  {
    std::string names;
    for (const auto* const tab : window->GetObject().GetAllBelow<MyNavigationBarItem>()) {
      if (tab->GetObject().IsActiveInTree() && tab->IsSelected())
        names += tab->GetPictureClass().name;
    }
    return names;
  }

  Application app;
  std::shared_ptr<SampleServer> server;
  NewGalleryWindow* window = nullptr;
};

}  // namespace

TEST_F(GalleryWindowTest, TabsAndPagesTurnTogether)
{
  EXPECT_EQ(SelectedTab(), "All");
  ASSERT_TRUE(app.Tap("tab2"));
  Wait(1);
  EXPECT_EQ(SelectedTab(), "Animal");
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), 2);
  app.Drag({900, 700}, {200, 700});
  Wait(1);
  const int next = ScreenOpeners::GetGalleryClass();
  EXPECT_NE(next, 2);
  EXPECT_EQ(SelectedTab(), NetDataHelper::GetPicClassById(next)->name);
  ScreenOpeners::ChangeGalleryClass(0, false);
  EXPECT_EQ(SelectedTab(), "All");
}

TEST_F(GalleryWindowTest, FurtherPagesComeAndNothingMoves)
{
  const int count = List().GetDataCount();
  const auto top = List().GetDataByIndex(0)->GetPresetPos();
  app.Drag({500, 500}, {500, 1500});
  Wait(0.2f);
  const std::string first = window->GetPicNameByIndex(3);
  EXPECT_TRUE(app.StepUntil([&] { return List().GetDataCount() > count + 20; }));
  EXPECT_EQ(List().GetDataByIndex(0)->GetPresetPos(), top);
  EXPECT_TRUE(window->GetPictureRectTransform(first));
}

TEST_F(GalleryWindowTest, TheBannerGoesAndComesWithThePictures)
{
  const GalleryTopArea& top = window->GetTopArea();
  EXPECT_EQ(top.GetPosY(), 0);
  app.Drag({500, 500}, {500, 700}, 0.5f);
  Wait(1);
  EXPECT_NEAR(top.GetPosY(), List().GetContentPosition().y, 1);
  app.Drag({500, 300}, {500, 1300});
  Wait(2);
  EXPECT_EQ(top.GetPosY(), top.GetBannerHeight());
  // Another class begins below the tabs, without a gap.
  ASSERT_TRUE(app.Tap("tab2"));
  Wait(1);
  EXPECT_EQ(List().GetContentPosition().y, top.GetBannerHeight());
  window->SetToTop();
  Wait(1);
  EXPECT_EQ(top.GetPosY(), 0);
  EXPECT_EQ(List().GetContentPosition().y, 0);
}

TEST_F(GalleryWindowTest, ThePlaceInAClassIsRemembered)
{
  app.Drag({500, 300}, {500, 1700});
  Wait(6);
  const float y = List().GetContentPosition().y;
  ASSERT_GT(y, 1000);
  ScreenOpeners::ChangeGalleryClass(2, true);
  Wait(1);
  ScreenOpeners::ChangeGalleryClass(5, true);
  Wait(1);
  ScreenOpeners::ChangeGalleryClass(0, true);
  Wait(1);
  EXPECT_NEAR(List().GetContentPosition().y, y, 1);
}

TEST_F(GalleryWindowTest, PicturesThatThePlayerDislikesGo)
{
  const std::string name = window->GetPicNameByIndex(2);
  DataHelper::AddDislikePicture({name});
  Wait(0.1f);
  EXPECT_FALSE(window->GetPictureRectTransform(name));
}

// "Art" is a part of "Artist".
TEST_F(GalleryWindowTest, EachClassTellsOfItsNewPicturesOnceADay)
{
  struct Listener : Tracked {
    void OnTip(const RequestAddPicTipArgs& args) { tips.push_back(args.str); }
    std::vector<std::string> tips;
  } listener;
  GameResponse::UI::onRequestAddPicTip.Subscribe(&listener, &Listener::OnTip);
  GlobalData::OfThisRun().isNewUser = false;
  NewPicturesTip& tip = *window->GetObject().GetAllBelow<NewPicturesTip>().at(0);
  for (const char* const name : {"Artist", "Art", "Artist", "Art"})
    tip.CheckToShow({0, name});
  EXPECT_EQ(listener.tips.size(), 2u);
}

TEST_F(GalleryWindowTest, OtherPicturesForYouComeWhenTheListIsPulledDown)
{
  ScreenOpeners::ChangeGalleryClass(1000, true);
  Wait(1);
  const std::string first = window->GetPicNameByIndex(1);
  ASSERT_FALSE(first.empty());
  const float top = List().GetPadding().top;
  app.Drag({500, 900}, {500, 820}, 0.3f);
  Wait(2);
  EXPECT_EQ(window->GetPicNameByIndex(1), first) << "not far enough";
  app.Drag({500, 900}, {500, 500}, 0.3f);
  Wait(2);
  EXPECT_NE(window->GetPicNameByIndex(1), first);
  EXPECT_EQ(List().GetPadding().top, top);
}

TEST_F(GalleryWindowTest, WhatIsInViewComesFirstAfterAFling)
{
  while (List().GetDataCount() < 300) {
    List().MoveToItem(List().GetDataCount() - 1);
    app.Drag({500, 700}, {500, 900}, 0.3f);
    Wait(0.2f);
  }
  List().MoveToItem(0);
  Wait(0.5f);
  constexpr double round = 0.4;
  server->AddFault({.path = ".png", .delay = round});
  for (int i = 0; i < 15; ++i)
    app.Drag({500, 300}, {500, 1700}, 0.08f);
  List().StopMovement();
  ASSERT_GT(List().GetFirstItemIndex(), 60);
  const auto isComplete = [&] {
    const auto items = List().GetContent().GetAllBelow<GalleryNormalPictureItem>();
    return std::ranges::all_of(items, &GalleryNormalPictureItem::HasTexture);
  };
  EXPECT_FALSE(isComplete());
  // Ten pictures over five connections, behind those that are on their way.
  EXPECT_TRUE(app.StepUntil(isComplete, 3 * round + 0.3f));
}
