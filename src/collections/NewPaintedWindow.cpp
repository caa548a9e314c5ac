#include "collections/NewPaintedWindow.h"

#include "app/GameMainWindow.h"
#include "collections/PaintedSinglePicList.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Finish.h"
#include "framework/events/Settings.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UIConst.h"

namespace vessa {

static constexpr float topHeight = 318;

void NewPaintedWindow::OnPanelInitEnd()
{
  m_catalogTagList = m_catalogRoot->GetObject().GetAllBelow<NewPaintedTagComp>();
  for (NewPaintedTagComp* const tag : m_catalogTagList)
    tag->Init([this](PaintTagType type) { ScrollToOneTagType(type, true, nullptr); });
  m_catalogRoot->SetSpacing(m_catalogRoot->GetSpacing() * GameUtil::GetCanvasRatio().x);
  Adapt();
  m_multPageList->Init();
  Subscribe(m_multPageList->OnBeginScrollToItem, &NewPaintedWindow::OnBegainPageListScroll);

  Subscribe(GameResponse::Common::onRefreshNetGlobalConfig, &NewPaintedWindow::OnRefreshNetGlobalConfig);
  Subscribe(GameResponse::Common::onAfterEnterTomorrow, &NewPaintedWindow::RefreshPages);
  Subscribe(GameResponse::Data::onMyPictureSyncFinish, &NewPaintedWindow::RefreshPages);
  Subscribe(GameResponse::Data::onPicFavouriteStatusChanged, &NewPaintedWindow::RefreshPages);
  Subscribe(GameResponse::Data::onAddOrRemoveDislikePic, &NewPaintedWindow::RefreshPages);
  Subscribe(GameResponse::Data::onPicDataRecovered, &NewPaintedWindow::OnPictureRecovered);
  Subscribe(UIBridge::onAfterDeletePicture, &NewPaintedWindow::RefreshPages);
  Subscribe(UIBridge::onAfterDeletePictureGroup, &NewPaintedWindow::RefreshPages);
  Subscribe(UIBridge::onAccountLogoutFinish, &NewPaintedWindow::RefreshPages);
}

// Sets the height of the panel at the top and fits the pages below it.
void NewPaintedWindow::Adapt()
{
  const bool showsInfo = ServerConfigHelper::GetMyPaintTotalDataABTest();
  SceneObject& info = m_playInfo->GetObject();
  info.SetActive(showsInfo);
  const float notch = UIConst::GetIphoneXDistanceIfNeed();
  const float height = topHeight + notch + (showsInfo ? info.GetRect().height : 0);
  m_topPanel->SetHeight(height);
  m_rect_top->SetPosition({0, -notch});
  Place pages = m_multPictureListRoot->GetPlace();
  m_isDirty |= pages.size.y != -height;
  pages.size.y = -height;
  pages.position.y = -height * pages.pivot.y;
  m_multPictureListRoot->SetPlace(pages);
}

void NewPaintedWindow::OnRefreshNetGlobalConfig()
{
  Adapt();
  if (m_isDirty && IsActive())
    RerfreshAllUI();
}

void NewPaintedWindow::RerfreshAllUI()
{
  if (m_isDirty) {
    RefreshMultPicList();
    ScrollToOneTagType(m_curType, false, nullptr);
  } else {
    for (PaintedSinglePicList* const page : GetPages())
      page->Refresh();
  }
  m_playInfo->Refresh();
}

void NewPaintedWindow::RefreshMultPicList()
{
  m_isDirty = false;
  m_multPageList->Clear();
  const Vec2 size = m_multPageList->GetViewport().GetRect().Size();
  for (const NewPaintedTagComp* const tag : m_catalogTagList)
    m_multPageList->AddData(std::make_shared<ScrollViewItemData>("SinglePictureList", tag->GetType(), size));
}

std::vector<PaintedSinglePicList*> NewPaintedWindow::GetPages() const
{
  std::vector<PaintedSinglePicList*> pages;
  m_multPageList->ForeachItem(
      [&](ScrollViewItem& item) { pages.push_back(static_cast<PaintedSinglePicList*>(&item)); });
  return pages;
}

// Does nothing while the window is hidden, because it is refreshed when it is shown again.
void NewPaintedWindow::RefreshPages()
{
  if (!IsActive())
    return;
  for (PaintedSinglePicList* const page : GetPages())
    page->RefreshSubList();
  m_playInfo->Refresh();
}

void NewPaintedWindow::OnPictureRecovered()
{
  if (!IsActive())
    return;
  for (PaintedSinglePicList* const page : GetPages())
    page->RefrehsVisible();
}

void NewPaintedWindow::SetToTop()
{
  for (PaintedSinglePicList* const page : GetPages())
    page->ScrollToTop(nullptr);
}

SceneObject* NewPaintedWindow::GetPictureRectTransform(const std::string& picName)
{
  for (const PaintedSinglePicList* const page : GetPages()) {
    if (SceneObject* const found = page->GetList().FindPicture(picName))
      return found;
  }
  return nullptr;
}

std::optional<std::array<Vec3, 4>> NewPaintedWindow::GetListArea() const
{
  return GameMainWindow::GetFreeArea(*m_topPanel);
}

void NewPaintedWindow::MoveToPicItem(const std::string& picName)
{
  if (ScrollViewItem* const page = m_multPageList->GetMainItem())
    static_cast<PaintedSinglePicList*>(page)->MoveToListItem(picName);
}

}  // namespace vessa
