#include "collections/news/EventListPage.h"

#include "collections/news/NewsItem.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "net/NetDataHelper.h"
#include "net/NetEventConfig.h"
#include "net/ServerRecords.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

// The server sends all news at once, so the list is complete after the first answer.
const ServerList& EventListPage::GetServerList() const
{
  using namespace NetConfigDataLoadHelper;
  static constexpr auto make = [](const char* name) {
    return ServerList{name,
                      &NetDataHelper::IsEventListNeedRequest,
                      &NetDataHelper::IsEventListLoading,
                      [] { return !NetDataHelper::IsEventListNeedRequest(); },
                      &LoadEventConfigByPullDown,
                      &LoadEventConfigByScrollUp};
  };
  static constexpr ServerList alone = make("News"), besideOthers = make("Event");
  return ServerConfigHelper::UseNewEventsWindowUI() ? besideOthers : alone;
}

void EventListPage::OnInit()
{
  ServerListPage::OnInit();
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadEventConfig, &EventListPage::OnPageLoaded);
}

EventListPage::Entries EventListPage::MakeEntries()
{
  const Vec2 size = Sizes::GetNewsItemSize(Sizes::GetListAdaptType());
  const Ref<IPictureWindowAgent> window = GetObject().GetAbove<IPictureWindowAgent>();
  Entries entries;
  if (const auto* const news = NetDataHelper::GetNetEventConfigs()) {
    for (const NetEventConfig& item : *news)
      entries.push_back(MakeEntry(std::to_string(item.newsId), "NewsItem", size, true, [&] {
        return NewsItem::Data{item.newsId, window};
      }));
  }
  return entries;
}

}  // namespace vessa
