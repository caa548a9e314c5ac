#pragma once

#include "data/PicData.h"
#include "net/NetCollectionDataProxy.h"
#include "net/NetSelectSetConfig.h"

namespace vessa {

// Keeps the curated sets of pictures.
class NetSelectSetDataProxy : public NetCollectionDataProxy<NetSelectSetConfig, SelectSetPicture> {
public:
  NetSelectSetDataProxy() : NetCollectionDataProxy("NetSelectSetDataProxy") {}

  static NetSelectSetDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetSelectSetDataProxy>(ServerData::SelectSet);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

private:
  static Stored Read(bool isOldVersion);

  void Request(int offset, LoadType loadType, Answer onFinish) override;
  void OnFinishLoadSelectSetConfig(const FinishLoadSelectSetConfigArgs& args);
  void OnFinishLoadTargetSelectSetConfig(const FinishLoadTargetSelectSetConfigArgs& args);
  bool TakeSet(const TempData_SelectSetConfig& record);
};

}  // namespace vessa
