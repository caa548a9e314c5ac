#include "achievements/Achievements.h"
#include "bench/Bench.h"
#include "data/FinishedPictures.h"
#include "data/PlayerSaveData.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "framework/events/Data.h"
#include "net/NetDataManager.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using namespace bench;

namespace {

constexpr int count = 10'000;

// The game of a player who has finished 10,000 pictures.
struct Veteran {
  Veteran() : app({.dataFolder = folder.path})
  {
    PlayerSaveRecord record;
    std::vector<std::string> names;
    for (int i = 0; i < count; ++i) {
      names.push_back("picture_with_a_name_" + std::to_string(i));
      record.myPictures.push_back({.picNameID = names.back(),
                                   .picClassName = "Animal",
                                   .paintProgress = 1,
                                   .isFinished = true,
                                   .timestamp = std::to_string(1'700'000'000 - i)});
    }
    record.haveFinishedPics = names;
    Files::Save("PlayerSave/user.player", ToJson(record), Files::Previous::Keep);
    Files::WaitForAll();
    HttpClient::SetOffline(true);
    RegisterModules();
    StartUp::Run();
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
    NetDataManager::Instance()->LoadData();
    app.StepUntil([] { return NetDataManager::Instance()->IsDone(); });
    MakeKnown(names);
  }

  const LastingFolder folder;
  Application app;
};

// Measures the counting of finished pictures for achievements and the pet's clothes, which happens once after
// the data is loaded.
void CountTenThousandWorks(benchmark::State& state)
{
  for (auto _ : state) {
    const Veteran veteran;
    double start = ThreadMilliseconds();
    benchmark::DoNotOptimize(FinishedPictures::GetDailyCount());
    SetFigure(state, "ms, first count", ThreadMilliseconds() - start, 4);
    start = ThreadMilliseconds();
    GameResponse::Data::onFeatureConfigChanged.Raise({});
    SetFigure(state, "ms, achievements follow", ThreadMilliseconds() - start, 4);
    if (DataHelper::GetAchievementInfo(AchievementRewardType::FinishPicture)->totalFinishCount != count)
      state.SkipWithError("they aren't counted");
  }
}
BENCH(CountTenThousandWorks, 10s)->Iterations(1);

// Measures how long achievements and clothes take to count one more finished picture.
void CountOneMoreWork(benchmark::State& state)
{
  const Veteran veteran;
  GameResponse::Data::onFeatureConfigChanged.Raise({});
  int total = count;
  for (auto _ : state) {
    GameResponse::Data::onRecordFinishPic.Raise({.picNameID = "cat", .totalFinishCount = ++total});
    GameResponse::Data::onRequestCheckUnlockState.Raise();
  }
}
BENCH(CountOneMoreWork, 500us);

}  // namespace
