#pragma once

#include <functional>
#include <vector>

#include "data/DataHelper.h"
#include "framework/events/NetLoad.h"
#include "net/DailyQuestion.h"
#include "net/NetEventConfig.h"
#include "net/NetLoadTypes.h"
#include "net/ServerDataProxy.h"

namespace vessa {

// Content of the file that stores the news.
struct EventSaveData {
  std::vector<NetEventConfig> configList;
  std::vector<int> newTagList;  // ids of the items that the player has seen; they have no "new" mark
};
REFLECT(EventSaveData, configList, newTagList)

// Keeps the news, and which of them the player has seen.
class NetEventDataProxy : public ServerDataProxy {
public:
  NetEventDataProxy() : ServerDataProxy("NetEventDataProxy") {}

  static NetEventDataProxy* Get() { return DataSets<ServerData>::Get<NetEventDataProxy>(ServerData::Event); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  void LoadConfigByPullDown(Answer onFinish);
  // always ends with DataIsEnd, since the news have only one page
  void LoadConfigByScrollUp(Answer onFinish);
  bool IsLoading() const { return m_isLoading; }
  bool IsNeedRequestData() const { return m_loadedDay != DataHelper::GetDate(); }

  const std::vector<NetEventConfig>* GetNetEventConfigList() const;  // null if there are none
  bool IsRemovedEventConfigNewTag(int newsId) const;
  void RemoveEventConfigNewTag(int newsId);  // removes the "new" mark after the player has seen the item

private:
  void OnFinishLoadEventConfig(const FinishLoadEventConfigArgs& args);

  EventSaveData m_data;
  bool m_isLoading = false;
  DateTime m_loadedDay;  // day on which the news were last requested successfully
  DailyQuestion m_question;
};

}  // namespace vessa
