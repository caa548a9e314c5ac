#include "gallery/GallerySinglePicList.h"

#include <algorithm>

#include "app/GameMainWindow.h"
#include "data/DataHelper.h"
#include "engine/Format.h"
#include "gallery/GalleryClassRows.h"
#include "gallery/ListPosRecord.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/ScrollViewItemSizeUtil.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "ui/GameUtilUI.h"
#include "ui/TopTipWindow.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

NewGalleryWindow& GallerySinglePicList::GetWindow() const
{
  return *NewGalleryWindow::m_instance;
}

void GallerySinglePicList::OnInit()
{
  PageViewItem::OnInit();
  m_myScrollView->Init();
  Subscribe(m_myScrollView->OnScrolling, &GallerySinglePicList::OnScrolling);
  Subscribe(m_myScrollView->OnScrollUp, &GallerySinglePicList::OnMoved);
  Subscribe(m_myScrollView->OnScrollDown, &GallerySinglePicList::OnMoved);
  m_pullRefresh->Init();
  m_pullRefresh->SetPullUpAction([this] { return LoadNextPage(); });
  m_pullRefresh->SetTailRefreshAction([this] { return LoadNextPage(); });
}

void GallerySinglePicList::OnRefreshData(int, const std::any& data)
{
  const auto& picClass = std::any_cast<const PictureClass&>(data);
  if (m_picClass != picClass) {
    OnRecycle();
    m_picClass = picClass;
  }
  SetPaddings();
  RefreshSubList();
}

void GallerySinglePicList::OnRecycle()
{
  m_myScrollView->ClearImmediately();
  m_myScrollView->StopMovement();
  m_myScrollView->SetContentPosition({}, false);
  m_picClass = {-1};
  m_version = 0;
}

void GallerySinglePicList::SetPaddings()
{
  const GalleryTopArea& top = GetWindow().GetTopArea();
  Padding padding = m_myScrollView->GetPadding();
  padding.top = std::floor(top.GetHeight());
  padding.bottom = GameMainWindow::GetBottomMenuTotalHeight();
  m_myScrollView->SetPadding(padding);
  m_myScrollView->FitToScreen(m_picClass.IsWallPaperClass());
  m_myScrollView->MinContentHeigth = top.GetBannerHeight() + GameUtil::GetUICanvasSize().y;
}

// Entries

static std::string FindTail(const PictureClass& picClass, const GalleryClassRows& rows, bool isEmpty)
{
  const bool isEnd = NetDataHelper::IsNetPictureListEnd(picClass.id);
  if (isEmpty)
    return isEnd && rows.IsEmptyWithoutFinished() ? "TextTipPanel" : "LoadingTipPanel";
  if (isEnd)
    return "EndTipPanel";
  return NetDataHelper::IsNetPictureListLoading(picClass.id) ? "GalleryInsertLoading" : "";
}

void GallerySinglePicList::RefreshSubList()
{
  if (m_picClass.id < 0)
    return;
  m_inLoadindNeedRefresh = false;
  GalleryClassRows& rows = GetWindow().GetRows(m_picClass);
  std::vector<GalleryEntryPtr> entries = rows.Update();
  LoadFirstPageIfNeeded();
  const std::string tail = FindTail(m_picClass, rows, entries.empty());
  const bool isNew = m_version == 0;
  if (std::exchange(m_version, rows.GetVersion()) == m_version && m_count == int(entries.size()) &&
      m_tail == tail)
    return static_cast<ScrollView&>(*m_myScrollView).RefreshItem();
  m_count = int(entries.size());
  m_tail = tail;
  if (!tail.empty())
    entries.push_back(MakeTail());
  Show(std::move(entries), isNew);
}

GalleryEntryPtr GallerySinglePicList::MakeTail() const
{
  const ListAdaptType adapt = Sizes::GetListAdaptType();
  const Padding& padding = m_myScrollView->GetPadding();
  const Vec2 size = m_tail == "EndTipPanel"            ? Sizes::Get_Real_EndTip_Size(adapt)
                    : m_tail == "GalleryInsertLoading" ? Sizes::Get_Real_InsertLoading_Size(adapt)
                                                       : Sizes::GetGalleryLoadingSize(adapt, padding);
  return std::make_shared<GalleryScrollViewItemData>(m_tail, std::any(), size);
}

// What is seen keeps its place. Only at the upper end the list stays there, so that new pictures come in.
void GallerySinglePicList::Show(std::vector<GalleryEntryPtr> entries, bool isNew)
{
  GalleryScrollView& list = *m_myScrollView;
  const GalleryTopArea& top = GetWindow().GetTopArea();
  const bool isAtTop = list.GetContentPosition().y <= top.GetBannerHeight() && !list.IsDrag();
  if (!isNew && !isAtTop)
    return list.ShowData(std::move(entries));
  list.ClearData();
  for (GalleryEntryPtr& entry : entries)
    list.AddData(std::move(entry));
  if (isNew) {
    const auto last = ListPosRecord::GalleryRecord->GetLastPos(m_picClass.id);
    list.SetContentPosition({0, std::max(last ? last->contentPos.y : 0, top.GetPosY())}, false);
  }
  list.Refresh(true);
}

