#include "gallery/NewGalleryWindow.h"

#include <algorithm>

#include "analytics/PictureEvents.h"
#include "app/GameMainWindow.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Templates.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Network.h"
#include "framework/events/Screens.h"
#include "gallery/lists/PictureItems.h"
#include "net/NetDataHelper.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

static constexpr float tabFontSize = 46, tabSpace = 45;

// Template names of registered pages, by the ID of their picture class.
static PerRun<std::map<int, std::string>> ownPages;

void NewGalleryWindow::RegisterPage(int classId, const std::string& templateName)
{
  (*ownPages)[classId] = templateName;
}

void NewGalleryWindow::PanelInit()
{
  m_instance = this;
  using namespace GameResponse;
  Subscribe(NetLoad::onAfterFinishLoadLanguageConfig, &NewGalleryWindow::MarkDirty);
  Subscribe(NetLoad::onAfterFinishLoadNetPictureDataList, &NewGalleryWindow::OnListLoaded);
  // Must be subscribed before the pages subscribe, so that GetMorning() is up to date for them.
  Subscribe(Common::onAfterEnterTomorrow, &NewGalleryWindow::OnNewDay);
  Subscribe(Data::onPicClassListChanged, &NewGalleryWindow::OnPicClassListChanged);
  Subscribe(Data::onGalleryRecomHotPicChanged, &NewGalleryWindow::RefreshPages);
  Subscribe(Data::onFacebookPicListChanged, &NewGalleryWindow::RefreshPages);
  Subscribe(Network::onNetworkStatusChanged, &NewGalleryWindow::OnNetworkStatusChanged);
  Subscribe(UIBridge::onFeaturePlacesChanged, &NewGalleryWindow::OnPlacesChanged);
}

void NewGalleryWindow::OnPanelInitEnd()
{
  m_topRect->Init();
  m_quickStart->Init();
  m_navigationBar->Init(tabFontSize, tabFontSize, tabSpace);
  Subscribe(m_navigationBar->m_clickAction, &NewGalleryWindow::OnClickTab);
  for (const auto& [classId, templateName] : *ownPages)
    Templates::Make("ui/" + templateName, *m_pageTemplates);
  m_multPageList->Init();
  Subscribe(m_multPageList->OnBeginScrollToItem, &NewGalleryWindow::OnBeginScrollToPage);
  Subscribe(m_multPageList->OnFinishScrollToItem, &NewGalleryWindow::OnPageTurned);
}

void NewGalleryWindow::OnBeforeShow()
{
  GameResponse::UI::onRequestAddPicTip.Subscribe(m_addTips.Get(), &NewPicturesTip::OnRequestAddPicTip);
  RerfreshAllUI(true);
  m_quickStart->CheckToShow();
  CheckToShowCurClassNewPictureTip();
}

void NewGalleryWindow::OnBeforeHide()
{
  GameResponse::UI::onRequestAddPicTip.Unsubscribe(m_addTips.Get(), &NewPicturesTip::OnRequestAddPicTip);
  m_quickStart->CheckToHide();
}

void NewGalleryWindow::OnNewDay()
{
  m_morning = Clock::GameTime();
}

void NewGalleryWindow::MarkDirty()
{
  m_isDirty = true;
  if (IsActive())
    RerfreshAllUI(false);
}

// Creates the pages in advance. m_curClassId stays -1, because no page has been shown to the player yet.
void NewGalleryWindow::PrepareToShow()
{
  RefreshMultPicList();
  m_multPageList->MoveToItem(0);
}

void NewGalleryWindow::RerfreshAllUI(bool isBeforeShow)
{
  const bool areNew = m_isDirty;
  if (areNew)
    RefreshMultPicList();
  if (areNew || m_curClassId < 0)
    return SetUIToLastStatus();
  m_multPageList->RefreshItem();
  if (isBeforeShow)
    SendShow();
}

bool NewGalleryWindow::HasPage(const PictureClass& picClass)
{
  return (!picClass.IsSelcetSetClass() && !picClass.IsFeatureClass()) || ownPages->contains(picClass.id);
}

std::vector<PictureClass> NewGalleryWindow::ListTabs()
{
  std::vector<PictureClass> tabs;
  if (const auto* const classes = NetDataHelper::GetAllPicClass())
    std::ranges::copy_if(*classes, std::back_inserter(tabs), &HasPage);
  return tabs;
}

