#include <filesystem>
#include <numeric>

#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/TextureImage.h"
#include "paint/CacheExtension.h"

using namespace vessa;
using namespace bench;

namespace {

constexpr int thumbnailCount = 10'000, fileCount = 50, elementCount = 24, framesOfScrolling = 1200,
              rounds = 3;

std::string NameThumbnail(int number)
{
  return "picture_with_a_name_" + std::to_string(number);
}

// Links a few real thumbnails under many names.
void MakeThumbnails()
{
  namespace fs = std::filesystem;
  const fs::path folder = Files::DataFolder() + "PicTex";
  const std::string shipped = "sample/files/vessa/1.0/pictures/";
  int files = 0;
  for (const std::string& name : Resources::List(shipped)) {
    if (const auto bytes = files < fileCount ? Resources::ReadBytes(name + ".png") : std::nullopt)
      Files::Save("PicTex/" + std::to_string(files++), *bytes);
  }
  Files::WaitForAll();
  for (int i = 0; i < thumbnailCount; ++i)
    fs::create_hard_link(folder / std::to_string(i % fileCount), folder / (NameThumbnail(i) + "_PL.png"));
}

// Requests new pictures in each frame, like a list that is being scrolled.
struct FastList : Component {
  void OnFrame() override
  {
    ++frame;
    for (const int last = std::min(frame * thumbnailCount / framesOfScrolling, thumbnailCount); next < last;
         ++next)
      load(next);
  }

  std::function<void(int picture)> load;
  int frame = 0, next = 0;
};

// Scrolls past 10,000 pictures within 20 seconds.
void ScrollThumbnails(benchmark::State& state)
{
  Application app;
  MakeThumbnails();
  std::vector<TextureImage*> elements;
  for (int i = 0; i < elementCount; ++i)
    elements.push_back(&Scenes::Current().AddChild("element").Add<TextureImage>());
  std::vector<int> answers(thumbnailCount);
  std::int64_t mostBytes = 0;
  // shortest time of each frame over all rounds, since other programs can delay single frames
  std::vector<double> frames(framesOfScrolling, 1e9);
  const int decodedBefore = CountDecodedImages();
  FastList& list = Scenes::Current().AddChild("list").Add<FastList>();
  list.load = [&](int picture) {
    TextureImage* const element = elements[picture % elementCount];
    CacheExtension::LoadPicture(
        element, {.picNameID = NameThumbnail(picture), .type = PicTextureType::Paint_Low},
        [element, &answer = answers[picture]](std::shared_ptr<Texture> texture, const auto&) {
          answer += texture ? 1 : 1000;
          CacheExtension::SetTexture(element, std::move(texture));
        });
  };
  for (auto _ : state) {
    list.frame = list.next = 0;
    for (double& frame : frames) {
      const double start = ThreadMilliseconds();
      app.Step();
      frame = std::min(frame, ThreadMilliseconds() - start);
      mostBytes = std::max(mostBytes, Texture::GetFigures().livingBytes);
    }
    state.PauseTiming();
    for (int i = 0; i < 180; ++i)
      app.Step();
    state.ResumeTiming();
  }
  SetFigure(state, "ms, longest frame", std::ranges::max(frames), 2);
  SetFigure(state, "MB of textures", double(mostBytes >> 20), 256);
  SetFigure(state, "textures 3 seconds later", Texture::GetFigures().living, elementCount);
  SetFigure(state, "pictures decoded that nobody waited for",
            CountDecodedImages() - decodedBefore - std::accumulate(answers.begin(), answers.end(), 0.0), 0);
  SetFigure(state, "pictures answered twice, or not found",
            double(std::ranges::count_if(answers, [](int count) { return count > rounds; })), 0);
  SetFigure(state, "pictures in view without an answer",
            double(std::count(answers.end() - elementCount, answers.end(), 0)), 0);
}
BENCH(ScrollThumbnails, 2s)->Iterations(rounds);

}  // namespace
