/*
 * Checks how finished pictures and other progress travel between a device and its account. The
 * account lives outside the devices, so a test can change it as another device would, with
 * FinishElsewhere() or Set(), while the game runs. Other tests let LocalPhone refuse or delay its
 * answers to see that uploads are repeated and nothing newer is overwritten. Repaint() and
 * Compare() prepare the cases in which a picture is being painted while the account calls it
 * finished.
 */
#include "account/CloudFields.h"
#include "activities/common/CommonActivityDataProxy.h"
#include "activities/dig/DigKinds.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/GlobalData.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "framework/events/Screens.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetDataHelper.h"
#include "paint/PaintController.h"
#include "tests/account/Device.h"
#include "tests/analytics/Reports.h"

using namespace vessa;

using Names = std::vector<std::string>;

// Returns the names of pictures of all kinds: square ones, wallpapers, complete jigsaws, a picture of the day
// and a prize.
static Names FindWorks(Device& device)
{
  const std::string prize = "mochi-bee";
  bool isKnown = false;
  // The lists arrive later through callbacks, so each request is followed by a wait. isKnown must
  // be reset before the second one, or that wait would end at once.
  NetConfigDataLoadHelper::LoadDailyPictureListByPullDown(&device,
                                                          [&](NetLoadResponseType) { isKnown = true; });
  EXPECT_TRUE(device.app.StepUntil([&] { return isKnown; }));
  isKnown = false;
  NetConfigDataLoadHelper::LoadMultiPicture(
      &device, {prize}, MultiPicFromType::Sign,
      [&](NetLoadResponseType, const FinishLoadPictureConfigArgs*) { isKnown = true; });
  EXPECT_TRUE(device.app.StepUntil([&] { return isKnown; }));
  Names works = {prize};
  const auto& daily = NetDailyDataProxy::Get()->GetAllPictureConfig();
  EXPECT_FALSE(daily.empty());
  if (!daily.empty())
    works.push_back(daily.front()->GetPicNameID());
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    const auto jigsaw = DataHelper::GetJigsawPictureByPicName(name);
    // Skips the prize and the daily picture if the list has them as well, and stops at the 40
    // works that the test needs.
    if (std::ranges::count(works, name) > 0 || works.size() >= 40)
      continue;
    // A jigsaw is added with all its pieces, and only below 36 works, which leaves room for them.
    // Single pictures fill up the rest.
    if (!jigsaw)
      works.push_back(name);
    else if (works.size() < 36)
      std::ranges::transform(jigsaw->GetPicList(), std::back_inserter(works),
                             [](const PicDataPtr& piece) { return piece->GetPicNameID(); });
  }
  return works;
}

// Reports to the account that another device has finished the picture, later than anything happened here.
static void FinishElsewhere(const SharedAccounts& accounts, const std::string& picture)
{
  // The time lies 9000 seconds ahead, so it is newer than a work that is finished or deleted here
  // now.
  const std::int64_t later = std::int64_t(Clock::DeviceTime()) + 9000;
  accounts.Set("users.picList", picture, JsonValue::Object{{"time", later}});
}

