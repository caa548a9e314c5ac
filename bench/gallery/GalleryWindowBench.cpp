#include "bench/Bench.h"
#include "bench/gallery/Gallery.h"
#include "collections/NewPaintedWindow.h"
#include "framework/events/Paint.h"
#include "framework/events/Screens.h"

using namespace vessa;
using namespace bench;

namespace {

void PageArrivesBehindTenThousandPictures(benchmark::State& state)
{
  Gallery gallery(10'000);
  for (auto _ : state) {
    state.PauseTiming();
    gallery.LoadPage();
    state.ResumeTiming();
    gallery.page->RefreshSubList();
  }
}
BENCH(PageArrivesBehindTenThousandPictures, 1ms)->Iterations(20);

// Scrolls to the end and back, sometimes slowly. Thumbnails arrive two seconds late, and a new page every
// second.
void Fling(benchmark::State& state, Gallery& gallery)
{
  gallery.server->AddFault({.path = ".png", .delay = 2});
  std::vector<double> frames;
  const auto fling = [&](float speed) {
    for (int frame = 0; frame < 1500; ++frame) {
      const double start = ThreadMilliseconds();
      if (frame % 60 == 0)
        NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(&gallery, 0, "All", [](auto, auto) {});
      gallery.page->GetList().SetVelocity({0, frame % 300 < 150 ? speed : speed / 400});
      gallery.app.Step();
      frames.push_back(ThreadMilliseconds() - start);
    }
  };
  for (auto _ : state) {
    fling(200'000);
    fling(-200'000);
  }
  std::ranges::sort(frames);
  SetFigure(state, "ms, 99 of 100 frames", frames[frames.size() * 99 / 100], 3);
  SetFigure(state, "ms, longest frame", frames.back(), 8);
}

void FlingThroughTheGallery(benchmark::State& state)
{
  Gallery gallery(10'000, {.drawing = Drawing::Headless});
  Fling(state, gallery);
}
BENCH(FlingThroughTheGallery, 20s)->Iterations(1);

void FlingThroughLivingPictures(benchmark::State& state)
{
  Gallery gallery(2000, {.drawing = Drawing::Headless}, true);
  Fling(state, gallery);
}
BENCH(FlingThroughLivingPictures, 20s)->Iterations(1);

void TurnToTenThousandPictures(benchmark::State& state)
{
  Gallery gallery(10'000);
  for (auto _ : state) {
    GalleryClassRows rows({0, "All"}, gallery.window);
    benchmark::DoNotOptimize(&rows.Update());
    gallery.page->RefreshSubList();
  }
}
BENCH(TurnToTenThousandPictures, 8ms);

void Paint(const std::string& picture)
{
  GameResponse::Paint::onSavePaintedData.Raise({.picNameID = picture, .isFinishPaint = true});
  GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = picture});
}

// Shows the tab with the player's 10,000 finished pictures again after another one has been painted.
void ShowTenThousandWorks(benchmark::State& state)
{
  Gallery gallery(10'000);
  const std::vector<std::string> names = *NetDataHelper::GetNetPictureList(0);
  std::ranges::for_each(names, &Paint);
  GameMainWindow::instance->ShowPanelAtOnce(GameMainPanelType::Mine);
  ScreenOpeners::ShowWorks(PaintTagType::finished, "");
  std::size_t number = 0;
  for (auto _ : state) {
    state.PauseTiming();
    Paint(names[number++ % names.size()]);
    state.ResumeTiming();
    NewPaintedWindow::m_instance->OnBeforeShow();
  }
}
BENCH(ShowTenThousandWorks, 3ms);

// Collects the entries of 10,000 finished pictures for the first time in a run. The game spreads this work
// over several frames; a round measures one.
void MakeTenThousandWorks(benchmark::State& state)
{
  Gallery gallery(10'000);
  std::ranges::for_each(*NetDataHelper::GetNetPictureList(0), &Paint);
  for (auto _ : state) {
    std::optional<WorksRows> rows(std::in_place, PaintTagType::finished, nullptr);
    const auto entries = rows->Collect();
    state.PauseTiming();
    rows.reset();
    state.ResumeTiming();
  }
}
BENCH(MakeTenThousandWorks, 3ms);

}  // namespace