// Pages of the server

static void CheckSlowConnection(const char* direction, const std::string& className)
{
  if (TopTipWindow::m_instance)
    TopTipWindow::m_instance->CheckSlowConnectTimer(Format("Gallery - [{0}] - [{1}]", direction, className));
}

static void TellNetwork(bool isNetworkToBlame)
{
  if (!TopTipWindow::m_instance)
    return;
  if (isNetworkToBlame)
    TopTipWindow::m_instance->OnlyCheckNet();
  else
    TopTipWindow::m_instance->CloseTopTips();
}

void GallerySinglePicList::LoadFirstPageIfNeeded()
{
  const int classId = m_picClass.id;
  const bool isOfToday = NetDataHelper::IsLaodDataInDay(classId, DataHelper::GetDate());
  if (m_picClass.IsFacebookClass() || NetDataHelper::IsNetPictureListLoading(classId) ||
      !NetDataHelper::IsNeedRequestData(classId) || (m_picClass.IsForyouClass() && isOfToday))
    return;
  CheckSlowConnection("PullDown", m_picClass.name);
  NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
      this, classId, m_picClass.name, [this](NetLoadResponseType result, int) {
        using enum NetLoadResponseType;
        m_inLoadindNeedRefresh |= result == Loading;
        if (result == Success)
          GetWindow().CheckToShowCurClassNewPictureTip();
        TellNetwork(result == DataIsUnload || result == Loading || result == NoNetwork || result == Unknown);
      });
}

// Says that no refresh begins: what is on its way shows at the end of the list, which moves on meanwhile.
bool GallerySinglePicList::LoadNextPage()
{
  const int classId = m_picClass.id;
  if (m_picClass.name.empty() || m_picClass.IsFacebookClass() ||
      NetDataHelper::IsNetPictureListLoading(classId) || NetDataHelper::IsNetPictureListEnd(classId))
    return false;
  CheckSlowConnection("PullUp", m_picClass.name);
  NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(
      this, classId, m_picClass.name, [this](NetLoadResponseType result, int) {
        using enum NetLoadResponseType;
        m_inLoadindNeedRefresh |= result == Loading;
        if (result != Success)
          RefreshSubList();
        TellNetwork(result == Loading || result == NoNetwork);
      });
  RefreshSubList();
  return false;
}

void GallerySinglePicList::OnListLoaded(int classId)
{
  if (classId == m_picClass.id || m_inLoadindNeedRefresh)
    RefreshSubList();
}

// Moving

void GallerySinglePicList::OnScrolling(bool, Vec2 from, Vec2 to)
{
  if (IsMain())
    GetWindow().GetTopArea().UpdateByScroll(from, to);
}

void GallerySinglePicList::OnMoved(Vec2, Vec2 to)
{
  const ScrollViewItem* const first = m_myScrollView->GetFirstItem();
  if (!first)
    return;
  const Rect box = first->GetBounds();
  ListPosRecord::GalleryRecord->UpdateLastPos(m_picClass.id, first->GetDataIndex(),
                                              {box.x, box.y + box.height}, to);
}

void GallerySinglePicList::ScrollToTop(std::function<void()> onFinish)
{
  GalleryScrollView& list = *m_myScrollView;
  if (!IsMain() || m_count == 0 || list.IsTweening())
    return;
  list.StopMovement();
  const float furthest = 2 * list.GetViewport().GetRect().height;
  if (list.GetContentPosition().y > furthest) {
    list.SetContentPosition({0, furthest}, false);
    list.Refresh(true);
  }
  list.ScrollToPos({0, 0}, 0.2f, std::move(onFinish));
}

bool GallerySinglePicList::MoveToListItem(const std::string& picName)
{
  const int index = m_myScrollView->FindItemDataIndex([&](const ScrollViewItemData& entry) {
    const auto* const row = ScrollViewCustomItemData::In(entry.GetData());
    return row && row->ContainsPic(picName);
  });
  if (index < 0)
    return false;
  const Vec2 from = m_myScrollView->GetContentPosition();
  m_myScrollView->StopMovement();
  m_myScrollView->MoveToItem(index);
  OnScrolling(false, from, m_myScrollView->GetContentPosition());
  return true;
}

std::string GallerySinglePicList::GetNormalPicNameByIndex(int index) const
{
  std::string name;
  m_myScrollView->ForeachItem([&](const ScrollViewItem& item) {
    const auto* const row = ScrollViewCustomItemData::In(item.GetMyData());
    if (row && !row->IsJigsaw() && --index == 0)
      name = row->singleInfos.front().picNameID;
  });
  return name;
}

}  // namespace vessa
