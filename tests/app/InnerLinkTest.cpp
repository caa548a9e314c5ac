/*
 * Checks how links from banners, notifications and ads reach their targets. Send delivers a link
 * by the route of its source, and the fixture replaces some targets with recorders, so a test can
 * compare what was opened, and in which order, with what it sent. Links have to wait while the
 * player is busy in another window and are then opened in the order of arrival. Other tests let
 * links open real tabs, pictures and the small window for unknown pictures, and the last one
 * checks the parser without a game.
 */
#include <gtest/gtest.h>

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/InnerLinkHelper.h"
#include "app/PopUITaskMananger.h"
#include "app/SmartPictureComp.h"
#include "app/settings/Panel_GameSetting.h"
#include "engine/base/Format.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "sdk/SDKManager.h"
#include "tests/app/WholeGame.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/UIManager.h"

namespace vessa {
namespace {

using Type = BannerInnerGotoType;

// Delivers a link to the game in the way in which it arrives from a banner, a push notification or an ad.
void Send(const std::string& link, InnerLinkSourceType source)
{
  // A banner calls the helper directly. The other two routes raise the events of the SDK manager,
  // so its subscribers are tested too. Any source other than banner and notification takes the
  // last branch.
  if (source == InnerLinkSourceType::banner)
    InnerLinkHelper::Open(link, source);
  else if (source == InnerLinkSourceType::notification)
    SDKManager::Instance()->onTurnFromFirebaseNotication.Raise({.jumpUrl = link});
  else
    SDKManager::Instance()->onRecieveMsgFromAds.Raise({link});
}
constexpr InnerLinkSourceType sources[] = {InnerLinkSourceType::banner, InnerLinkSourceType::notification,
                                           InnerLinkSourceType::deeplink};

// For six kinds of links, only records the call instead of opening the link's window.
struct InnerLinks : testing::Test {
  // The handlers are replaced after the game member has been constructed, since members are
  // initialised before this body runs.
  InnerLinks()
  {
    for (const Type type : {Type::page_feature, Type::page_story, Type::page_Set, Type::page_flip,
                            Type::page_egg2024, Type::login_Facebook})
      InnerLinkHelper::Fill(type, {.open = [this, type](const std::string& parameter, InnerLinkSourceType) {
                              // A link that is opened too early, on top of another window, fails
                              // here even if the recorded order is right.
                              EXPECT_EQ(UIManager::Instance()->GetCurrentTopWindow(),
                                        GameMainWindow::instance.Get());
                              // The entry consists of the type's number and the parameter. A
                              // feature link with parameter 12 adds "2 12,", and a link without a
                              // parameter leaves the place after the space empty.
                              opened += Format("{0} {1},", int(type), parameter);
                              return nullptr;
                            }});
  }
  // Reading also clears the record, so each check sees just the links opened since the previous
  // one.
  std::string Take() { return std::exchange(opened, ""); }