TEST(Sync, BringsFinishedPicturesButNoDeletionsToOtherDevices)
{
  const SharedAccounts accounts;
  const LastingFolder phone, tablet;
  Names works, shown;
  {
    Device device(phone, 400);
    works = FindWorks(device);
    ASSERT_EQ(works.size(), 40u);
    // The remainder mixes up the order of the times, and adding i keeps them different. For 2 and
    // 39 the remainder is 4 both times, which gives 1402 and 1439. So the order of the works can't
    // simply be the order in which they were made.
    for (int i = 0; i < 40; ++i)
      device.FinishWork(works[i], 1000 + i * i % 41 * 100 + i);
    // This order is the reference: the tablet must later show the same works in the same order.
    shown = device.GetWorks();
    ASSERT_EQ(shown.size(), 40u);
    ASSERT_TRUE(device.SignIn());
    EXPECT_TRUE(device.app.StepUntil([&] { return accounts.Get("users.picList").GetSize() == 40; }));
    EXPECT_TRUE(device.app.StepUntil([&] { return accounts.Get().Has("groupId"); }));
    EXPECT_TRUE(accounts.Get()["registerTimestamp"].IsText());
    EXPECT_TRUE(accounts.Get()["activityDay"].IsNumber());
  }
  Device device(tablet, 400);
  ASSERT_TRUE(device.SignIn());
  EXPECT_TRUE(device.HasWorks(40));
  EXPECT_EQ(device.GetWorks(), shown);
  // The tablet only learnt of these works from the account, so opening them shows that it can also
  // load the pictures. The first two are the prize and the daily picture.
  for (const std::string& picture : {works[0], works[1], works[10], works[39]}) {
    device.Touch(picture, PicViewType::MyPaint);
    EXPECT_TRUE(device.WaitFor("Panel_PaintDetail")) << picture << " doesn't open";
    device.Pass(1);
    device.GoBack();
    EXPECT_TRUE(device.WaitFor("GameMainWindow"));
    device.Pass(1);
  }

  const std::string next = *std::ranges::find_if(
      device.open, [&](const std::string& name) { return !DataHelper::IsPicHaveFinished(name); });
  FinishElsewhere(accounts, next);
  EXPECT_TRUE(device.HasWorks(41, 5)) << "finished elsewhere while both games run";
  EXPECT_EQ(device.GetWorks().front(), next);
  // The picture is deleted only here. The change of activityDay that follows makes the device
  // merge the account again, in which the picture is still listed.
  DataHelper::DeletePicSaveData(next, true);
  accounts.Set("users", "activityDay", 40);
  EXPECT_TRUE(device.app.StepUntil([] { return GlobalData::activeDayCount == 40; }));
  StepFor(device.app, 3);
  EXPECT_EQ(device.GetWorks(), shown) << "a deletion stays on its device";
  EXPECT_TRUE(accounts.Get("users.picList").Has(next));
  // The time is computed anew, so this report is newer than the deleted work and counts as a new
  // painting.
  FinishElsewhere(accounts, next);
  EXPECT_TRUE(device.HasWorks(41, 5)) << "painted anew elsewhere, it comes back";
}

TEST(Sync, RetriesFailedUploadsOfFinishedPictures)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  ASSERT_TRUE(device.SignIn());
  StepFor(device.app, 1);
  // Only the list of pictures can't be written. The rest of the account still works, so the player
  // stays signed in.
  LocalPhone::Current()->SetAnswer("batchSetSubCollectionData", PhoneAnswer::Failed);
  const std::string& picture = device.open.at(0);
  device.Touch(picture);
  ASSERT_TRUE(device.IsPainting(picture));
  device.Finish();
  StepFor(device.app, 5);
  EXPECT_FALSE(accounts.Get("users.picList").Has(picture));
  LocalPhone::Current()->SetAnswer("batchSetSubCollectionData", PhoneAnswer::Finished);
  // The wait is long enough for the game to try again by itself. Nothing else changes that could
  // cause an upload.
  EXPECT_TRUE(device.app.StepUntil([&] { return accounts.Get("users.picList").Has(picture); }, 60));
}

// A picture is finished a second time, but the game ends before that is uploaded.
TEST(Sync, UploadsARepaintedPictureAtTheNextStart)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  std::string picture;
  // The account is up to date only if it has the same time as the local work. The mere presence of
  // the picture wouldn't show that the second painting is missing.
  const auto isUploaded = [&] {
    const std::string time = accounts.Get("users.picList")[picture]["time"].ToText();
    return time == DataHelper::GetMyPic(picture)->timestamp;
  };
  {
    Device device(folder);
    picture = device.open.at(0);
    // With the time 1, the first painting can't have the same time as the second, which is
    // finished now.
    device.FinishWork(picture, 1);
    ASSERT_TRUE(device.SignIn());
    ASSERT_TRUE(device.app.StepUntil(isUploaded));
    // The uploads fail until this device ends, so only the folder knows the new time. The next
    // start has to notice the difference.
    LocalPhone::Current()->SetAnswer("batchSetSubCollectionData", PhoneAnswer::Failed);
    GameResponse::Paint::onSavePaintedData.Raise({.picNameID = picture, .isFinishPaint = true});
    StepFor(device.app, 3);
    EXPECT_FALSE(isUploaded());
  }
  Device device(folder);
  EXPECT_TRUE(device.app.StepUntil(isUploaded));
}

