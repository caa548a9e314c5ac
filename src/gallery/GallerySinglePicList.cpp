#include "gallery/GallerySinglePicList.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "analytics/PictureEvents.h"
#include "app/Entrances.h"
#include "app/GameMainWindow.h"
#include "app/Panel_EnterGame.h"
#include "data/GlobalData.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "framework/events/Common.h"
#include "gallery/GalleryClassRows.h"
#include "gallery/GalleryLinks.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/foryou/ForuEndTipItem.h"
#include "gallery/lists/ListPosRecord.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/TopTipWindow.h"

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
  // A new day is treated like a start of the game, even if the page was visible all night.
  Subscribe(GameResponse::Common::onAfterEnterTomorrow, &GallerySinglePicList::PutInOrder);
  m_pullRefresh->Init();
  m_pullRefresh->SetPullUpAction([this] { return LoadNextPage(); });
  m_pullRefresh->SetTailRefreshAction([this] { return LoadNextPage(); });
  m_pullRefresh->SetPullDownAction([this] {
    if (m_picClass.IsForyouClass())
      LoadOthersForYou(ForuReload::Source::top);
    return false;
  });
}

static std::string MakeRecord(const char* direction, const std::string& className)
{
  return Format("Gallery - [{0}] - [{1}]", direction, className);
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
  if (m_picClass.id >= 0 && NewGalleryWindow::m_instance)
    GetWindow().GetRows(m_picClass).SetPlace(GetPlace());
  PictureListPage::OnRecycle();
  m_picClass = {-1};
  m_shown = {};
  m_firstPage.Stop();
}

// When the page is hidden, the list returns to its normal order for the next visit.
void GallerySinglePicList::OnDisabled()
{
  PictureListPage::OnDisabled();
  PutInOrder();
}

// Resets the list for the next time it is shown: event cards return to their normal places, and if the whole
// banner is visible, the list begins at the newest pictures.
void GallerySinglePicList::PutInOrder()
{
  m_shown = {};
  // Null while the whole gallery is being destroyed.
  const Ref<GalleryTopArea> topArea = GalleryTopArea::instance;
  if (topArea && topArea->GetPosY() <= 0 && m_myScrollView->GetContentPosition().y > 0)
    BeginAnew();
}

void GallerySinglePicList::SetPaddings()
{
  m_myScrollView->FitToScreen(m_picClass.IsWallPaperClass());
  Padding padding = m_myScrollView->GetPadding();
  if (m_picClass.IsJigsawClass())  // on tablets, jigsaws have the same margins as on phones
    padding.left = padding.right = Sizes::GetListPaddingSizeX(ListAdaptType::normal);
  m_foruReload->GetObject().SetPosition({0, -padding.top});
  m_myScrollView->SetPadding(padding);
}

static Vec2 GetTipSize(float height)
{
  return {Sizes::Get_Real_OneRawItemWidth(Sizes::GetListAdaptType()), height};
}