  // Declared before the game and therefore destroyed after it, so a handler that runs while the
  // game shuts down still finds the string.
  std::string opened;
  WholeGame game;
};

TEST_F(InnerLinks, WaitUntilTheMainWindowIsFree)
{
  // Each link is paired with the entry that its handler must record.
  const std::pair<const char*, const char*> links[] = {
      {"page:feature:12", "2 12,"}, {"page:feature:12:story", "3 12,"}, {"page:sets:7", "11 7,"},
      {"page:flip:3", "9 3,"},      {"page:egg2024", "10 ,"},           {"login:Facebook", "7 ,"}};
  // Sends each of the six links from all three sources, 18 in total. The expected text begins with
  // "2 12,2 12,2 12,3 12,", so equal links must neither be merged nor change their order.
  const auto sendAll = [&] {
    std::string expected;
    for (const auto& [link, target] : links) {
      for (const InnerLinkSourceType source : sources) {
        Send(link, source);
        expected += target;
      }
    }
    return expected;
  };
  std::string expected = sendAll();
  game.Pass(1);
  EXPECT_EQ(Take(), expected);

  ASSERT_TRUE(game.app.Tap("GameMainWindow/item_Mine"));
  expected = sendAll();
  game.Pass(1);
  EXPECT_EQ(Take(), expected) << "on another tab";

  Panel_GameSetting::ShowView();  // opened by the player, so links have to wait
  game.Pass(1);
  expected = sendAll();
  game.Pass(1);
  EXPECT_EQ(Take(), "");
  game.GoBack();
  game.Pass(2);
  EXPECT_EQ(Take(), expected) << "after the settings";

  // The condition returns true at once, so the pop-up can appear as soon as its queue allows it.
  // Links must then wait for it just as they do for a window opened by the player.
  PopUITaskMananger::Instance()->AddWindow(
      PopWindowScene::Main, "Panel_VersionUpdate", [] { return true; },
      [] { return UIManager::Instance()->ShowWindow("Panel_VersionUpdate"); }, PopUpKind::Earned);
  game.Pass(1);
  expected = sendAll();
  game.Pass(1);
  EXPECT_EQ(Take(), "");
  UIManager::Instance()->HideWindow("Panel_VersionUpdate");
  game.Pass(2);
  EXPECT_EQ(Take(), expected) << "after a pop-up";

  WholeGame::Touch(game.open[0]);
  // The links are sent straight after the touch, before the test has seen the painting screen.
  // They must not slip in while the picture is being opened.
  expected = sendAll();
  ASSERT_TRUE(game.IsPainting(game.open[0]));
  game.Pass(1);
  EXPECT_EQ(Take(), "");
  game.GoBack();
  game.Pass(4);
  EXPECT_EQ(Take(), expected) << "after painting";
}

TEST_F(InnerLinks, ReplaceAGuide)
{
  ButtonGuide::Show(UIManager::Instance(), "", {{ButtonGuide::Point, "item_Mine"}});
  ASSERT_TRUE(game.WaitFor("ButtonGuide"));
  game.Pass(1);
  // A guide doesn't hold the link back as the settings do. It is closed in favour of the link.
  Send("page:feature:12", InnerLinkSourceType::notification);
  game.Pass(1);
  EXPECT_EQ(Take(), "2 12,");
  EXPECT_FALSE(game.IsShown("ButtonGuide"));
}

TEST_F(InnerLinks, OpenGalleryTabsAndPictures)
{
  for (const InnerLinkSourceType source : sources) {
    const int classId = source == InnerLinkSourceType::banner ? 90 : 11;
    game.app.Tap("GameMainWindow/item_Mine");
    Send("page:tagid:" + std::to_string(classId), source);  // the link arrives while the tab is still sliding
    game.Pass(1);
    EXPECT_EQ(ScreenOpeners::GetSelectedTab(), GameMainPanelType::Gallery);
    EXPECT_EQ(ScreenOpeners::GetGalleryClass(), classId);
    // The source's number selects a different picture for each round. It has to differ from 5, the
    // index of the picture used for the second link below.
    const std::string& picture = game.open[int(source)];
    Send("page:picture:" + picture, source);
    EXPECT_TRUE(game.IsPainting(picture));
    // This link arrives during painting. It must leave the current picture open and then open its
    // own without another touch, once the player has gone back.
    Send("page:picture:" + game.open[5], source);
    game.Pass(1);
    EXPECT_TRUE(game.IsPainting(picture));
    game.GoBack();
    EXPECT_TRUE(game.app.StepUntil([&] { return game.IsPainting(game.open[5]); }, 5));
    game.GoBack();
    game.Pass(2);
  }
}

// A picture that isn't in any loaded list is first shown in a small window.
TEST_F(InnerLinks, OfferUnknownPicturesInASmallWindow)
{
  constexpr char tip[] = "Panel_LoadPictureTip";
  // Waits for the window and then up to 10 seconds for its button to show the given text. It
  // compares the text key, so the language in use doesn't matter.
  const auto showsState = [&](const char* okText) {
    return game.WaitFor(tip) && game.app.StepUntil(
                                    [&] {
                                      const SceneObject* const label =
                                          game.app.Find("Panel_LoadPictureTip/normalBtnUI/label");
                                      return label && label->IsActiveInTree() &&
                                             label->Get<LocalizationAgent>()->GetTextKey() == okText;
                                    },
                                    10);
  };
  // Only one request is delayed, and the first link uses it up. The next picture's answer can
  // therefore overtake it.
  game.server->AddFault({.path = "getTargetPicList", .times = 1, .delay = 3});
  Send("page:picture:sloth", InnerLinkSourceType::deeplink);
  ASSERT_TRUE(game.WaitFor(tip));
  // As long as the answer is pending, there is nothing to confirm, so the button must be hidden.
  EXPECT_FALSE(game.IsVisible("Panel_LoadPictureTip/normalBtnUI"));
  game.GoBack();
  game.Pass(1);
  // The server answers the request for the badger first, while that for the sloth is still delayed.
  Send("page:picture:badger", InnerLinkSourceType::banner);
  ASSERT_TRUE(game.WaitFor(tip));
  ASSERT_TRUE(showsState("Paint it"));
  // Four seconds are longer than the delay of three, so the late answer for the sloth has come by
  // now. It must not replace the badger in the window.
  game.Pass(4);
  const SmartPictureComp& picture =
      *game.app.Find("Panel_LoadPictureTip/deal/picture")->Get<SmartPictureComp>();
  EXPECT_EQ(picture.GetPicName(), "badger");
  EXPECT_TRUE(game.app.Tap("Panel_LoadPictureTip/btn_ok"));
  EXPECT_TRUE(game.IsPainting("badger"));
  game.GoBack();
  game.Pass(3);

  Send("page:picture:nobody", InnerLinkSourceType::notification);
  EXPECT_TRUE(showsState("To the gallery"));
  EXPECT_TRUE(game.app.Tap("Panel_LoadPictureTip/btn_ok"));
  game.Pass(1);
  EXPECT_FALSE(game.IsShown(tip));

  HttpClient::SetOffline(true);
  Send("page:picture:camera", InnerLinkSourceType::banner);
  EXPECT_TRUE(showsState("Try again"));
  EXPECT_TRUE(game.app.Tap("Panel_LoadPictureTip/btn_ok"));
  game.Pass(1);
  // Without a network, a retry must end in the same state again and leave the window open.
  EXPECT_TRUE(showsState("Try again"));
  HttpClient::SetOffline(false);
  EXPECT_TRUE(showsState("Paint it")) << "by itself";
}

TEST_F(InnerLinks, OpenNothingIfInvalid)
{
  // The texts break different rules: a number too large for 32 bits, a negative one, a word
  // instead of a number, a path in place of a name, missing parts and an unknown first word.
  const char* const broken[] = {"page:tagid:99999999999", "page:tagid:-1",      "page:tagid:12345",
                                "page:picture:../x",      "page:questionnaire", "page::",
                                "page:picture:",          "gallery:90",         "page:tagid:x"};
  // Nine texts and three sources take turns, so text 4, for instance, always comes with source 1.
  for (int i = 0; i < 1000; ++i)
    Send(broken[i % std::size(broken)], sources[i % 3]);
  // A valid link after a thousand invalid ones must take effect within half a second, so the
  // invalid ones may not block or slow down the queue.
  Send("page::tagid::11", InnerLinkSourceType::banner);
  game.Pass(0.5f);
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), 11);
  EXPECT_TRUE(game.IsShown("GameMainWindow"));
}

