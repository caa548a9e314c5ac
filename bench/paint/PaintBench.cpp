#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>

#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/base/Workers.h"
#include "engine/files/Files.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;
using namespace bench;

namespace {

using SteadyClock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

constexpr int pictureSide = 2048;

// Returns a test picture. A rich picture has coloured lines and a painted image of its own.
std::shared_ptr<const ImageData> MakeImage(int rooms, bool isRich = false)
{
  static std::map<std::pair<int, bool>, std::shared_ptr<const ImageData>> images;
  auto& image = images[{rooms, isRich}];
  if (!image) {
    pictures::Wishes wishes;
    if (isRich)
      wishes.lines = "tinted", wishes.paint = "png";
    const auto picture = pictures::MakeTestPicture(
        {.rooms = rooms, .colours = std::min(rooms / 10, 300), .width = pictureSide, .height = pictureSide},
        wishes);
    image = std::make_shared<ImageData>(*ImageDataParser::ToImageData(picture.file));
  }
  return image;
}

// Returns the seconds that one thread takes to decode the lines of the reference picture from a PNG with 32
// bits per pixel.
double DecodingTime()
{
  static const double time = [] {
    const std::string png = EncodePng(*DecodeImage(MakeImage(500)->imageBytes));
    double best = 1;
    for (int i = 0; i < 3; ++i) {
      const auto start = SteadyClock::now();
      benchmark::DoNotOptimize(DecodeImage(png));
      best = std::min(best, Seconds(SteadyClock::now() - start).count());
    }
    return best;
  }();
  return time;
}

// A running game in which benchmarks open and paint test pictures.
struct PaintGame {
  explicit PaintGame(Drawing drawing = Drawing::None) : app({.drawing = drawing, .pixelScale = 0.5f})
  {
    RegisterModules();
    app.Start("Game");
    for (int i = 0; i < 3; ++i)
      DrawFrame();
  }
  PaintController& Controller() { return *PaintController::Instance(); }
  void Open(int rooms, const std::function<void()>& step) { Open(MakeImage(rooms), step); }
  void Open(const std::shared_ptr<const ImageData>& image, const std::function<void()>& step)
  {
    Controller().SetConfig(image, "bench");
    Controller().StartPaint();
    while (Controller().GetCurrentState() != PaintController::State::Ready)
      step();
    Controller().Show();
  }
  void Open(int rooms)
  {
    Open(rooms, [this] { app.Step(); });
  }
  // Returns the seconds that one frame takes with its drawing. Waits for the worker threads before measuring;
  // the real game doesn't wait for them.
  double DrawFrame()
  {
    workers::WaitUntilIdle();
    const auto start = SteadyClock::now();
    app.Step();
    app.Screenshot();
    return Seconds(SteadyClock::now() - start).count();
  }

