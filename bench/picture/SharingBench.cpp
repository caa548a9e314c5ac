#include <algorithm>
#include <chrono>
#include <thread>

#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/kit/StepFor.h"
#include "engine/pictures/Pixels.h"
#include "framework/ScreenOpeners.h"
#include "picture/EndingFrameHelper.h"
#include "picture/PaintPlaybackController.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

auto Now()
{
  return std::chrono::steady_clock::now();
}

double Since(std::chrono::steady_clock::time_point start)
{
  return std::chrono::duration<double>(Now() - start).count();
}

// A running game in which finished pictures are exported.
struct SharingGame {
  explicit SharingGame(const RunOptions& options) : app(options) { StartGame(app); }
  void WaitFor(const char* window)
  {
    app.StepUntil([&] { return IsThere(window); });
  }
  void Finish(const std::string& picture)
  {
    PaintPicture(app, picture);
    WaitFor("Panel_PaintFinish");
  }
  // Closes windows until only the main window is left, including those that open by themselves after a
  // picture.
  void GoHome()
  {
    const auto isHome = [] {
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      return top && top->GetClass().name == "GameMainWindow";
    };
    for (int i = 0; i < 10 && !isHome(); ++i) {
      app.SendKey("Escape");
      StepFor(app, 2);
    }
  }
  // Steps 60 frames per second of real time until the condition holds. Returns the longest frame of the main
  // thread in milliseconds.
  double PlayUntil(const std::function<bool()>& isOver)
  {
    constexpr std::chrono::microseconds frame(16667);
    double longest = 0;
    const auto begin = std::chrono::steady_clock::now();
    for (auto next = begin + frame; !isOver(); next += frame) {
      if (next - begin > std::chrono::minutes(5))
        throw std::runtime_error("The game hasn't finished within 5 minutes");
      const double start = ThreadMilliseconds();
      app.Step();
      longest = std::max(longest, ThreadMilliseconds() - start);
      std::this_thread::sleep_until(next);
    }
    return longest;
  }

  Application app;
};

// Exports the replay as a video. The budget is its playing time.
void MakeAFilm(benchmark::State& state)
{
  const std::string picture = state.range(0) && !IsBrief() ? "mandala" : "cottage";
  SharingGame game(
      // Uses a small screen, since the processor draws it instead of a graphics card.
      {.drawing = Drawing::Headless, .pixelScale = 0.25f});
  game.app.StepUntil([] { return !EndingFrameHelper::Instance()->IsNeedLoadEndingFrame(); });
  game.Finish(picture);
  game.app.StepUntil([&] { return game.app.Find("btn_share")->IsActiveInTree(); }, 60);
  const double length = (PaintPlaybackHelper::CountRooms() / 2 + 2 + 50) / 30.0 + 1.4;
  game.app.Tap("btn_share");
  game.WaitFor("Panel_ShareAndSaveView");
  double longest = 0, time = 0;
  for (auto _ : state) {
    game.app.Tap("Panel_ShareAndSaveView/btn_video");
    const auto start = Now();
    longest = game.PlayUntil([&] { return ScreenOpeners::IsVideoExist(picture); });
    time = Since(start);
  }
  SetFigure(state, "ms of the longest frame", longest, 8);
  SetFigure(state, "of the time that it lasts", time / length, 1);
}
BENCH(MakeAFilm, 12s)->Arg(0)->Arg(1)->Iterations(1)->UseRealTime();

// Saves a collage of eight pictures. The budget is twice the time for encoding the image.
void SaveAJigsawOfEight(benchmark::State& state)
{
  SharingGame game({});
  const std::vector<std::string> pictures{"cottage", "cat",   "cupcake", "fish",
                                          "owl",     "daisy", "koi",     "mandala"};
  for (const std::string& picture : pictures) {
    game.Finish(picture);
    game.GoHome();
  }
  Files::WaitForAll();
  const std::string file = "Phone/Album/cottage_8.png";
  double longest = 0, time = 0;
  for (auto _ : state) {
    const auto start = Now();
    ScreenOpeners::SaveJigsaw(pictures, false);
    longest = std::max(longest, game.PlayUntil([&] { return Files::Exists(file); }));
    time += Since(start);
  }
  const Pixels whole = *DecodeImage(Files::Read(file));
  const auto start = Now();
  EncodePng(whole);
  SetFigure(state, "ms of the longest frame", longest, 2);
  SetFigure(state, "times as long as its encoding", time / Since(start), 2);
}
BENCH(SaveAJigsawOfEight, 3s)->Iterations(1)->UseRealTime();

}  // namespace
