#include <gtest/gtest.h>

#include <limits>
#include <set>

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "app/PopUITaskMananger.h"
#include "data/GlobalData.h"
#include "data/PlayerDataProxy.h"
#include "data/UIConfigHelper.h"
#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/files/Settings.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Group.h"
#include "engine/widgets/Text.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Paint.h"
#include "framework/events/Settings.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/banners/RecommendBanner.h"
#include "gallery/foryou/ForuCtrl.h"
#include "gallery/foryou/Panel_RecommendPicListView.h"
#include "gallery/lists/LongPressMaskComp.h"
#include "gallery/lists/TotalListItems.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDataHelper.h"
#include "net/ServerRecords.h"
#include "sample/SampleServer.h"
#include "support/TimedGuides.h"
#include "tests/analytics/Reports.h"
#include "ui/screen/FullViewTimer.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Runs the whole game with about 1000 pictures in the gallery.
struct GalleryWindow : testing::Test {
  void SetUp() override
  {
    RegisterModules();
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    content.Multiply(1000);
    std::erase_if(content.classes, [](const SampleClass& one) { return one.id == 997 || one.id == 998; });
    server = std::make_shared<SampleServer>(std::move(content));
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    ASSERT_TRUE(app.Start("Game"));
    GameManager::Instance();
    ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown<GameMainWindow>(); }));
    Wait(2);
    window = NewGalleryWindow::m_instance.Get();
  }
  void Wait(float seconds) { StepFor(app, seconds); }
  // Touches the title, which has no function. The touch only shows that a player is present.
  void TouchTitle() { app.Tap(Vec2(200, 1860)); }
  static void FinishAll(const std::vector<std::string>& names)
  {
    for (const std::string& name : names) {
      GameResponse::Paint::onSavePaintedData.Raise({.picNameID = name, .isFinishPaint = true});
      GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = name});
    }
  }
  GalleryScrollView& List() const
  {
    return static_cast<GallerySinglePicList*>(window->GetObject().GetAllBelow<PageView>()[0]->GetMainItem())
        ->GetList();
  }
  // Returns a visible picture that isn't part of a jigsaw. A jigsaw can fill most of the screen.
  std::string GetPictureInView() const
  {
    std::string name;
    for (int i = 3; i > 0 && name.empty(); --i)
      name = window->GetPicNameByIndex(i);
    return name;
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

TEST_F(GalleryWindow, KeepsTabsAndPagesInSync)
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

TEST_F(GalleryWindow, KeepsVisiblePicturesInPlaceWhileLoadingMore)
{
  const int count = List().GetDataCount();
  server->AddFault({.host = Settings::Get("api-host"), .delay = 0.5});
  List().MoveToItem(count - 8);
  Wait(1);
  app.Drag({500, 700}, {500, 900}, 0.3f);
  List().StopMovement();
  app.Step();
  const std::string picture = GetPictureInView();
  const auto findPlace = [&] { return window->GetPictureRectTransform(picture)->GetWorldCorners()[0]; };
  const Vec3 place = findPlace();
  ASSERT_EQ(List().GetDataCount(), count + 1) << "a sign that more is on its way";
  while (List().GetDataCount() < count + 20) {
    app.Step();
    ASSERT_NEAR(findPlace().y, place.y, 0.1f);
    ASSERT_TRUE(window->GetPictureRectTransform(picture)->GetAllBelow<TextureImage>().at(0)->GetTexture());
  }
}

TEST_F(GalleryWindow, ScrollingWithTheMouseWheelLoadsMorePictures)
{
  const int count = List().GetDataCount();
  for (int i = 0; i < 30 && List().GetDataCount() < count + 20; ++i) {
    app.SendWheel({540, 900}, {0, -5});
    Wait(1);
  }
  EXPECT_GE(List().GetDataCount(), count + 20);
}

// Between loading two pages of the list, pictures are added, removed and moved to other days on the server.
TEST_F(GalleryWindow, KeepsPicturesUniqueAndInPlaceIfTheListChanges)
{
  for (int round = 1; round <= 12; ++round) {
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    std::erase_if(content.classes, [](const SampleClass& one) { return one.id == 997 || one.id == 998; });
    for (std::size_t i = round; i < content.pictures.size(); i += 7)
      content.pictures[i].day += round % 2 ? 3 : -3;
    content.Multiply(1000 - round * 5);
    HttpClient::SetTransport(
        ".test", std::make_shared<SampleTransport>(std::make_shared<SampleServer>(std::move(content))));
    const int count = List().GetDataCount();
    List().MoveToItem(count - 8);
    Wait(0.5f);
    app.Drag({500, 700}, {500, 900}, 0.3f);
    List().StopMovement();
    app.Step();
    const std::string picture = GetPictureInView();
    const float y = window->GetPictureRectTransform(picture)->GetWorldCorners()[0].y;
    Wait(2);
    EXPECT_GT(List().GetDataCount(), count);
    ASSERT_TRUE(window->GetPictureRectTransform(picture));
    EXPECT_NEAR(window->GetPictureRectTransform(picture)->GetWorldCorners()[0].y, y, 0.1f);
    std::set<std::string> ids;
    for (const auto& entry : List().GetDataList())
      EXPECT_TRUE(entry->GetId().empty() || ids.insert(entry->GetId()).second) << entry->GetId();
  }
}

TEST_F(GalleryWindow, TheBannerScrollsWithThePictures)
{
  const GalleryTopArea& top = window->GetTopArea();
  EXPECT_EQ(top.GetPosY(), 0);
  app.Drag({500, 500}, {500, 700}, 0.5f);
  Wait(1);
  EXPECT_NEAR(top.GetPosY(), List().GetContentPosition().y, 1);
  app.Drag({500, 300}, {500, 1300});
  Wait(2);
  EXPECT_EQ(top.GetPosY(), top.GetBannerHeight());
  // The list of another class must start directly below the tabs.
  ASSERT_TRUE(app.Tap("tab2"));
  Wait(1);
  EXPECT_EQ(List().GetContentPosition().y, top.GetBannerHeight());
  window->SetToTop();
  Wait(1);
  EXPECT_EQ(top.GetPosY(), 0);
  EXPECT_EQ(List().GetContentPosition().y, 0);
}

TEST_F(GalleryWindow, TheBannerMatchesTheScrollPositionAfterRandomInput)
{
  const GalleryTopArea& top = window->GetTopArea();
  Random::Seed(3);
  for (int round = 0; round < 40 && !HasFailure(); ++round) {
    for (int i = 0; i < 6; ++i) {
      const float way = Random::Range(-900.0f, 900.0f);
      switch (Random::Range(0, 4)) {
        case 0:
          app.Drag({540, 900}, {540 + way, 900}, 0.1f);
          break;
        case 1:
          ScreenOpeners::ChangeGalleryClass(Random::Range(0, 6), true);
          break;
        case 2:
          app.SendWheel({540, 900}, {0, way / 200});
          break;
        default:
          app.Drag({540, 900}, {540, 900 + way}, 0.15f);
      }
      Wait(Random::Range(0.02f, 0.4f));
    }
    Wait(4);
    EXPECT_NEAR(top.GetPosY(), std::min(List().GetContentPosition().y, top.GetBannerHeight()), 1) << round;
  }
}

TEST_F(GalleryWindow, RemembersTheScrollPositionOfEachTab)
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

// The player returns to the start of a list and selects another tab before that list has arrived there.
TEST_F(GalleryWindow, ListsBeginBelowTheTabsAfterAQuickChange)
{
  const SlowWorkers none{0, 0};  // the list of the other tab must be there at once
  for (int i = 0; i < 3; ++i)
    app.Drag({500, 500}, {500, 1500}, 0.2f);
  Wait(3);
  window->SetToTop(nullptr);
  Wait(0.05f);
  ASSERT_TRUE(app.Tap("tab2"));
  Wait(1);
  EXPECT_GT(List().GetContentPosition().y, 0);
  EXPECT_NEAR(List().GetContentPosition().y, window->GetTopArea().GetPosY(), 1);
}

TEST_F(GalleryWindow, HidesDislikedPictures)
{
  const std::string name = window->GetPicNameByIndex(2);
  DataHelper::AddDislikePicture({name});
  Wait(0.1f);
  EXPECT_FALSE(window->GetPictureRectTransform(name));
}

// When a picture above the view disappears, those in view change their column. A touch at this moment was
// meant for another picture.
TEST_F(GalleryWindow, IgnoresTouchesWhilePicturesMove)
{
  for (int i = 0; i < 3; ++i)
    app.Drag({500, 300}, {500, 1000}, 0.3f);
  Wait(4);
  const Vec2 place = PlaceOnScreen(*window->GetPictureRectTransform(GetPictureInView())).Center();
  const auto& names = *NetDataHelper::GetNetPictureList(0);
  DataHelper::AddDislikePicture({*std::ranges::find_if_not(names, &DataHelper::IsJigsawPic)});
  app.Tap(place);
  Wait(1);
  EXPECT_TRUE(UIManager::Instance()->IsAtRestOnTop(GameMainWindow::className));
  app.Tap(place);
  Wait(1);
  EXPECT_FALSE(UIManager::Instance()->IsAtRestOnTop(GameMainWindow::className));
}

// The list moves down when the jigsaw at its upper edge is blocked. Unless the tabs follow, there is a gap
// between them and the pictures.
TEST_F(GalleryWindow, TabsFollowTheListAfterBlockingAJigsaw)
{
  ScreenOpeners::ChangeGalleryClass(29, false);
  Wait(1);
  app.Drag({500, 400}, {500, 1000}, 0.5f);
  Wait(4);
  const float before = List().GetContentPosition().y;
  std::vector<std::string> pieces;
  for (const auto& piece : ScrollViewCustomItemData::In(List().GetFirstItem()->GetMyData())->singleInfos)
    pieces.push_back(piece.picNameID);
  DataHelper::AddDislikePicture(pieces);
  Wait(0.1f);
  EXPECT_LT(List().GetContentPosition().y, before);
  EXPECT_NEAR(window->GetTopArea().GetPosY(), List().GetContentPosition().y, 1);
}

// The class name "Art" is part of "Artist". They must still count as different classes.
TEST_F(GalleryWindow, NewPicturesTipAppearsOncePerTab)
{
  struct Listener : Tracked {
    void OnTip(const RequestAddPicTipArgs& args) { tips.push_back(args.str); }
    std::vector<std::string> tips;
  } listener;
  GameResponse::UI::onRequestAddPicTip.Subscribe(&listener, &Listener::OnTip);
  GlobalData::OfThisRun().isNewUser = false;
  TouchTitle();
  NewPicturesTip& tip = *window->GetObject().GetAllBelow<NewPicturesTip>().at(0);
  for (const char* const name : {"Artist", "Art", "Artist", "Art"})
    tip.CheckToShow({0, name});
  EXPECT_EQ(listener.tips.size(), 2u);
}

// The player starts the game again on the same day. A class that was open in the first run must not announce
// its pictures as new.
TEST_F(GalleryWindow, NewPicturesTipIgnoresTabsOpenedInTheFirstRun)
{
  ASSERT_TRUE(GlobalData::OfThisRun().isNewUser);
  NewPicturesTip& tip = *window->GetObject().GetAllBelow<NewPicturesTip>().at(0);
  const Group& shown = *tip.GetObject().GetAllBelow<Group>().at(0);
  const auto isTold = [&](int classId, const char* name) {
    tip.CheckToShow({classId, name});
    Wait(1.5f);
    return shown.GetAlpha() > 0;
  };
  EXPECT_FALSE(isTold(0, "All"));
  GlobalData::OfThisRun().isNewUser = false;
  TouchTitle();
  EXPECT_FALSE(isTold(0, "All"));
  EXPECT_TRUE(isTold(0, "Another")) << "which he hasn't seen";
}

// The tip about new pictures waits while no player is present, or while a window or another tab hides the
// gallery.
TEST_F(GalleryWindow, NewPicturesTipWaitsUntilThePlayerSeesTheGallery)
{
  GlobalData::OfThisRun().isNewUser = false;
  TimedGuides::MarkSeen("Guide_GalleryDragDownCtrl_key");  // this guide would hold back the pop-up below
  NewPicturesTip& tip = *window->GetObject().GetAllBelow<NewPicturesTip>().at(0);
  const auto isTold = [&] {
    Wait(1.5f);
    return tip.GetObject().GetAllBelow<Group>().at(0)->GetAlpha() > 0;
  };
  TouchTitle();
  GameResponse::Common::onAfterEnterTomorrow.Raise({});
  tip.CheckToShow({0, "Another"});
  EXPECT_FALSE(isTold()) << "he sleeps";
  std::optional<PopUpPause> pause(std::in_place);  // as while a dialog closes
  PopUITaskMananger::Instance()->QueueWhenDue({.window = "SignWindow", .isDue = [] { return true; }});
  TouchTitle();
  EXPECT_FALSE(isTold()) << "a pop-up is waiting";
  pause.reset();
  EXPECT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("SignWindow"); }));
  EXPECT_FALSE(isTold()) << "it is covered";
  UIManager::Instance()->HideWindow("SignWindow");
  UIBridge::onRequestPageChange.Raise({GameMainPanelType::News});
  EXPECT_FALSE(isTold()) << "another tab is open";
  UIBridge::onRequestPageChange.Raise({GameMainPanelType::Gallery});
  EXPECT_TRUE(isTold());
}

