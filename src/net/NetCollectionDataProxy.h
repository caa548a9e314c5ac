#pragma once

#include <algorithm>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "data/DataHelper.h"
#include "framework/events/NetLoad.h"
#include "net/DailyQuestion.h"
#include "net/NetLoadTypes.h"
#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"

namespace vessa {

// Base class for catalogues of picture collections, such as features and curated sets. The server sends the
// collections in pages.
template <class Config, class Picture>
class NetCollectionDataProxy : public ServerDataProxy {
public:
  using Configs = std::vector<std::shared_ptr<Config>>;

  // PullDown loads the first page again, and then all further pages that were loaded before, since entries
  // may have moved. The old list stays until all of them have arrived, so the player keeps his place. If the
  // whole list was loaded today, PullDown only answers DataIsEnd. ScrollUp loads the next page.
  void LoadConfigByPullDown(Answer onFinish);
  void LoadConfigByScrollUp(Answer onFinish);
  bool IsLoading() const { return m_isLoading; }
  bool IsEnd() const { return m_isEnd; }
  bool IsNeedRequestData() const { return m_loadedDay != DataHelper::GetDate(); }

  Configs GetConfigList() const;  // in the server's order, without duplicates
  const Configs& GetAllConfigs() const { return m_stored.configs.GetAll(); }
  const std::vector<std::shared_ptr<Picture>>& GetAllPictureConfig() const
  {
    return m_stored.pictures.GetAll();
  }
  std::shared_ptr<Config> GetConfig(const std::string& id) const { return m_stored.configs.Find(id); }
  std::shared_ptr<Picture> GetPicture(const std::string& name) const { return m_stored.pictures.Find(name); }

protected:
  using ServerDataProxy::ServerDataProxy;

  // Collections and pictures that are saved between runs.
  struct Stored {
    // Ids in the server's order. An id can occur twice, if a new entry was published between the requests for
    // two pages.
    std::vector<std::string> order;
    RecordStore<Config> configs;
    RecordStore<Picture> pictures;
  };

  void AskEachDay(const std::string& name);
  virtual void Request(int offset, LoadType loadType, Answer onFinish) = 0;
  void TakePage(bool isEnd, LoadType loadType, const std::vector<std::string>& ids);

  Stored m_stored;

private:
  void LoadPage(LoadType loadType, Answer onFinish);
  void ShowPages();
  std::size_t CountListed() const
  {
    return std::set<std::string_view>(m_pages.begin(), m_pages.end()).size();
  }

  // IDs of the collections on the pages loaded in this run. Duplicates stay, since the size is the offset of
  // the next page.
  std::vector<std::string> m_pages;
  std::size_t m_depth = 0;  // size that m_pages must reach before it replaces the list on the screen
  DateTime m_loadedDay;     // day on which the first page was last requested successfully
  bool m_isLoading = false;
  bool m_isEnd = false;
  DailyQuestion m_question;
};

template <class Config, class Picture>
void NetCollectionDataProxy<Config, Picture>::AskEachDay(const std::string& name)
{
  m_question.Ask(name, 10, [this](auto onAnswer) {
    if (IsNeedRequestData())
      LoadConfigByPullDown(std::move(onAnswer));
    else
      onAnswer(NetLoadResponseType::Success);
  });
}

template <class Config, class Picture>
void NetCollectionDataProxy<Config, Picture>::LoadConfigByPullDown(Answer onFinish)
{
  if (m_isLoading || (m_isEnd && !IsNeedRequestData()))
    return AnswerSoon(std::move(onFinish),
                      m_isLoading ? NetLoadResponseType::Loading : NetLoadResponseType::DataIsEnd);
  m_depth = m_stored.order.size();
  LoadPage(LoadType::RefreshAll,
           [this, today = DataHelper::GetDate(), onFinish = std::move(onFinish)](NetLoadResponseType result) {
             if (result == NetLoadResponseType::Success)
               m_loadedDay = today;
             if (onFinish)
               onFinish(result);
           });
}

template <class Config, class Picture>
void NetCollectionDataProxy<Config, Picture>::LoadConfigByScrollUp(Answer onFinish)
{
  if (m_isLoading || m_isEnd)
    return AnswerSoon(std::move(onFinish),
                      m_isLoading ? NetLoadResponseType::Loading : NetLoadResponseType::DataIsEnd);
  LoadPage(LoadType::Add, std::move(onFinish));
}

template <class Config, class Picture>
void NetCollectionDataProxy<Config, Picture>::LoadPage(LoadType loadType, Answer onFinish)
{
  const bool isNext = loadType == LoadType::Add;
  const std::size_t before = CountListed();
  m_isLoading = true;
  Request(isNext ? int(m_pages.size()) : 0, loadType,
          [=, this, onFinish = std::move(onFinish)](NetLoadResponseType result) {
            m_isLoading = false;
            const bool hasCome = result == NetLoadResponseType::Success;
            // A page without new entries is treated as the last one, even if the server says that more
            // follow. Otherwise it would be requested forever.
            if (hasCome && isNext && CountListed() == before) {
              m_isEnd = true;
              ShowPages();
            }
            if (hasCome && m_depth > 0)
              LoadPage(LoadType::Add, onFinish);
            else if (onFinish)
              onFinish(result);
          });
}

template <class Config, class Picture>
void NetCollectionDataProxy<Config, Picture>::TakePage(bool isEnd, LoadType loadType,
                                                       const std::vector<std::string>& ids)
{
  if (loadType == LoadType::RefreshAll)
    m_pages.clear();
  m_pages.insert(m_pages.end(), ids.begin(), ids.end());
  m_isEnd = isEnd;
  ShowPages();
  MarkDirty();
}

template <class Config, class Picture>
void NetCollectionDataProxy<Config, Picture>::ShowPages()
{
  if (!m_isEnd && m_pages.size() < m_depth)
    return;
  m_depth = 0;
  m_stored.order = m_pages;
}

template <class Config, class Picture>
auto NetCollectionDataProxy<Config, Picture>::GetConfigList() const -> Configs
{
  Configs configs;
  std::set<std::string_view> listed;
  for (const std::string& id : m_stored.order) {
    auto config = listed.insert(id).second ? GetConfig(id) : nullptr;
    if (config)
      configs.push_back(std::move(config));
  }
  return configs;
}

}  // namespace vessa
