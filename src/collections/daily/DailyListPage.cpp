#include "collections/daily/DailyListPage.h"

#include <cmath>

#include "collections/daily/DailyMonthItem.h"
#include "collections/daily/DailyPictures.h"
#include "collections/daily/NewDailyWindow.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "net/NetDailyDataProxy.h"
#include "net/ServerRecords.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

const ServerList& DailyListPage::GetServerList() const
{
  using namespace NetConfigDataLoadHelper;
  static constexpr ServerList list{"Daily",
                                   &NetDataHelper::IsDailyListNeedRequest,
                                   &NetDataHelper::IsDailyListLoading,
                                   &NetDataHelper::IsDailyListEnd,
                                   &LoadDailyPictureListByPullDown,
                                   &LoadDailyPictureListByScrollUp};
  return list;
}

void DailyListPage::OnInit()
{
  ServerListPage::OnInit();
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadDailyPictureList, &DailyListPage::OnDaysLoaded);
}

void DailyListPage::OnDaysLoaded()
{
  if (!IsActive())
    return;
  RefreshUIList();
  GetScrollView().ForeachItem([](ScrollViewItem& item) {
    if (auto* const month = dynamic_cast<DailyMonthItem*>(&item))
      month->Refresh();  // more days of this month may have arrived
  });
  PreLoadPictures();
}

// Returns the pictures up to today, at most one for each day.
std::vector<DailyListPage::Day> DailyListPage::ListDays()
{
  std::vector<Day> days;
  const auto* const names = NetDataHelper::GetDailyPictureDataList();
  if (!names)
    return days;
  days.reserve(names->size());
  const DateTime today = DataHelper::GetDate().Date();
  for (const std::string& name : *names) {
    PicDataPtr picture = NetDataHelper::GetDailyPictureData(name);
    const DateTime date = picture ? picture->GetUnlockDate().Date() : today.AddDays(1);
    if (date <= today && TempData_DailyPicture::CanBeOf(date) && (days.empty() || date < days.back().date))
      days.push_back({date, std::move(picture)});
  }
  return days;
}

static DateTime GetMonth(DateTime day)
{
  return DateTime(day.Year(), day.Month(), 1);
}

// Each month has a title above its days. The newest picture stands alone above all titles, so the first title
// can be that of the previous month.
DailyListPage::Entries DailyListPage::MakeEntries()
{
  Entries entries;
  const std::vector<Day> days = ListDays();
  if (days.empty())
    return entries;
  entries.reserve(days.size() + days.size() / 28 + 2);
  // The newest picture is shown large, unless it isn't today's and the list already contains one for a later
  // day.
  const bool hasNewest =
      days.front().date == DataHelper::GetDate().Date() ||
      NetDataHelper::GetDailyPictureDataList()->front() == days.front().picture->GetPicNameID();
  if (hasNewest)
    entries.push_back(MakeDay(days.front(), true));
  DateTime next = GetMonth(hasNewest ? days.front().date.AddDays(-1) : days.front().date);
  const auto addTitlesTo = [&](DateTime month) {
    for (; next >= month; next = next.AddMonths(-1))
      entries.push_back(MakeMonth(next));
  };
  for (std::size_t i = hasNewest; i < days.size(); ++i) {
    addTitlesTo(GetMonth(days[i].date));
    entries.push_back(MakeDay(days[i], false));
  }
  addTitlesTo(GetMonth(days.back().date.AddDays(-1)));
  return entries;
}

static std::string GetId(DateTime day)
{
  return day.ToString("yyyyMMdd");
}

ScrollViewItemDataPtr DailyListPage::MakeDay(const Day& day, bool isNewest)
{
  const ListAdaptType adapt = Sizes::GetListAdaptType();
  const Vec2 size = isNewest ? Sizes::GetDailyBigSize(adapt) : Sizes::GetDailyDoubleSize(adapt);
  ScrollViewItemDataPtr entry =
      MakeEntry(day.picture->GetPicNameID(), isNewest ? "DailyBigListItem" : "DailyDoubleListItem", size,
                isNewest, [&]() -> std::any {
                  const PictureRowPtr row = CustomUIData::MakeSingleRow(
                      day.picture, NewDailyWindow::instance.Get(), DataHelper::PicTypeInUI::daily);
                  if (!isNewest)
                    row->extraData.btnHandler = [](const PictureItemClickArgs& click) {
                      UIBridge::onDailyPictureItemClick_Pre.Raise({click.picName});
                    };
                  return row;
                });
  entry->SetId(GetId(day.date));  // the day keeps its place even if the server replaces its picture
  return entry;
}

ScrollViewItemDataPtr DailyListPage::MakeMonth(DateTime month)
{
  const Vec2 size =
      Sizes::GetDailyMonthSize(Sizes::GetListAdaptType(), NetDailyDataProxy::CanShowProgress(month));
  ScrollViewItemDataPtr title =
      MakeEntry(month.ToString("yyyyMM"), "DailyMonthPrefab", size, true, [=] { return month; });
  title->SetId("");  // so that the list keeps its place by its days only
  return title;
}

void DailyListPage::ScrollToDay(DateTime day)
{
  ScrollView& list = GetScrollView();
  const std::string id = GetId(day);
  int index = list.FindEntry(id, list.GetFirstItemIndex());
  if (index < 0 && m_isBehind) {  // the player leaves the old list
    list.SetContentPosition({}, false);
    RefreshUIList();
    index = list.FindEntry(id, 0);
  }
  if (index < 0)
    return;
  list.StopMovement();
  const float near = 2 * list.GetViewport().GetRect().height;
  const float from = list.GetContentPosition().y, to = list.CalculateContentTargetPosByItemIndex(index).y;
  if (std::abs(to - from) > near) {
    list.SetContentPosition({0, to + (to > from ? -near : near)}, false);
    list.Refresh(true);
  }
  list.ScrollToItem(index, 0.2f, [this, day] { PlayEffect(NetDataHelper::GetDailyPicNameByDate(day)); });
}

void DailyListPage::PlayEffect(const std::string& picName) const
{
  ScrollViewItem* const item = GetScrollView().FindItem(picName);
  auto* const row = dynamic_cast<TotalListBaseItem*>(item);
  if (auto* const picture =
          row ? dynamic_cast<DailySmallPicItem*>(row->GetSingleListPictureItem(picName)) : nullptr)
    picture->PlayEffectTool();
}

}  // namespace vessa