// The list is loaded while the finger still moves the pages.
TEST_F(GalleryWindow, NewPicturesTipAppearsAfterASwipe)
{
  ScreenOpeners::ChangeGalleryClass(1000, false);
  Wait(1);
  GlobalData::OfThisRun().isNewUser = false;
  GlobalData::lastLoginDateTimeCache = DateTime();  // long ago, so that all pictures are new
  TouchTitle();
  app.Drag({1000, 700}, {100, 700}, 1);
  EXPECT_EQ(window->GetCurClassId(), 2);
  const Group& shown =
      *window->GetObject().GetAllBelow<NewPicturesTip>().at(0)->GetObject().GetAllBelow<Group>().at(0);
  EXPECT_TRUE(app.StepUntil([&] { return shown.GetAlpha() > 0; }, 2));
}

TEST_F(GalleryWindow, NewPicturesTipIgnoresPaintedPictures)
{
  GlobalData::OfThisRun().isNewUser = false;
  TouchTitle();
  FinishAll(*NetDataHelper::GetNetPictureList(0));
  NewPicturesTip& tip = *window->GetObject().GetAllBelow<NewPicturesTip>().at(0);
  tip.CheckToShow({0, "Another"});
  Wait(1.5f);
  EXPECT_EQ(tip.GetObject().GetAllBelow<Group>().at(0)->GetAlpha(), 0);
}

