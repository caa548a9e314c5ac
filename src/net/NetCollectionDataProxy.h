#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "framework/events/NetLoad.h"
#include "net/NetLoadTypes.h"
#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"

namespace vessa {

// Collections of pictures, such as features and curated sets. The server lists them in pages.
template <class Config, class Picture>
class NetCollectionDataProxy : public ServerDataProxy {
public:
  using Configs = std::vector<std::shared_ptr<Config>>;

  // The first page anew, or the next one.
  void LoadConfigByPullDown(Answer onFinish) { LoadPage(0, LoadType::RefreshAll, std::move(onFinish)); }
  void LoadConfigByScrollUp(Answer onFinish)
  {
    LoadPage(int(m_stored.order.size()), LoadType::Add, std::move(onFinish));
  }
  bool IsLoading() const { return m_isLoading; }
  bool IsEnd() const { return m_isEnd; }
  bool IsNeedRequestData() const { return m_isNeedRequestData; }

  Configs GetConfigList() const;  // as the pages have brought them, each once
  const Configs& GetAllConfigs() const { return m_stored.configs.GetAll(); }
  const std::vector<std::shared_ptr<Picture>>& GetAllPictureConfig() const
  {
    return m_stored.pictures.GetAll();
  }
  std::shared_ptr<Config> GetConfig(const std::string& id) const { return m_stored.configs.Find(id); }
  std::shared_ptr<Picture> GetPicture(const std::string& name) const { return m_stored.pictures.Find(name); }

protected:
  using ServerDataProxy::ServerDataProxy;

  struct Stored {
    // Of the pages, by id. What was published between two of them pushes the last ones into the next page,
    // too: they stand here twice, so that the place of the next page is counted right.
    std::vector<std::string> order;
    RecordStore<Config> configs;
    RecordStore<Picture> pictures;
  };

  virtual void Request(int offset, LoadType loadType, Answer onFinish) = 0;
  // Before its records are taken.
  void BeginPage(bool isEnd, LoadType loadType);

  Stored m_stored;

private:
  void LoadPage(int offset, LoadType loadType, Answer onFinish);

  bool m_isLoading = false;
  bool m_isEnd = false;
  bool m_isNeedRequestData = true;
};

template <class Config, class Picture>
void NetCollectionDataProxy<Config, Picture>::LoadPage(int offset, LoadType loadType, Answer onFinish)
{
  if (m_isLoading || m_isEnd)
    return AnswerSoon(std::move(onFinish),
                      m_isLoading ? NetLoadResponseType::Loading : NetLoadResponseType::DataIsEnd);
  m_isLoading = true;
  const std::size_t before = GetConfigList().size();
  Request(offset, loadType, [=, this, onFinish = std::move(onFinish)](NetLoadResponseType result) {
    m_isLoading = false;
    // A page without anything new is the last one, whatever the server says: it would be asked for again and
    // again.
    m_isEnd |= result == NetLoadResponseType::Success && loadType == LoadType::Add &&
               GetConfigList().size() == before;
    if (onFinish)
      onFinish(result);
  });
}

template <class Config, class Picture>
void NetCollectionDataProxy<Config, Picture>::BeginPage(bool isEnd, LoadType loadType)
{
  m_isEnd = isEnd;
  if (loadType == LoadType::RefreshAll) {
    m_stored.order.clear();
    m_isNeedRequestData = false;
  }
  MarkDirty();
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