static std::string FindTail(const PictureClass& picClass, const GalleryClassRows& rows, bool isEmpty)
{
  if (picClass.IsFacebookClass())
    return !isEmpty ? "" : rows.IsEmptyWithoutFinished() ? "TextTipPanel" : "BonusEmptyItem";
  const bool isEnd = NetDataHelper::IsNetPictureListEnd(picClass.id);
  // The class "for you" never lists finished pictures, so an empty list means that all are painted.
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

bool GallerySinglePicList::IsSeen() const
{
  return IsActive() && !Panel_EnterGame::CoversGallery() && Input::GetLastUse() >= GetWindow().GetMorning();
}

// Returns the id of the last entry in view. Empty if the player can't see the list, or if it is at its start
// and he hasn't touched anything since the game started or the day began.
std::string GallerySinglePicList::FindLastInView(const std::vector<GalleryEntryPtr>& entries) const
{
  std::set<std::string_view> seen;
  const bool isUnscrolled = m_myScrollView->GetContentPosition().y <= GetTopArea().GetPosY() + 1;
  if (IsSeen() && (!isUnscrolled || Input::GetLastUse() > GetWindow().GetMorning())) {
    for (const ScrollViewItem* const item : m_myScrollView->GetItems())
      seen.insert(m_myScrollView->GetDataByIndex(item->GetDataIndex())->GetId());
  }
  const auto last = std::find_if(entries.rbegin(), entries.rend(), [&](const GalleryEntryPtr& entry) {
    return !entry->GetId().empty() && seen.contains(entry->GetId());
  });
  return last == entries.rend() ? "" : (*last)->GetId();
}

static bool IsListed(const std::vector<GalleryEntryPtr>& entries, const std::string& picture)
{
  return std::ranges::count(entries, picture, &GalleryEntryPtr::element_type::GetId) > 0;
}

// Returns the id of the nearest picture above the card that is also in "entries", or "" if there is none.
// "card" is the card's template name.
std::string GallerySinglePicList::FindPictureBefore(const std::string& card,
                                                    const std::vector<GalleryEntryPtr>& entries) const
{
  std::string before;
  for (const ScrollViewItemDataPtr& shown : m_myScrollView->GetDataList()) {
    const auto* const place = std::any_cast<FeaturePlace>(&shown->GetData());
    if (place && place->templateName == card)
      return before;
    if (IsListed(entries, shown->GetId()))
      before = shown->GetId();
  }
  return "";
}

// Returns the event cards and their places between the pictures. A card that is added while the player looks
// at the list is placed below the visible pictures. Until PutInOrder(), a card stays after the same picture,
// even when a late list adds others above. If that picture is blocked, the card follows the one before it.
auto GallerySinglePicList::PlaceCards(const std::vector<GalleryEntryPtr>& entries, Arrival arrival) const
    -> std::vector<Card>
{
  std::vector<Card> cards;
  if (!m_picClass.IsAllClass() || entries.size() <= entriesBeforeCards)
    return cards;
  const ScrollViewItemData* const first = m_myScrollView->GetDataByIndex(0);
  const bool isPushedDown = arrival == Arrival::Above && first &&
                            first->GetId() != entries.front()->GetId() && IsListed(entries, first->GetId());
  for (const FeaturePlace& place : ListCards::GetAll()) {
    if (!place.CanShow())
      continue;
    const auto known = std::ranges::find(m_shown.cards, place.templateName, &Card::templateName);
    std::string picture;
    if (known == m_shown.cards.end())
      picture = m_shown.count > 0 ? FindLastInView(entries) : "";
    else if (known->picture.empty() ? isPushedDown : !IsListed(entries, known->picture))
      picture = FindPictureBefore(place.templateName, entries);
    else
      picture = known->picture;
    cards.push_back({place.templateName, picture});
  }
  return cards;
}

void GallerySinglePicList::InsertCards(std::vector<GalleryEntryPtr>& entries) const
{
  // backwards, so that cards at the same place stand in the order of ListCards
  for (const Card& card : m_shown.cards | std::views::reverse) {
    const auto& place =
        *std::ranges::find(ListCards::GetAll(), card.templateName, &FeaturePlace::templateName);
    const auto picture = std::ranges::find(entries, card.picture, &GalleryEntryPtr::element_type::GetId);
    entries.insert(card.picture.empty() ? entries.begin() + entriesBeforeCards : picture + 1,
                   std::make_shared<GalleryScrollViewItemData>("ListCardItem", place, GetCardSize(), true));
  }
}

void GallerySinglePicList::Update(Arrival arrival)
{
  if (m_picClass.id < 0)
    return;
  GalleryClassRows& rows = GetWindow().GetRows(m_picClass);
  if (IsFilled() || !GetLastPos())  // otherwise, the page returns to the place that it had before OnRecycle()
    rows.SetPlace(GetPlace());
  std::vector<GalleryEntryPtr> entries = rows.Update();
  m_isBehind = rows.AreOld();
  const Shown shown{.version = rows.GetVersion(),
                    .count = int(entries.size()),
                    .tail = FindTail(m_picClass, rows, entries.empty()),
                    .cards = PlaceCards(entries, arrival)};
  if (std::exchange(m_shown, shown) == shown)
    return;
  InsertCards(entries);
  if (m_picClass.IsFacebookClass() && !entries.empty())
    entries.insert(entries.begin(), std::make_shared<GalleryScrollViewItemData>(
                                        "FaceBookListItem", std::any(), GetCardSize(), true));
  if (m_picClass.IsForyouClass() && !entries.empty())
    entries.insert(entries.begin(), std::make_shared<GalleryScrollViewItemData>(
                                        "ForuFirstTipItem", std::any(),
                                        GetTipSize(Gallery_EmptyScrollItemData::origin_ForuFirstTip_Height)));
  if (!shown.tail.empty())
    entries.push_back(MakeTail(shown.tail));
  ShowEntries(entries, arrival);
  if (IsMain())  // the list may have moved towards its start
    GetTopArea().ComeDownTo(*m_myScrollView);
}

void GallerySinglePicList::TryAgain()
{
  if (m_picClass.id < 0)
    return;
  m_firstPage.Ask(MakeRecord("PullDown", m_picClass.name), 10,
                  [this](auto onAnswer) { LoadFirstPage(std::move(onAnswer)); });
  RefreshSubList();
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

void GallerySinglePicList::LoadFirstPage(std::function<void(NetLoadResponseType result)> onAnswer)
{
  const int classId = m_picClass.id;
  if (m_picClass.IsFacebookClass() || !NetDataHelper::IsNeedRequestData(classId))
    return onAnswer(NetLoadResponseType::Success);
  if (NetDataHelper::IsNetPictureListLoading(classId))
    return onAnswer(NetLoadResponseType::Loading);
  const auto request = TopTipWindow::WatchRequest(MakeRecord("PullDown", m_picClass.name));
  const auto take = [this, request, onAnswer](NetLoadResponseType result, int loadedId) {
    onAnswer(result);
    if (loadedId == m_picClass.id)
      OnFirstPage(result);
  };
  NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(this, classId, m_picClass.name, take);
}

void GallerySinglePicList::LoadOthersForYou(ForuReload::Source source)
{
  const auto load = [this, name = m_picClass.name] {
    const auto request = TopTipWindow::WatchRequest(MakeRecord("PullDown", name));
    const auto take = [this, name, request](NetLoadResponseType result, int) {
      using namespace StatisticsHelper;
      m_foruReload->Finish();
      Send_Act_Category_Image(Action_Act_Category_Image::show, name);
      OnFirstPage(result);
      if (result != NetLoadResponseType::Success && result != NetLoadResponseType::Loading)
        Panel_CommonTipView::ShowView("Failed to download the pictures");
    };
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(this, m_picClass.id, name, take);
  };
  // Begin() also disables the list, which accepts no touches until the answer has arrived.
  m_foruReload->Begin(*m_myScrollView, source, load);
}

void GallerySinglePicList::OnFirstPage(NetLoadResponseType result)
{
  if (result == NetLoadResponseType::Success)
    GetWindow().CheckToShowCurClassNewPictureTip();
  else
    Update(Arrival::Above);  // only the last entry of the list changes
}

// Always returns false, which means for PullRefresh that no refresh begins. Instead, the last entry shows
// that more is loading, and the list can be scrolled meanwhile.
bool GallerySinglePicList::LoadNextPage()
{
  const int classId = m_picClass.id;
  if (m_picClass.name.empty() || m_picClass.IsFacebookClass() || NetDataHelper::IsNeedRequestData(classId) ||
      NetDataHelper::IsNetPictureListEnd(classId))
    return false;
  AskForNextPage(MakeRecord("PullUp", m_picClass.name), [this](auto onAnswer) {
    NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(
        this, m_picClass.id, m_picClass.name, [this, onAnswer](NetLoadResponseType result, int) {
          onAnswer(result);
          if (result != NetLoadResponseType::Success)
            Update(Arrival::Above);
        });
    Update(Arrival::Above);
  });
  return false;
}

void GallerySinglePicList::OnListLoaded(int classId)
{
  if (classId != m_picClass.id)
    return;
  // A list that arrives late must not replace the pictures that the player is looking at. The first run is an
  // exception, because the server's list replaces the few pictures that ship with the game.
  const bool isLate = IsSeen() && !m_picClass.IsForyouClass() && !GlobalData::OfThisRun().isNewUser;
  Update(isLate ? Arrival::Above : Arrival::IntoView);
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
