#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/events/NetLoad.h"
#include "net/NetLoadTypes.h"
#include "net/ServerDataProxy.h"

namespace vessa {

// Content of the file that stores the recommended pictures.
struct RecommendPictureSaveData {
  std::vector<std::string> picList_recommend;
  std::int64_t ticksTime_recommend = 0;  // when the list was received, in DateTime ticks
};
REFLECT(RecommendPictureSaveData, picList_recommend, ticksTime_recommend)

// Keeps the pictures that the server recommends to this player because of what he has painted. They are
// requested once a day, if a switch of the server allows it.
class NetRecommendDataProxy : public ServerDataProxy {
public:
  NetRecommendDataProxy() : ServerDataProxy("NetRecommendDataProxy") {}

  static NetRecommendDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetRecommendDataProxy>(ServerData::Recommend);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // With checkCount, returns null if there are five pictures or fewer.
  const std::vector<std::string>* GetPersonalRecommendPictureList(bool checkCount) const;
  bool RecommendDataIsSameDayWithNow() const;

private:
  void CheckDay();
  void RequestPersonalRecommendData(Answer onFinish);
  void Take(FinishLoadPersonalRecommendDataArgs& args);

  RecommendPictureSaveData m_data;
  Routine m_asking;
};

}  // namespace vessa
