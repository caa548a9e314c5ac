/*
 * Kills a simulated game again and again while it paints and uploads, and checks that no confirmed
 * picture is lost on either of two devices that share an account. PlayOn() runs in the killed
 * child, keeps its own list of works in GamePrefs and confirms how long that list is. The test
 * keeps the highest confirmed count of each device. Afterwards Synchronize() starts each device
 * twice in the surviving process, and the first confirmed names of each list must be among the
 * finished works of both devices.
 */
#include <algorithm>
#include <set>

#include "account/CloudFields.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Paint.h"
#include "framework/tools/ParseHelper.h"
#include "tests/account/Device.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

constexpr char recordKey[] = "test.record", worksKey[] = "test.works";

int GetNumber(const char* key)
{
  return ParseHelper::TryParseInt(GamePrefs::GetString(key), 0);
}

void SetNumber(const char* key, int value)
{
  GamePrefs::SetString(key, std::to_string(value));
}

// Adds a number to the account that only grows, so that a lost update is noticed.
void AddTestRecord()
{
  // merge keeps the larger of the local and the stored count, so an old document can't lower the
  // counter. get builds the same {"count":N} object whose text the test compares at the end.
  CloudFields::Add({.name = "testRecord",
                    .merge =
                        [](const JsonValue& stored) {
                          SetNumber(recordKey,
                                    std::max(GetNumber(recordKey), int(stored["count"].GetInteger())));
                        },
                    .get =
                        [] {
                          return JsonValue(JsonValue::Object{{"count", GetNumber(recordKey)}});
                        }});
}

std::vector<std::string> GetPictures()
{
  // This is a copy, so removing the jigsaw pictures leaves the shared list alone. The sorting
  // gives each index the same picture in every process, which PlayOn() needs to continue where a
  // killed run stopped.
  std::vector<std::string> names = *DataHelper::GetBuiltinPicList();
  std::erase_if(names, &DataHelper::IsJigsawPic);
  std::ranges::sort(names);
  return names;
}

void StartGame(Application& app)
{
  RegisterModules();
  AddTestRecord();
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  ASSERT_TRUE(app.StepUntil([] { return GlobalData::OfThisRun().dataInitFinished; }));
}

int CountWorks()
{
  // PlayOn() writes a '|' behind every name, so the separators count the works, and an empty list
  // gives 0.
  return int(std::ranges::count(GamePrefs::GetString(worksKey), '|'));
}

// Makes the phone refuse requests, not answer them, or answer late and twice.
void SpoilAnswers()
{
  LocalPhone& phone = *LocalPhone::Current();
  // Negative draws are raised to 0, so PhoneAnswer(0) gets several of the draws and each other
  // answer only one. The delay is drawn anew for every method.
  for (const char* const method : {"getFirebaseDocData", "getFirebaseSubCollectionData", "getLoginUserInfo",
                                   "batchUpdateOrAddDocData", "batchSetSubCollectionData"})
    phone.SetAnswer(method, PhoneAnswer(std::max(0, Random::Range(-4, 4))), float(Random::Range(0, 3)));
  phone.Send("OnUpdateOrAddData", "true");
}

// Finishes every second picture, so that the two devices never paint the same one. Deletes every fifth of
// these works again.
void PlayOn(Application& app, const std::function<void(int)>& confirm, int device)
{
  StartGame(app);
  // The seed depends on the progress, so a run that continues with more works takes another
  // course. With 7 works, device 1 uses the seed 1007.
  Random::Seed(CountWorks() + 1000 * device);
  const std::vector<std::string> pictures = GetPictures();
  if (!DataHelper::IsPlayerLogined())
    DataHelper::PlayerLogin(LoginType::Google);
  // The loop has no exit: only the kill ends it. When the pictures run out, it goes on with the
  // test record and the logins.
  for (;;) {
    SpoilAnswers();
    StepFor(app, float(Random::Range(0, 5)));
    // Reading the count from the saved list in each pass makes a restarted run continue at the
    // right picture. Device 0 takes the places 0, 2, 4 and so on, device 1 the places 1, 3, 5.
    const int next = CountWorks();
    if (const std::size_t place = next * 2 + device; place < pictures.size()) {
      GameResponse::Paint::onSavePaintedData.Raise({.picNameID = pictures[place], .isFinishPaint = true});
      // The order matters here. The files must be written before the name is listed, and the name
      // listed before it is confirmed, or a kill in between would leave a confirmed work that
      // doesn't exist. A kill before the name is listed only means that the same picture is
      // finished again.
      Files::WaitForAll();
      GamePrefs::SetString(worksKey, GamePrefs::GetString(worksKey) + pictures[place] + "|");
      confirm(next + 1);
      // next is the count before this picture, so 4 stands for the fifth one. The test skips the
      // same places with i % 5 == 4.
      if (next % 5 == 4)
        DataHelper::DeletePicSaveData(pictures[place], true);
    }
    SetNumber(recordKey, GetNumber(recordKey) + 1);
    CloudFields::Upload("testRecord");
    if (Random::Range(0, 4) == 0) {
      DataHelper::PlayerLogout();
      DataHelper::PlayerLogin(LoginType::Google);
    }
  }
}

