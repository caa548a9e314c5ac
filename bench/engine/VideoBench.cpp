#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/video/VideoReader.h"
#include "engine/video/VideoWriter.h"

using namespace engine;
using namespace bench;

namespace {

constexpr int cell = 32;
constexpr Vec2Int square{768, 768}, tall{640, 1280};

// Returns a source of video frames like those of a replay: a grey picture in which each frame paints one more
// cell.
VideoWriter::Source PaintCells(Vec2Int size, int count)
{
  Pixels canvas(size.x, size.y);
  std::ranges::fill(canvas.bytes, 200);
  return [=, number = 0]() mutable -> std::optional<VideoWriter::Picture> {
    if (number == count)
      return std::nullopt;
    const int columns = size.x / cell, place = number * 211 % (columns * (size.y / cell));
    for (int i = 0; i < cell * cell; ++i) {
      std::uint8_t* const pixel =
          canvas.At(place % columns * cell + i % cell, place / columns * cell + i / cell);
      pixel[0] = number * 17;
      pixel[1] = number * 31;
    }
    ++number;
    return VideoWriter::Picture{canvas};
  };
}

struct Listener : Tracked {
  void OnEnd(bool isThere) { isOver = isThere; }
  bool isOver = false;
};

// Writes a video and returns the average time of a frame on the main thread, in milliseconds.
double Write(Application& app, Vec2Int size, int count)
{
  VideoWriter writer("film.mp4", size, PaintCells(size, count));
  Listener listener;
  writer.onEnd.Subscribe(&listener, &Listener::OnEnd);
  const double start = ThreadMilliseconds();
  int frames = 0;
  for (; !listener.isOver; ++frames)
    app.Step();
  return (ThreadMilliseconds() - start) / frames;
}

// Writes a video of 500 frames. The budget is half of its playing time.
void WriteVideoOf500Pictures(benchmark::State& state)
{
  Application app;
  app.Step();
  double cost = 0;
  for (auto _ : state)
    cost = std::max(cost, Write(app, state.range(0) ? tall : square, IsBrief() ? 10 : 500));
  SetFigure(state, "us of the main thread a frame", cost * 1000, 500);
}
BENCH(WriteVideoOf500Pictures, 8300ms)->Arg(0)->Arg(1)->UseRealTime();

void PlayVideoFrame(benchmark::State& state)
{
  Application app;
  Write(app, tall, 100);
  VideoReader& reader = Scenes::Current().AddChild("video").Add<VideoReader>();
  for (auto _ : state) {
    if (!reader.IsPlaying()) {
      reader.Prepare("film.mp4");
      reader.Play();
    }
    app.Step();
  }
}
BENCH(PlayVideoFrame, 1ms);

}  // namespace
