#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "framework/Revision.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "net/DailyQuestion.h"
#include "net/GalleryClasses.h"
#include "net/JigsawGroups.h"
#include "net/NetLoadTypes.h"
#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct GalleryRequestInfo;

// The gallery's catalogue: all pictures that the server has ever listed, and the pages of each class.
class NetPictureDataProxy : public ServerDataProxy {
public:
  NetPictureDataProxy() : ServerDataProxy("NetPictureDataProxy", 3) {}

  using Names = std::vector<std::string>;
  // The page is null where none has come.
  using PageAnswer =
      std::function<void(NetLoadResponseType result, const FinishLoadNetPictureDataListArgs* page)>;

  static NetPictureDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetPictureDataProxy>(ServerData::Picture);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  GalleryClasses& GetClasses() { return m_classes; }
  const GalleryClasses& GetClasses() const { return m_classes; }

  // The first page anew, or the next one.
  void LoadPictureListByPullDown(int classId, bool isHideFinishPic, PageAnswer onFinish);
  void LoadPictureListByScrollUp(int classId, bool isHideFinishPic, PageAnswer onFinish);

  const Names* GetNetPictureList(int classId) const;  // null: there is none
  int GetListRevision(int classId) const;             // another one: more than new names at the end
  std::shared_ptr<NormalPicture> GetNetPictureData(const std::string& picName) const
  {
    return m_stored.pictures.Find(picName);
  }
  bool IsClassDataLoading(int classId) const;
  bool IsClassDataEnd(int classId) const;
  bool IsNeedRequestData(int classId) const;
  bool IsLaodDataInDay(int classId, DateTime day) const;

  const std::vector<std::shared_ptr<NormalPicture>>& GetAllPictureConfig() const
  {
    return m_stored.pictures.GetAll();
  }
  // Those of the next day are known before any list has them.
  void AddPreloadPicture(const std::vector<TempData_GalleryPicture>& pictures);

  // Null: there is no such group.
  std::shared_ptr<JigsawPictureGroup> GetJigsawGroupByJigsawId(const std::string& jigsawId) const
  {
    return m_jigsaws.Find(jigsawId);
  }
  std::shared_ptr<JigsawPictureGroup> GetJigsawGroupByPicName(const std::string& picName) const;

private:
  // The pages of a class in this run.
  struct PicClassInfo {
    bool isEnd = false;
    bool isLoading = false;
    bool isStopLoadAll = false;  // all of it is here; today there is nothing more to ask for
    bool isNeedRequestData = true;
    Names picList;
    Revision revision;
  };

  // What outlives the run.
  struct Stored {
    std::map<int, Names> lists;             // of earlier runs, by class
    std::map<int, std::int64_t> loadTimes;  // the day on which a class was last loaded anew, in ticks
    RecordStore<NormalPicture> pictures{20'000};
  };
  static Stored Read(bool isOldVersion, const GalleryClasses& classes);
  void TakeUpForYou();
  void WriteLists() const;
  void CleanPreloaded();

  void Refuse(NetLoadResponseType reason, PageAnswer onFinish) const;
  void RequestPage(const GalleryRequestInfo& request, PageAnswer onFinish);
  void TakePage(const FinishLoadNetPictureDataListArgs& page, DateTime startDate);
  const PicClassInfo* FindInfo(int classId) const;
  void OnEnterTomorrow(const EnterTomorrowArgs& args);
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs& args);
  void RequestGroupConfig(std::function<void(NetLoadResponseType result)> onAnswer);

  GalleryClasses m_classes;
  std::map<int, PicClassInfo> m_classInfos;
  Stored m_stored;
  bool m_hasNewLists = false;  // besides new pictures
  JigsawGroups m_jigsaws;
  DailyQuestion m_groupConfigQuestion;
  double m_dayStart = 0;  // in real time: of the run, or of the last new day
};

}  // namespace vessa
