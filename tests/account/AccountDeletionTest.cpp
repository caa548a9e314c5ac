#include "account/AccountDeletion.h"
#include "account/AccountInfoManager.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/FileHelper.h"
#include "data/GamePrefs.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Paint.h"
#include "net/NetDataHelper.h"
#include "picture/PlayerDataRecovery.h"
#include "tests/account/Device.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

void StartOnIOS(Application& app, PhoneAnswer toDeletion = PhoneAnswer::Finished)
{
  Settings::Set("platform", "IOS");
  RegisterModules();
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  LocalPhone::Current()->SetAnswer("DeleteStoreData", toDeletion);
  ASSERT_TRUE(app.StepUntil([] { return NetDataHelper::GetNetPictureList(0) != nullptr; }));
  GamePrefs::SetBool(GamePrefsKey::HasShownSamplingSurveyView, true);
}

void PaintSome(int count)
{
  for (int i = 0; i < count; ++i) {
    const std::string& picture = NetDataHelper::GetNetPictureList(0)->at(i);
    FileHelper::SavePicData({.picNameID = picture, .timestamp = "1000", .record = {{{0, 0, 0}}}});
    GameResponse::Paint::onSavePaintedData.Raise({.picNameID = picture, .isFinishPaint = true});
  }
}

bool SignIn(Application& app)
{
  DataHelper::PlayerLogin(LoginType::Apple);
  return app.StepUntil([] { return DataHelper::IsPlayerLogined(); });
}

bool HasAccount()
{
  return std::filesystem::exists(SharedAccounts::path + "/player");
}

void ExpectNothingLeft(Application& app)
{
  EXPECT_FALSE(HasAccount());
  EXPECT_FALSE(DataHelper::IsPlayerLogined());
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
  EXPECT_TRUE(FileHelper::GetAllPicSaveDataPicNameList().empty());
  PlayerDataRecovery recovery({});
  const Routine restored = recovery.Start().Start(&recovery);
  EXPECT_TRUE(app.StepUntil([&] { return recovery.IsFinish(); }, 60));
  EXPECT_EQ(recovery.GetTotalPicCount(), 0);
}

}  // namespace

// Deletes the account through the windows of the settings.
TEST(AccountDeletion, RemovesAccountAndPaintingsUnlessCancelledOrFailed)
{
  const SharedAccounts accounts;
  Application app;
  StartOnIOS(app);
  ASSERT_TRUE(SignIn(app));
  PaintSome(5);
  ASSERT_TRUE(app.StepUntil([&] { return accounts.Get("users.picList").GetSize() > 0; }));
  UIManager& windows = *UIManager::Instance();
  const auto touch = [&](const std::string& window, const char* button) {
    EXPECT_TRUE(app.StepUntil([&] { return windows.IsWindowShown(window); })) << window;
    StepFor(app, 1);
    EXPECT_TRUE(app.Tap(window + "/" + button))
        << window << " below " << windows.GetCurrentTopWindow()->GetObject().name;
  };
  windows.ShowWindow("Panel_AccountLogoutTip");
  touch("Panel_AccountLogoutTip", "deleteBtn");
  touch("Panel_LogoutConfirmTip", "noBtn");
  StepFor(app, 2);
  EXPECT_TRUE(HasAccount());
  LocalPhone::Current()->SetAnswer("DeleteStoreData", PhoneAnswer::Failed);
  touch("Panel_AccountLogoutTip", "deleteBtn");
  touch("Panel_LogoutConfirmTip", "okBtn");
  touch("Panel_MessageBox", "btn1_ok");
  EXPECT_TRUE(HasAccount()) << "nothing has changed";
  EXPECT_GT(DataHelper::GetAllMyPicCount(), 0);
  LocalPhone::Current()->SetAnswer("DeleteStoreData", PhoneAnswer::Finished);
  StepFor(app, 1);
  windows.ShowWindow("Panel_AccountLogoutTip");
  touch("Panel_AccountLogoutTip", "deleteBtn");
  touch("Panel_LogoutConfirmTip", "okBtn");
  touch("Panel_MessageBox", "btn1_ok");
  StepFor(app, 5);
  ExpectNothingLeft(app);
}

TEST(AccountDeletion, IsCompletedAfterAKill)
{
  const SharedAccounts accounts;
  KillRuns runs({.times = 50, .longestSeconds = 1, .leastConfirmed = 2});
  runs.Play([](Application& app, KillRuns::Child& child) {
    child.Confirm(1);
    StartOnIOS(app);
    if (!DataHelper::IsPlayerLogined())
      SignIn(app);
    PaintSome(5);
    StepFor(app, 3);
    Files::WaitForAll();
    AccountDeletion::Begin({}, [](auto) {});
    child.Confirm(2);
    StepFor(app, 1000);
  });
  int deleted = 0;
  runs.Check([&](Application& app, int confirmed) {
    StartOnIOS(app);
    StepFor(app, 5);
    if (confirmed == 2) {
      ++deleted;
      ExpectNothingLeft(app);
    }
  });
  EXPECT_GT(deleted, 0);
}

