#pragma once

#include "data/PicData.h"
#include "net/NetCollectionDataProxy.h"
#include "net/NetFeatureConfig.h"

namespace vessa {

struct TempData_BasePicture;
struct TempData_FeatureConfig;

// Keeps the themed collections, and which collection each picture belongs to.
class NetFeatureDataProxy : public NetCollectionDataProxy<NetFeatureConfig, FeaturePicture> {
public:
  NetFeatureDataProxy() : NetCollectionDataProxy("NetFeatureDataProxy", 2) {}

  static NetFeatureDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetFeatureDataProxy>(ServerData::Feature);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  std::shared_ptr<FeaturePicInfo> GetFeaturePicInfoByPicName(const std::string& picName) const
  {
    return m_memberships.Find(picName);
  }
  // Stores which collection a picture belongs to. Picture records from any list can contain this information.
  void AddOrModifyFeaturePicInfo(const TempData_BasePicture& record);

private:
  using Memberships = RecordStore<FeaturePicInfo>;
  static std::pair<Stored, Memberships> Read(bool isOldVersion);

  void Request(int offset, LoadType loadType, Answer onFinish) override;
  void OnFinishLoadFeatureConfig(const FinishLoadFeatureConfigArgs& args);
  void OnFinishLoadTargetFeatureConfig(const FinishLoadTargetFeatureConfigArgs& args);
  void TakeFeature(const TempData_FeatureConfig& record);

  Memberships m_memberships;
};

}  // namespace vessa