TEST_F(GalleryWindow, ShowPicturesToPaintOpensAListWithUnpaintedOnes)
{
  constexpr int forYou = 1000, art = 93;
  ScreenOpeners::ChangeGalleryClass(art, false);
  Wait(2);
  ScreenOpeners::ShowPicturesToPaint();
  EXPECT_EQ(window->GetCurClassId(), art);
  ScreenOpeners::ChangeGalleryClass(forYou, false);
  Wait(2);
  FinishAll(*NetDataHelper::GetNetPictureList(forYou));
  ScreenOpeners::ShowPicturesToPaint();
  EXPECT_EQ(window->GetCurClassId(), 0);

  // When all pictures of the gallery are finished, the daily pictures must be shown instead.
  NetConfigDataLoadHelper::LoadDailyPictureListByPullDown(window, [](NetLoadResponseType) {});
  ASSERT_TRUE(app.StepUntil(&NetDataHelper::GetDailyPictureDataList));
  for (const PictureClass& picClass : NewGalleryWindow::ListTabs()) {
    if (const auto* const names = NetDataHelper::GetNetPictureList(picClass.id))
      FinishAll(*names);
  }
  ScreenOpeners::ShowPicturesToPaint();
  Wait(1);
  EXPECT_EQ(ScreenOpeners::GetSelectedTab(), GameMainPanelType::Daily);
}

