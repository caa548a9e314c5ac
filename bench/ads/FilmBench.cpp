#include "ads/InnerVideoDataProxy.h"
#include "ads/Panel_PlayVideoView.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Measures a frame of the game while one of our video ads (720 x 1280, 30 frames per second) plays on top.
void FrameWithAFilm(benchmark::State& state)
{
  Application app;
  RegisterModules();
  app.Start("Game");
  GameManager::Instance();
  app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
  StepFor(app, 5);
  const InnerVideo film = InnerVideoDataProxy::Get()->Take().value();
  constexpr int framesOfFilm = 400;  // a little less than the length of the video
  int frame = 0;
  for (auto _ : state) {
    if (frame++ % framesOfFilm == 0)
      Panel_PlayVideoView::ShowView(film, {}, {});
    app.Step();
  }
}
BENCH(FrameWithAFilm, 2ms);

}  // namespace
