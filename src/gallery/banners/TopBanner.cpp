#include "gallery/banners/TopBanner.h"

#include <algorithm>

#include "analytics/ToolEvents.h"
#include "app/FeatureButton.h"
#include "app/GameMainWindow.h"
#include "data/DataHelper.h"
#include "engine/base/PostToMain.h"
#include "engine/scene/Templates.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Screens.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/banners/BannerBaseItem.h"
#include "gallery/banners/RecommendBanner.h"
#include "net/NetDataHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr Vec2 bannerSize{945, 400};
static constexpr float aboveMiddle = 16;  // moves the banners up to make room for the dots below

static bool IsSeen()
{
  const auto& gallery = NewGalleryWindow::m_instance;
  const GalleryTopArea* const top = gallery ? &gallery->GetTopArea() : nullptr;
  return top && top->IsActive() && top->GetPosY() < top->GetBannerHeight() / 2 &&
         UIManager::Instance()->GetCurrentTopWindow() == GameMainWindow::instance.Get();
}

static BannerBaseItem* FindBanner(const SceneObject& place)
{
  const auto banners = place.GetAllBelow<BannerBaseItem>();
  return banners.empty() ? nullptr : banners[0];
}

void TopBanner::OnCreated()
{
  Subscribe(UIBridge::onFeaturePlacesChanged, &TopBanner::Refresh);
  using namespace GameResponse;
  Subscribe(NetLoad::onAfterFinishLoadBannerConfig, &TopBanner::Refresh);
  Subscribe(NetLoad::onAfterFinishLoadPersonalRecommendData, &TopBanner::Refresh);
  Subscribe(UIBridge::onTopWindowChanged, &TopBanner::ReportChosen);
  Subscribe(m_topSr->onChoosingIndexChanged, &TopBanner::ShowChosen);
  m_topSr->isSeen = &IsSeen;
  m_topSr->findList = [] {
    const auto& gallery = NewGalleryWindow::m_instance;
    return gallery ? gallery->GetMainList() : nullptr;
  };
}

// Tries again to load pictures that failed on the last visit.
void TopBanner::OnEnabled()
{
  LoadPictures();
  Refresh();
}

// If the picture is in the cache, this is called while Refresh() is still running, so the next Refresh() is
// posted.
void TopBanner::OnPictureLoaded(bool hasCome)
{
  if (hasCome)
    PostToMain(this, [this] { Refresh(); });
  else
    m_askAgain.Plan(*this, [this] { LoadPictures(); });
}

void TopBanner::LoadPictures()
{
  for (BannerBaseItem* const banner : m_topSr->GetObject().GetAllBelow<BannerBaseItem>())
    banner->LoadPicture();
}

// Returns the parent object of a banner on the ring. If the object existed before the refresh, it is reused.
SceneObject& TopBanner::GetPlace(const std::string& name)
{
  Ref<SceneObject>& place = m_places[name];
  place = std::exchange(m_oldPlaces[name], {});
  if (!place) {
    place = &m_topSr->GetObject().AddChild(name);
    place->SetPlace({.anchorMin = {0, 0.5f},
                     .anchorMax = {0, 0.5f},
                     .pivot = {0, 0.5f},
                     .size = bannerSize,
                     .position = {0, aboveMiddle}});
  }
  return *place;
}

// Returns the banners of all features that can be shown now, or only one if it must stand alone.
static std::vector<const BannerPlace*> ListFeatures()
{
  std::vector<const BannerPlace*> features;
  for (const BannerPlace& banner : TopBanners::GetAll()) {
    if (!banner.CanShow())
      continue;
    if (banner.alone)
      return {&banner};
    features.push_back(&banner);
  }
  return features;
}

// Creates the banner if it doesn't exist. It is added to the ring once its picture has been loaded.
SceneObject& TopBanner::PrepareBanner(const NetBannerConfig& config)
{
  SceneObject& place = GetPlace("banner" + std::to_string(config.id) + config.picId);
  if (place.GetChildren().empty()) {
    auto* const banner = Templates::Make("ui/GalleryBanner", place)->Get<BannerBaseItem>();
    Subscribe(banner->onLoaded, &TopBanner::OnPictureLoaded);
  }
  FindBanner(place)->SetItem(config);
  return place;
}

Ref<SceneObject> TopBanner::GetChosen() const
{
  const int chosen = m_topSr->GetChoosingIndex();
  return chosen < int(m_items.size()) ? m_items[chosen] : Ref<SceneObject>();
}

void TopBanner::Refresh()
{
  m_oldPlaces = std::exchange(m_places, {});
  GalleryWindowBannersSr::Items items;
  const std::vector<const BannerPlace*> features = ListFeatures();
  for (const BannerPlace* const banner : features) {
    SceneObject& place = GetPlace(banner->templateName);
    FeatureButton::ShowAll(place, {banner});
    items.push_back(&place);
  }
  const bool isAlone = !features.empty() && features[0]->alone;
  const auto* const banners = isAlone ? nullptr : NetDataHelper::GetNetBannerConfigs();
  for (const NetBannerConfig& config : banners ? *banners : std::vector<NetBannerConfig>()) {
    if (!BannerBaseItem::CanShow(config))
      continue;
    SceneObject& place = PrepareBanner(config);
    place.SetActive(FindBanner(place)->IsReady());
    if (place.IsActive())
      items.push_back(&place);
  }
  for (const auto& [name, gone] : std::exchange(m_oldPlaces, {})) {
    if (gone)
      gone->DestroyNow();
  }
  // One or two banners are as wide as a row of pictures below, because only one of them is visible at a time.
  const float width = items.size() <= 2 ? m_picture->GetRect().width : bannerSize.x;
  for (const auto& item : items)
    item->SetWidth(width);
  m_picture->SetActive(items.empty());
  const Ref<SceneObject> front = GetChosen();
  m_items = items;
  m_topSr->SetItems(std::move(items));
  // A touch that was meant for the previous banner must not open the new one.
  if (IsActive() && GetChosen() != front)
    DataHelper::CheckAndSetClickGolalCD();
  ShowChosen();
}

// Returns the banner's id for reports. It is empty for features that have reports of their own.
static std::string GetBannerId(const SceneObject& place)
{
  if (const BannerBaseItem* const banner = FindBanner(place))
    return banner->GetBannerId();
  return place.GetAllBelow<RecommendBanner>().empty() ? "" : RecommendBanner::bannerId;
}

void TopBanner::ShowChosen()
{
  const int chosen = m_topSr->GetChoosingIndex();
  m_bannerLight->Show(int(m_items.size()), chosen);
  ReportChosen();
}

// Reports the front banner if the player can see it. Each banner is reported only once in a run.
void TopBanner::ReportChosen()
{
  const int chosen = m_topSr->GetChoosingIndex();
  using namespace StatisticsHelper;
  if (chosen < int(m_items.size()) && IsSeen())
    Send_MainView_TopBannerEvent(Action_MainView_TopBanner::bannershow, GetBannerId(*m_items[chosen]));
}

void TopBanner::TurnTo(const std::string& templateName)
{
  const auto found = m_places.find(templateName);
  if (found != m_places.end())
    m_topSr->TurnTo(*found->second);
}

}  // namespace vessa
