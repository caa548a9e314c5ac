#pragma once

#include <string>
#include <unordered_map>

#include "gallery/lists/BaseListPage.h"
#include "gallery/lists/PullRefresh.h"
#include "net/NetConfigDataLoadHelper.h"
#include "ui/lists/GridView.h"

namespace vessa {

// Functions with which a ServerListPage loads its data.
struct ServerList {
  using Question = bool (*)();
  using Load = void (*)(Ref<const Tracked> owner, NetConfigDataLoadHelper::Answer onFinish);

  const char* name;  // name of the list in the report of a slow connection
  Question isNeedRequest, isLoading, isEnd;
  Load loadFirstPage, loadNextPage;
};

// Base class of pages whose list the server sends in parts. The next part is requested when the player
// scrolls near the end of the list. A DailyQuestion loads the first part every day; if it is missing when the
// page opens, the page requests it at once.
class ServerListPage : public BaseListPage {
public:
  void OnInit() override;
  void OnRefreshData(int, const std::any&) override { TryAgain(); }
  void TryAgain() override;
  void RefreshUIList();  // updates the list after its data has changed; each id is shown once
  bool LoadNextPage() override;
  ScrollView& GetScrollView() const override { return *m_list; }

protected:
  virtual const ServerList& GetServerList() const = 0;
  // Returns entries for all data that has been loaded, created with MakeEntry().
  virtual Entries MakeEntries() = 0;
  // Returns the same entry as last time if its template and size haven't changed, so that visible items
  // aren't refreshed.
  ScrollViewItemDataPtr MakeEntry(const std::string& id, const char* templateName, Vec2 size, bool isSpace,
                                  const std::function<std::any()>& makeData);
  // Listener for the event that a part of the list has been loaded. Visible items are refreshed, too, because
  // their data may have changed. Does nothing while this page is hidden.
  void OnPageLoaded();

private:
  void LoadFirstPage();
  void OnAnswer(NetLoadResponseType result);
  ScrollViewItemDataPtr MakeTail(bool isEmpty);
  void OnReuseItem(ScrollView::Direction direction);

  Ref<GridView> m_list;
  Ref<PullRefresh> m_pullRefresh;
  std::unordered_map<std::string, ScrollViewItemDataPtr> m_entries;

  REFLECT_FIELDS_FROM(ServerListPage, BaseListPage, m_list, m_pullRefresh)
};

}  // namespace vessa
