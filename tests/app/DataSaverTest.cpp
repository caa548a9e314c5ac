#include <gtest/gtest.h>

#include "app/DataSaver.h"
#include "engine/app/Application.h"
#include "framework/GameSystem.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "framework/events/Opening.h"
#include "loading/DataManager.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"

using namespace vessa;

namespace {

std::vector<std::string> written;

template <LocalData place>
struct Set : IDataSet {
  void WriteToFile() override
  {
    written.push_back(place == LocalData::FacebookEvent ? "event" : "pet");
    if (place == LocalData::FacebookEvent && throws)
      throw std::runtime_error("no");
  }

  static inline bool throws = false;
};

struct DataSaverTest : testing::Test {
  DataSaverTest()
  {
    written.clear();
    Set<LocalData::FacebookEvent>::throws = false;
    DataSets<LocalData>::Fill<Set<LocalData::FacebookEvent>>(LocalData::FacebookEvent);
    DataSets<LocalData>::Fill<Set<LocalData::Pet>>(LocalData::Pet);
    DataManager::Instance();
    DataSaver::Instance();
  }
  void Load()
  {
    DataManager::Instance()->LoadData();
    ASSERT_TRUE(app.StepUntil([] { return DataManager::Instance()->IsDone(); }));
  }

  Application app;
};

const std::vector<std::string> all = {"event", "pet"};

// Quits the game in the middle of a save.
struct Impatient : Tracked {
  void OnSave() { GameSystem::Instance()->QuitGame(); }
};

}  // namespace

TEST_F(DataSaverTest, SavesNothingBeforeLoading)
{
  app.SetPaused(true);
  app.SetPaused(false);
  UIBridge::onClickEnterGame.Raise({});
  app.RequestQuit();
  EXPECT_TRUE(app.StepUntil(&Application::IsQuitting));
  EXPECT_TRUE(written.empty());
}

TEST_F(DataSaverTest, SavesWhenTheGameIsPausedOrClosed)
{
  Load();
  app.SetPaused(true);
  app.SetPaused(false);
  EXPECT_EQ(std::exchange(written, {}), all);
  UIBridge::onClickEnterGame.Raise({});
  EXPECT_EQ(std::exchange(written, {}), all);
  app.RequestQuit();
  app.RequestQuit();
  EXPECT_TRUE(app.StepUntil(&Application::IsQuitting));
  EXPECT_EQ(written, all);
}

// Changing the icon ends the program on a phone. So ForceExit() must be called only if the icon stays the
// same.
TEST(Quitting, ForcesTheExitUnlessTheIconChanges)
{
  for (const auto applyIconChange : {+[] { return false; }, +[] { return true; }}) {
    Application app;
    ScreenOpeners::ApplyIconChange.Fill(applyIconChange);
    DataSaver::Instance();
    SDKManager::Instance();
    LocalPhone::Current()->RecordCalls();
    app.RequestQuit();
    EXPECT_TRUE(app.StepUntil(&Application::IsQuitting));
    const auto calls = LocalPhone::Current()->TakeCalls();
    EXPECT_EQ(std::ranges::count(calls, "ForceExit", &LocalPhone::NativeCall::method), !applyIconChange());
  }
}

TEST_F(DataSaverTest, SavesTheRestIfOnePartFails)
{
  Load();
  Set<LocalData::FacebookEvent>::throws = true;
  DataSaver::Instance()->SaveData();
  EXPECT_EQ(std::exchange(written, {}), all);
  EXPECT_TRUE(DataSaver::Instance()->CanSaveData());
}

TEST_F(DataSaverTest, FinishesSavingBeforeQuitting)
{
  Load();
  Impatient impatient;
  GameResponse::Data::onSaveGameDataCheckPoint.Subscribe(&impatient, &Impatient::OnSave);
  DataSaver::Instance()->SaveData();
  EXPECT_FALSE(Application::IsQuitting());
  EXPECT_TRUE(app.StepUntil(&Application::IsQuitting));
}
