/*
 * Checks the rules of the pet's data without going through its windows: when it arrives, which
 * clothes are locked, offered or owned, what it wears, and how saved states from several devices
 * merge. The tests build an Application, set the day with Days::Start, usually let the pet arrive
 * with MoveIn, and then finish pictures or pass JSON to PetProxy::MergeData. Results are read back
 * through DataHelper and the proxy's save data. Tests of a restart give two Applications the same
 * folder, one after the other, and must wait for the files to be written in between.
 */
#include <gtest/gtest.h>

#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/LastingFolder.h"
#include "framework/events/Data.h"
#include "pets/PetProxy.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using Days = RewardDays;
using State = PetClothUnlockState;
using Sub = PetModuleState_Sub;

namespace {

constexpr int strawHat = 101, beret = 1001, bow = 1002, rainCoat = 1003;

struct Heard : Tracked {
  // Holds copies of the arguments in the order of the events. Calling back() on it needs at least
  // one event since the subscription.
  std::vector<CurrenPetStateChangedArgs> all;

  Heard() { GameResponse::Data::onCurrenPetStateChanged.Subscribe(this, &Heard::OnChanged); }
  void OnChanged(const CurrenPetStateChangedArgs& args) { all.push_back(args); }
};

// The id must belong to an existing piece of clothing, because the result of the lookup is
// dereferenced without a check.
State GetState(int cloth)
{
  return DataHelper::GetPetClothDataById(cloth)->state;
}

Sub GetSub()
{
  return DataHelper::GetCurrentPetSystemState().second;
}

// Finishes a picture that is in none of the lists.
void Paint(const std::string& picture, const std::string& picClass = "")
{
  // The picture is announced through the load event first, so that it has a record with its class
  // by the time it is finished. The class matters to clothes that count pictures of one class.
  FinishLoadPictureConfigArgs records{MultiPicFromType::SyncPic};
  TempData_GalleryPicture& record = records.picList.emplace_back();
  record.picName = picture;
  record.picClass = picClass;
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(records);
  Days::Finish(picture);
}

// Start(0) leaves 86,400 s to wait, and the pet is due at noon of day 1, so 13:00 is an hour past
// its arrival. The step lets the game notice the new time before the click, since a click during
// the countdown changes nothing. A failed ASSERT here leaves this helper but not the test that
// called it.
void MoveIn(Application& app, int day)
{
  GlobalData::OfThisRun().dataInitFinished = true;
  Days::SetTime(Days::GetDate(day).AddHours(13));
  app.Step(0.1f);
  DataHelper::PlayerHandle_ClickPetBtn();
  ASSERT_EQ(GetSub(), Sub::Show);
}

}  // namespace

