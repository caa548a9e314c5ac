#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "ui/lists/ScrollView.h"

using namespace vessa;
using namespace bench;

namespace {

// A list with the given number of entries.
struct List {
  explicit List(int count)
  {
    Templates::Register<ScrollView>();
    Templates::Register<ScrollViewItem>();
    Templates::SetText("list", R"(<object name="list" rect="fill"><Canvas/>
      <ScrollView content="content" viewport="." templatePool="templates"/>
      <object name="content" rect="left 0 1080, top 0 1920"/>
      <object name="templates"><object name="cell" rect="left 45 990, top 0 200"><Image/><ScrollViewItem/>
        <object name="icon" rect="left 20 160, middle 160"><Image/></object></object></object></object>)");
    view = Templates::Make("list", Scenes::Root())->Get<ScrollView>();
    view->Init();
    for (int i = 0; i < count; ++i)
      view->AddData(std::make_shared<ScrollViewItemData>("cell", i));
    view->Refresh(true);
  }
  // Moves the list up and down by a little less than the height of a cell per frame.
  void Scroll()
  {
    const float y = view->GetContentPosition().y;
    step = y > 15'000 ? -170.0f : y < 200 ? 170.0f : step;
    view->SetContentPosition({0, y + step}, true);
    app.Step();
  }

  Application app;
  Ref<ScrollView> view;
  float step = 170;
};

void RefreshTenThousandEntries(benchmark::State& state)
{
  List list(10'000);
  for (auto _ : state)
    list.view->Refresh(true);
}
BENCH(RefreshTenThousandEntries, 1ms);

double MeasureScrolling(int count)
{
  List list(count);
  const auto start = std::chrono::steady_clock::now();
  for (int frame = 0; frame < 5000; ++frame)
    list.Scroll();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void ScrollTenThousandEntries(benchmark::State& state)
{
  {
    List list(10'000);
    for (auto _ : state)
      list.Scroll();
  }
  SetFigure(state, "times as long as with 100 entries", MeasureScrolling(10'000) / MeasureScrolling(100),
            1.5);
}
BENCH(ScrollTenThousandEntries, 100us);

}  // namespace
