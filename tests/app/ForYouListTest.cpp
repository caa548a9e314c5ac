#include <gtest/gtest.h>

#include <algorithm>

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/PlayerDataProxy.h"
#include "engine/kit/LastingFolder.h"
#include "framework/ScreenOpeners.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/foryou/ForuTagItem.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "tests/app/WholeGame.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

constexpr int forYou = 1000;

// Sets up a player's second day, from which on the game can ask for favourite subjects.
struct ForYouList : testing::Test {
  ForYouList()
  {
    GamePrefs::SetBool(GamePrefsKey::ForUTagSelectPopViewShown, false);
    GlobalData::activeDayCount = 2;
    game.server->TakeLog();
  }
  void ShowGalleryAgain()
  {
    game.app.Tap("GameMainWindow/item_Mine");
    game.Pass(0.5f);
    game.app.Tap("GameMainWindow/item_Gallery");
    game.Pass(1);
  }
  bool IsAsked() { return game.WaitFor("Panel_ForuTagSelectView", 3); }
  void Choose(const std::string& tag)
  {
    for (ForuTagItem* const item : ListOffered()) {
      if (item->GetTag() == tag)
        return item->GetObject().Find("btn")->Get<ScaleButton>()->Click();
    }
    ADD_FAILURE() << tag << " isn't offered";
  }
  std::vector<ForuTagItem*> ListOffered()
  {
    std::vector<ForuTagItem*> items = game.app.Find("Panel_ForuTagSelectView")->GetAllBelow<ForuTagItem>();
    std::erase_if(items, [](ForuTagItem* item) { return !item->GetObject().IsActive(); });
    return items;
  }
  std::vector<std::string> ListTicked()
  {
    std::vector<std::string> tags;
    for (ForuTagItem* const item : ListOffered()) {
      if (item->GetObject().Find("selectObj")->IsActive())
        tags.push_back(item->GetTag());
    }
    return tags;
  }
  // Returns the subjects sent with each request for the list "For you" since the last call.
  std::vector<std::string> TakeLabels()
  {
    std::vector<std::string> labels;
    for (const SampleRequest& request : game.server->TakeLog()) {
      const auto get = [&](const char* name) {
        const auto found =
            std::ranges::find(request.params, name, [](const auto& param) { return param.first; });
        return found == request.params.end() ? "" : found->second;
      };
      if (request.path.ends_with("/gallery") && get("pic_type_id") == std::to_string(forYou))
        labels.push_back(get("initial_content_prefer"));
    }
    return labels;
  }

  // without the check-in, which would come first
  WholeGame game{{}, 0, {}, [](SampleContent& content) { content.switches["checkin_test"] = "-1"; }};
};

}  // namespace

TEST_F(ForYouList, AsksForSubjectsOnceAndStartsWithThem)
{
  ShowGalleryAgain();
  ASSERT_TRUE(IsAsked());
  EXPECT_TRUE(game.app.Tap("Panel_ForuTagSelectView/nextBtn"));
  EXPECT_FALSE(game.IsVisible("Panel_ForuTagSelectView/okBtn")) << "nothing is chosen";
  Choose("Nature");
  Choose("Imagination");
  Choose("Imagination");
  EXPECT_EQ(ListTicked(), std::vector<std::string>{"Nature"});
  EXPECT_TRUE(game.app.Tap("Panel_ForuTagSelectView/nextBtn"));
  game.Pass(0.5f);
  EXPECT_EQ(ListTicked(), std::vector<std::string>{}) << "left over from the first step";
  Choose("Bird");
  Choose("Flower");
  game.server->AddFault({.path = "/gallery", .times = 3, .refuses = true});
  EXPECT_TRUE(game.app.Tap("Panel_ForuTagSelectView/okBtn"));
  ASSERT_TRUE(game.WaitFor("ButtonGuide", 5));
  game.app.Tap("tab1000");
  game.Pass(1);
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), forYou);
  EXPECT_TRUE(game.app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(forYou); }, 200));
  game.Pass(1);
  const std::vector<std::string> labels = TakeLabels();
  EXPECT_GE(labels.size(), 2u);
  EXPECT_EQ(std::ranges::count(labels, "Bird,Flower"), std::ssize(labels));
  const auto& names = *NetDataHelper::GetNetPictureList(forYou);
  for (std::size_t i = 0; i < 6; ++i) {
    const std::string picClass = DataHelper::GetGenericPicData(names.at(i))->GetClassName();
    EXPECT_TRUE(picClass == "Bird" || picClass == "Flower") << names[i] << " " << picClass;
  }
  game.app.Drag({540, 900}, {540, 300}, 0.3f);  // pulling the list down requests other pictures
  game.Pass(3);
  EXPECT_EQ(TakeLabels(), std::vector<std::string>{""});
  ShowGalleryAgain();
  EXPECT_FALSE(IsAsked()) << "twice";
}