TEST_F(GalleryWindow, NewPicturesTipDisappearsWhenTheTabChanges)
{
  GlobalData::OfThisRun().isNewUser = false;
  NewPicturesTip& tip = *window->GetObject().GetAllBelow<NewPicturesTip>().at(0);
  const Group& shown = *tip.GetObject().GetAllBelow<Group>().at(0);
  tip.OnRequestAddPicTip({"of the last class"});
  Wait(1.5f);
  EXPECT_EQ(shown.GetAlpha(), 1);
  GlobalData::OfThisRun().isNewUser = true;
  ScreenOpeners::ChangeGalleryClass(5, true);
  EXPECT_EQ(shown.GetAlpha(), 0);
}

// The server's switches are loaded again at each midnight. The chosen class must stay.
TEST_F(GalleryWindow, KeepsTheSelectedTabWhenServerSwitchesReload)
{
  ScreenOpeners::ChangeGalleryClass(5, false);
  GameResponse::Common::onRefreshNetGlobalConfig.Raise({});
  Wait(1);
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), 5);
}

// The tab's name comes from the server's switches, even if they arrive before the window is created.
TEST_F(GalleryWindow, TheNewsTabIsNamedByTheServersSwitches)
{
  const Text& name = *app.Find("item_News/itemNameText")->Get<Text>();
  EXPECT_EQ(name.GetText(), "Events");
}