// Uploads a finished picture to the account and then starts to paint it again, without a stroke so far.
static void Repaint(Device& device, const SharedAccounts& accounts, int time)
{
  // The three steps build on each other: the work must be in the account before it is restarted,
  // so that the account then disagrees with the device. Callers have to check for fatal failures,
  // as the assertions only leave this function.
  const std::string& picture = device.open.at(0);
  device.FinishWork(picture, time);
  ASSERT_TRUE(device.SignIn());
  ASSERT_TRUE(device.app.StepUntil([&] { return accounts.Get("users.picList").Has(picture); }));
  UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::Restart, .picName = picture});
  ASSERT_TRUE(device.IsPainting(picture));
  device.Pass(1);
}

// Changes the account as another device would, which makes this device compare all works.
static void Compare(Device& device, const SharedAccounts& accounts)
{
  accounts.Set("users", "activityDay", 40);
  // When the new day count has arrived, the changed document has been read. The seconds after that
  // are for the comparison of the works.
  EXPECT_TRUE(device.app.StepUntil([] { return GlobalData::activeDayCount == 40; }));
  StepFor(device.app, 3);
}

// Another device reports two pictures as finished while they are open here for the first time. The player
// paints only one of them.
TEST(Sync, DoesNotFinishAPictureThatIsBeingPainted)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  ASSERT_TRUE(device.SignIn());
  StepFor(device.app, 1);
  for (const int i : {0, 1}) {
    const std::string& picture = device.open.at(i);
    device.Touch(picture);
    ASSERT_TRUE(device.IsPainting(picture));
    device.Pass(1);
    FinishElsewhere(accounts, picture);
    StepFor(device.app, 3);
    // The report has arrived by now, but it must not finish the picture under the player's hands.
    EXPECT_FALSE(DataHelper::IsPictureHasFinished(picture));
    if (i == 0) {
      EXPECT_TRUE(device.TakesPaint());
    }
    device.GoBack();
    ASSERT_TRUE(device.WaitFor("GameMainWindow"));
  }
  Compare(device, accounts);
  // The first picture keeps its stroke and stays unfinished. The second was left without one, so
  // nothing is lost when the finished version from the account takes its place.
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 2);
  EXPECT_EQ(device.GetWorks(), Names{device.open.at(1)});
}

TEST(Sync, DoesNotFinishAPictureThatIsBeingRepainted)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  ASSERT_NO_FATAL_FAILURE(Repaint(device, accounts, 1000));
  FinishElsewhere(accounts, device.open.at(0));
  Compare(device, accounts);
  EXPECT_TRUE(device.TakesPaint());
  // the game also does this from time to time while the player paints
  PaintController::Instance()->SaveRecordData();
  // After saving, there is still just this one work, and it counts as begun and not as finished.
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 1);
  EXPECT_EQ(device.GetWorks(), Names());
}