std::set<std::string> Synchronize(Application& app)
{
  StartGame(app);
  StepFor(app, 5);
  // The login of an earlier run gets 5 seconds to come back by itself. A new one is only made if
  // it doesn't.
  if (!DataHelper::IsPlayerLogined())
    DataHelper::PlayerLogin(LoginType::Google);
  StepFor(app, 10);
  std::set<std::string> works;
  for (const MyPictureInfo* const picture : DataHelper::GetAllFinishPic())
    works.insert(picture->picNameID);
  return works;
}

}  // namespace

TEST(KilledDevices, StillSyncAllFinishedPictures)
{
  const SharedAccounts accounts;
  const LastingFolder folders[] = {LastingFolder(), LastingFolder()};
  int confirmed[2] = {};
  const int rounds = std::getenv("FULL_TESTS") ? 100 : 6;
  for (int round = 0; round < rounds; ++round) {
    for (int device : {0, 1}) {
      // The factor makes all seeds differ: round 0 uses 1 and 2 times 1000003, round 1 uses 3 and
      // 4 times. leastConfirmed becomes 1 only in the last round, and only for a device that has
      // confirmed nothing in all rounds before.
      KillRuns runs({.times = 1,
                     .seed = (2 * round + device + 1) * 1000003,
                     .longestSeconds = 1.5f,
                     // on a busy machine, a short run may not confirm anything
                     .leastConfirmed = round + 1 == rounds && !confirmed[device],
                     .run = {.dataFolder = folders[device].path}});
      runs.Play([device](Application& app, KillRuns::Child& child) {
        PlayOn(
            app, [&](int count) { child.Confirm(count); }, device);
      });
      runs.Check(
          [&, device](Application&, int count) { confirmed[device] = std::max(confirmed[device], count); });
    }
  }

  std::string begun[2];  // names of the pictures that each device has painted, in order
  std::set<std::string> works[2];
  int newest = 0;
  // One start each isn't enough, because device 0 can't see what device 1 uploads after it. The
  // second start overwrites works and begun with the final state.
  for (int start : {1, 2}) {
    for (int device : {0, 1}) {
      Application app({.dataFolder = folders[device].path});
      works[device] = Synchronize(app);
      begun[device] = GamePrefs::GetString(worksKey);
      newest = std::max(newest, GetNumber(recordKey));
      if (start == 1)
        continue;
      // By now everything should be in the account, so a minute of play without changes must not
      // send a single write.
      LocalPhone::Current()->RecordCalls();
      StepFor(app, 60);
      for (const LocalPhone::NativeCall& call : LocalPhone::Current()->TakeCalls())
        EXPECT_FALSE(call.method.starts_with("batch") || call.method.starts_with("updateOrAdd"))
            << call.method;
    }
  }
  // Without any confirmed work, the loops below would check nothing and still pass.
  EXPECT_GT(confirmed[0] + confirmed[1], 0);
  for (int device : {0, 1}) {
    const auto pictures = ParseHelper::Split(begun[device], '|');
    // The list may be longer than the confirmed count, if the kill came between listing and
    // confirming. Only the confirmed names are promised.
    for (int i = 0; i < confirmed[device]; ++i) {
      const std::string picture(pictures.at(i));
      // PlayOn() deletes every fifth work, maybe even before it is uploaded.
      const bool isDeleted = i % 5 == 4;
      EXPECT_TRUE(isDeleted || works[0].contains(picture)) << picture << " of " << device;
      EXPECT_TRUE(isDeleted || works[1].contains(picture)) << picture << " of " << device;
    }
  }
  // Each device has merged the account's count into its own, so the larger of the two must be
  // exactly what the account holds.
  EXPECT_EQ(accounts.Get()["testRecord"].GetText(), R"({"count":)" + std::to_string(newest) + "}");
}
