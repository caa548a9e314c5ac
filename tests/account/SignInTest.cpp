/*
 * Checks signing in and out, from the windows and links that start it to its effects on rewards,
 * pop-ups, banners, mails and the data of the players. LocalPhone plays the part of the phone:
 * each test sets how and when it answers, does what a player would, and then lets time pass. The
 * fixture is itself the Device, so the tests call its methods directly, and it starts with a new
 * account and folder for each test.
 */
#include "app/GameHelper.h"
#include "app/GameMainWindow.h"
#include "app/InnerLinkHelper.h"
#include "app/PopUITaskMananger.h"
#include "app/account/LoginSDKUIManger.h"
#include "data/GamePrefs.h"
#include "engine/kit/StepFor.h"
#include "tests/account/Device.h"
#include "tests/app/TestFeature.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Bases are constructed in order and before members, so the folder has to be a base in front of
// Device, whose constructor uses it.
struct PlayerFolder {
  LastingFolder folder;
};
struct SignIn : testing::Test, SharedAccounts, PlayerFolder, Device {
  SignIn() : Device(folder) {}

  void Show(const std::string& window)
  {
    UIManager::Instance()->ShowWindow(window);
    Pass(1);
  }
  // Taps a widget by its path. This hides the method of Device that opens a picture. The fixture's
  // name hides Device::SignIn() likewise, so the tests write that one out in full.
  void Touch(const std::string& path) { EXPECT_TRUE(app.Tap(path)) << path; }
};

}  // namespace

TEST_F(SignIn, ContinuesTheGameAfterAnyResultAndRewardsOnce)
{
  // All cases run in the same game, one after the other. The successful one must be last, because
  // it leaves the player signed in.
  const struct {
    PhoneAnswer answer;
    bool staysOpen, isIn;
  } cases[] = {{PhoneAnswer::Cancelled, true, false},
               {PhoneAnswer::Never, true, false},
               {PhoneAnswer::Failed, false, false},
               {PhoneAnswer::Finished, false, true}};
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  for (const auto& [answer, staysOpen, isIn] : cases) {
    SCOPED_TRACE(int(answer));
    Show("Panel_GameSetting");
    Touch("Panel_GameSetting/loginBtn");
    ASSERT_TRUE(WaitFor("Panel_AccountLoginChoice"));
    Pass(0.5f);
    // Both services would give the same answer, so the result doesn't depend on which one runs.
    for (const char* const method : {"loginGoogle", "loginFacebook"})
      LocalPhone::Current()->SetAnswer(method, answer, 0.5f);
    Touch("Panel_AccountLoginChoice/googleBtn");
    app.Tap("Panel_AccountLoginChoice/facebookBtn");  // ignored, because a sign-in is already running
    // The answer takes half a second, except for Never. The rest of the time lets the game give up
    // waiting, and if the mask is still there then, the player has to be able to close it.
    Pass(6.5f);
    if (IsShown("Panel_LoadingMask"))
      Touch("Panel_LoadingMask/btn_close_content");
    Pass(1);
    EXPECT_FALSE(IsShown("Panel_LoadingMask"));
    EXPECT_EQ(IsShown("Panel_AccountLoginChoice"), staysOpen);
    EXPECT_EQ(DataHelper::IsPlayerLogined(), isIn);
    UIManager::Instance()->HideWindow("Panel_AccountLoginChoice", false);
    UIManager::Instance()->HideWindow("Panel_GameSetting", false);
    // Whatever the result, the queue of pop-ups must not stay blocked: either the added action
    // gets its turn or the reward is shown.
    bool goesOn = false;
    PopUITaskMananger::Instance()->AddAction(PopWindowScene::Main,
                                             [&](std::function<void()>) { goesOn = true; });
    EXPECT_TRUE(app.StepUntil([&] { return goesOn || IsShown("RewardWindow"); }));
  }
  // Only the last of the four cases has signed in, so there is just one reward of two hints.
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + 2);
  Pass(3);
  GoBack();
  Pass(1);
  DataHelper::PlayerLogout();
  LoginSDKUIManger::Instance()->LoginSdk(LoginType::Google, this, {});
  EXPECT_TRUE(app.StepUntil([] { return DataHelper::IsPlayerLogined(); }));
  Pass(1);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + 2) << "only the first time";
}

TEST_F(SignIn, AnswersEachCallerOnce)
{
  std::string heard;
  const auto ask = [&](const char* name) {
    LoginSDKUIManger::Instance()->LoginSdk(LoginType::Google, this, [&heard, name](LoginResultType result) {
      heard += name + std::to_string(int(result));
    });
  };
  // The first caller must hear of the failure after some time, although the phone never answers.
  // The second sign-in then succeeds a second later, and its result may go only to b. The text
  // "a2b0" has each name once, so a isn't called again.
  LocalPhone::Current()->SetAnswer("loginGoogle", PhoneAnswer::Never);
  ask("a");
  Pass(7);
  LocalPhone::Current()->SetAnswer("loginGoogle", PhoneAnswer::Finished, 1);
  ask("b");
  EXPECT_EQ(heard, "a2");
  Pass(5);
  EXPECT_EQ(heard, "a2b0");
}