// If the player restarts a finished picture and leaves it without a stroke, the account must not bring it
// back. The finished picture's time is in the future, as if the device's clock had been wrong.
TEST(Sync, DoesNotBringBackARestartedPicture)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  // This time lies in 2033, so the restart looks older than the finished picture. A comparison of
  // times alone would bring the picture back.
  ASSERT_NO_FATAL_FAILURE(Repaint(device, accounts, 2'000'000'000));
  device.GoBack();
  ASSERT_TRUE(device.WaitFor("GameMainWindow"));
  Compare(device, accounts);
  // Without a stroke there is no new work either, so the list stays empty.
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
}

TEST(Sync, ReadsTheAccountOnlyOnceUntilItChanges)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  accounts.Set("users", "activityDay", 2);
  Device device(folder);
  LocalPhone::Current()->RecordCalls();
  // Taking the calls also removes them, so each count covers only the time since the one before.
  const auto countReads = [] {
    return std::ranges::count(LocalPhone::Current()->TakeCalls(), "getFirebaseDocData",
                              &LocalPhone::NativeCall::method);
  };
  ASSERT_TRUE(device.SignIn());
  StepFor(device.app, 5);
  // The device may upload something of its own in these seconds, but that must not make it read
  // the account again.
  EXPECT_EQ(countReads(), 1);
  accounts.Set("users", "activityDay", 3);
  StepFor(device.app, 5);
  EXPECT_EQ(countReads(), 1);
}

TEST(Sync, ReportsTheTimeOfTheLastSuccessfulUpload)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  // Only the document can't be written, while reading still works. So the time can come from what
  // another device has written.
  LocalPhone::Current()->SetAnswer("batchUpdateOrAddDocData", PhoneAnswer::Failed);
  ASSERT_TRUE(device.SignIn());
  StepFor(device.app, 5);
  EXPECT_FALSE(DataHelper::GetPlayerLastSyncDataTime()) << "nothing was ever written";
  // Set() gives the document the time 1, one second after the start of 1970
  accounts.Set("users", "activityDay", 2);
  ASSERT_TRUE(device.app.StepUntil([] { return DataHelper::GetPlayerLastSyncDataTime().has_value(); }, 60));
  EXPECT_EQ(DataHelper::GetPlayerLastSyncDataTime()->Date(), DateTime(1970, 1, 1));
  LocalPhone::Current()->SetAnswer("batchUpdateOrAddDocData", PhoneAnswer::Finished);
  // The repeated upload succeeds now, and its time must replace the one from 1970.
  EXPECT_TRUE(device.app.StepUntil(
      [] { return *DataHelper::GetPlayerLastSyncDataTime() > DateTime(1970, 1, 1, 0, 0, 2); }, 60));
}

TEST(Sync, DownloadsPicturesEvenIfUploadsFail)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  ASSERT_TRUE(device.SignIn());
  StepFor(device.app, 1);
  // This failure stays until the end of the test. The second work must arrive all the same, next
  // to the one that is still waiting for its upload.
  LocalPhone::Current()->SetAnswer("batchSetSubCollectionData", PhoneAnswer::Failed);
  device.Touch(device.open.at(0));
  ASSERT_TRUE(device.IsPainting(device.open.at(0)));
  device.Finish();
  StepFor(device.app, 5);
  FinishElsewhere(accounts, device.open.at(1));
  EXPECT_TRUE(device.HasWorks(2, 60));
}

TEST(Sync, SignsOutIfAnotherDeviceDeletedTheAccount)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  ASSERT_TRUE(device.SignIn());
  // The account must have been synchronized once, so that its absence later means a deletion and
  // not a new account.
  EXPECT_TRUE(device.app.StepUntil([] { return DataHelper::GetPlayerLastSyncDataTime().has_value(); }));
  StepFor(device.app, 3);
  // Removes the stored account directly, without telling the device. The device has to find out
  // itself, and also forget its last synchronization.
  EXPECT_TRUE(CloudAccount(SharedAccounts::path + "/player").Delete());
  EXPECT_TRUE(device.app.StepUntil([] { return !DataHelper::IsPlayerLogined(); }));
  EXPECT_FALSE(DataHelper::GetPlayerLastSyncDataTime());
}