TEST_F(GalleryWindow, BuiltInPicturesHaveOldReleaseDates)
{
  for (const std::string& name : *DataHelper::GetBuiltinPicList())
    EXPECT_LT(DataHelper::GetBuiltinPicData(name)->GetUnlockDate(), DateTime(2000, 1, 1)) << name;
}

TEST_F(GalleryWindow, ReportsARecommendedPictureOnlyWhenItOpens)
{
  ASSERT_TRUE(app.StepUntil(&Panel_RecommendPicListView::HasEnough));
  Panel_RecommendPicListView::Open();
  Wait(1);
  Reports reports;
  const auto isReported = [&] {
    Wait(0.6f);
    return reports.Take().find("click_image") != std::string::npos;
  };
  const auto items = app.Find("Panel_RecommendPicListView/content")->GetAllBelow<GalleryNormalPictureItem>();
  ASSERT_FALSE(items.empty());
  const Vec2 place = PlaceOnScreen(items[0]->GetObject()).Center();
  items[0]->ReleasePicture();
  app.Tap(place);
  EXPECT_FALSE(isReported());
  items[0]->LoadPicture();
  Wait(4);
  app.Tap(place);
  EXPECT_TRUE(isReported());
}

TEST_F(GalleryWindow, TheRecommendationsBannerDisappearsWhenAllAreBlocked)
{
  const auto isShown = [&] { return !window->GetObject().GetAllBelow<RecommendBanner>().empty(); };
  ASSERT_TRUE(app.StepUntil(isShown));
  DataHelper::AddDislikePicture(*NetDataHelper::GetPersonalRecommendPictureList(true));
  Wait(0.1f);
  EXPECT_FALSE(isShown());
}

TEST_F(GalleryWindow, ATabWithoutPicturesOffersAnotherTab)
{
  ScreenOpeners::ChangeGalleryClass(93, false);
  Wait(2);
  while (!NetDataHelper::IsNetPictureListEnd(93)) {
    DataHelper::AddDislikePicture(*NetDataHelper::GetNetPictureList(93));
    Wait(2);
  }
  DataHelper::AddDislikePicture(*NetDataHelper::GetNetPictureList(93));
  Wait(2);
  ASSERT_TRUE(app.Find("NewGalleryWindow/NoPicturesPanel0"));
  app.Tap(PlaceOnScreen(*app.Find("NewGalleryWindow/NoPicturesPanel0/find")).Center());
  Wait(1);
  EXPECT_NE(window->GetCurClassId(), 93);
}

TEST_F(GalleryWindow, TheSlowConnectionNoticeDisappearsWhenTheRequestEnds)
{
  const auto isShown = [&] { return app.Find("TopTipWindow/topTipC")->IsActive(); };
  // The banner about a slow connection can't appear again for ten seconds after it was closed.
  Wait(10);
  server->AddFault({.path = "/gallery", .delay = 8, .body = "{}"});
  ScreenOpeners::ChangeGalleryClass(93, false);
  EXPECT_TRUE(app.StepUntil(isShown, 8));
  EXPECT_TRUE(app.StepUntil([&] { return !isShown(); }, 40));
}

