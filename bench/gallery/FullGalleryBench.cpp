#include "bench/Bench.h"
#include "bench/gallery/Gallery.h"
#include "data/GlobalData.h"
#include "data/UIConfigHelper.h"
#include "engine/drawing/DrawList.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Screen.h"
#include "framework/events/Paint.h"
#include "support/TimedGuides.h"
#include "tests/app/TestFeature.h"

using namespace vessa;
using namespace bench;

namespace {

// A gallery with many advertisements: the server's banners, and eight features. Each feature has an entrance
// and a card, and three of them also have a banner.
struct FullGallery : Gallery {
  explicit FullGallery(int listed) : Gallery(listed, {.drawing = Drawing::Headless})
  {
    GlobalData::activeDayCount = 3;
    for (const char* const name : {"One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight"}) {
      features.push_back(std::make_unique<TestFeature>(name));
      features.back()->badge = int(features.size()) - 2;
      if (features.size() <= 3)
        TopBanners::Add(features.back()->banner);
      features.back()->isOn = true;
    }
    Entrances::Refresh();
    StepFor(app, 3);
  }
  void PaintWhatIsInView()
  {
    page->GetList().ForeachItem([](const ScrollViewItem& item) {
      if (const auto* const row = ScrollViewCustomItemData::In(item.GetMyData()))
        GameResponse::Paint::onSavePaintedData.Raise(
            {.picNameID = row->singleInfos[0].picNameID, .isFinishPaint = true});
    });
  }

  std::vector<std::unique_ptr<TestFeature>> features;
};

double TimeFrame(Application& app)
{
  const double start = ThreadMilliseconds();
  app.Step();
  return ThreadMilliseconds() - start;
}

// Scrolls quickly to the end and back. Thumbnails arrive two seconds late.
void FlingThroughTheFullGallery(benchmark::State& state)
{
  FullGallery gallery(10'000);
  gallery.server->AddFault({.path = ".png", .delay = 2});
  std::vector<double> frames;
  for (auto _ : state) {
    for (const float speed : {200'000.0f, -200'000.0f}) {
      for (int frame = 0; frame < 1500; ++frame) {
        gallery.page->GetList().SetVelocity({0, frame % 300 < 150 ? speed : speed / 400});
        frames.push_back(TimeFrame(gallery.app));
      }
    }
  }
  std::ranges::sort(frames);
  SetFigure(state, "ms, 99 of 100 frames", frames[frames.size() * 99 / 100], 3);
  SetFigure(state, "ms, longest frame", frames.back(), 8);
}
BENCH(FlingThroughTheFullGallery, 20s)->Iterations(1);

// Hides painted pictures from the gallery, a whole screen of them at once.
void HideColoredPictures(benchmark::State& state)
{
  FullGallery gallery(10'000);
  gallery.page->GetList().SetContentPosition({0, 100'000}, true);
  StepFor(gallery.app, 3);
  double longest = 0;
  for (auto _ : state) {
    gallery.PaintWhatIsInView();
    StepFor(gallery.app, 1);
    UIConfigHelper::SetHideColoredSwitch(true);
    for (int frame = 0; frame < 60; ++frame)
      longest = std::max(longest, TimeFrame(gallery.app));
    UIConfigHelper::SetHideColoredSwitch(false);
    StepFor(gallery.app, 1);
  }
  SetFigure(state, "ms, longest frame", longest, 8);
}
BENCH(HideColoredPictures, 20s)->Iterations(5);

// Counts the frames drawn while there is no input and a banner turns from time to time.
void FullGalleryAtRest(benchmark::State& state)
{
  FullGallery gallery(200);
  for (const TimedGuides::Guide& guide : TimedGuides::GetAll())
    TimedGuides::MarkSeen(guide.key);  // otherwise the guides' animated hands would keep moving
  StepFor(gallery.app, 10);
  int drawn = 0, frames = 0;
  DrawList last, list;
  for (auto _ : state) {
    for (int frame = 0; frame < 1800; ++frame, ++frames) {
      gallery.app.Step();
      list.Clear();
      screen::List(list, {1080, 1920});
      drawn += !(list == last);
      std::swap(list, last);
    }
  }
  SetFigure(state, "of the frames drawn", double(drawn) / frames, 0.2);
}
BENCH(FullGalleryAtRest, 60s)->Iterations(1);

}  // namespace