TEST(Pet, ArrivesAfterADayAndWearsPaintedClothes)
{
  Application app;
  Days::Start(0);
  EXPECT_EQ(GetSub(), Sub::InOpenCd);
  EXPECT_EQ(DataHelper::GetPetRemainTime_Second(), 86'400);
  DataHelper::PlayerHandle_ClickPetBtn();
  EXPECT_EQ(GetSub(), Sub::InOpenCd) << "it isn't here yet";
  EXPECT_EQ(DataHelper::GetWornPetClothes(), std::vector{strawHat});

  MoveIn(app, 1);
  EXPECT_EQ(GetState(beret), State::NeedPainted);
  EXPECT_EQ(GetState(rainCoat), State::Locked);

  // Subscribed after the pet has moved in, so the list holds just the changes that the painting
  // below causes.
  const Heard heard;
  Paint("mochi-at-the-easel");
  EXPECT_EQ(GetState(beret), State::Unlocked);
  EXPECT_EQ(DataHelper::GetWornPetClothes(), std::vector{beret}) << "one hat at a time";
  EXPECT_EQ(heard.all.back().reason, CurrenPetStateChangedReason::FinishedPaint);
  EXPECT_EQ(heard.all.back().changeList, std::vector{beret});
  EXPECT_TRUE(DataHelper::PlayerHandle_WearCloth(strawHat));
  EXPECT_FALSE(DataHelper::PlayerHandle_WearCloth(4711));
  EXPECT_EQ(DataHelper::GetWornPetClothes(), std::vector{strawHat});
  // With the picture painted above, these four make five finished pictures, which is what the bow
  // needs to be offered.
  for (int i = 1; i <= 4; ++i)
    Days::Finish(Days::GetPicture(i));
  EXPECT_EQ(GetState(bow), State::NeedPainted) << "five pictures are finished";
  EXPECT_EQ(heard.all.back().changeList, std::vector{bow});
  // Deleting a picture leaves four of the five. The sync event makes the game look at the pictures
  // again, and the bow must not fall back to Locked.
  DataHelper::DeletePicSaveData(Days::GetPicture(1), true);
  GameResponse::Data::onMyPictureSyncFinish.Raise({});
  EXPECT_EQ(GetState(bow), State::NeedPainted) << "what was ever finished counts";
}

TEST(Pet, ArrivesWithinADayAfterTheClockWasWrong)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    // The first run takes place 1,825 days ahead, so the arrival time it saves lies about five
    // years after the day on which the second run continues.
    Days::Start(5 * 365);
    PetProxy::Get()->WriteToFile();
    Files::WaitForAll();
  }
  Application app({.dataFolder = folder.path});
  // The wrong clock shows a later day than the one on which the pet was to arrive.
  Clock::SetDeviceTime(Clock::DeviceTime() + 7 * 86'400, 0);
  Days::Start(0);
  GlobalData::OfThisRun().dataInitFinished = true;
  app.Step();
  // The saved arrival must be given up for a new wait of one day. Otherwise the player would have
  // to wait for years.
  EXPECT_EQ(GetSub(), Sub::InOpenCd);
  EXPECT_EQ(DataHelper::GetPetRemainTime_Second(), 86'400);
  MoveIn(app, 1);
}

TEST(Pet, ArrivesAtTheEarliestTimeOfAllDevices)
{
  Application app;
  Days::Start(0);
  Days::SetTime(Days::GetDate(1).AddHours(8));
  // Merges a state that has just an arrival time and returns the hours left. It is 08:00 on 2
  // January: the other device's 3 January is later than noon today, so 4 hours remain, while 10:00
  // today is earlier and leaves 2.
  const auto mergeTime = [](const std::string& time) {
    PetProxy::Get()->MergeData(R"({"systemState":1,"systemUnlockTime":")" + time + "\"}");
    return DataHelper::GetPetRemainTime_Second() / 3600;
  };
  EXPECT_EQ(mergeTime("2025-01-03T07:00:00"), 4) << "it was promised for noon";
  EXPECT_EQ(mergeTime("2025-01-02T10:00:00"), 2);
}

TEST(Pet, StaysHiddenAndDressedAfterARestart)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    Days::Start(0);
    MoveIn(app, 1);
    DataHelper::PlayerHandle_ChangePetSystemState(false);
    // The coat joins the straw hat instead of replacing it, since it isn't a hat. The check after
    // the restart expects both, in the order in which they were put on.
    DataHelper::PlayerHandle_WearCloth(rainCoat);
    PetProxy::Get()->WriteToFile();
    Files::WaitForAll();
  }
  Application app({.dataFolder = folder.path});
  Days::Start(1);
  EXPECT_EQ(GetSub(), Sub::Hide);
  EXPECT_EQ(DataHelper::GetWornPetClothes(), (std::vector{strawHat, rainCoat}));
}

// Data of earlier versions contains no number of choices. The first sync after the update stores the data in
// the account. Then the player hides the pet without a network, and the next start merges the account's older
// copy.
TEST(Pet, StaysHiddenIfItWasMetInAnEarlierVersion)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    Days::Start(0);
    MoveIn(app, 1);
    PetModuleSaveData earlier = PetProxy::Get()->GetSaveData();
    earlier.choices = 0;
    // Overwrites the file of the proxy with a count of zero, so that the next Application starts
    // from data as an earlier version would have left it.
    Files::Save(PathDefine::GetPetPath("__PetProxyKey"), ToJson(earlier));
    Files::WaitForAll();
  }
  Application app({.dataFolder = folder.path});
  Days::Start(1);
  // The copy must be taken before the pet is hidden. It then holds the visible pet, and merging it
  // afterwards must not undo the newer choice.
  const std::string inAccount = ToJson(PetProxy::Get()->GetSaveData());
  DataHelper::PlayerHandle_ChangePetSystemState(false);
  PetProxy::Get()->MergeData(inAccount);
  EXPECT_EQ(GetSub(), Sub::Hide);
}

