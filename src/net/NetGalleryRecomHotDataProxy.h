#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct RefreshNetGlobalConfigArgs;
struct TempData_GalleryRecomHotConfig;
struct TempData_GalleryRecomHot_Param;

struct GalleryRecomHotPicData {
  std::string picId;
  float score = 0;
  int unlockType = 0;  // 1: a video opens it
  std::vector<int> categoryIds;
  std::int64_t ts = 0;  // when it was first shown, in seconds since 1970

  bool IsVideo() const { return unlockType == 1; }
};
REFLECT(GalleryRecomHotPicData, picId, score, unlockType, categoryIds, ts)
struct GalleryRecomPicActionRecord {
  int action = 0;
  std::int64_t ts = 0;  // of the last time
};
REFLECT(GalleryRecomPicActionRecord, action, ts)
struct GalleryRecomHotSaveData {
  std::vector<GalleryRecomHotPicData> picList;  // of the last days
  std::map<std::string, std::vector<GalleryRecomPicActionRecord>> picActionRecordDict;
  std::vector<std::string> shownList;  // the last choice, as it is shown
  std::int64_t shownTs = 0;
};
REFLECT(GalleryRecomHotSaveData, picList, picActionRecordDict, shownList, shownTs)

// Each day a few hot pictures stand among those of the gallery. The server proposes them; what was shown on
// earlier days counts for less, and no two are of one category.
class NetGalleryRecomHotDataProxy : public ServerDataProxy {
public:
  NetGalleryRecomHotDataProxy() : ServerDataProxy("NetGalleryRecomHotDataProxy") {}

  static NetGalleryRecomHotDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetGalleryRecomHotDataProxy>(ServerData::GalleryRecomHot);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  const std::vector<std::string>* GetRecomPicList() const;  // null: nothing was chosen today

  // What the player does with these pictures is reported once a day.
  bool IsPicActionHasTriggeredToday(const std::string& picId, int action) const;
  void RecordPicAction(const std::string& picId, int action);

private:
  using Pictures = std::vector<GalleryRecomHotPicData>;

  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { RequestConfig(); }
  void RequestConfig();
  void Take(const TempData_GalleryRecomHotConfig& config);
  void Choose(const TempData_GalleryRecomHot_Param& param, Pictures candidates);
  void ForgetOld(int resetDaysCount);
  Pictures GetPicturesOfToday() const;
  GalleryRecomHotPicData* FindShown(const std::string& picId);  // null: not in the last days
  void Decay(const TempData_GalleryRecomHot_Param& param, Pictures& candidates);
  void Keep(const Pictures& chosen);
  void LoadRecords();

  GalleryRecomHotSaveData m_data;
  Routine m_asking;
};

}  // namespace vessa
