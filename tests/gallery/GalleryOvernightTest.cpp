#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Paint.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetDataHelper.h"
#include "tests/play/GoHome.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

// Runs the game, which can stay open overnight without a player.
struct Sleeper {
  explicit Sleeper(bool hasEvents)
      : server(MakeQuickServer(hasEvents ? nullptr : &TakeEvents)),
        player({.dataFolder = m_folder.path}, [this] {
          Clock::SetDeviceTime(m_start.ToUnixSeconds(), 0);
          HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
        })
  {
    if (hasEvents) {
      const std::string painted = NetDataHelper::GetNetPictureList(0)->at(5);
      GameResponse::Paint::onSavePaintedData.Raise({.picNameID = painted, .isFinishPaint = true});
      GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = painted});
    }
    StartAt(DateTime(2026, 3, 3, 21, 0, 0));
  }
  void Restart(DateTime time)
  {
    m_start = time;
    player.Restart();
  }
  void StartAt(DateTime time)
  {
    Restart(time);
    player.Wait(5);
    EXPECT_TRUE(GoHome(player));
    for (const char* const tab : {"GameMainWindow/item_Mine", "GameMainWindow/item_Gallery"}) {
      // opens the gallery again, so that cards that loaded late move up among the first pictures
      player.Touch(tab);
      player.Wait(1);
    }
  }
  // Passes the time until the next morning.
  void Sleep()
  {
    const DateTime evening = DataHelper::GetTime();
    player.App().Step(float((evening.Date().AddDays(1) - evening).TotalSeconds()) - 5);
    player.Wait(20);
    player.App().Step(8 * 3600);
    player.Wait(5);
  }
  static GalleryScrollView& List()
  {
    return *NewGalleryWindow::m_instance->GetMainList()->Get<GalleryScrollView>();
  }
  // Returns the visible entries of the list with their positions, one line each.
  static std::string Look()
  {
    std::string text;
    List().ForeachItem([&](const ScrollViewItem& item) {
      const Rect place = PlaceOnScreen(item.GetObject());
      const ScrollViewItemData& entry = *List().GetDataByIndex(item.GetDataIndex());
      if (place.y < Application::GetScreenSize().y && place.y + place.height > 0)
        text += Format("{0} {1} at {2} {3}\n", entry.GetTemplateName(), entry.GetId(), std::lround(place.x),
                       std::lround(place.y));
    });
    return text;
  }

private:
  static void TakeEvents(SampleContent& content)
  {
    content.read = [read = content.read](const std::string& path) {
      return path.starts_with("activities/") ? std::nullopt : read(path);
    };
  }

  const LastingFolder m_folder;
  DateTime m_start{2026, 3, 2, 15, 0, 0};

public:
  std::shared_ptr<SampleServer> server;
  Player player;  // declared last, because its constructor starts the game, which uses the other members
};

}  // namespace

TEST(GalleryOvernight, ShowsNewPicturesLikeAfterARestart)
{
  for (const bool hasEvents : {false, true}) {
    SCOPED_TRACE(hasEvents);
    Sleeper sleeper(hasEvents);
    for (int night = 1; night <= 6; ++night) {
      SCOPED_TRACE(night);
      const std::string yesterday = NetDataHelper::GetNetPictureList(0)->front();
      const bool looksAtWorks = night % 2 == 0;
      if (looksAtWorks) {
        EXPECT_TRUE(GoHome(sleeper.player));  // on a busy machine, the daily present can open late
        sleeper.player.Touch("GameMainWindow/item_Mine");
      }
      sleeper.Sleep();
      if (looksAtWorks) {
        EXPECT_TRUE(GoHome(sleeper.player));
        const Group& notice = *sleeper.player.App().Find("addTips")->Get<Group>();
        EXPECT_TRUE(sleeper.player.WaitFor([&] { return notice.GetAlpha() > 0; })) << "4 new pictures";
      }
      sleeper.player.Wait(1);
      const std::string newest = NetDataHelper::GetNetPictureList(0)->front();
      EXPECT_NE(newest, yesterday);
      EXPECT_NE(Sleeper::Look().find(newest), std::string::npos);
      EXPECT_EQ(Sleeper::List().GetContentPosition().y, 0);
    }
    const std::string morning = Sleeper::Look();
    EXPECT_EQ(morning.find("ListCardItem") != std::string::npos, hasEvents) << morning;
    sleeper.StartAt(DataHelper::GetTime());
    EXPECT_EQ(morning, Sleeper::Look());
  }
}

