#include <cmath>

#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/drawing/Renderer.h"

using namespace engine;
using namespace bench;

namespace {

constexpr int side = 2048;

// Uploads small boxes all over a texture, as when rooms are painted.
void ThirtySmallChanges(benchmark::State& state)
{
  Application app({.drawing = Drawing::Headless, .size = {540, 960}});
  Texture texture(side, side, PixelFormat::Rgba8, {.mipLevels = true});
  Texture::SetUploadLimit(1 << 30);
  const auto upload = [&] {
    texture.UploadSoon();
    app.Step();
  };
  upload();
  for (auto _ : state) {
    state.PauseTiming();
    Renderer::Get()->Finish();  // otherwise the wait for earlier drawing would be measured, too
    state.ResumeTiming();
    for (int i = 0; i < 30; ++i)
      texture.MarkChanged({(i * 67 % 32) * 64 + 5, i * 64 + 9, 20, 30});
    upload();
  }
}
BENCH(ThirtySmallChanges, 2ms);

// Measures a single frame of a large texture upload, which is spread over many frames.
void FrameOfALargeUpload(benchmark::State& state)
{
  Application app({.drawing = Drawing::Headless, .size = {540, 960}});
  Texture texture(side, side, PixelFormat::Rgba8, {.mipLevels = true});
  for (auto _ : state) {
    if (texture.IsUploaded()) {
      state.PauseTiming();
      texture.MarkChanged();
      Renderer::Get()->Finish();
      state.ResumeTiming();
    }
    texture.UploadSoon();
    app.Step();
  }
}
BENCH(FrameOfALargeUpload, 2ms);

// Returns a picture of rings that are a few pixels thick, like the lines of a drawing.
Pixels MakeLines()
{
  Pixels lines(side, side, PixelFormat::Alpha8);
  for (int y = 0; y < side; ++y) {
    for (int x = 0; x < side; ++x) {
      const float distance = std::abs(std::fmod(std::hypot(x - 1000.0f, y - 900.0f), 70.0f) - 35);
      *lines.At(x, y) = std::uint8_t(std::clamp(3 - distance, 0.0f, 1.0f) * 255);
    }
  }
  return lines;
}

void DecodeLines(benchmark::State& state)
{
  const std::string file = EncodePng(MakeLines());
  for (auto _ : state)
    benchmark::DoNotOptimize(DecodeImage(file, PixelFormat::Alpha8));
}
BENCH(DecodeLines, 25ms);

}  // namespace
