#pragma once

#include <functional>

#include "framework/events/NetLoad.h"
#include "net/NetFeatureConfig.h"
#include "net/NetLoadTypes.h"
#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"
#include "paint/PicData.h"

namespace vessa {

struct TempData_BasePicture;
struct TempData_FeatureConfig;

// The themed collections, their pictures, and which picture belongs to which.
class NetFeatureDataProxy : public ServerDataProxy {
public:
  NetFeatureDataProxy() : ServerDataProxy("NetFeatureDataProxy", 2) {}

  using Answer = std::function<void(NetLoadResponseType result)>;
  using Configs = std::vector<std::shared_ptr<NetFeatureConfig>>;

  static NetFeatureDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetFeatureDataProxy>(ServerData::Feature);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // The first page anew, or the next one.
  void LoadFeatureConfigDataByPullDown(Answer onFinish);
  void LoadFeatureConfigDataByScrollUp(Answer onFinish);
  void RequestTargetFeatureConfig(const std::string& featureId, Answer onFinish);
  bool IsLoading() const { return m_isLoading; }
  bool IsEnd() const { return m_isEnd; }
  bool IsNeedRequestData() const { return m_isNeedRequestData; }

  Configs GetFeatureConfigList() const;  // as the pages have brought them
  const Configs& GetAllFeatureConfigs() const { return m_stored.features.GetAll(); }
  std::shared_ptr<NetFeatureConfig> GetFeatureConfig(const std::string& featureId) const
  {
    return m_stored.features.Find(featureId);
  }
  std::shared_ptr<FeaturePicture> GetPicture(const std::string& picName) const
  {
    return m_stored.pictures.Find(picName);
  }
  std::shared_ptr<FeaturePicInfo> GetFeaturePicInfoByPicName(const std::string& picName) const
  {
    return m_stored.memberships.Find(picName);
  }
  // Any record of a picture can tell its collection.
  void AddOrModifyFeaturePicInfo(const TempData_BasePicture& record);

private:
  struct Stored {
    std::vector<std::string> order;  // of the pages, by feature id
    RecordStore<NetFeatureConfig> features;
    RecordStore<FeaturePicture> pictures;
    RecordStore<FeaturePicInfo> memberships;
  };
  static Stored Read(bool isOldVersion);

  void RequestPage(int offset, LoadType loadType, Answer onFinish);
  void OnFinishLoadFeatureConfig(const FinishLoadFeatureConfigArgs& args);
  void OnFinishLoadTargetFeatureConfig(const FinishLoadTargetFeatureConfigArgs& args);
  void TakeFeature(const TempData_FeatureConfig& record);

  Stored m_stored;
  bool m_isLoading = false;
  bool m_isEnd = false;
  bool m_isNeedRequestData = true;
};

}  // namespace vessa
