#include "gallery/GallerySinglePicList.h"

#include <algorithm>
#include <set>

#include "analytics/PictureEvents.h"
#include "app/Entrances.h"
#include "app/GameMainWindow.h"
#include "app/Panel_EnterGame.h"
#include "data/GlobalData.h"
#include "engine/Format.h"
#include "framework/OwnedCallback.h"
#include "gallery/ForuEndTipItem.h"
#include "gallery/GalleryClassRows.h"
#include "gallery/GalleryLinks.h"
#include "gallery/ListPosRecord.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/ScrollViewItemSizeUtil.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetPictureLoadManager.h"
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
  GalleryPage::OnInit();
  Subscribe(m_myScrollView->OnReuseItem, &GallerySinglePicList::OnReuseItem);
  m_pullRefresh->Init();
  m_pullRefresh->SetPullUpAction([this] { return LoadNextPage(); });
  m_pullRefresh->SetTailRefreshAction([this] { return LoadNextPage(); });
  m_pullRefresh->SetPullDownAction([this] {
    if (m_picClass.IsForyouClass())
      LoadOthersForYou(ForuReload::Source::top);
    return false;
  });
}

void GallerySinglePicList::OnRefreshData(int, const std::any& data)
{
  const auto& picClass = std::any_cast<const PictureClass&>(data);
  if (m_picClass != picClass) {
    OnRecycle();
    m_picClass = picClass;
  }
  SetPaddings();
  TryAgain();
}

void GallerySinglePicList::OnRecycle()
{
  m_foruReload->Stop();
  PictureListPage::OnRecycle();
  m_picClass = {-1};
  m_shown = {};
  m_askAgain.BeginAnew();
}

// Whoever comes back finds all in its order: the cards at their place, and below the whole banner the newest.
void GallerySinglePicList::OnDisabled()
{
  PictureListPage::OnDisabled();
  m_lateCards.clear();
  const Ref<GalleryTopArea> topArea = GalleryTopArea::instance;  // none: the whole gallery ends
  if (!topArea || topArea->GetPosY() > 0 || m_myScrollView->GetContentPosition().y <= 0)
    return;
  m_shown = {};
  BeginAnew();
}

void GallerySinglePicList::SetPaddings()
{
  m_myScrollView->FitToScreen(m_picClass.IsWallPaperClass());
  Padding padding = m_myScrollView->GetPadding();
  if (m_picClass.IsJigsawClass())  // as on phones, also on tablets
    padding.left = padding.right = Sizes::GetListPaddingSizeX(ListAdaptType::normal);
  m_foruReload->GetObject().SetPosition({0, -padding.top});
  m_myScrollView->SetPadding(padding);
}

// Entries

static Vec2 GetTipSize(float height)
{
  return {Sizes::Get_Real_OneRawItemWidth(Sizes::GetListAdaptType()), height};
}

static std::string FindTail(const PictureClass& picClass, const GalleryClassRows& rows, bool isEmpty)
{
  if (picClass.IsFacebookClass())
    return !isEmpty ? "" : rows.IsEmptyWithoutFinished() ? "TextTipPanel" : "BonusEmptyItem";
  const bool isEnd = NetDataHelper::IsNetPictureListEnd(picClass.id);
  // Among those "for you" are no finished ones.
  const bool isAllPainted = rows.IsEmptyWithoutFinished() || picClass.IsForyouClass();
  if (isEmpty)
    return !isEnd ? "LoadingTipPanel" : isAllPainted ? "TextTipPanel" : "NoPicturesPanel";
  if (isEnd)
    return picClass.IsForyouClass() ? "ForuEndTipItem" : "EndTipPanel";
  return NetDataHelper::IsNetPictureListLoading(picClass.id) ? "GalleryInsertLoading" : "";
}

static Vec2 GetCardSize()
{
  return Sizes::Get_Real_OneListItemSize(1, {}, Sizes::GetListAdaptType());
}

static constexpr int entriesBeforeCards = 2;

// Only among pictures: where another entry follows them.
std::vector<const FeaturePlace*> GallerySinglePicList::ListCardsToShow(int entryCount) const
{
  std::vector<const FeaturePlace*> cards;
  if (!m_picClass.IsAllClass() || entryCount <= entriesBeforeCards)
    return cards;
  for (const FeaturePlace& card : ListCards::GetAll()) {
    if (card.CanShow())
      cards.push_back(&card);
  }
  return cards;
}

bool GallerySinglePicList::IsSeen() const
{
  return IsActive() && !Panel_EnterGame::CoversGallery();
}

