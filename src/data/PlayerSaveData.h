#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "data/MyPictureInfo.h"
#include "framework/Revision.h"

namespace vessa {

struct MyDeletedPictureInfo {
  std::string picNameID;
  std::string deleteTimestamp;

  bool Covers(const std::string& timestamp) const;  // of a painting: it is no newer than the deletion
};
REFLECT(MyDeletedPictureInfo, picNameID, deleteTimestamp)

struct PictureEnterInfo {
  std::string picName;
  int count = 0;
};
REFLECT(PictureEnterInfo, picName, count)

struct FeatureRewardInfo {
  std::string featureId;
  FeatureRewardStatus status = FeatureRewardStatus::UnFinish;
  int hintsForPicture = 0;  // what he got in place of a picture that he had
};
REFLECT(FeatureRewardInfo, featureId, status, hintsForPicture)

struct PictureTimeInfo {
  std::string pic;
  std::int64_t ticks = 0;
};
REFLECT(PictureTimeInfo, pic, ticks)

struct RecentPictureData {
  std::vector<PictureTimeInfo> recentShow, recentClick, recentEnter, recentFinish;  // the newest first

  std::vector<PictureTimeInfo>* GetRecentPicData(RecentPicDataType type);
  static int GetRecentPicMaxCount(RecentPicDataType type)
  {
    return type == RecentPicDataType::recentEnter ? 20 : 10;
  }
};
REFLECT(RecentPictureData, recentShow, recentClick, recentEnter, recentFinish)

// Names in the order in which they were added, each once, and quickly found.
class NameList {
public:
  bool Add(const std::string& name);     // false: empty, or there already
  bool Remove(const std::string& name);  // false: it wasn't there
  bool Contains(const std::string& name) const { return m_set.contains(name); }
  const std::vector<std::string>& GetList() const { return m_list; }
  void Set(const std::vector<std::string>& names);
  std::string ToJson() const { return "[" + m_json + "]"; }
  int GetRevision() const { return m_revision.Get(); }

private:
  std::vector<std::string> m_list;
  std::unordered_set<std::string> m_set;
  std::string m_json;  // is copied much faster than thousands of names
  Revision m_revision;
};

// The player's save as its file has it.
struct PlayerSaveRecord {
  int version = 2;
  int targetVersion = 2;  // for others; no reader asks for it
  std::string appVersion;
  int dataVersion = 0;
  std::vector<MyPictureInfo> myPictures;
  std::vector<std::string> myWatchUnlockVideoPictures;
  std::vector<MyDeletedPictureInfo> myDeletedPics;
  std::vector<PictureEnterInfo> picEnterInfoList;
  std::vector<std::string> JigsawRemoveWaterMark;
  std::vector<std::string> PicRemoveWaterMark;  // earlier versions only marked the works themselves
  std::vector<std::string> haveFinishedPics;
  std::vector<std::string> myFavouritePics;
  RecentPictureData recentPictureData;
  std::vector<std::string> myDislikePictures;
  std::vector<FeatureRewardInfo> featureRewardInfos;
  float totalPaintTime = 0;
};
REFLECT(PlayerSaveRecord, version, targetVersion, appVersion, dataVersion, myPictures,
        myWatchUnlockVideoPictures, myDeletedPics, picEnterInfoList, JigsawRemoveWaterMark,
        PicRemoveWaterMark, haveFinishedPics, myFavouritePics, recentPictureData, myDislikePictures,
        featureRewardInfos, totalPaintTime)

// The same in memory: all that the player has done with pictures, found by their names. Its long lists hold
// records that never change, only give way to new ones, so that another thread can write them.
class PlayerSaveData {
public:
  explicit PlayerSaveData(const PlayerSaveRecord& record = {});
  // Makes the file's text of the present state, on any thread.
  std::function<std::string()> GetWriter() const;

  // My pictures, the newest first. What these give is valid until the next change.
  using Picture = std::shared_ptr<const MyPictureInfo>;
  const std::vector<Picture>& GetPics() const { return m_pictures; }
  int GetFinishedCount() const { return m_finishedCount; }
  int GetPicsRevision() const { return m_revision.Get(); }
  int GetFinishedRevision() const { return m_finishedRevision.Get(); }  // of which are finished
  const MyPictureInfo* GetPic(const std::string& picName) const;
  using Change = std::function<void(MyPictureInfo& picture)>;
  void Put(const std::string& picName, const Change& change);        // makes it if there is none
  bool ChangePic(const std::string& picName, const Change& change);  // false: there is none
  bool RemovePic(const std::string& picName);
  // As RemovePic, but the file keeps it until there is another one, or it is removed for good.
  void BeginAnew(const std::string& picName);
  const MyPictureInfo* GetOldPic(const std::string& picName) const;  // while it begins anew

  NameList watchUnlockVideoPics, finishedPics, favouritePics, dislikePics;
  NameList jigsawsWithoutWaterMark, picsWithoutWaterMark;
  std::vector<MyDeletedPictureInfo> deletedPics;
  RecentPictureData recent;
  std::string appVersion;
  float totalPaintTime = 0;

  int GetPictureEnterCount(const std::string& picName) const;
  int GetAllEnterPicCount() const { return int(m_enterPlaces.size()); }
  void RecordPictureEnterCount(const std::string& picName, std::int64_t ticks);
  void RecordRecentPic(RecentPicDataType type, const std::string& picName, std::int64_t ticks);
  FeatureRewardInfo GetFeatureReward(const std::string& featureId) const;
  void SetFeatureReward(const FeatureRewardInfo& reward);

private:
  void Replace(Picture& inList, const Change& change);
  void ForgetOld(const std::string& picName);

  std::vector<Picture> m_pictures;
  std::unordered_map<std::string, Picture> m_picturesByName;
  Picture m_old;  // that begins anew
  int m_finishedCount = 0;
  Revision m_revision, m_finishedRevision;
  using EnterCounts = std::vector<std::shared_ptr<const PictureEnterInfo>>;
  std::shared_ptr<const EnterCounts> m_enterCounts;  // changes seldom, so the list itself is shared
  std::unordered_map<std::string, std::size_t> m_enterPlaces;
  std::vector<FeatureRewardInfo> m_features;
};

}  // namespace vessa
