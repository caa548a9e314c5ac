#include "gallery/banners/RecommendBanner.h"

#include <algorithm>
#include <functional>

#include "analytics/ToolEvents.h"
#include "app/Entrances.h"
#include "app/SmartPictureComp.h"
#include "data/DataHelper.h"
#include "data/ServerConfigHelper.h"
#include "engine/scene/SceneObject.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "gallery/foryou/Panel_RecommendPicListView.h"
#include "net/NetDataHelper.h"
#include "ui/pictures/WorksWatch.h"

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
    Panel_RecommendPicListView::Open();
  };
  TopBanners::Add(banner);
}

void RecommendBanner::OnCreated()
{
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadPersonalRecommendData, &RecommendBanner::ShowPictures);
  // The thumbnails show how far the player has painted the pictures.
  Subscribe(GetObject().GetOrAdd<WorksWatch>().onChanged, &RecommendBanner::ShowPictures);
  ShowPictures();
}

// Shows the recommended pictures without the blocked ones. Those that the player has already finished come
// last.
void RecommendBanner::ShowPictures()
{
  const auto* const picked = NetDataHelper::GetPersonalRecommendPictureList(true);
  std::vector<std::string> names = picked ? *picked : std::vector<std::string>();
  std::erase_if(names, &DataHelper::IsDisLikePicture);
  std::ranges::stable_partition(names, std::not_fn(&DataHelper::IsPictureHasFinished));
  std::size_t next = 0;
  for (SmartPictureComp* const picture : GetObject().GetAllBelow<SmartPictureComp>())
    picture->LoadSimplePictureWithoutNetCheck(next < names.size() ? names[next++] : "",
                                              PicViewType::PersonalRecommend);
  if (!Panel_RecommendPicListView::HasEnough())
    Entrances::Refresh();  // removes this banner
}

}  // namespace vessa
