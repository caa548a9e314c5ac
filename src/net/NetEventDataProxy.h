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

// What the archive holds.
struct EventSaveData {
  std::vector<NetEventConfig> configList;
  std::vector<int> newTagList;  // those without their mark
};
REFLECT(EventSaveData, configList, newTagList)

// The news, and which of them the player has seen.
class NetEventDataProxy : public ServerDataProxy {
public:
  NetEventDataProxy() : ServerDataProxy("NetEventDataProxy") {}

  static NetEventDataProxy* Get() { return DataSets<ServerData>::Get<NetEventDataProxy>(ServerData::Event); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  void LoadConfigByPullDown(Answer onFinish);
  void LoadConfigByScrollUp(Answer onFinish);  // there is no second page
  bool IsLoading() const { return m_isLoading; }
  bool IsNeedRequestData() const { return m_loadedDay != DataHelper::GetDate(); }

  const std::vector<NetEventConfig>* GetNetEventConfigList() const;  // null: there is none
  bool IsRemovedEventConfigNewTag(int newsId) const;
  void RemoveEventConfigNewTag(int newsId);  // the player has seen the item

private:
  void OnFinishLoadEventConfig(const FinishLoadEventConfigArgs& args);

  EventSaveData m_data;
  bool m_isLoading = false;
  DateTime m_loadedDay;  // on which they were asked for
  DailyQuestion m_question;
};

}  // namespace vessa