// A device with an earlier version of the game stores a visible pet without a number of choices, even if it
// has only been started. Its outfit may be newer, though.
TEST(Pet, StaysHiddenIfAnotherDeviceHasAnEarlierVersion)
{
  Application app;
  Days::Start(0);
  MoveIn(app, 1);
  DataHelper::PlayerHandle_ChangePetSystemState(false);
  // The two parts of this state are judged separately: its visible pet loses against the local
  // choice to hide, but its outfit is taken over.
  PetProxy::Get()->MergeData(
      R"({"systemState":1,"systemState_Sub":3,"petList":[{"id":1,"clothIdList":[1003]}]})");
  EXPECT_EQ(GetSub(), Sub::Hide);
  EXPECT_EQ(DataHelper::GetWornPetClothes(), std::vector{rainCoat});
}

TEST(Pet, MergesItsSavedStateWithAnotherDevice)
{
  // Each row is merged into a pet that is shown, owns the straw hat and wears it. Owned clothes
  // are united, even with unknown ids such as 99. An outfit replaces the local one as a whole, but
  // not if it contains an unknown id: [1003,99] leaves the straw hat on. Without a number of
  // choices, the outfit of a pet not yet met (sub-state 0) is ignored, while with 2 choices it is
  // taken. At an equal number, the hidden state wins.
  const struct {
    const char* name;
    std::string other;
    Sub sub;
    std::vector<int> owned, worn;
  } rows[] = {
      {"broken", R"({"systemState":1,)", Sub::Show, {strawHat}, {strawHat}},
      {"nothing", "", Sub::Show, {strawHat}, {strawHat}},
      {"earlier",
       R"({"systemState":0,"systemState_Sub":0,"clothesIdList":[1002,101]})",
       Sub::Show,
       {strawHat, bow},
       {strawHat}},
      {"a state of later versions",
       R"({"systemState":1,"systemState_Sub":77})",
       Sub::Show,
       {strawHat},
       {strawHat}},
      {"a pet that nobody has met",
       R"({"systemState":1,"systemState_Sub":0,"petList":[{"id":1,"clothIdList":[1003]}]})",
       Sub::Show,
       {strawHat},
       {strawHat}},
      {"clothes won before the pet was met",
       R"({"systemState":1,"systemState_Sub":0,"petList":[{"id":1,"clothIdList":[1003]}],"choices":2})",
       Sub::Show,
       {strawHat},
       {rainCoat}},
      {"another outfit",
       R"({"systemState":1,"systemState_Sub":3,"petList":[{"id":1,"clothIdList":[1003,101]}]})",
       Sub::Show,
       {strawHat},
       {rainCoat, strawHat}},
      {"the same number of choices",
       R"({"systemState":1,"systemState_Sub":2,"petList":[{"id":1,"clothIdList":[1003]}],"choices":1})",
       Sub::Hide,
       {strawHat},
       {rainCoat}},
      {"unknown things",
       R"({"systemState":1,"systemState_Sub":3,"petList":[{"id":1,"clothIdList":[1003,99]},{"id":8}],)"
       R"("clothesIdList":[99]})",
       Sub::Show,
       {strawHat, 99},
       {strawHat}},
  };
  for (const auto& row : rows) {
    SCOPED_TRACE(row.name);
    // A new Application for each row keeps one merge from influencing the next.
    Application app;
    Days::Start(0);
    MoveIn(app, 1);
    PetProxy::Get()->MergeData(row.other);
    GameResponse::Data::onMyPictureSyncFinish.Raise({});
    EXPECT_EQ(GetSub(), row.sub);
    EXPECT_EQ(PetProxy::Get()->GetSaveData().clothesIdList, row.owned);
    EXPECT_EQ(DataHelper::GetWornPetClothes(), row.worn);
    EXPECT_TRUE(DataHelper::PlayerHandle_WearCloth(rainCoat)) << "it can still be dressed";
  }
}