static bool HasTab(int classId)
{
  const std::vector<PictureClass> tabs = NewGalleryWindow::ListTabs();
  return std::ranges::find(tabs, classId, &PictureClass::id) != tabs.end();
}

void NewGalleryWindow::RefreshMultPicList()
{
  m_isDirty = false;
  m_multPageList->Clear();
  m_pages = ListTabs();
  const Vec2 size = m_multPageList->GetViewport().GetRect().Size();
  for (const PictureClass& picClass : m_pages) {
    const auto own = ownPages->find(picClass.id);
    m_multPageList->AddData(std::make_shared<ScrollViewItemData>(
        own == ownPages->end() ? "SinglePictureList" : own->second, picClass, size));
  }
  m_navigationBar->SetData(m_pages, 0);
}

void NewGalleryWindow::SetUIToLastStatus()
{
  const bool isKnown = std::ranges::find(m_pages, m_curClassId, &PictureClass::id) != m_pages.end();
  ScrollToOneClass(isKnown || m_pages.empty() ? m_curClassId : m_pages.front().id, false);
}

// Does nothing if the gallery is hidden, because it is refreshed when it is shown again.
void NewGalleryWindow::RefreshPages()
{
  if (IsActive())
    RerfreshAllUI(false);
}

void NewGalleryWindow::OnPlacesChanged()
{
  m_placesChanged = Clock::GameTime();
  RefreshPages();
}

GalleryClassRows& NewGalleryWindow::GetRows(const PictureClass& picClass)
{
  return m_rows.try_emplace(picClass.id, picClass, this).first->second;
}

void NewGalleryWindow::OnListLoaded(const FinishLoadNetPictureDataListArgs& args)
{
  if (!IsActive())
    return;
  for (IGalleryPage* const page : GetPages()) {
    if (auto* const pictures = dynamic_cast<GallerySinglePicList*>(page))
      pictures->OnListLoaded(args.picClassId);
  }
}

// When the network is back, refreshes the pages, which loads what is missing.
void NewGalleryWindow::OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
{
  if (args.status != NetworkStatus::None)
    RefreshPages();
}

// Each configuration from the server contains the classes, usually the same as before. The gallery only
// leaves the selected class if some were added or removed.
void NewGalleryWindow::OnPicClassListChanged(const PicClassListChangedArgs& args)
{
  const std::vector<PictureClass> tabs = ListTabs();
  if (tabs == m_pages)
    return;
  const bool areTheSame =
      std::ranges::is_permutation(tabs, m_pages, {}, &PictureClass::id, &PictureClass::id);
  if (args.isConfigChange && !areTheSame && !tabs.empty())
    m_curClassId = HasTab(m_linkedClassId) ? m_linkedClassId : tabs.front().id;
  MarkDirty();
}

void NewGalleryWindow::ChangeToTargetClass(int classId, bool playAnimation)
{
  m_linkedClassId = -1;
  ScrollToOneClass(classId, playAnimation);
}

void NewGalleryWindow::ScrollToOneClass(int classId, bool animate)
{
  const auto found = std::ranges::find(m_pages, classId, &PictureClass::id);
  if (found == m_pages.end())
    return;
  const int index = int(found - m_pages.begin());
  RecordCurClass(classId);
  m_navigationBar->SelectStr(classId, !animate);
  m_multPageList->StopScroll();
  if (animate)
    m_multPageList->ScrollToItem(index);
  else
    m_multPageList->MoveToItem(index);
  CheckToShowCurClassNewPictureTip();
  UIBridge::onClickMenue.Raise({classId});
}

// Until the server has sent its list of classes, any known class may still get a tab.
bool NewGalleryWindow::MayHaveClass(int classId) const
{
  return HasTab(classId) ||
         (!ServerConfigHelper::IsReceivedConfig() && NetDataHelper::GetPicClassById(classId));
}

void NewGalleryWindow::FollowLink(int classId)
{
  ChangeToTargetClass(classId, true);
  m_linkedClassId = classId;
}

void NewGalleryWindow::SendShow() const
{
  using namespace StatisticsHelper;
  Send_Act_Category_Image(Action_Act_Category_Image::show, GetCurClassName());
}

void NewGalleryWindow::RecordCurClass(int classId)
{
  if (std::exchange(m_curClassId, classId) == classId)
    return;
  m_addTips->CloseImmediately();  // the notice was about the previous class
  SendShow();
}

