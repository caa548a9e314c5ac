/*
 * Measures what the game's statistics and error tracking cost: sending one picture event, loading
 * and saving the records of many seen pictures, taking in repeated error messages, and checking
 * which thumbnails are in view. The load and save benchmarks share one data folder, which is
 * filled the first time one of them asks for it. Setup stays outside the timed loops or between
 * PauseTiming and ResumeTiming, so the figures cover the calls themselves.
 */
#include "analytics/ExceptionHunter.h"
#include "analytics/Liquidity.h"
#include "analytics/LiquidityStatisticsProxy.h"
#include "analytics/PictureEvents.h"
#include "analytics/StatisticsDataProxy.h"
#include "analytics/StatisticsProxy.h"
#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "gallery/lists/GalleryScrollView.h"
#include "gallery/lists/PictureItems.h"
#include "sample/SampleServer.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

void ReportAStepOfAPicture(benchmark::State& state)
{
  const Application app;
  // Called once before the loop, so that whatever the first call sets up isn't counted as part of
  // an event.
  SDKManager::Instance();
  // no statistics are stored here, so each call sends an event instead of skipping a repeated one
  for (auto _ : state)
    StatisticsHelper::Send_ImageFunnel(StatisticsHelper::Action_ImageFunnel::show, "picture_with_a_name");
}
BENCH(ReportAStepOfAPicture, 20us);

// The stored statistics of a player who has seen 10,000 pictures.
struct Records {
  explicit Records(const std::string& folder) : app({.dataFolder = folder})
  {
    // The proxies are registered before Create and Init, and Load comes last because it fetches
    // them through Get. The app member already exists here, with the given data folder.
    DataSets<LocalData>::Fill<StatisticsDataProxy>(LocalData::StatisticsData);
    DataSets<LocalData>::Fill<StatisticsProxy>(LocalData::Statistics);
    DataSets<LocalData>::Fill<LiquidityStatisticsProxy>(LocalData::LiquidityStatistics);
    DataSets<LocalData>::Create();
    DataSets<LocalData>::Init();
    Load();
  }
  static void Load()
  {
    StatisticsDataProxy::Get()->Load();
    StatisticsProxy::Get()->Load();
    LiquidityStatisticsProxy::Get()->Load();
  }
  static void See(const std::string& picture)
  {
    DataHelper::RecordPictureStatisticsAction(picture, 1);
    StatisticsHelper::Liquidity::CheckPictureAction(Action_LiquidityPicRecord::show, picture);
  }

  Application app;
};

const std::string& SeenPictures()
{
  // Declared before the flag because the lambda below writes into it. Both are static, so the
  // pictures are recorded once per process and the returned path stays valid.
  static const LastingFolder folder;
  static const bool isFilled = [] {
    // Ends with the lambda, so that the caller's own Records doesn't meet a second Application.
    const Records records(folder.path);
    for (int i = 0; i < 10'000; ++i)
      Records::See("picture_with_a_name_" + std::to_string(i));
    DataSets<LocalData>::Save();
    return true;
  }();
  (void)isFilled;
  return folder.path;
}

void ReadRecordsOfSeenPictures(benchmark::State& state)
{
  const Records records(SeenPictures());
  for (auto _ : state)
    Records::Load();
}
BENCH(ReadRecordsOfSeenPictures, 20ms);

void SaveRecordsOfSeenPictures(benchmark::State& state)
{
  const Records records(SeenPictures());
  int number = 0;
  for (auto _ : state) {
    // A new name each time gives each save a change to write. The 200 iterations add at most 2% to
    // the 10,000 pictures.
    Records::See("another_" + std::to_string(++number));
    DataSets<LocalData>::Save();
    state.PauseTiming();
    // Waits outside the measured time, so that the file work of one save doesn't run into the
    // next.
    Files::WaitForAll();
    state.ResumeTiming();
  }
}
BENCH(SaveRecordsOfSeenPictures, 300us)->Iterations(200);

void HearAThousandErrors(benchmark::State& state)
{
  const Application app;
  GameException::ExceptionHunter::Instance();
  std::vector<std::string> errors;
  // Yields 300 different messages: numbers 0 to 99 occur four times, 100 to 299 three times.
  for (int i = 0; i < 1000; ++i)
    errors.push_back("The picture 'picture_with_a_name_" + std::to_string(i % 300) + "' can't be read");
  for (auto _ : state) {
    for (const std::string& error : errors)
      Log::onLine.Raise(LogLevel::Error, error);
  }
}
BENCH(HearAThousandErrors, 1ms);

// Measures how much time per frame a tablet's moving gallery spends on finding out which thumbnails are fully
// visible.
void WatchATabletsGallery(benchmark::State& state)
{
  Application app({.size = {1536, 2048}});
  RegisterModules();
  SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  content.Multiply(500);
  // Set before the game starts, so that its first requests already get the enlarged content.
  HttpClient::SetTransport(
      ".test", std::make_shared<SampleTransport>(std::make_shared<SampleServer>(std::move(content))));
  app.Start("Game");
  GameManager::Instance();
  app.StepUntil([] { return UIManager::Instance()->IsWindowShown<GameMainWindow>(); });
  StepFor(app, 1);
  std::vector<FullViewTimer*> timers;
  for (FullViewTimer* const timer : GameMainWindow::instance->GetObject().GetAllBelow<FullViewTimer>()) {
    if (timer->IsActive())
      timers.push_back(timer);
  }
  // Takes the list that holds the first active timer. Without an active timer, at(0) throws
  // instead of letting the benchmark measure nothing.
  SceneObject& moving = timers.at(0)->GetObject().GetAbove<GalleryScrollView>()->GetContent();
  float step = 1;
  for (auto _ : state) {
    state.PauseTiming();
    // Moves by -1, +1, -1 and so on: the position changes each time but stays within one unit of
    // the start, so the timers collected above still fit what is shown.
    moving.SetPosition(moving.GetPosition() + Vec2{0, step = -step});
    for (const FullViewTimer* const timer : timers)
      // Computes the transforms outside the measured time, since drawing needs them as well.
      timer->GetObject().GetToWorld();
    state.ResumeTiming();
    for (FullViewTimer* const timer : timers)
      timer->OnLateFrame();
  }
  SetFigure(state, "thumbnails", double(timers.size()), 100);
}
BENCH(WatchATabletsGallery, 10us)->Iterations(20'000);

}  // namespace