TEST_F(GalleryWindow, PullingDownTheForYouTabShowsOtherPictures)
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

TEST_F(GalleryWindow, TheForYouTabCanScrollAfterAnOfflineRefresh)
{
  ScreenOpeners::ChangeGalleryClass(1000, true);
  Wait(1);
  HttpClient::SetOffline(true);
  app.Drag({500, 900}, {500, 500}, 0.3f);
  Wait(2);
  const float top = List().GetContentPosition().y;
  app.Drag({500, 500}, {500, 1000}, 0.3f);
  Wait(1);
  EXPECT_GT(List().GetContentPosition().y, top + 200);
}

TEST_F(GalleryWindow, TheVisibleListIsRetriedDuringOtherRequests)
{
  constexpr int inView = 6;
  server->AddFault({.path = "/gallery", .delay = std::numeric_limits<double>::infinity()});
  ScreenOpeners::ChangeGalleryClass(inView, true);
  Wait(1);
  ASSERT_TRUE(NetDataHelper::IsNetPictureListLoading(inView));
  ForuCtrl::Instance()->WhenUserSelectTag({"Bird"});
  ASSERT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNetPictureListLoading(inView); }, 600));
  server->ClearFaults();
  EXPECT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(inView); }, 60));
}

TEST_F(GalleryWindow, VisibleThumbnailsLoadFirstAfterFastScrolling)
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
  ASSERT_GT(List().GetFirstItemIndex(), 40);
  const auto isComplete = [&] {
    const auto items = List().GetContent().GetAllBelow<GalleryNormalPictureItem>();
    return std::ranges::all_of(items, &GalleryNormalPictureItem::HasTexture);
  };
  EXPECT_FALSE(isComplete());
  // Ten pictures need two rounds over five connections, after the downloads that are already running.
  EXPECT_TRUE(app.StepUntil(isComplete, 3 * round + 0.3f));
}

TEST_F(GalleryWindow, TheTabBarAcceptsNewTabsAndIgnoresInvalidSelections)
{
  MyNavigationBar& bar = window->GetNavigationBar();
  const auto countShown = [&] {
    int count = 0;
    for (int i = 0; const MyNavigationBarItem* const tab = bar.GetMyNavigationBarItem(i); ++i)
      count += tab->GetObject().IsActive();
    return count;
  };
  const int all = countShown();
  bar.SetData({{7, "Seven"}}, 1);
  EXPECT_EQ(countShown(), all) << "there is no second one";
  bar.SetData({{7, "Seven"}, {8, "I"}}, 1);
  EXPECT_EQ(countShown(), 2);
  EXPECT_EQ(SelectedTab(), "I");
  EXPECT_EQ(bar.GetMyNavigationBarItem(1)->GetLayoutWidth(true), MyNavigationBarItem::m_minH);
  bar.SelectStr(9, true);
  EXPECT_EQ(SelectedTab(), "I");
  bar.SetData(*NetDataHelper::GetAllPicClass(), 3);
  EXPECT_EQ(countShown(), all);
  EXPECT_FALSE(bar.GetMyNavigationBarItem(all));
}

// The guide's hand must appear only once, and on a completely visible picture.
TEST_F(GalleryWindow, TheLongPressGuideAppearsOnlyOnce)
{
  GlobalData::activeDayCount = 2;
  const auto findHand = [&]() -> const LongPressGuideComp* {
    ScreenOpeners::CheckLongPressGuidePic();  // called when the player returns from a picture
    const auto hands = List().GetContent().GetAllBelow<LongPressGuideComp>();
    const auto hand = std::ranges::find_if(hands, &LongPressGuideComp::isShown);
    return hand == hands.end() ? nullptr : *hand;
  };
  ASSERT_TRUE(findHand());
  EXPECT_TRUE(FullViewTimer::IsWhollyInView(*window, findHand()->GetObject())) << "nobody has seen it yet";
  Wait(2);
  EXPECT_FALSE(findHand());
}

