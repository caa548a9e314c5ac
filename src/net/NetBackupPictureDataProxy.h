#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "framework/events/NetLoad.h"
#include "net/JigsawGroups.h"
#include "net/NetLoadTypes.h"
#include "net/RecommendData.h"
#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct PaintInitFinishArgs;

// Keeps the records of pictures that may be in no list: pictures requested by name, recommendations, and
// those of the card event.
class NetBackupPictureDataProxy : public ServerDataProxy {
public:
  NetBackupPictureDataProxy() : ServerDataProxy("NetBackupPictureDataProxy", 2) {}

  using Names = std::vector<std::string>;
  // "pictures" contains the requested pictures that the server knows. It is null after a failure.
  using PictureAnswer =
      std::function<void(NetLoadResponseType result, const FinishLoadPictureConfigArgs* pictures)>;
  // A request that hasn't been answered yet.
  struct Caller {
    std::set<std::string> picNames;
    PictureAnswer onFinish;
  };

  static NetBackupPictureDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetBackupPictureDataProxy>(ServerData::BackupPicture);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  PicDataPtr GetPictureData(const std::string& picName) const;
  std::vector<PicDataPtr> GetAllPictureConfig() const;
  std::shared_ptr<JigsawPictureGroup> GetJigsawGroupByJigsawId(const std::string& jigsawId) const
  {
    return m_jigsaws.Find(jigsawId);
  }
  std::shared_ptr<JigsawPictureGroup> GetJigsawGroupByPicName(const std::string& picName) const;

  // Requests the records of pictures. Requests of the same frame with the same fromType are sent together.
  void RequestMultiPictureConfig(Ref<const Tracked> owner, const Names& picNames, MultiPicFromType fromType,
                                 PictureAnswer onFinish);

  const RecommendData* GetRecommendPictureList(const std::string& picName, RecommendDataType type) const;
  // Requests the pictures to recommend to somebody who paints this one. While one request is running, further
  // ones are answered with "Loading".
  void RequestRecommendPicture(const std::string& picName, RecommendDataType type, Answer onFinish);

private:
  // Pictures that are saved between runs.
  struct Stored {
    RecordStore<NormalPicture> gallery;
    RecordStore<DailyPicture> daily;
    RecordStore<FeaturePicture> features;
  };
  static Stored Read(bool isOldVersion);

  static Routine SendWaiting(NetBackupPictureDataProxy* self);
  void Send(MultiPicFromType fromType, std::vector<Caller> callers);

  void OnFinishLoadPictureConfig(const FinishLoadPictureConfigArgs& args);
  void OnFinishLoadPersonalRecommendData(const FinishLoadPersonalRecommendDataArgs& args);
  void OnFinishLoadFlipCardRequest(const FinishLoadFlipCardRequestArgs& args);
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void TakeRecommendations(const FinishLoadRecommendPictureArgs& args);
  void ClassifyAddPicData(const TempData_GalleryPicture& record);
  void AddGalleryPicture(const TempData_GalleryPicture& record);

  Stored m_stored;
  JigsawGroups m_jigsaws;
  // recommendations received in this run, by the painted picture and their kind
  std::map<std::pair<std::string, RecommendDataType>, RecommendData> m_recommendations;
  bool m_isLoadingRecommendations = false;
  Routine m_recommending;  // repeats the request for the picture that was opened last
  std::map<MultiPicFromType, std::vector<Caller>> m_waiting;
  Routine m_sending;
};

}  // namespace vessa