TEST(InnerLinkHelper, SplitsLinksIntoTargetAndParameter)
{
  using enum BannerInnerGotoType;
  // The cases show the parser's rules. Repeated colons count as one, and upper and lower case
  // differ. A fourth part "story" turns a feature link into a story link, whereas "Story" is
  // ignored. The egg link drops its parameter. A parameter isn't checked here, so "page:tagid:x"
  // is parsed although opening it does nothing.
  const struct {
    const char* link;
    BannerInnerGotoType type;
    const char* parameter = "";
  } cases[] = {
      {"", invaild},
      {"page", invaild},
      {"page:sets", invaild},
      {"Page:sets:3", invaild},
      {"page:sets:7", page_Set, "7"},
      {"page::sets::7", page_Set, "7"},
      {"page:feature:12", page_feature, "12"},
      {"page:feature:12:Story", page_feature, "12"},
      {"page:feature:12:story:more", page_story, "12"},
      {"page:tagid:x", page_tagid, "x"},
      {"page:picture:cat", picture, "cat"},
      {"page:flip:3", page_flip, "3"},
      {"page:egg2024:3", page_egg2024},
      {"page:questionnaire", page_questionnaire},
      {"login:Facebook", login_Facebook},
      {"login:facebook", invaild},
      {"gallery:90", invaild},
  };
  for (const auto& each : cases) {
    const auto action = InnerLinkHelper::ParseActionStringToInnerBannerActionData(each.link);
    EXPECT_EQ(action.bannerGotoType, each.type) << each.link;
    EXPECT_EQ(action.extraParam1, each.parameter) << each.link;
  }
}

}  // namespace
}  // namespace vessa
