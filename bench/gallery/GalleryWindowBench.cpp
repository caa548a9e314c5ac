#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/Application.h"
#include "engine/HttpClient.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "sample/SampleServer.h"
#include "ui/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// The gallery of a running game, in a class with so many pictures.
struct Gallery : Tracked {
  explicit Gallery(int listed)
  {
    RegisterModules();
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    content.Multiply(listed + 2000);
    content.pageSize = 60;
    HttpClient::SetTransport(
        ".test", std::make_shared<SampleTransport>(std::make_shared<SampleServer>(std::move(content))));
    app.Start("Game");
    GameManager::Instance();
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown<GameMainWindow>(); });
    for (int i = 0; i < 60; ++i)
      app.Step();
    window = NewGalleryWindow::m_instance.Get();
    page = static_cast<GallerySinglePicList*>(window->GetObject().GetAllBelow<PageView>()[0]->GetMainItem());
    while (int(NetDataHelper::GetNetPictureList(0)->size()) < listed)
      LoadPage();
    page->RefreshSubList();
  }
  // Without telling the gallery.
  void LoadPage()
  {
    window->GetObject().SetActive(false);
    bool isLoaded = false;
    NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(this, 0, "All",
                                                              [&](auto, auto) { isLoaded = true; });
    app.StepUntil([&] { return isLoaded; });
    app.Step();
    window->GetObject().SetActive(true);
  }

  Application app;
  NewGalleryWindow* window = nullptr;
  GallerySinglePicList* page = nullptr;
};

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

void TurnToTenThousandPictures(benchmark::State& state)
{
  Gallery gallery(10'000);
  for (auto _ : state) {
    gallery.window->GetRows({0, "All"}).MarkOld();
    gallery.page->RefreshSubList();
  }
}
BENCH(TurnToTenThousandPictures, 8ms);

}  // namespace
