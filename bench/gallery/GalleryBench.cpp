#include <malloc.h>

#include "bench/Bench.h"
#include "tests/gallery/ListPage.h"

using namespace vessa;
using namespace bench;

namespace {

constexpr int pictureCount = 10'000;

// All pictures of a class, on a slow server: thumbnails arrive two seconds late, and in every third row, the
// first one fails once.
struct BadLine : ListPage {
  BadLine() : ListPage({.drawing = Drawing::Headless}, pictureCount, 500)
  {
    LoadPages(0, pictureCount / 500 + 1);
    entries = Pack(*NetDataHelper::GetNetPictureList(0));
    server->AddFault({.path = ".png", .delay = 2});
    for (std::size_t i = 0; i < entries.size(); i += 3) {
      const auto& row = *ScrollViewCustomItemData::In(entries[i]->GetData());
      server->AddFault({.path = "/" + row.singleInfos[0].picNameID + ".png", .times = 1, .refuses = true});
    }
  }
  std::vector<GalleryEntryPtr> entries;
};

// Adds 60 pictures at the end of a list with thousands of others.
void AddPageToTenThousandPictures(benchmark::State& state)
{
  BadLine page;
  const std::vector<std::string>& names = *NetDataHelper::GetNetPictureList(0);
  const std::vector<std::string> newest(names.end() - 60, names.end());
  const std::vector<GalleryEntryPtr> before(page.entries.begin(), page.entries.end() - 60);
  page.list->ShowData(before);
  page.list->MoveToItem(5000);
  page.Wait(1);
  for (auto _ : state) {
    std::vector<GalleryEntryPtr> entries = before;
    const auto added = ListPage::Pack(newest);
    entries.insert(entries.end(), added.begin(), added.end());
    page.list->ShowData(std::move(entries));
  }
}
BENCH(AddPageToTenThousandPictures, 1ms);

// Scrolls to the end and back, sometimes slowly, while pages keep arriving.
void FlingThroughTenThousandPictures(benchmark::State& state)
{
  BadLine page;
  std::vector<double> frames;
  std::size_t usedBytes[4] = {};
  const auto fling = [&](float speed) {
    for (int frame = 0; frame < 1500; ++frame) {
      const double start = ThreadMilliseconds();
      if (frame % 60 == 0)
        page.list->ShowData({page.entries.begin(), page.entries.end() - (24 - frame / 60) * 60});
      page.list->SetVelocity({0, frame % 300 < 150 ? speed : speed / 400});
      page.app.Step();
      frames.push_back(ThreadMilliseconds() - start);
    }
  };
  for (auto _ : state) {
    for (std::size_t& used : usedBytes) {
      fling(200'000);
      fling(-200'000);
      page.server->TakeLog();
      used = mallinfo2().uordblks;
    }
  }
  std::ranges::sort(frames);
  SetFigure(state, "ms, 99 of 100 frames", frames[frames.size() * 99 / 100], 3);
  SetFigure(state, "ms, longest frame", frames.back(), 8);
  SetFigure(state, "kB more after the last round", (double(usedBytes[3]) - double(usedBytes[2])) / 1024, 500);
}
BENCH(FlingThroughTenThousandPictures, 20s)->Iterations(1);

}  // namespace
