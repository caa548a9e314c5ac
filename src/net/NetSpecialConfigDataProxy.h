#pragma once

#include "net/DailyQuestion.h"
#include "net/ServerDataProxy.h"

namespace vessa {

// Content of the file that stores whether the game may ask for a rating.
struct NetSpecialConfigSaveData {
  bool isNeedRequestCommentConfig = true;
  bool isShowCommentConfig = false;
};
REFLECT(NetSpecialConfigSaveData, isNeedRequestCommentConfig, isShowCommentConfig)

// Keeps whether the game may ask this player for a rating. The server decides it once per installation.
class NetSpecialConfigDataProxy : public ServerDataProxy {
public:
  NetSpecialConfigDataProxy() : ServerDataProxy("NetSpecialConfigDataProxy") {}

  static NetSpecialConfigDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetSpecialConfigDataProxy>(ServerData::SpecialConfig);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  bool IsShowComment() const { return m_data.isShowCommentConfig; }

private:
  void OnDataInitFinish();

  NetSpecialConfigSaveData m_data;
  DailyQuestion m_question;
};

}  // namespace vessa