// An upload fails and is repeated after 30 seconds. Meanwhile another device has uploaded newer data.
TEST(Sync, MergesNewerDataBeforeRepeatingAnUpload)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  ASSERT_TRUE(device.SignIn());
  StepFor(device.app, 3);
  LocalPhone::Current()->SetAnswer("batchUpdateOrAddDocData", PhoneAnswer::Failed);
  // The local value 5 waits for its repetition while the account gets 40. Sending the 5 unchanged
  // would undo the other device's progress, so both sides must end with 40.
  GlobalData::activeDayCount = 5;
  CloudFields::Upload("activityDay");
  StepFor(device.app, 3);
  accounts.Set("users", "activityDay", 40);
  LocalPhone::Current()->SetAnswer("batchUpdateOrAddDocData", PhoneAnswer::Finished);
  StepFor(device.app, 60);
  EXPECT_EQ(GlobalData::activeDayCount, 40);
  EXPECT_EQ(accounts.Get()["activityDay"].GetInteger(), 40);
}

// A picture that is finished just before the player leaves the game, and his progress in events, are uploaded
// at once, so that another device has them.
TEST(Sync, UploadsTheLastProgressWhenThePlayerLeaves)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  Device device(folder);
  ASSERT_TRUE(device.SignIn());
  EXPECT_EQ(DebugOptions::Do("Activity dig"), "");
  const auto findGame = [] { return ActivityKinds::Find<dig::DigActivityMemoryData>(); };
  // The event needs some time to load after it is switched on, and there is no game to play until
  // then.
  ASSERT_TRUE(device.app.StepUntil([&] { return findGame() != nullptr; }, 100));
  StepFor(device.app, 3);
  const std::string& picture = device.open.at(0);
  device.Touch(picture);
  ASSERT_TRUE(device.IsPainting(picture));
  // No time passes between the last stroke, the move in the event and the pause. So the upload
  // can't have happened in the normal course of the game, and the pause must cause it within a
  // second.
  device.PaintAll();
  ASSERT_TRUE(findGame()->UseToken({0, 0}));
  device.app.SetPaused(true);
  StepFor(device.app, 1);
  EXPECT_TRUE(accounts.Get("users.picList").Has(picture));
  EXPECT_EQ(accounts.Get()["commonActivityData"].GetText(),
            ToJson(CommonActivityDataProxy::Get()->GetSaveData()));
}

TEST(Sync, RestoresTheLoginIfThePhoneAnswersLate)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  // The first run signs in and leaves the login in the folder. The second never calls
  // PlayerLogin(), so its login can only be a restored one, although the phone needs 25 seconds to
  // answer.
  for (const bool isLate : {false, true}) {
    Application app({.dataFolder = folder.path});
    RegisterModules();
    ASSERT_TRUE(app.Start("Game"));
    GameManager::Instance();
    // This has to be set while the game is still starting, because the late answer is meant for
    // the question after the stored login.
    if (isLate)
      LocalPhone::Current()->SetAnswer("getLoginUserInfo", PhoneAnswer::Finished, 25);
    ASSERT_TRUE(app.StepUntil([] { return GlobalData::OfThisRun().dataInitFinished; }));
    if (!isLate)
      DataHelper::PlayerLogin(LoginType::Google);
    EXPECT_TRUE(app.StepUntil([] { return DataHelper::IsPlayerLogined(); }, 60));
  }
}

TEST(Sync, ReportsMergesToAnalytics)
{
  const SharedAccounts accounts;
  const LastingFolder folder;
  accounts.Set("users.picList", "cat", JsonValue::Object{{"time", 9000}});
  Device device(folder);
  // The reports are collected from before the sign-in, so that the first merge is among them.
  Reports reports;
  ASSERT_TRUE(device.SignIn());
  StepFor(device.app, 3);
  const std::string first = reports.Take();
  // The searched text ends at the comma, so the other values of the report may change freely.
  EXPECT_NE(first.find(R"({"e_step":"merge","e_value":3,)"), std::string::npos) << first;
  // Only one field changes here, so the second merge has another e_value than the first, which
  // brought a picture.
  accounts.Set("users", "seasonData", "{}");
  StepFor(device.app, 3);
  const std::string second = reports.Take();
  EXPECT_NE(second.find(R"({"e_step":"merge","e_value":16,)"), std::string::npos) << second;
}