// Nothing: nobody sees any.
std::string GallerySinglePicList::FindLastInView(const std::vector<GalleryEntryPtr>& entries) const
{
  std::set<std::string_view> seen;
  if (IsSeen()) {
    for (const ScrollViewItem* item = m_myScrollView->GetFirstItem(); item; item = item->GetNextItem())
      seen.insert(m_myScrollView->GetDataByIndex(item->GetDataIndex())->GetId());
  }
  const auto last = std::find_if(entries.rbegin(), entries.rend(), [&](const GalleryEntryPtr& entry) {
    return !entry->GetId().empty() && seen.contains(entry->GetId());
  });
  return last == entries.rend() ? "" : (*last)->GetId();
}

// One that comes while somebody looks at the pictures takes its place below them.
void GallerySinglePicList::InsertCards(std::vector<GalleryEntryPtr>& entries,
                                       const std::vector<const FeaturePlace*>& cards)
{
  std::erase_if(m_lateCards, [&](const auto& late) {
    return std::ranges::find(cards, late.first, &FeaturePlace::templateName) == cards.end();
  });
  const std::string lastInView = FindLastInView(entries);
  int above = 0;
  for (const FeaturePlace* const card : cards) {
    const std::string& name = card->templateName;
    if (m_shown.count > 0 && !lastInView.empty() && m_shown.cards.find(name + " ") == std::string::npos)
      m_lateCards.emplace(name, lastInView);
    auto place = entries.begin() + entriesBeforeCards + above;
    if (const auto late = m_lateCards.find(name); late != m_lateCards.end()) {
      const auto picture = std::ranges::find(entries, late->second, &GalleryEntryPtr::element_type::GetId);
      place = picture == entries.end() ? picture : picture + 1;
    } else {
      ++above;
    }
    entries.insert(place,
                   std::make_shared<GalleryScrollViewItemData>("ListCardItem", *card, GetCardSize(), true));
  }
}

void GallerySinglePicList::RefreshSubList()
{
  if (m_picClass.id < 0)
    return;
  m_inLoadindNeedRefresh = false;
  GalleryClassRows& rows = GetWindow().GetRows(m_picClass);
  std::vector<GalleryEntryPtr> entries = rows.Update();
  LoadFirstPageIfNeeded();
  Shown shown{.version = rows.GetVersion(),
              .count = int(entries.size()),
              .tail = FindTail(m_picClass, rows, entries.empty())};
  const std::vector<const FeaturePlace*> cards = ListCardsToShow(shown.count);
  for (const FeaturePlace* const card : cards)
    shown.cards += card->templateName + " ";
  shown.lateCards = int(m_lateCards.size());
  if (m_shown == shown)
    return;
  InsertCards(entries, cards);
  shown.lateCards = int(m_lateCards.size());
  m_shown = shown;
  if (m_picClass.IsFacebookClass() && !entries.empty())
    entries.insert(entries.begin(), std::make_shared<GalleryScrollViewItemData>(
                                        "FaceBookListItem", std::any(), GetCardSize(), true));
  if (m_picClass.IsForyouClass() && !entries.empty())
    entries.insert(entries.begin(), std::make_shared<GalleryScrollViewItemData>(
                                        "ForuFirstTipItem", std::any(),
                                        GetTipSize(Gallery_EmptyScrollItemData::origin_ForuFirstTip_Height)));
  if (!shown.tail.empty())
    entries.push_back(MakeTail(shown.tail));
  ShowEntries(std::move(entries));
}

// Where all pictures so far are hidden, there may be others on the next pages.
void GallerySinglePicList::TryAgain()
{
  RefreshSubList();
  if (m_picClass.id >= 0 && GetWindow().GetRows(m_picClass).IsAllHidden())
    LoadNextPage();
}

GalleryEntryPtr GallerySinglePicList::MakeTail(const std::string& templateName)
{
  const ListAdaptType adapt = Sizes::GetListAdaptType();
  const Padding& padding = m_myScrollView->GetPadding();
  if (templateName == "ForuEndTipItem") {
    const ForuEndTipItem::Data showOthers = [this] {
      GetWindow().SetToTop([this] { LoadOthersForYou(ForuReload::Source::tap_here); });
    };
    return std::make_shared<GalleryScrollViewItemData>(templateName, showOthers,
                                                       Sizes::Get_Real_EndTip_Size(adapt));
  }
  const bool leadsAway = templateName == "TextTipPanel" || templateName == "NoPicturesPanel";
  const std::any data = leadsAway ? std::any(ForuEndTipItem::Data(&ShowPicturesToPaint)) : std::any();
  const Vec2 size = templateName == "EndTipPanel"            ? Sizes::Get_Real_EndTip_Size(adapt)
                    : templateName == "GalleryInsertLoading" ? Sizes::Get_Real_InsertLoading_Size(adapt)
                                                             : Sizes::GetGalleryLoadingSize(adapt, padding);
  return std::make_shared<GalleryScrollViewItemData>(templateName, data, size);
}