TEST(Pet, MergesAMillionClothesWithoutDuplicates)
{
  Application app;
  Days::Start(0);
  // Even values of i give 0 and odd ones give themselves, so the list has 500,000 different odd
  // numbers and one zero. The straw hat's 101 is among the odd ones, which makes 500,001 in all.
  // Searching the whole list for each entry would take over 100 billion comparisons.
  PetModuleSaveData other;
  for (int i = 0; i < 1'000'000; ++i)
    other.clothesIdList.push_back(i % 2 ? i : 0);
  PetProxy::Get()->MergeData(ToJson(other));
  EXPECT_EQ(PetProxy::Get()->GetSaveData().clothesIdList.size(), 500'001u);
}

// Each day, the player finishes any picture, and a new piece of clothing for the pet must become available.
// Then he finishes the picture that unlocks this piece.
TEST(Pet, OffersNewClothesOnEachDayOfTheFirstWeek)
{
  Application app;
  Days::Start(0);
  int others = 0;
  Days::Finish(Days::GetPicture(++others));
  Days::Finish(Days::GetPicture(++others));
  MoveIn(app, 1);
  for (int day = 1; day <= 6; ++day) {
    SCOPED_TRACE(day);
    Days::SetTime(Days::GetDate(day).AddHours(13));
    Days::Finish(Days::GetPicture(++others));
    // A reference to the live list, so that wish shows the new state after painting. With a copy,
    // the checks below would still see NeedPainted.
    const auto& clothes = DataHelper::GetPetClothes();
    const auto wish = std::ranges::find(clothes, State::NeedPainted, &SinglePetClothData::state);
    ASSERT_NE(wish, clothes.end());
    Paint(wish->row->PictureID);
    EXPECT_EQ(wish->state, State::Unlocked);
    EXPECT_TRUE(wish->haveOwn);
  }
}

// Plays two months. Each item must be offered after the number of pictures that its lock shows. Painting the
// item's own picture must then bring the item.
TEST(Pet, OffersClothesAfterTheShownNumberOfPictures)
{
  Application app;
  Days::Start(0);
  MoveIn(app, 1);
  const auto& clothes = DataHelper::GetPetClothes();
  std::vector<std::string> classes;
  for (const SinglePetClothData& cloth : clothes) {
    if (!cloth.unlockStr.empty())
      classes.push_back(cloth.unlockStr);
  }
  ASSERT_FALSE(classes.empty());
  int won = 0;
  for (int day = 1; day <= 60; ++day) {
    SCOPED_TRACE(day);
    Days::SetTime(Days::GetDate(day).AddHours(13));
    // Goes round the classes that the locks ask for, so that each of them gets pictures. With
    // three classes, for instance, days 1, 2 and 3 would use the entries 1, 2 and 0.
    Paint(Format("work{0}", day), classes[std::size_t(day) % classes.size()]);
    for (const SinglePetClothData& cloth : clothes) {
      // An item that shows 5 must still be locked at 4 pictures and be open at 5. Comparing both
      // sides as truth values finds an item that opens too early as well as one that opens too
      // late. Items with an unlockInt of 0 have no count to reach and may be open just when they
      // are owned.
      const bool isCounted =
          cloth.unlockInt > 0 && DataHelper::GetClothUnlockProcessById(cloth.row->Id) >= cloth.unlockInt;
      EXPECT_EQ(cloth.state != State::Locked, isCounted || cloth.haveOwn) << cloth.row->Id;
    }
    const auto wish = std::ranges::find(clothes, State::NeedPainted, &SinglePetClothData::state);
    if (wish == clothes.end())
      continue;
    // A copy from before the painting. Adding the id to it and comparing the lists shows that
    // exactly one item was added, at the end.
    std::vector<int> owned = PetProxy::Get()->GetSaveData().clothesIdList;
    Paint(wish->row->PictureID);
    owned.push_back(wish->row->Id);
    EXPECT_EQ(PetProxy::Get()->GetSaveData().clothesIdList, owned);
    EXPECT_EQ(DataHelper::GetWornPetClothes().back(), wish->row->Id);
    ++won;
  }
  // Days without an offer are skipped above, so this makes sure that the loop did win clothes.
  EXPECT_GT(won, 10);
}

// The test kills the program at random moments after the last stroke. The next start must have the item that
// the picture brings.
TEST(Pet, KeepsNewClothesAfterACrash)
{
  KillRuns runs({.times = 50, .longestSeconds = 0.4f, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) {
    Days::Start(0);
    MoveIn(app, 1);
    for (int i = 1; i <= 4; ++i)
      Days::Finish(Days::GetPicture(i));
    // The bow has another picture now, but this earlier one still unlocks it for players who had begun it.
    Paint("mochi-bow");
    // The order matters: confirming promises that the files are written. If the confirmation came
    // first, a kill in between could lose the bow although the check expects it.
    Files::WaitForAll();
    child.Confirm(1);
    for (;;)
      app.Step();
  });
  runs.Check([](Application&, int confirmed) {
    Days::Start(1);
    // A run that was killed before it confirmed may or may not have the bow, so nothing is
    // expected of it.
    if (confirmed > 0) {
      EXPECT_EQ(GetState(bow), State::Unlocked);
    }
  });
}

TEST(Pet, IsTheSameInAnyOrderOfSyncing)
{
  // Besides two ordinary states, there is one with a null petList, one that is cut off within a
  // number, and one with null or odd values. The cut-off one must add nothing, not even the 10 at
  // its end.
  const std::vector<std::string> devices{
      R"({"systemState":1,"systemState_Sub":2,"clothesIdList":[1002,101],"petList":[{"id":1,"clothIdList":[1002]}]})",
      R"({"systemState":1,"systemState_Sub":3,"clothesIdList":[1003,77],"petList":[{"id":1,"clothIdList":[77]}]})",
      R"({"systemState":0,"clothesIdList":[1004],"petList":null})", R"({"systemState":1,"clothesIdList":[10)",
      R"({"systemState":9,"systemState_Sub":-4,"clothesIdList":null,"tempValueInt":[3]})"};
  std::vector<int> order{0, 1, 2, 3, 4};
  do {
    Application app;
    Days::Start(0);
    for (const int device : order)
      PetProxy::Get()->MergeData(devices[device]);
    GameResponse::Data::onMyPictureSyncFinish.Raise({});
    std::vector<int> owned = PetProxy::Get()->GetSaveData().clothesIdList;
    // The order of the owned clothes depends on the order of merging, so just the set is compared.
    std::ranges::sort(owned);
    EXPECT_EQ(owned, (std::vector{77, strawHat, bow, rainCoat, 1004}));
    EXPECT_EQ(GetSub(), Sub::Show);
    EXPECT_TRUE(DataHelper::PlayerHandle_WearCloth(rainCoat));
    // Two orders are skipped after each one tried, which leaves 40 of the 120. As 120 is divisible
    // by 3, the return to the first order falls on the call in the loop's condition, which then
    // ends the loop. With a step that doesn't divide 120, a call whose result is dropped could
    // pass that point.
    std::ranges::next_permutation(order);
    std::ranges::next_permutation(order);
  } while (std::ranges::next_permutation(order).found && !testing::Test::HasFailure());
}

// Some clothes are unlocked by finishing a picture. Pictures finished before the pet arrived count, too.
TEST(Pet, GetsClothesOfPicturesFinishedBeforeItArrived)
{
  Application app;
  Days::Start(0);
  for (const SinglePetClothData& cloth : DataHelper::GetPetClothes())
    Paint(DataHelper::GetClothPicture(cloth));
  MoveIn(app, 1);
  int owned = 0;
  for (const SinglePetClothData& cloth : DataHelper::GetPetClothes()) {
    EXPECT_NE(cloth.state, State::NeedPainted) << cloth.row->Id;
    owned += cloth.state == State::Unlocked;
  }
  // The straw hat is owned from the start, so a count of one would not show that any picture
  // brought something.
  EXPECT_GT(owned, 1);
}
