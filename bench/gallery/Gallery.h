#pragma once

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/net/HttpClient.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "sample/SampleServer.h"
#include "ui/windows/UIManager.h"

namespace bench {

using namespace vessa;

// The gallery of a running game, showing a class with the given number of pictures. With isLiving, all of
// them are animated.
struct Gallery : Tracked {
  explicit Gallery(int listed, const RunOptions& options = {}, bool isLiving = false) : app(options)
  {
    RegisterModules();
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    if (isLiving) {
      content.features.clear();
      std::erase_if(content.pictures, [](const SamplePicture& picture) {
        return picture.isListed && picture.className != "Animated";
      });
      for (SamplePicture& picture : content.pictures)
        picture.className.clear();  // removes the class, since pictures with a class aren't copied below
    }
    content.Multiply(listed + 2000);
    content.pageSize = 60;
    server = std::make_shared<SampleServer>(std::move(content));
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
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
  // Loads the next page from the server while the window is hidden, so that the gallery isn't notified.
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
  std::shared_ptr<SampleServer> server;
  NewGalleryWindow* window = nullptr;
  GallerySinglePicList* page = nullptr;
};

}  // namespace bench