  Application app;
};

void OpenLargePicture(benchmark::State& state)
{
  PaintGame game;
  MakeImage(int(state.range(0)));
  double best = 1;
  for (auto _ : state) {
    const auto start = SteadyClock::now();
    game.Open(int(state.range(0)), [&] {
      game.app.Step();
      usleep(200);  // gives the worker threads time for their part
    });
    best = std::min(best, Seconds(SteadyClock::now() - start).count());
    state.PauseTiming();
    game.Controller().ResetPaint();
    state.ResumeTiming();
  }
  SetFigure(state, "times of decoding", best / DecodingTime(), state.range(0) > 500 ? 3 : 2);
}
BENCH(OpenLargePicture, 500ms)->Arg(500)->Arg(3000)->UseRealTime();

// Touches a room that can be painted, then a place where the search tries everything and finds no room.
void TouchRoom(benchmark::State& state)
{
  PaintGame game;
  game.Open(3000);
  PaintController& controller = game.Controller();
  const auto groups = controller.GetCurrentPaintTextureData()->roomGroups;
  auto* const touches = controller.GetSide<IPaintDragCtrl>();
  std::size_t group = 0, room = 0;
  for (auto _ : state) {
    state.PauseTiming();
    if (room == groups[group]->rooms.size() || controller.GetCurrentSelectedGroupID() < 0) {
      group = (group + 1) % (groups.size() - 1);
      room = 0;
      UIBridge::onClickColorBlock.Raise({.groupId = groups[group]->groupID});
    }
    const Vec2 right = controller.RoomToScreenPos(*groups[group]->rooms[room++]),
               wrong = controller.RoomToScreenPos(*groups.back()->rooms[0]);
    state.ResumeTiming();
    touches->onPressUp.Raise(right);
    touches->onPressUp.Raise(wrong);
  }
}
BENCH(TouchRoom, 2ms)->Iterations(200);

// Returns the bytes in use on the heap, without free memory that the allocator keeps. Includes the textures
// of the software renderer.
double MemoryInUse()
{
  const struct mallinfo2 heap = mallinfo2();
  return double(heap.uordblks) + double(heap.hblkhd);
}

void MemoryOfPictures(benchmark::State& state)
{
  const bool isRich = state.range(0);
  PaintGame game(Drawing::Headless);
  const auto image = MakeImage(500, isRich);
  double most = 0;  // highest memory in use while a picture opens
  const auto open = [&] {
    game.Open(image, [&] {
      game.DrawFrame();
      most = std::max(most, MemoryInUse());
    });
    for (int i = 0; i < 10; ++i)
      game.DrawFrame();
    return MemoryInUse();
  };
  const auto close = [&] {
    game.Controller().ResetPaint();
    game.DrawFrame();
    return MemoryInUse();
  };
  for (auto _ : state) {
    open();
    const double before = close();
    most = 0;
    const double opened = open();
    const double pixels = pictureSide * pictureSide, budget = isRich ? 26 : 18;
    SetFigure(state, "bytes a pixel", (opened - before) / pixels, budget);
    SetFigure(state, "bytes a pixel while it opens", (most - before) / pixels, budget + 4);
    for (int i = 0; i < 3; ++i)
      close(), open();
    const double afterFive = close();
    for (int i = 0; i < 45; ++i)
      open(), close();
    SetFigure(state, "MB more after 50 pictures", std::max(close() - afterFive, 0.0) / (1 << 20), 2);
  }
}
BENCH(MemoryOfPictures, 60s)->Arg(false)->Arg(true)->Iterations(1);

// Compares the longest frames of opening and of finishing a picture with an ordinary frame of painting.
void LongestFrames(benchmark::State& state)
{
  PaintGame game(Drawing::Headless);
  PaintController& controller = game.Controller();
  MakeImage(500);
  struct Listener : Tracked {
    explicit Listener(bool& finished) : m_finished(finished)
    {
      GameResponse::Paint::onFinishAllPaint.Subscribe(this, &Listener::OnFinish);
    }
    void OnFinish() { m_finished = true; }
    bool& m_finished;
  };
  bool isFinished = false;
  const Listener listener(isFinished);
  for (auto _ : state) {
    double opening = 0;
    game.Open(500, [&] { opening = std::max(opening, game.DrawFrame()); });
    opening = std::max({opening, game.DrawFrame(), game.DrawFrame()});

    std::vector<double> ordinary;
    const auto groups = controller.GetCurrentPaintTextureData()->roomGroups;
    for (const RoomGroupPtr& group : groups) {
      controller.PaintRoomGroup(group->groupID, false, {});
      if (ordinary.size() < 40 || group == groups.back())
        ordinary.push_back(game.DrawFrame());
    }
    std::ranges::sort(ordinary);
    const double usual = ordinary[ordinary.size() / 2];
    double finishing = 0;
    while (!isFinished)
      finishing = std::max(finishing, game.DrawFrame());
    SetFigure(state, "ordinary frames while opening", opening / usual, 3);
    SetFigure(state, "ordinary frames while finishing", finishing / usual, 3);
  }
}
BENCH(LongestFrames, 60s)->Iterations(1);

}  // namespace