TEST_F(GalleryWindow, LoadsMorePicturesIfHidingFinishedOnesLeavesNone)
{
  FinishAll(*NetDataHelper::GetNetPictureList(0));
  UIConfigHelper::SetHideColoredSwitch(true);
  UIBridge::onSettingValueChanged.Raise({SettingValueChangedArgs::SettingType::hideColored, true});
  app.Step();
  EXPECT_EQ(window->GetPicNameByIndex(1), "");
  EXPECT_TRUE(app.StepUntil([&] { return !window->GetPicNameByIndex(1).empty(); }));
}

TEST_F(GalleryWindow, LoadsPicturesAutomaticallyWhenOnlineAgain)
{
  HttpClient::SetOffline(true);
  ASSERT_TRUE(app.Tap("tab19"));
  Wait(12);
  EXPECT_TRUE(app.Find("NewGalleryWindow/LoadingTipPanel0/lost")->IsActiveInTree());
  EXPECT_TRUE(app.Tap("NewGalleryWindow/LoadingTipPanel0/tryAgain"));
  Wait(1);
  EXPECT_FALSE(app.Find("NewGalleryWindow/LoadingTipPanel0/lost")->IsActiveInTree());
  HttpClient::SetOffline(false);
  EXPECT_TRUE(app.StepUntil([&] { return !window->GetPicNameByIndex(1).empty(); }));
}

// The first pages of all tabs contain only finished pictures, which are hidden. The server refuses the second
// page of the first tab, while the player still looks at it, at the next one, or has looked at others.
TEST_F(GalleryWindow, TabsWithOnlyFinishedNewPicturesLoadOlderOnes)
{
  const SlowWorkers none{0, 0};  // or the older pictures would already be there
  UIConfigHelper::SetHideColoredSwitch(true);
  for (const std::vector<int>& tabs : {std::vector{2}, {5, 6}, {9, 11, 13, 9}}) {
    SCOPED_TRACE(testing::PrintToString(tabs));
    for (const int classId : tabs) {
      bool isFinished = false;
      NetConfigDataLoader::RequestGalleryPictureList(
          window, {classId, LoadType::RefreshAll, true, DataHelper::GetDate()}, [&](auto, const auto* page) {
            NetDataHelper::AddPreloadPicture(page->picList);
            for (const TempData_GalleryPicture& picture : page->picList)
              PlayerDataProxy::Get()->SaveFinishedPicBySync(picture.picName, "1");
            isFinished = true;
          });
      ASSERT_TRUE(app.StepUntil([&] { return isFinished; }));
    }
    server->AddFault({.path = "/gallery", .times = 1, .refuses = true, .delay = 3});
    // for the first pages, which are requested before
    server->AddFault({.path = "/gallery", .times = std::min(int(tabs.size()), 2), .delay = 1});
    for (const int classId : tabs) {
      ScreenOpeners::ChangeGalleryClass(classId, true);
      Wait(0.6f);
    }
    EXPECT_EQ(window->GetPicNameByIndex(1), "");
    EXPECT_TRUE(app.StepUntil([&] { return !window->GetPicNameByIndex(1).empty(); }, 20));
  }
}

// The next page of one tab arrives while another tab waits for its own.
TEST_F(GalleryWindow, TabsLoadTheirNextPageDuringOtherRequests)
{
  ScreenOpeners::ChangeGalleryClass(2, false);
  Wait(1);
  const int count = List().GetDataCount();
  ScreenOpeners::ChangeGalleryClass(0, false);
  Wait(1);
  const auto scrollToEnd = [&] {
    List().MoveToItem(List().GetDataCount() - 1);
    app.Drag({500, 700}, {500, 900}, 0.3f);
  };
  server->AddFault({.path = "/gallery", .times = 1, .delay = 2});
  scrollToEnd();
  ScreenOpeners::ChangeGalleryClass(2, false);
  scrollToEnd();
  EXPECT_TRUE(app.StepUntil([&] { return List().GetDataCount() > count + 10; }, 10));
}
