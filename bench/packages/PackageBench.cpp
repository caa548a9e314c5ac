#include <algorithm>
#include <random>

#include "bench/Bench.h"
#include "bench/gallery/Gallery.h"
#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "engine/pictures/AtlasFile.h"
#include "packages/ResourceManager.h"

using namespace vessa;
using namespace bench;

namespace {

constexpr char folder[] = "DIRazuza/QVX/Android/bench/v1", package[] = "bench";

// A window whose template comes from a package.
class BenchPackageWindow : public BaseWindow {
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup; }
  REFLECT_FIELDS_FROM(BenchPackageWindow, BaseWindow)
};

std::string PackFile(const std::string& path, const std::string& bytes)
{
  return Zip::Pack({{"name", path}, {path, bytes}});
}

// Returns random bytes, which can't be compressed.
std::string MakeNoise(std::size_t size)
{
  std::mt19937 random(1);
  std::string bytes(size, 0);
  std::ranges::generate(bytes, random);
  return bytes;
}

// Returns an atlas with 64 drawings of 120 units, as large as that of a typical event.
std::string MakeAtlas()
{
  AtlasFile atlas{.pixels = Pixels(2048, 2048)};
  for (int i = 0; i < 64; ++i) {
    const RectInt box{i % 8 * 256 + 8, i / 8 * 256 + 8, 240, 240};
    atlas.entries.push_back({std::to_string(i), box, {120, 120}, {}});
    for (int y = box.y; y < box.y + box.height; ++y) {
      std::uint8_t* const row = atlas.pixels.At(box.x, y);
      for (int x = 0; x < box.width * 4; ++x)
        row[x] = std::uint8_t(x * y >> 8);
    }
  }
  return WriteAtlas(atlas);
}

std::string MakeWindow(int elements)
{
  std::string xml = "<object rect='fill'><Canvas/><BenchPackageWindow/>\n";
  for (int i = 0; i < elements / 2; ++i) {
    xml += Format(
        "<object name='n{0}' rect='left {1} 120, top {2} 120'><Image sprite='bench{3}/{4}'/>"
        "<object name='label' rect='fill'><Text text='{0}' style='@body'/></object></object>\n",
        i, i % 8 * 130, i / 8 * 140, i % 3, i % 64);
  }
  return xml + "</object>";
}

// Downloads a package of 30 MB while the gallery scrolls quickly.
void ThirtyMegabytesArriveDuringAFling(benchmark::State& state)
{
  constexpr int files = 20, frames = 900;
  Gallery gallery(2000, {.drawing = Drawing::Headless});
  std::map<std::string, std::string> bundles;
  const std::string noise = MakeNoise(1'500'000);
  for (int i = 0; i < files; ++i) {
    const std::string name = "file" + std::to_string(i) + ".aba";
    bundles[name] = PackFile("tables/bench" + std::to_string(i) + ".json", noise);
    gallery.server->AddFault({.path = name, .delay = i * 0.5});
  }
  gallery.server->SetPackage(folder, bundles);
  GamePackageLoader& loader = *GamePackageLoader::Instance();
  loader.UpdateConfig(package, folder);

  const auto fling = [&] {
    gallery.page->GetList().MoveToItem(0);
    double longest = 0, sum = 0;
    for (int frame = 0; frame < frames; ++frame) {
      const double start = ThreadMilliseconds();
      gallery.page->GetList().SetVelocity({0, frame % 300 < 150 ? 9000.0f : 200.0f});
      gallery.app.Step();
      const double time = ThreadMilliseconds() - start;
      longest = std::max(longest, time);
      sum += time;
    }
    return std::pair(sum / frames, longest);
  };
  for (int round = 0; round < 3; ++round)
    fling();  // scrolls until all thumbnails are loaded
  for (auto _ : state) {
    const auto [alone, longestAlone] = fling();
    bool isReady = false;
    loader.InitLoader(&gallery, package, [&](bool result) { isReady = result; });
    const auto [meanwhile, longest] = fling();
    if (!isReady)
      state.SkipWithError("it didn't arrive");
    SetFigure(state, "ms more a frame", meanwhile - alone, 0.5);
  }
}
BENCH(ThirtyMegabytesArriveDuringAFling, 20s)->Iterations(1);

// Opens the first window of a package: opens its files, unpacks three atlases and creates 200 elements.
void OpenAPackagesFirstWindow(benchmark::State& state)
{
  Gallery gallery(100, {.drawing = Drawing::Headless});
  UIManager::RegisterWindow<BenchPackageWindow>();
  std::map<std::string, std::string> bundles{
      {"files.aba", PackFile("ui/BenchPackageWindow.xml", MakeWindow(200))}};
  for (const char* const number : {"0", "1", "2"})
    bundles[std::string("art") + number + ".aba"] =
        PackFile(Format("art/bench{0}.atlas", number), MakeAtlas());
  gallery.server->SetPackage(folder, bundles);
  GamePackageLoader& loader = *GamePackageLoader::Instance();
  loader.UpdateConfig(package, folder);

  UIManager& windows = *UIManager::Instance();
  for (auto _ : state) {
    Game::ResourceManager& resources = *Game::ResourceManager::Instance();
    double longest = 0;
    for (int frame = 0; frame < 300; ++frame) {
      const double start = ThreadMilliseconds();
      if (frame == 0) {
        loader.InitLoader(&gallery, package, [&](bool) {
          resources.LoadAsync<Template>(&gallery, "BenchPackageWindow", package,
                                        [&](const auto&) { windows.ShowWindow<BenchPackageWindow>(); });
        });
      }
      gallery.app.Step();
      longest = std::max(longest, ThreadMilliseconds() - start);
    }
    if (!windows.IsWindowShown<BenchPackageWindow>())
      state.SkipWithError("it didn't open");
    SetFigure(state, "ms, longest frame", longest, 8);
    resources.Release_Ab_Package(package, true);
  }
}
BENCH(OpenAPackagesFirstWindow, 2s)->Iterations(1);

}  // namespace
