#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "framework/events/NetLoad.h"
#include "net/DailyQuestion.h"
#include "net/GalleryClasses.h"
#include "net/JigsawGroups.h"
#include "net/NetLoadTypes.h"
#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct GalleryRequestInfo;

// Keeps the gallery's catalogue: all pictures that the server has ever listed, and the list of each class.
class NetPictureDataProxy : public ServerDataProxy {
public:
  NetPictureDataProxy() : ServerDataProxy("NetPictureDataProxy", 3) {}

  using Names = std::vector<std::string>;
  // "page" is null if no page was loaded; "result" then tells why.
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

  // PullDown loads the first page again, ScrollUp the next page.
  void LoadPictureListByPullDown(int classId, bool isHideFinishPic, PageAnswer onFinish);
  void LoadPictureListByScrollUp(int classId, bool isHideFinishPic, PageAnswer onFinish);

  const Names* GetNetPictureList(int classId) const;  // null if no list of this class is known
  // Returns a number that changes when the list is replaced, but not when names are appended.
  int GetListRevision(int classId) const;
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
  // Adds those pictures of the next day that aren't known yet.
  void AddPreloadPicture(const std::vector<TempData_GalleryPicture>& pictures);

  // Both functions return null if there is no such jigsaw.
  std::shared_ptr<JigsawPictureGroup> GetJigsawGroupByJigsawId(const std::string& jigsawId) const
  {
    return m_jigsaws.Find(jigsawId);
  }
  std::shared_ptr<JigsawPictureGroup> GetJigsawGroupByPicName(const std::string& picName) const;

private:
  // The list of a gallery class, with the state of its loading. Until the first page is loaded in this run,
  // it is the list of an earlier run.
  struct PicClassInfo {
    bool isEnd = false;
    bool isLoading = false;
    // Whether today's first page was already the whole list, so that it isn't requested again today. Always
    // false for the "For you" list.
    bool isStopLoadAll = false;
    bool isNeedRequestData = true;
    Names picList;
    int revision = 0;    // how often the first page was loaded in this run
    DateTime loadedDay;  // day on which the first page was last loaded, maybe in an earlier run
  };

  // Pictures and lists that are saved between runs.
  struct Stored {
    std::map<int, PicClassInfo> lists;  // by class id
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
  void OnEnterTomorrow();
  void OnRefreshNetGlobalConfig();
  void RequestGroupConfig(std::function<void(NetLoadResponseType result)> onAnswer);

  GalleryClasses m_classes;
  Stored m_stored;
  bool m_hasNewLists = false;  // whether the lists must be saved, too, and not only the pictures
  JigsawGroups m_jigsaws;
  DailyQuestion m_groupConfigQuestion;
  double m_dayStart = 0;  // Clock::RealTime() at the start of the run or of the present day
};

}  // namespace vessa
