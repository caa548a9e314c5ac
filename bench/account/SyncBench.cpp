#include <algorithm>
#include <filesystem>
#include <fstream>

#include "account/PlayerLoginProxy.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "phone/CloudAccount.h"
#include "picture/PlayerDataRecovery.h"
#include "sample/SampleServer.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

constexpr int workCount = 10'000;

// The names of 10,000 pictures that a player has painted, and a sample server that has them.
struct Works {
  std::vector<std::string> names;
  std::shared_ptr<SampleServer> server;

  Works()
  {
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    content.Multiply(workCount);
    content.pageSize = 24;
    for (const SamplePicture& picture : content.pictures)
      names.push_back(picture.name);
    names.resize(workCount);
    server = std::make_shared<SampleServer>(std::move(content));
  }
};

// A running game with its main window open, like one of the player's devices.
struct Device {
  Device(const Works& works, const std::string& folder, const std::string& accounts)
      : app({.dataFolder = folder})
  {
    Settings::Set("cloud-folder", accounts);
    RegisterModules();
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(works.server));
    app.Start("Game");
    GameManager::Instance();
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
    StepFrames(600);
  }
  // Time that frames take on the main thread, in milliseconds.
  struct Time {
    double longest = 0, whole = 0;
  };
  Time StepFrames(int count)
  {
    Time time;
    for (int i = 0; i < count; ++i)
      StepFrame(time);
    return time;
  }
  void StepFrame(Time& time)
  {
    const double start = ThreadMilliseconds();
    app.Step();
    const double taken = ThreadMilliseconds() - start;
    time.longest = std::max(time.longest, taken);
    time.whole += taken;
  }

  Application app;
};

void FillAccount(const Works& works, const std::string& accounts)
{
  CloudAccount account(accounts + "/player");
  account.Create();
  account.Change("users.picList", 1, [&](JsonValue& list) {
    JsonValue::Object members;
    for (int i = 0; i < workCount; ++i)
      members.push_back({works.names[i], JsonValue::Object{{"time", 1'000'000 + i}}});
    list = JsonValue(std::move(members));
    return true;
  });
}

// Signs in on a new device with an account that holds 10,000 painted pictures, then restarts the game, when
// there is nothing new to download.
void BringAWholeLife(benchmark::State& state)
{
  const Works works;
  Device::Time coming, nothingNew;
  double requests = 0, missing = 0;
  for (auto _ : state) {
    const LastingFolder folder, accounts;
    FillAccount(works, accounts.path);
    {
      Device device(works, folder.path, accounts.path);
      works.server->TakeLog();
      DataHelper::PlayerLogin(LoginType::Google);
      for (int i = 0; i < 3600 && DataHelper::GetAllFinishPicCount() < workCount; ++i)
        device.StepFrame(coming);
      missing = workCount - DataHelper::GetAllFinishPicCount();
      for (const SampleRequest& request : works.server->TakeLog())
        requests += request.path.find("getTargetPicList") != std::string::npos;
      device.StepFrames(300);
    }
    // Another device changes a single number, which makes this device compare the whole account again.
    Device device(works, folder.path, accounts.path);
    device.StepFrames(300);
    const double atRest = device.StepFrames(300).whole;
    CloudAccount(accounts.path + "/player").Change("users", 1, [](JsonValue& fields) {
      fields.Set("activityDay", 1);
      return true;
    });
    nothingNew = device.StepFrames(300);
    nothingNew.whole -= atRest;
  }
  SetFigure(state, "longest frame in ms", coming.longest, 8);
  SetFigure(state, "requests", requests / double(state.iterations()), 5);
  SetFigure(state, "missing works", missing, 0);
  SetFigure(state, "ms in all where nothing is new", nothingNew.whole, 2);
}
BENCH(BringAWholeLife, 60s)->Iterations(1);

// Restores 10,000 paintings that are missing from the player's list, but whose files still exist.
void RecoverPaintings(benchmark::State& state)
{
  const Works works;
  Device::Time time;
  double missing = 0;
  for (auto _ : state) {
    state.PauseTiming();
    const LastingFolder folder, accounts;
    for (const char* const name : {"PicSave", "PicTex"})
      std::filesystem::create_directories(folder.path + "/" + name);
    for (const std::string& name : works.names) {
      PictureSaveData painting{.picNameID = name, .timestamp = "1000"};
      for (int room = 0; room < 40; ++room)
        painting.record.steps.push_back({room * 2, 10, 10});
      std::ofstream(folder.path + "/" + PathDefine::GetPicSaveDataPath(name)) << ToJson(painting);
      for (const auto aspect : {PicAspectType::Normal, PicAspectType::Wallpaper})
        std::ofstream(folder.path + "/" +
                      PathDefine::GetPicTexturePath(name, PicTextureType::Paint_Low, aspect))
            << "a thumbnail";
    }
    Device device(works, folder.path, accounts.path);
    state.ResumeTiming();
    PlayerDataRecovery recovery({});
    const Routine routine = recovery.Start().Start(&recovery);
    while (!recovery.IsFinish())
      device.StepFrame(time);
    missing = workCount - DataHelper::GetAllMyPicCount();
  }
  SetFigure(state, "longest frame in ms", time.longest, 8);
  SetFigure(state, "missing works", missing, 0);
}
BENCH(RecoverPaintings, 20s)->Iterations(1)->UseRealTime();

}  // namespace
