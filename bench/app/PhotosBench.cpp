/*
 * Measures how smoothly the photo picker scrolls through a large folder, by the processor time
 * that the main thread spends on each frame. The folder is filled and entered in the settings
 * before the game starts. Once the picker has opened and has data, the list is driven at a set
 * velocity while each step is timed.
 */
#include <algorithm>
#include <filesystem>
#include <fstream>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/pictures/Pixels.h"
#include "sdk/SDKManager.h"
#include "ui/lists/GridView.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;
namespace fs = std::filesystem;

namespace {

// Fills a folder with photos. A few have 50 megapixels, most have fewer; each file is linked under many
// names.
void FillFolder(const std::string& folder, int count)
{
  const Vec2Int sizes[] = {{8660, 5774}, {4000, 3000}, {4000, 2250}, {1920, 1080}, {1080, 1920}};
  int number = 0;
  for (const Vec2Int size : sizes) {
    Pixels photo(size.x, size.y);
    // The pattern changes every 64 bytes and wraps at 256, and number sets its slope. With number
    // 0, byte 130 is 2 * 3 + 2 * 40 = 86.
    for (std::size_t i = 0; i < photo.bytes.size(); ++i)
      photo.bytes[i] = std::uint8_t(i / 64 * (number + 3) + i % 4 * 40);
    // With a count of 50, each size gets 50 / 5 = 10 names, the first one 0.jpg to 9.jpg, but is
    // encoded just once.
    const fs::path first = folder + "/" + std::to_string(number++) + ".jpg";
    std::ofstream(first, std::ios::binary) << EncodeJpeg(photo, 80);
    for (int copy = 1; copy < count / int(std::size(sizes)); ++copy)
      fs::create_hard_link(first, folder + "/" + std::to_string(number++) + ".jpg");
  }
}

void FlingThroughThePhotos(benchmark::State& state)
{
  const LastingFolder photos;
  FillFolder(photos.path, IsBrief() ? 50 : 5000);
  Application app({.drawing = Drawing::Headless});
  RegisterModules();
  Settings::Set("photo-folder", photos.path);
  app.Start("Game");
  GameManager::Instance();
  app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
  SDKManager::Instance()->ShowImagePicker(110, 110, "Picked");
  const SceneObject* const view = app.Find("PhotoPicker/view");
  GridView& list = *view->Get<GridView>();
  app.StepUntil([&] { return list.GetDataCount() > 0; });
  StepFor(app, 1);  // waits until the window has opened and its first photos are shown
  std::vector<double> frames;
  for (auto _ : state) {  // scrolls through the list while other threads read the photos
    for (int frame = 0; frame < (IsBrief() ? 60 : 600); ++frame) {
      const double start = ThreadMilliseconds();
      // Alternates 50 fast frames with 50 slow ones, while the direction turns every 150. Of 300
      // frames, 100 are fast one way and 50 the other, so the list advances overall.
      const float speed = frame % 100 < 50 ? 100'000 : 500;
      list.SetVelocity({0, frame % 300 < 150 ? speed : -speed});
      app.Step();
      frames.push_back(ThreadMilliseconds() - start);
    }
  }
  // Once sorted, 600 frames give index 594, which leaves five longer ones above it.
  std::ranges::sort(frames);
  SetFigure(state, "ms, 99 of 100 frames", frames[frames.size() * 99 / 100], 3);
  SetFigure(state, "ms, longest frame", frames.back(), 8);
}
BENCH(FlingThroughThePhotos, 60s)->Iterations(1);

}  // namespace
