#pragma once

#include <string>
#include <unordered_map>

#include "gallery/lists/BaseListPage.h"
#include "gallery/lists/PullRefresh.h"
#include "net/NetConfigDataLoadHelper.h"
#include "ui/lists/GridView.h"

namespace vessa {

// What such a page asks of its data.
struct ServerList {
  using Question = bool (*)();
  using Load = void (*)(Ref<const Tracked> owner, NetConfigDataLoadHelper::Answer onFinish);

  const char* name;  // in the report of a slow connection
  Question isNeedRequest, isLoading, isEnd;
  Load loadFirstPage, loadNextPage;
};

// A page whose list comes from the server bit by bit. It asks for the next part near the end of the list. The
// first one comes by itself, as its data has a net/DailyQuestion.h; whoever opens the page doesn't wait for
// that.
class ServerListPage : public BaseListPage {
public:
  void OnInit() override;
  void OnRefreshData(int, const std::any&) override { TryAgain(); }
  void TryAgain() override;
  void RefreshUIList();  // follows what has changed in the data, and takes each id once
  bool LoadNextPage() override;
  ScrollView& GetScrollView() const override { return *m_list; }

protected:
  virtual const ServerList& GetServerList() const = 0;
  // All that is there by now, from MakeEntry.
  virtual Entries MakeEntries() = 0;
  // The same one again while it looks the same: so what is in view is left alone.
  ScrollViewItemDataPtr MakeEntry(const std::string& id, const char* templateName, Vec2 size, bool isSpace,
                                  const std::function<std::any()>& makeData);
  // For the event that tells of a part that has come. What is in view may have changed, too.
  template <class Args>
  void OnPageLoaded(const Args&)
  {
    if (!IsActive())
      return;
    RefreshUIList();
    RefrehsVisible();
    FillView();
  }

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