TEST_F(ForYouList, AsksForSubjectsOnceAfterTheFirstDay)
{
  GlobalData::activeDayCount = 1;
  ShowGalleryAgain();
  EXPECT_FALSE(IsAsked());
  GlobalData::activeDayCount = 2;
  ShowGalleryAgain();
  ASSERT_TRUE(IsAsked());
  game.GoBack();
  game.Pass(1);
  ShowGalleryAgain();
  EXPECT_FALSE(IsAsked());
  EXPECT_EQ(TakeLabels(), std::vector<std::string>());
}

TEST_F(ForYouList, AsksForSubjectsWhenThePlayerSwipesToIt)
{
  const std::vector<PictureClass> tabs = NewGalleryWindow::ListTabs();
  const auto tab = std::ranges::find(tabs, forYou, &PictureClass::id);
  ScreenOpeners::ChangeGalleryClass((tab - 1)->id, false);
  ASSERT_FALSE(IsAsked());
  game.app.Drag({900, 700}, {200, 700});
  EXPECT_TRUE(IsAsked());
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), forYou);
}

// The guide appears only at the top of the list.
TEST_F(ForYouList, ShowsAScrollGuideOnceIfThePlayerWaits)
{
  constexpr char guide[] = "Guide_GalleryDragUp";
  GamePrefs::SetBool(GamePrefsKey::ForUTagSelectPopViewShown, true);
  ScreenOpeners::ChangeGalleryClass(forYou, true);
  game.Pass(8);
  game.app.Drag({540, 900}, {540, 1100}, 0.3f);  // a player who scrolls needs no guide
  game.Pass(8);
  EXPECT_FALSE(game.IsShown(guide));
  NewGalleryWindow::m_instance->SetToTop();
  game.Pass(13);
  EXPECT_TRUE(game.IsShown(guide));
  game.app.Tap({540, 1300});
  game.Pass(15);
  EXPECT_FALSE(game.IsShown(guide)) << "twice";
}

// The list "For you" is chosen once a day. It is replaced earlier if all of its pictures are finished. At
// its end, the player can load other pictures.
TEST(ForYouRequests, AreRepeatedTheSameDayOnlyIfAllPicturesAreFinished)
{
  const LastingFolder folder;
  // Starts the game and waits until the list ends with the given row. Returns how often the list was
  // requested from the server.
  const auto start = [&](const std::string& end, const std::function<void(WholeGame&)>& play) {
    WholeGame game({.dataFolder = folder.path});
    game.server->TakeLog();
    ScreenOpeners::ChangeGalleryClass(forYou, true);
    const auto hasEnd = [&] {
      const ScrollView& list = *NewGalleryWindow::m_instance->GetMainList()->Get<ScrollView>();
      const ScrollViewItemData* const last = list.GetDataByIndex(list.GetDataCount() - 1);
      return last && last->GetTemplateName() == end;
    };
    EXPECT_TRUE(game.app.StepUntil(hasEnd, 20)) << end;
    play(game);
    game.app.RequestQuit();
    EXPECT_TRUE(game.app.StepUntil([] { return Application::IsQuitting(); }));
    return std::ranges::count(game.server->TakeLog(), std::to_string(forYou),
                              [](const SampleRequest& request) { return request.Get("pic_type_id"); });
  };
  const auto paintAll = [](WholeGame& game) {
    std::vector<std::string> names;
    const SampleContent all = SampleContent::Load(&SampleContent::ReadShipped).value();
    std::ranges::transform(all.pictures, std::back_inserter(names), &SamplePicture::name);
    bool isKnown = false;
    NetConfigDataLoadHelper::LoadMultiPicture(&game, names, MultiPicFromType::SyncPic,
                                              [&](auto...) { isKnown = true; });
    EXPECT_TRUE(game.app.StepUntil([&] { return isKnown; }));
    for (const std::string& name : names)
      PlayerDataProxy::Get()->SaveFinishedPicBySync(name, "");
  };
  const auto rest = [](WholeGame&) {};
  EXPECT_EQ(start("ForuEndTipItem", rest), 1);
  EXPECT_EQ(start("ForuEndTipItem", paintAll), 0);
  for (int i = 0; i < 2; ++i)
    EXPECT_EQ(start("TextTipPanel", rest), 1);
}
