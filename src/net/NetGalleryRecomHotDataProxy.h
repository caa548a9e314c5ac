#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct TempData_GalleryRecomHotConfig;
struct TempData_GalleryRecomHot_Param;

// A hot picture that the server has proposed.
struct GalleryRecomHotPicData {
  std::string picId;
  float score = 0;
  int unlockType = 0;  // 1 if a video unlocks the picture
  std::vector<int> categoryIds;
  std::int64_t ts = 0;  // when the picture was first shown, in seconds since 1970

  bool IsVideo() const { return unlockType == 1; }
};
REFLECT(GalleryRecomHotPicData, picId, score, unlockType, categoryIds, ts)
// When the player last did something with a hot picture, such as opening it.
struct GalleryRecomPicActionRecord {
  int action = 0;
  std::int64_t ts = 0;  // time of the last such action, in seconds since 1970
};
REFLECT(GalleryRecomPicActionRecord, action, ts)
// Content of the file that stores the hot pictures and what the player did with them.
struct GalleryRecomHotSaveData {
  std::vector<GalleryRecomHotPicData> picList;  // pictures first shown in the last resetDaysCount days
  std::map<std::string, std::vector<GalleryRecomPicActionRecord>> picActionRecordDict;
  std::vector<std::string> shownList;  // picture names selected by the last Choose(), in display order
  std::int64_t shownTs = 0;
};
REFLECT(GalleryRecomHotSaveData, picList, picActionRecordDict, shownList, shownTs)

// Chooses a few hot pictures each day, which the gallery shows among the others. The server proposes
// candidates with scores. Pictures shown on earlier days lose score, and no two chosen ones share a category.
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

  const std::vector<std::string>* GetRecomPicList() const;  // null if nothing was chosen today

  // Whether this kind of action on a hot picture was already reported today. Each is reported only once a
  // day.
  bool IsPicActionHasTriggeredToday(const std::string& picId, int action) const;
  void RecordPicAction(const std::string& picId, int action);

private:
  using Pictures = std::vector<GalleryRecomHotPicData>;

  void RequestConfig();
  void Take(const TempData_GalleryRecomHotConfig& config);
  void Choose(const TempData_GalleryRecomHot_Param& param, Pictures candidates);
  void ForgetOld(int resetDaysCount);
  Pictures GetPicturesOfToday() const;
  // Returns the picture's entry in m_data.picList. Null if there is none.
  GalleryRecomHotPicData* FindShown(const std::string& picId);
  void Decay(const TempData_GalleryRecomHot_Param& param, Pictures& candidates);
  void Keep(const Pictures& chosen);
  void LoadRecords();

  GalleryRecomHotSaveData m_data;
  Routine m_asking;
};

}  // namespace vessa