// Pages of the server

static std::string MakeRecord(const char* direction, const std::string& className)
{
  return Format("Gallery - [{0}] - [{1}]", direction, className);
}

void GallerySinglePicList::LoadFirstPageIfNeeded()
{
  const int classId = m_picClass.id;
  const bool isOfToday = NetDataHelper::IsLaodDataInDay(classId, DataHelper::GetDate());
  if (m_picClass.IsFacebookClass() || NetDataHelper::IsNetPictureListLoading(classId) ||
      !NetDataHelper::IsNeedRequestData(classId) || (m_picClass.IsForyouClass() && isOfToday))
    return;
  LoadFirstPage();
}

void GallerySinglePicList::LoadOthersForYou(ForuReload::Source source)
{
  // The list takes no touches until there is an answer. So this is one attempt, and no others follow by
  // themselves.
  const auto load = [this, name = m_picClass.name] {
    const auto request = TopTipWindow::WatchRequest(MakeRecord("PullDown", name));
    const std::function<void(NetLoadResponseType, int)> take = [this, name, request](
                                                                   NetLoadResponseType result, int) {
      using namespace StatisticsHelper;
      m_foruReload->Finish();
      Send_Act_Category_Image(Action_Act_Category_Image::show, name);
      OnFirstPage(result);
    };
    NetPictureLoadManager::LoadPictureListByPullDown(m_picClass.id, name, OwnedBy(this, take));
  };
  m_foruReload->Begin(*m_myScrollView, source, load);
}

void GallerySinglePicList::LoadFirstPage()
{
  const auto request = TopTipWindow::WatchRequest(MakeRecord("PullDown", m_picClass.name));
  const auto take = [this, request](NetLoadResponseType result, int classId) {
    OnFirstPage(result);
    if (result == NetLoadResponseType::Success || result == NetLoadResponseType::DataIsEnd)
      m_askAgain.BeginAnew();
    else if (classId == m_picClass.id)
      m_askAgain.Plan(*this, [this] { TryAgain(); });
  };
  NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(this, m_picClass.id, m_picClass.name, take);
}

void GallerySinglePicList::OnFirstPage(NetLoadResponseType result)
{
  using enum NetLoadResponseType;
  m_inLoadindNeedRefresh |= result == Loading;
  if (result == Success)
    GetWindow().CheckToShowCurClassNewPictureTip();
}

// Says that no refresh begins: what is on its way shows at the end of the list, which moves on meanwhile.
bool GallerySinglePicList::LoadNextPage()
{
  const int classId = m_picClass.id;
  if (m_picClass.name.empty() || m_picClass.IsFacebookClass() ||
      NetDataHelper::IsNetPictureListLoading(classId) || NetDataHelper::IsNetPictureListEnd(classId))
    return false;
  const auto request = TopTipWindow::WatchRequest(MakeRecord("PullUp", m_picClass.name));
  NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(this, classId, m_picClass.name,
                                                            [this, request](NetLoadResponseType result, int) {
                                                              using enum NetLoadResponseType;
                                                              m_inLoadindNeedRefresh |= result == Loading;
                                                              if (result != Success)
                                                                RefreshSubList();
                                                            });
  RefreshSubList();
  return false;
}

void GallerySinglePicList::OnListLoaded(int classId)
{
  // In the first run the server's list takes the place of the few pictures that ship with the game.
  m_comesLate = IsSeen() && !m_picClass.IsForyouClass() && !GlobalData::OfThisRun().isNewUser;
  if (classId == m_picClass.id || m_inLoadindNeedRefresh)
    TryAgain();
  m_comesLate = false;
  if (classId == m_picClass.id)
    PreLoadPictures();
}

void GallerySinglePicList::OnReuseItem(ScrollView::Direction direction)
{
  if (direction == ScrollView::Direction::Up)
    PreLoadPictures();
}

std::string GallerySinglePicList::GetNormalPicNameByIndex(int index) const
{
  std::string name;
  m_myScrollView->ForeachItem([&](const ScrollViewItem& item) {
    const auto* const row = ScrollViewCustomItemData::In(item.GetMyData());
    if (!row || row->IsJigsaw())
      return;
    --index;
    if (index == 0)
      name = row->singleInfos.front().picNameID;
  });
  return name;
}

}  // namespace vessa
