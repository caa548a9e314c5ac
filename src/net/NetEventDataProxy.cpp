/*
 * Keeps the news list and the ids of the items the player has seen, and stores both in one file. A
 * request reports back in two ways: the event delivers the items, which are merged into the list,
 * while the callback delivers only the result and ends the loading state. Seen ids last only as
 * long as their items are listed.
 */
#include "net/NetEventDataProxy.h"

#include <algorithm>

#include "data/PathDefine.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

static std::string GetEventPath()
{
  return PathDefine::GetNewConfigSavePath("__NetEventConfig");
}

void NetEventDataProxy::Init()
{
  GameResponse::NetLoad::onFinishLoadEventConfig.Subscribe(this, &NetEventDataProxy::OnFinishLoadEventConfig);
}

void NetEventDataProxy::Load()
{
  LoadArchive(GetEventPath(), m_data, true);
  m_question.Ask("Event", 10, [this](auto onAnswer) { LoadConfigByPullDown(std::move(onAnswer)); });
  SetDone();
}

void NetEventDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetEventPath(), m_data, true);
}

void NetEventDataProxy::LoadConfigByPullDown(Answer onFinish)
{
  // A second caller gets Loading at once and isn't told how the running request ends.
  if (m_isLoading)
    return AnswerSoon(std::move(onFinish), NetLoadResponseType::Loading);
  m_isLoading = true;
  // The day is taken when the request starts, so an answer that arrives after midnight still
  // leaves IsNeedRequestData true.
  const auto take = [this, today = DataHelper::GetDate(),
                     onFinish = std::move(onFinish)](NetLoadResponseType result) {
    // Reset before onFinish runs, so that the callback can start another request.
    m_isLoading = false;
    if (result == NetLoadResponseType::Success)
      m_loadedDay = today;
    if (onFinish)
      onFinish(result);
  };
  NetConfigDataLoader::RequestEventConfig(this, LoadType::RefreshAll, take);
}

void NetEventDataProxy::LoadConfigByScrollUp(Answer onFinish)
{
  AnswerSoon(std::move(onFinish), NetLoadResponseType::DataIsEnd);
}

// Replaces the news. If an item is removed and comes back later, it is marked as new again.
void NetEventDataProxy::OnFinishLoadEventConfig(const FinishLoadEventConfigArgs& args)
{
  if (args.loadType == LoadType::RefreshAll)
    m_data.configList.clear();
  const auto isListed = [this](int newsId) {
    return std::ranges::find(m_data.configList, newsId, &NetEventConfig::newsId) != m_data.configList.end();
  };
  for (int i = 0; i < int(args.tempEventList.size()); ++i) {
    const TempData_EventConfig& news = args.tempEventList[i];
    // The first item with an id wins. Ids 7, 7, 9 give two items with the indexes 0 and 2.
    if (!isListed(news.newsId))
      m_data.configList.push_back(
          {i, news.newsId, news.picId, news.title, news.desc, news.buttonText, news.deepLink});
  }
  // Must follow the loop: right after the clear, no id is listed and all marks would be lost.
  std::erase_if(m_data.newTagList, [&](int newsId) { return !isListed(newsId); });
  SaveSoon();
}

const std::vector<NetEventConfig>* NetEventDataProxy::GetNetEventConfigList() const
{
  return m_data.configList.empty() ? nullptr : &m_data.configList;
}

bool NetEventDataProxy::IsRemovedEventConfigNewTag(int newsId) const
{
  return std::ranges::find(m_data.newTagList, newsId) != m_data.newTagList.end();
}

void NetEventDataProxy::RemoveEventConfigNewTag(int newsId)
{
  if (IsRemovedEventConfigNewTag(newsId))
    return;
  m_data.newTagList.push_back(newsId);
  MarkDirty();
}

}  // namespace vessa
