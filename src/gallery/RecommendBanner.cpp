#include "gallery/RecommendBanner.h"

#include "analytics/ToolEvents.h"
#include "app/Entrances.h"
#include "app/SmartPictureComp.h"
#include "config/ServerConfigHelper.h"
#include "engine/SceneObject.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/UIBridge.h"
#include "gallery/Panel_RecommendPicListView.h"
#include "net/NetDataHelper.h"

namespace vessa {

void RecommendBanner::AddToBanners()
{
  BannerPlace banner;
  banner.templateName = className;
  banner.order = -1;
  banner.canShow = [] {
    return ServerConfigHelper::GetPersonalizedRecommend() && Panel_RecommendPicListView::HasEnough();
  };
  banner.open = [] {
    using namespace StatisticsHelper;
    Send_MainView_TopBannerEvent(Action_MainView_TopBanner::bannerclick, bannerId);
    Panel_RecommendPicListView::ShowView(false, true);
  };
  TopBanners::Add(banner);
}

void RecommendBanner::OnCreated()
{
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadPersonalRecommendData,
            &RecommendBanner::OnChanged<FinishLoadPersonalRecommendDataArgs>);
  // They show what was painted of them.
  Subscribe(GameResponse::Data::onMyPictureSyncFinish, &RecommendBanner::OnChanged<MyPictureSyncFinishArgs>);
  Subscribe(UIBridge::onAfterDeletePicture, &RecommendBanner::OnChanged<DeletePictureArgs>);
  Subscribe(UIBridge::onAccountLogoutFinish, &RecommendBanner::OnChanged<AccountLogoutFinishArgs>);
  ShowPictures();
}

void RecommendBanner::ShowPictures()
{
  const auto* const names = NetDataHelper::GetPersonalRecommendPictureList(true);
  std::size_t next = 0;
  for (SmartPictureComp* const picture : GetObject().GetAllBelow<SmartPictureComp>())
    picture->LoadSimplePictureWithoutNetCheck(names && next < names->size() ? (*names)[next++] : "",
                                              PicViewType::PersonalRecommend);
}

}  // namespace vessa