TEST_F(SignIn, CanStartFromAPromptOrALink)
{
  Show("FacebookLoginGateWindow");
  Touch("FacebookLoginGateWindow/loginBtn");
  EXPECT_TRUE(app.StepUntil([] { return DataHelper::IsPlayerLogined(); }));
  Pass(1);
  EXPECT_FALSE(IsShown("FacebookLoginGateWindow"));
  EXPECT_FALSE(InnerLinkHelper::CanOpen("login:Facebook")) << "he is in already";
  const auto getTop = [] { return UIManager::Instance()->GetCurrentTopWindow(); };
  // Closes what the sign-in has opened until the main window is on top. The limit of five keeps
  // the test from running forever.
  for (int i = 0; i < 5 && getTop() != GameMainWindow::instance.Get(); ++i) {
    Pass(1);
    GoBack();  // closes the window with the reward for signing in
    Pass(1);
  }
  DataHelper::PlayerLogout();
  InnerLinkHelper::Open("login:Facebook", InnerLinkSourceType::banner);
  ASSERT_TRUE(app.StepUntil([] { return DataHelper::IsPlayerLogined(); }));
  EXPECT_EQ(DataHelper::GetPlayerLoginData()->platformType, LoginPlatformType::Facebook);
}

TEST_F(SignIn, DelaysPopUpsUntilFinished)
{
  // With the reward marked as received, its window can't come between the sign-in and the pop-up.
  GamePrefs::SetBool(GamePrefsKey::HasGetLoginSDKAward, true);
  LocalPhone::Current()->SetAnswer("loginFacebook", PhoneAnswer::Finished, 4);
  InnerLinkHelper::Open("login:Facebook", InnerLinkSourceType::banner);
  // This is queued while the sign-in is still running, as its answer takes 4 seconds.
  PopUITaskMananger::Instance()->AddWindow(
      PopWindowScene::Main, "Panel_VersionUpdate", [] { return true; },
      [] { return UIManager::Instance()->ShowWindow("Panel_VersionUpdate"); }, PopUpKind::Earned);
  const auto isPopUpShown = [] { return UIManager::Instance()->IsWindowShown("Panel_VersionUpdate"); };
  // Waits for whichever comes first. If it is the pop-up, the next check fails.
  ASSERT_TRUE(app.StepUntil([&] { return DataHelper::IsPlayerLogined() || isPopUpShown(); }));
  EXPECT_FALSE(isPopUpShown());
  EXPECT_TRUE(app.StepUntil(isPopUpShown));
}

TEST_F(SignIn, HidesItsBannerAndAddsTheUserIdToMails)
{
  TestFeature feature("SignIn");
  // The banner depends on the same link that a tap on it would open, and this link can't be opened
  // once the player is signed in. Nothing refreshes the banners by hand after that, so the game
  // has to do it.
  feature.banner.canShow = [] { return InnerLinkHelper::CanOpen("login:Facebook"); };
  TopBanners::Add(feature.banner);
  Entrances::Refresh();
  Pass(0.5f);
  EXPECT_TRUE(app.Find("SignInBanner"));
  ASSERT_TRUE(Device::SignIn());
  Pass(0.1f);
  EXPECT_FALSE(app.Find("SignInBanner"));
  const std::string mail = GameHelper::GetEmailDefualtContent();
  EXPECT_NE(mail.find("\nUserId:" + DataHelper::GetPlayerLoginData()->userId + "\n"), mail.npos);
}

// Two players take turns on the device while answers for the previous player are still on their way. Their
// data must not be mixed.
TEST_F(SignIn, KeepsTheDataOfTwoPlayersApart)
{
  // Reading and writing both take 4 seconds, so an answer can arrive when the other player is
  // already signed in.
  for (const char* const method : {"getFirebaseDocData", "getFirebaseSubCollectionData",
                                   "batchUpdateOrAddDocData", "batchSetSubCollectionData"})
    LocalPhone::Current()->SetAnswer(method, PhoneAnswer::Finished, 4);
  for (const char* const player : {"ann", "bob"}) {
    // The owner shows whose data a document holds, and the two times can't be confused.
    Set("users", "owner", player, player);
    Set("users", "totalPaintTime", player[0] == 'a' ? 7000 : 9000, player);
  }
  for (int i = 0; i < 6; ++i) {
    ASSERT_TRUE(Device::SignIn(i % 2 ? "bob" : "ann"));
    // The stays grow from 0 to 6.5 seconds in steps of 1.3, so the changes of player hit the
    // 4-second answers at different moments. Ann has the even turns and Bob the odd ones, so Bob
    // is last and stays.
    Pass(float(i) * 1.3f);
    EXPECT_LT(DataHelper::GetTotalPaintTime(), 7000) << "reading takes longer than he stays";
    if (i < 5)
      DataHelper::PlayerLogout();
  }
  Pass(60);
  EXPECT_EQ(DataHelper::GetTotalPaintTime(), 9000);
  // Ann's document must be exactly as it was set: not even a new field may have been written to
  // it.
  EXPECT_EQ(ToJson(Get("users", "ann")), R"({"owner":"ann","totalPaintTime":7000})");
  EXPECT_EQ(Get("users", "bob")["owner"].GetText(), "bob");
  EXPECT_TRUE(Get("users", "bob").Has("activityDay")) << "he has stayed";
}