std::string NewGalleryWindow::GetCurClassName() const
{
  const PictureClass* const picClass = NetDataHelper::GetPicClassById(m_curClassId);
  return picClass && !picClass->name.empty() ? picClass->name : "All";
}

void NewGalleryWindow::OnBeginScrollToPage(ScrollViewItem* page, bool isSwipe)
{
  const auto* const picClass = std::any_cast<PictureClass>(&page->GetMyData());
  if (!isSwipe || !picClass)
    return;
  m_linkedClassId = -1;
  RecordCurClass(picClass->id);
  m_navigationBar->SelectStr(picClass->id, false);
  CheckToShowCurClassNewPictureTip();  // the list may have been loaded during the swipe
  UIBridge::onClickMenue.Raise({picClass->id});
}

void NewGalleryWindow::OnPageTurned(ScrollViewItem* page, bool)
{
  if (const auto* const list = dynamic_cast<const BaseListPage*>(page))
    m_topRect->ComeDownTo(list->GetScrollView());
}

void NewGalleryWindow::CheckToShowCurClassNewPictureTip()
{
  if (const PictureClass* const picClass = NetDataHelper::GetPicClassById(m_curClassId))
    m_addTips->CheckToShow(*picClass);
}

std::vector<IGalleryPage*> NewGalleryWindow::GetPages() const
{
  std::vector<IGalleryPage*> pages;
  m_multPageList->ForeachItem([&](ScrollViewItem& item) {
    if (auto* const page = dynamic_cast<IGalleryPage*>(&item))
      pages.push_back(page);
  });
  return pages;
}

SceneObject* NewGalleryWindow::GetPictureRectTransform(const std::string& picName)
{
  for (const IGalleryPage* const page : GetPages()) {
    if (SceneObject* const found = page->FindPicture(picName))
      return found;
  }
  return nullptr;
}

PicPaintStatusComp* NewGalleryWindow::GetPicturePPSC(const std::string& picName)
{
  for (const IGalleryPage* const page : GetPages()) {
    if (PicPaintStatusComp* const found = page->FindPicturePPSC(picName))
      return found;
  }
  return nullptr;
}

std::optional<std::array<Vec3, 4>> NewGalleryWindow::GetListArea() const
{
  return GameMainWindow::GetFreeArea(m_topRect->GetObject());
}

void NewGalleryWindow::MoveToListItem(int classId, const std::string& id)
{
  auto* const page = dynamic_cast<IGalleryPage*>(m_multPageList->GetMainItem());
  if (page && classId == m_curClassId && !id.empty())
    page->MoveToListItem(id);
}

std::string NewGalleryWindow::GetPicNameByIndex(int index) const
{
  const auto* const page = dynamic_cast<GallerySinglePicList*>(m_multPageList->GetMainItem());
  return page ? page->GetNormalPicNameByIndex(index) : "";
}

SceneObject* NewGalleryWindow::GetMainList() const
{
  const auto* const page = dynamic_cast<BaseListPage*>(m_multPageList->GetMainItem());
  return page ? &page->GetScrollView().GetObject() : nullptr;
}

bool NewGalleryWindow::HasMoreBelow() const
{
  const auto* const page = dynamic_cast<BaseListPage*>(m_multPageList->GetMainItem());
  return page && page->HasMoreBelow();
}

// After the start, features open one after the other and each one changes the list. So the gallery also
// counts as loading for a moment after each change.
bool NewGalleryWindow::IsLoading() const
{
  constexpr double calm = 0.15;
  const SceneObject* const list = GetMainList();
  return list && (Clock::GameTime() - m_placesChanged < calm ||
                  NetDataHelper::IsNetPictureListLoading(m_curClassId) ||
                  std::ranges::any_of(list->GetAllBelow<BasePictureItem>(), [](const BasePictureItem* item) {
                    return item->IsActive() && !item->GetPicName().empty() && !item->HasTexture();
                  }));
}

void NewGalleryWindow::SetToTop(std::function<void()> onFinish)
{
  if (auto* const page = dynamic_cast<IGalleryPage*>(m_multPageList->GetMainItem()))
    page->ScrollToTop([this, onFinish] {
      // The player may have selected another page meanwhile, whose list begins below the moved tabs.
      OnPageTurned(m_multPageList->GetNextMainItem(), false);
      if (onFinish)
        onFinish();
    });
}

}  // namespace vessa
