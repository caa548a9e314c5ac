#include "gallery/foryou/Panel_RecommendPicListView.h"

#include <algorithm>
#include <functional>

#include "analytics/PictureEvents.h"
#include "app/GameMainWindow.h"
#include "data/GlobalData.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "gallery/banners/TopBanner.h"
#include "gallery/lists/LongPressMaskComp.h"
#include "net/NetDataHelper.h"
#include "ui/pictures/WorksWatch.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Action_Personalized_Funnel;

bool Panel_RecommendPicListView::HasEnough()
{
  constexpr int picturesOfBanner = 3;
  const auto* const names = NetDataHelper::GetPersonalRecommendPictureList(true);
  return names &&
         std::ranges::count_if(*names, std::not_fn(&DataHelper::IsDisLikePicture)) >= picturesOfBanner;
}

bool Panel_RecommendPicListView::ShowView(bool checkValid, bool playAnimation)
{
  if (checkValid && !HasEnough())
    return false;
  return UIManager::Instance()->ShowWindow<Panel_RecommendPicListView>(nullptr, playAnimation) != nullptr;
}

void Panel_RecommendPicListView::OnInit()
{
  m_mGridView->Init();
  m_mGridView->FitToScreen(false);
  Subscribe(m_mGridView->OnScrolling, &Panel_RecommendPicListView::OnScrolling);
  Subscribe(GetObject().GetOrAdd<WorksWatch>().onChanged, &Panel_RecommendPicListView::OnWorksChanged);
  Subscribe(UIBridge::onPictureItemClick, &Panel_RecommendPicListView::OnPictureClick);
}

void Panel_RecommendPicListView::OnBeforeShow(UIWindowContextData*)
{
  StatisticsHelper::Send_Personalized_Funnel(Action_Personalized_Funnel::show);
  ShowPictures();
  const bool isNewDay = std::exchange(m_actDay, GlobalData::activeDayCount) != GlobalData::activeDayCount;
  m_mGridView->SetContentPosition(isNewDay ? Vec2() : m_lastPos, true);
  m_mGridView->Refresh(true);
}

void Panel_RecommendPicListView::OnWorksChanged()
{
  if (m_blocked != DataHelper::GetDislikeRevision())
    ShowPictures();
  m_mGridView->RefreshItem();
}

// Every list raises this event, so the picture's view type is checked. IsShown() could already be false,
// because the click may have hidden this window.
void Panel_RecommendPicListView::OnPictureClick(const PictureItemClickArgs& args)
{
  if (args.GetViewType() == GetPicViewType())
    StatisticsHelper::Send_Personalized_Funnel(Action_Personalized_Funnel::click_image, args.picName);
}

void Panel_RecommendPicListView::OnScrolling(bool, Vec2 from, Vec2 to)
{
  LongPressMaskComp::CheckHideMaskWhenListScrolling(from, to);
}

// Lists the recommended pictures without the blocked ones. Finished pictures stay in the list.
void Panel_RecommendPicListView::ShowPictures()
{
  m_blocked = DataHelper::GetDislikeRevision();
  std::vector<GalleryEntryPtr> entries;
  const auto* const names = NetDataHelper::GetPersonalRecommendPictureList(false);
  for (const std::string& name : names ? *names : std::vector<std::string>()) {
    constexpr auto type = DataHelper::PicTypeInUI::recommend;
    const PicDataPtr picture = DataHelper::GetPicDataWithType(name, type);
    if (picture && !DataHelper::IsDisLikePicture(name))
      entries.push_back(GalleryScrollView::MakeEntry(CustomUIData::MakeSingleRow(picture, this, type)));
  }
  m_mGridView->ShowData(entries);
}

void Panel_RecommendPicListView::OnAfterHide(UIWindowContextData*)
{
  m_lastPos = m_mGridView->GetContentPosition();
  m_mGridView->ClearImmediately();
}

std::optional<std::array<Vec3, 4>> Panel_RecommendPicListView::GetListArea() const
{
  return m_mGridView->GetViewport().GetWorldCorners();
}

void Panel_RecommendPicListView::Leave()
{
  StatisticsHelper::Send_Personalized_Funnel(Action_Personalized_Funnel::click_close);
  UIManager::Instance()->ShowWindow<GameMainWindow>();
  Hide();
  if (GameMainWindow::instance->GetCurSelectingPanelType() == GameMainPanelType::Gallery)
    GameMainWindow::instance->GetObject().GetAllBelow<TopBanner>().at(0)->TurnTo("RecommendBanner");
}

}  // namespace vessa