// The event's package is loaded late, and the player hasn't touched anything yet. The event's card must still
// appear among the first pictures.
TEST(EventCard, AppearsAmongTheFirstPicturesEvenIfLoadedLate)
{
  Sleeper sleeper(true);
  sleeper.server->AddFault({.path = "activityCommon", .delay = 20});
  sleeper.player.Restart();
  const auto getThird = [] { return Sleeper::List().GetDataByIndex(2)->GetTemplateName(); };
  EXPECT_NE(getThird(), "ListCardItem");
  EXPECT_TRUE(sleeper.player.WaitFor([&] { return getThird() == "ListCardItem"; }, 30));
}

// On the next day, the list arrives late, and new pictures are added above the visible ones. The card must
// not be among them, out of view, whether it was there before or comes even later, and even if the server has
// withdrawn the picture before it.
TEST(EventCard, StaysWithTheVisiblePicturesIfNewOnesArriveAbove)
{
  const SlowWorkers none{0, 0};  // the new list must arrive after the old one is shown
  const struct {
    double delay;  // of the card, in seconds
    bool withdrawsPicture;
  } rows[] = {{0, false}, {12, false}, {0, true}};
  for (const auto& row : rows) {
    SCOPED_TRACE(Format("after {0} seconds, withdrawn: {1}", row.delay, row.withdrawsPicture));
    Sleeper sleeper(true);
    const GalleryScrollView* list = &Sleeper::List();
    static std::string withdrawn;
    withdrawn = row.withdrawsPicture ? list->GetDataByIndex(1)->GetId() : "";
    sleeper.server = MakeQuickServer([](SampleContent& content) {
      std::erase_if(content.pictures, [](const SamplePicture& one) { return withdrawn.ends_with(one.name); });
    });
    sleeper.server->AddFault({.path = "/gallery", .delay = 5});
    sleeper.server->AddFault({.path = "activityCommon", .delay = row.delay});
    sleeper.server->AddFault({.path = "recommendHot", .refuses = true});
    sleeper.Restart(DateTime(2026, 3, 4, 9, 0, 0));
    list = &Sleeper::List();
    const std::string visible = list->GetDataByIndex(0)->GetId();
    EXPECT_TRUE(sleeper.player.WaitFor([&] { return list->FindEntry(visible, 0) > 0; }));
    const auto findCard = [&] {
      const auto& entries = list->GetDataList();
      const auto card = std::ranges::find(entries, "ListCardItem", &ScrollViewItemData::GetTemplateName);
      return card == entries.end() ? 0 : int(card - entries.begin());
    };
    EXPECT_TRUE(sleeper.player.WaitFor(findCard, 30));
    EXPECT_GT(findCard(), list->FindEntry(visible, 0)) << Sleeper::Look();
    if (row.delay == 0) {
      EXPECT_NE(Sleeper::Look().find("ListCardItem"), std::string::npos) << Sleeper::Look();
    }
  }
}

TEST(GalleryOvernight, KeepsTheScrollPosition)
{
  Sleeper sleeper(true);
  for (int i = 0; i < 12; ++i)
    sleeper.player.Swipe(900, 0.1f);
  sleeper.player.Wait(8);  // waits until the list has stopped scrolling
  // Pictures can change their column, but the same ones stay in view.
  std::string seen;
  Sleeper::List().ForeachItem([&](const ScrollViewItem& item) {
    if (PlaceOnScreen(item.GetObject()).Contains(Player::MiddleOfScreen()))
      seen = Sleeper::List().GetDataByIndex(item.GetDataIndex())->GetId();
  });
  ASSERT_NE(seen, "");
  for (int night = 1; night <= 6; ++night) {
    SCOPED_TRACE(night);
    sleeper.Sleep();
    EXPECT_TRUE(Sleeper::Look().find(seen) != std::string::npos);
    EXPECT_TRUE(NewGalleryWindow::m_instance->HasMoreBelow());
  }
}
