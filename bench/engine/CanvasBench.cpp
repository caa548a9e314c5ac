#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Drawable.h"
#include "engine/kit/Counts.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"

using namespace engine;
using namespace bench;

namespace {

const char* const row = R"(<object name="row" rect="left 45 990, top 120">
  <Image color="@surface" radius="@card"/>
  <object name="icon" rect="left 20 80, middle 80"><Image sprite="main/heart"/></object>
  <object name="title" rect="fill 120 200, top 10 50"><Text style="@strong" color="@text" align="MiddleLeft" text="A picture"/></object>
  <object name="more" rect="fill 120 200, top 60 50"><Text style="@caption" color="@quietText" align="MiddleLeft" text="412 regions"/></object>
</object>)";

// A canvas that is stepped and prepared for drawing in each frame, without the graphics card's part.
struct Scene {
  Scene()
  {
    Templates::SetText("row", row);
    canvas.Add<Canvas>();
  }
  void AddRows(int count)
  {
    for (int i = 0; i < count; ++i)
      Templates::Make("row", list)->SetPosition({0, -130.0f * i});
  }
  void Draw()
  {
    const Vec2 size = Application::GetScreenSize();
    drawn.Clear();
    DrawScene({.area = {0, 0, size.x, size.y}}, drawn);
  }

  Application app;
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
  SceneObject& list = canvas.AddChild("list");
  DrawList drawn;
};

void RestingCanvasOf1000(benchmark::State& state)
{
  Scene scene;
  scene.AddRows(250);
  for (int i = 0; i < 5; ++i)
    scene.Draw();
  const std::int64_t before = Counts::Allocations();
  for (auto _ : state) {
    scene.app.Step();
    scene.Draw();
  }
  SetFigure(state, "allocations", double(Counts::Allocations() - before) / state.iterations(), 0);
}
BENCH(RestingCanvasOf1000, 100us);

void MovingListOf200Rows(benchmark::State& state)
{
  Scene scene;
  scene.AddRows(200);
  float y = 0;
  for (auto _ : state) {
    y = y > 20'000 ? 0 : y + 13.7f;
    scene.list.SetPosition({0, y});
    scene.app.Step();
    scene.Draw();
  }
}
BENCH(MovingListOf200Rows, 1ms);

// Returns the template of a window with 24 rows, about 100 objects in all.
std::string MakeWindow()
{
  std::string xml = "<object name='window'>";
  for (int i = 0; i < 24; ++i)
    xml += row;
  return xml + "</object>";
}

void LoadWindowOf100(benchmark::State& state)
{
  const Application app;
  const std::string window = MakeWindow();
  for (auto _ : state) {
    Templates::SetText("window", window);
    Templates::Load("window");
  }
}
BENCH(LoadWindowOf100, 4ms);

void CopyWindowOf100(benchmark::State& state)
{
  const Application app;
  Templates::SetText("window", MakeWindow());
  for (auto _ : state) {
    SceneObject* const made = Templates::Make("window", Scenes::Root());
    state.PauseTiming();
    made->DestroyNow();
    state.ResumeTiming();
  }
}
BENCH(CopyWindowOf100, 300us);

}  // namespace
