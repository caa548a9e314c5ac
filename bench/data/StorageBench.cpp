#include <algorithm>

#include "bench/Bench.h"
#include "data/PlayerDataProxy.h"
#include "data/PurifierManager.h"
#include "engine/app/Application.h"
#include "engine/base/Json.h"
#include "engine/files/Files.h"
#include "loading/DataManager.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"

using namespace vessa;
using namespace bench;

namespace vessa {
void RegisterConfig();
void RegisterData();
void RegisterLoading();
}  // namespace vessa

namespace {

constexpr int worksCount = 10'000, worksWithFiles = 3000;

std::string PictureName(int number)
{
  return "picture_" + std::to_string(number);
}

// A player who has finished worksCount pictures.
struct Player {
  Player()
  {
    PlayerSaveRecord record;
    for (int i = 0; i < worksCount; ++i)
      record.myPictures.push_back(
          {.picNameID = PictureName(i), .isFinished = true, .timestamp = std::to_string(1'700'000'000 - i)});
    Files::Save("PlayerSave/user.player", ToJson(record), Files::Previous::Keep);
    RegisterConfig();
    RegisterData();
    RegisterLoading();
    SDKManager::Instance();
    // Sets a device size of 32 GB, with which the game cleans up at each start.
    LocalPhone::Current()->SetValue("GetDeviceTotalBytes", std::int64_t(32) << 30);
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
  }

  // Returns the longest frame in milliseconds until the condition holds.
  template <class Condition>
  double StepUntil(Condition condition)
  {
    double longest = 0;
    while (!condition()) {
      const double start = ThreadMilliseconds();
      app.Step();
      longest = std::max(longest, ThreadMilliseconds() - start);
    }
    return longest;
  }

  Application app;
};

void FreeUpSpace(benchmark::State& state)
{
  Player player;
  double longestFrame = 0, wrongBytes = 0;
  for (auto _ : state) {
    state.PauseTiming();
    for (int i = 0; i < worksWithFiles; ++i) {
      Files::Save("PicRaw/" + PictureName(i * 3) + ".npic", std::string(1000, 'x'));
      Files::Save("PicTex/" + PictureName(i * 3) + ".png", std::string(100, 'x'));
      Files::Save("PicTex/" + PictureName(i * 3) + "_PL.png", std::string(100, 'x'));
    }
    Files::WaitForAll();
    state.ResumeTiming();
    CleanInfoArg last;
    PurifierManager::Instance()->CleanFinshedData([&](const CleanInfoArg& info) { last = info; });
    longestFrame = std::max(longestFrame, player.StepUntil([&] { return last.IsFinished; }));
    wrongBytes += std::abs(double(last.CleanSizeValue - worksWithFiles * 1100));
  }
  SetFigure(state, "longest frame in ms", longestFrame, 8);
  SetFigure(state, "bytes told wrongly", wrongBytes, 0);
}
BENCH(FreeUpSpace, 3s)->UseRealTime();

// Measures the clean-up at the start of the game if there is nothing to delete.
void CleanNothing(benchmark::State& state)
{
  Player player;
  for (auto _ : state) {
    const Routine clean =
        PurifierManager::Instance()->CleanWhenDataLoading([](float) {}, [](std::int64_t) {}).Start();
    player.StepUntil([&] { return clean.IsDone(); });
  }
}
BENCH(CleanNothing, 1ms);

}  // namespace
