#pragma once

#include "app/Modules.h"
#include "data/DataHelper.h"
#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "framework/StartUp.h"
#include "gallery/lists/GalleryScrollView.h"
#include "gallery/lists/TotalListItems.h"
#include "loading/DataManager.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetDataManager.h"
#include "sample/SampleServer.h"

namespace vessa {

// A list of pictures that fills the screen. Loads the player's data and starts a sample server.
struct ListPage : Tracked {
  explicit ListPage(const RunOptions& options = {}, int pictureCount = 300, int pageSize = 24,
                    void (*change)(SampleContent&) = nullptr)
      : app(options)
  {
    RegisterModules();
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    if (change)
      change(content);
    content.Multiply(pictureCount);
    content.pageSize = pageSize;
    server = std::make_shared<SampleServer>(std::move(content));
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    app.Start("Game");
    StartUp::Run();
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
    NetDataManager::Instance()->LoadData();
    app.StepUntil([] { return NetDataManager::Instance()->IsDone(); });

    Templates::SetText("page", R"(<object name="page" rect="fill"><Canvas/>
      <object name="background" rect="fill, fill"><Image color="@background"/></object>
      <object name="list" rect="fill, fill">
        <Image color="#00000000"/><ClipArea/>
        <GalleryScrollView content="content" templatePool="templates" padding="45 45 40 60"/>
        <PullRefresh><pullDownSetting enable="true" height="150" elasticHeight="120"/>
          <tailRefreshSetting enable="true" height="1000" interval="1"/></PullRefresh>
        <object name="content" rect="left 0 1080, top 0 100"/>
        <object name="templates" template="ui/GalleryRows"/>
      </object>
    </object>)");
    list = Templates::Make("page", Scenes::Root())->GetAllBelow<GalleryScrollView>().at(0);
    list->Init();
    list->FitToScreen(false);
  }

  void LoadPages(int classId, int count)
  {
    for (int i = 0; i < count; ++i) {
      bool isLoaded = false;
      const auto load = i == 0 ? &NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown
                               : &NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp;
      load(this, classId, "", [&](auto, auto) { isLoaded = true; });
      app.StepUntil([&] { return isLoaded; });
    }
  }
  static std::vector<GalleryEntryPtr> Pack(const std::vector<std::string>& names,
                                           bool isWallPaperClass = false)
  {
    using DataHelper::PicTypeInUI;
    std::vector<CustomSinglePicData> pictures;
    for (const std::string& name : names)
      pictures.emplace_back(name, PicTypeInUI::gallery);
    std::vector<GalleryEntryPtr> entries;
    for (const PictureRowPtr& row :
         CustomUIData::PackupDatas({}, pictures, false, PicTypeInUI::gallery,
                                   ScrollViewItemSizeUtil::GetListAdaptType(), isWallPaperClass))
      entries.push_back(GalleryScrollView::MakeEntry(row));
    return entries;
  }
  // Shows only pictures whose thumbnails must be downloaded.
  void ShowDownloads()
  {
    std::vector<std::string> names = *NetDataHelper::GetNetPictureList(0);
    std::erase_if(names, &DataHelper::IsBuiltinPicData);
    list->ShowData(Pack(names));
  }
  // Returns how many of the visible pictures have their thumbnails. "inView" receives the number of all
  // visible pictures.
  int CountShown(int* inView = nullptr) const
  {
    int shown = 0, all = 0;
    list->ForeachItem([&](ScrollViewItem& item) {
      const Rect bounds = item.GetViewportBounds();
      if (bounds.y > 0 || bounds.y + bounds.height < -list->GetViewport().GetRect().height)
        return;
      for (const auto* const picture : item.GetObject().GetAllBelow<NormalListPictureItem>()) {
        ++all;
        shown += picture->HasTexture();
      }
    });
    if (inView)
      *inView = all;
    return shown;
  }
  void Wait(float seconds) { StepFor(app, seconds); }

  Application app;
  std::shared_ptr<SampleServer> server;
  GalleryScrollView* list = nullptr;
};

}  // namespace vessa