// The game was killed after half of the account was deleted, and then the disk refuses to delete the
// paintings. The next start must delete the rest.
TEST(AccountDeletion, ContinuesAtTheNextStartAfterADiskError)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  const std::string half = SharedAccounts::path + "/player.deleted";
  {
    Application app({.dataFolder = folder.path});
    StartOnIOS(app);
    ASSERT_TRUE(SignIn(app));
    PaintSome(5);
    StepFor(app, 3);
    Files::WaitForAll();
    std::filesystem::rename(SharedAccounts::path + "/player", half);
    Files::SetFault([](Files::Step step, const std::string& path) {
      return step == Files::Step::Delete && path.ends_with("PicSave") ? EIO : 0;
    });
    std::optional<AccountDeletion::Result> result;
    AccountDeletion::Begin(AccountInfoManager::Instance(), [&](auto answer) { result = answer; });
    ASSERT_TRUE(app.StepUntil([&] { return result.has_value(); }, 30));
    EXPECT_EQ(*result, AccountDeletion::Result::Later);
    EXPECT_FALSE(std::filesystem::exists(half));
  }
  Application app({.dataFolder = folder.path});
  StartOnIOS(app);
  StepFor(app, 5);
  EXPECT_FALSE(AccountDeletion::IsPending());
  ExpectNothingLeft(app);
}

// If the phone doesn't answer the request to delete, it is unknown whether the account still exists, so the
// next start requests the deletion again, even if the player has signed out meanwhile.
TEST(AccountDeletion, IsRepeatedIfThePhoneDidNotAnswer)
{
  for (const bool signsOut : {false, true}) {
    SCOPED_TRACE(signsOut);
    const SharedAccounts accounts;
    const LastingFolder folder;
    {
      Application app({.dataFolder = folder.path});
      StartOnIOS(app, PhoneAnswer::Never);
      ASSERT_TRUE(SignIn(app));
      PaintSome(5);
      std::optional<AccountDeletion::Result> result;
      AccountDeletion::Begin(AccountInfoManager::Instance(), [&](auto answer) { result = answer; });
      ASSERT_TRUE(app.StepUntil([&] { return result.has_value(); }, 30));
      EXPECT_EQ(*result, AccountDeletion::Result::Later);
      EXPECT_TRUE(HasAccount());
      if (signsOut)
        DataHelper::PlayerLogout();
    }
    Application app({.dataFolder = folder.path});
    StartOnIOS(app);
    StepFor(app, 5);
    ExpectNothingLeft(app);
  }
}

// The player deletes the account while its pictures are still being added to this device.
TEST(AccountDeletion, LeavesNoPicturesOfARunningDownload)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  const BeforeStart settings([] { Settings::Set("platform", "IOS"); });
  Device device(folder, 1500);
  CloudAccount account(SharedAccounts::path + "/player");
  ASSERT_TRUE(account.Create());
  ASSERT_TRUE(account.Change("users.picList", 1, [&](JsonValue& pictures) {
    for (const std::string& name : device.open)
      pictures.Set(name, JsonValue::Object{{"time", 1000}});
    return true;
  }));
  ASSERT_TRUE(SignIn(device.app));
  ASSERT_TRUE(device.app.StepUntil([] { return DataHelper::GetAllMyPicCount() > 0; }));
  std::optional<AccountDeletion::Result> result;
  AccountDeletion::Begin(AccountInfoManager::Instance(), [&](auto answer) { result = answer; });
  ASSERT_TRUE(device.app.StepUntil([&] { return result.has_value(); }, 30));
  StepFor(device.app, 1);
  EXPECT_EQ(*result, AccountDeletion::Result::Deleted);
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
}

// If the deletion is refused at the next start, the account stays and syncs again. Otherwise the game would
// wait for the deletion forever.
TEST(AccountDeletion, IsGivenUpIfRefusedAtTheNextStart)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  for (const PhoneAnswer answer : {PhoneAnswer::Never, PhoneAnswer::Failed}) {
    Application app({.dataFolder = folder.path});
    StartOnIOS(app, answer);
    if (answer == PhoneAnswer::Never) {
      ASSERT_TRUE(SignIn(app));
      PaintSome(5);
      StepFor(app, 3);
      AccountDeletion::Begin({}, [](auto) {});
    } else {
      EXPECT_TRUE(app.StepUntil([] { return DataHelper::IsPlayerLogined(); }));
      EXPECT_FALSE(AccountDeletion::IsPending());
      EXPECT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_MessageBox"); }))
          << "he is told";
      EXPECT_EQ(DataHelper::GetAllMyPicCount(), 5);
    }
  }
}

// The phone doesn't answer the request to delete, not even at the next start. Then another player signs in,
// whose account must not be deleted.
TEST(AccountDeletion, NeverAffectsTheNextPlayersAccount)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  for (const char* const player : {"player", "anna"}) {
    Application app({.dataFolder = folder.path});
    Settings::Set("account", player);
    StartOnIOS(app, PhoneAnswer::Never);
    EXPECT_EQ(AccountDeletion::IsPending(), player == std::string("anna"));
    ASSERT_TRUE(SignIn(app));
    EXPECT_FALSE(AccountDeletion::IsPending());
    if (player == std::string("player"))
      AccountDeletion::Begin({}, [](auto) {});
  }
}
