#include "gallery/lists/ServerListPage.h"

#include "app/GameMainWindow.h"
#include "engine/base/Format.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "ui/windows/TopTipWindow.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

void ServerListPage::OnInit()
{
  BaseListPage::OnInit();
  Sizes::FitGrid(*m_list);
  Padding padding = m_list->GetPadding();
  padding.bottom = GameMainWindow::GetBottomMenuTotalHeight();
  m_list->SetPadding(padding);
  Subscribe(m_list->OnReuseItem, &ServerListPage::OnReuseItem);
  m_pullRefresh->Init();
  m_pullRefresh->SetPullUpAction([this] { return LoadNextPage(); });
  m_pullRefresh->SetTailRefreshAction([this] { return LoadNextPage(); });
}

ScrollViewItemDataPtr ServerListPage::MakeEntry(const std::string& id, const char* templateName, Vec2 size,
                                                bool isSpace, const std::function<std::any()>& makeData)
{
  ScrollViewItemDataPtr& entry = m_entries[id];
  if (!entry || entry->GetTemplateName() != templateName || entry->GetSize() != size) {
    entry = std::make_shared<ScrollViewItemData>(templateName, makeData(), size, isSpace);
    entry->SetId(id);
  }
  return entry;
}

ScrollViewItemDataPtr ServerListPage::MakeTail(bool isEmpty)
{
  const ListAdaptType adapt = Sizes::GetListAdaptType();
  const auto make = [](const char* templateName, Vec2 size) {
    return std::make_shared<ScrollViewItemData>(templateName, std::any(), size, true);
  };
  if (isEmpty)
    return make("LoadingTipPanel", {Sizes::Get_Real_OneRawItemWidth(adapt),
                                    m_list->GetViewport().GetRect().height - m_list->GetPadding().Size().y});
  const ServerList& server = GetServerList();
  if (server.isEnd())
    return make("EndTipPanel", Sizes::Get_Real_EndTip_Size(adapt));
  return server.isLoading() ? make("GalleryInsertLoading", Sizes::Get_Real_InsertLoading_Size(adapt))
                            : nullptr;
}

void ServerListPage::RefreshUIList()
{
  Entries entries = MakeEntries();
  std::vector<std::string> ids;
  for (const ScrollViewItemDataPtr& entry : entries) {
    if (!entry->GetId().empty())
      ids.push_back(entry->GetId());
  }
  m_isBehind = !GetServerList().isEnd() && !Reaches(ids, GetPlace());
  if (m_isBehind)
    return;
  if (ScrollViewItemDataPtr tail = MakeTail(entries.empty()))
    entries.push_back(std::move(tail));
  ShowEntries(entries);
}

void ServerListPage::TryAgain()
{
  const ServerList& server = GetServerList();
  if (server.isNeedRequest() && !server.isLoading())
    LoadFirstPage();
  RefreshUIList();
}

void ServerListPage::LoadFirstPage()
{
  const ServerList& server = GetServerList();
  const auto request = TopTipWindow::WatchRequest(Format("{0} - [{1}]", server.name, "PullDown"));
  server.loadFirstPage(this, [this, request](NetLoadResponseType result) { OnAnswer(result); });
}

bool ServerListPage::LoadNextPage()
{
  const ServerList& server = GetServerList();
  if (server.isNeedRequest() || server.isLoading() || server.isEnd())
    return false;
  AskForNextPage(Format("{0} - [{1}]", server.name, "PullUp"), [this, &server](auto onAnswer) {
    server.loadNextPage(this, [this, onAnswer](NetLoadResponseType result) {
      onAnswer(result);
      OnAnswer(result);
    });
    RefreshUIList();
  });
  return false;
}

// Only handles failures. When a page has been loaded, an event calls OnPageLoaded() in all lists that show
// it.
void ServerListPage::OnAnswer(NetLoadResponseType result)
{
  if (result != NetLoadResponseType::Success && IsActive())
    RefreshUIList();
}

void ServerListPage::OnPageLoaded()
{
  if (!IsActive())
    return;
  RefreshUIList();
  RefrehsVisible();
}

void ServerListPage::OnReuseItem(ScrollView::Direction direction)
{
  if (direction == ScrollView::Direction::Up)
    PreLoadPictures();
}

}  // namespace vessa
