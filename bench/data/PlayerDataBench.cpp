#include "app/DataSaver.h"
#include "bench/Bench.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "framework/events/Paint.h"
#include "loading/DataManager.h"
#include "tests/data/KnownPictures.h"

using namespace vessa;
using namespace bench;

namespace vessa {
void RegisterConfig();
void RegisterData();
void RegisterLoading();
}  // namespace vessa

namespace {

std::string NameOf(int number)
{
  return "picture_with_a_name_" + std::to_string(number);
}

void Paint(int number, bool isFinished)
{
  GameResponse::Paint::onSavePaintedData.Raise({.picNameID = NameOf(number), .isFinishPaint = isFinished});
  GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = NameOf(number)});
}

void StartWithData(Application& app)
{
  RegisterConfig();
  RegisterData();
  RegisterLoading();
  DataSaver::Instance();
  DataManager::Instance()->LoadData();
  app.StepUntil([] { return DataManager::Instance()->IsDone(); });
  std::vector<std::string> names;
  for (int i = 0; i < 20'000; ++i)
    names.push_back(NameOf(i));
  MakeKnown(names);
}

// The data folder of a player with the given number of pictures, all finished and half of them liked.
struct Works {
  const LastingFolder folder;

  explicit Works(int count)
  {
    Application app({.dataFolder = folder.path});
    StartWithData(app);
    PlayerSaveRecord record;
    for (int i = 0; i < count; ++i) {
      record.myPictures.push_back({.picNameID = NameOf(i),
                                   .picClassName = "Animals",
                                   .paintProgress = 1,
                                   .isFinished = true,
                                   .timestamp = std::to_string(1'700'000'000 - i)});
      record.haveFinishedPics.push_back(NameOf(i));
      record.picEnterInfoList.push_back({NameOf(i), 1});
      if (i % 2 == 0)
        record.myFavouritePics.push_back(NameOf(i));
    }
    Files::Save("PlayerSave/user.player", ToJson(record), Files::Previous::Keep);
  }

  static const std::string& Folder(int count)
  {
    static std::map<int, Works> works;
    return works.try_emplace(count, count).first->second.folder.path;
  }
};

void ReadPlayerSave(benchmark::State& state)
{
  Application app({.dataFolder = Works::Folder(10'000)});
  RegisterData();
  RegisterLoading();
  DataSets<LocalData>::Create();
  for (auto _ : state)
    PlayerDataProxy::Get()->Load();
}
BENCH(ReadPlayerSave, 60ms);

void SaveEverything(benchmark::State& state)
{
  Application app({.dataFolder = Works::Folder(10'000)});
  StartWithData(app);
  int number = 0;
  for (auto _ : state) {
    state.PauseTiming();
    Paint(++number % 10'000, true);
    Files::WaitForAll();
    state.ResumeTiming();
    DataSaver::Instance()->SaveData();
  }
}
BENCH(SaveEverything, 4ms);

void StoreWork(benchmark::State& state)
{
  Application app({.dataFolder = Works::Folder(10'000)});
  StartWithData(app);
  int number = 0;
  for (auto _ : state) {
    Paint(++number % 20'000, true);
    state.PauseTiming();
    Files::WaitForAll();
    state.ResumeTiming();
  }
}
BENCH(StoreWork, 500us);

// Looks up the state of one picture and the counts of all painted and all finished ones.
void AskAboutWorks(benchmark::State& state)
{
  Application app({.dataFolder = Works::Folder(int(state.range(0)))});
  StartWithData(app);
  int number = 0;
  for (auto _ : state) {
    const std::string name = NameOf(++number % state.range(0));
    benchmark::DoNotOptimize(DataHelper::IsPictureHasFinished(name) + DataHelper::IsPicHaveFinished(name) +
                             DataHelper::IsPicMyFavourite(name) + DataHelper::GetPictureEnterCount(name));
    benchmark::DoNotOptimize(DataHelper::GetAllMyPicCount() + DataHelper::GetAllFinishPicCount() +
                             DataHelper::GetRecordFinishedPicCount() + DataHelper::GetAllEnterPicCount());
  }
}
BENCH(AskAboutWorks, 1us)->Arg(100)->Arg(10'000);

void SaveStrokes(benchmark::State& state)
{
  Application app;
  PictureSaveData record{.picNameID = "cat", .record = {std::vector<StepInfo>(3000, {1000, 1000, 1000})}};
  for (auto _ : state) {
    FileHelper::SavePicData(record);
    state.PauseTiming();
    Files::WaitForAll();
    state.ResumeTiming();
  }
}
BENCH(SaveStrokes, 200us);

}  // namespace
