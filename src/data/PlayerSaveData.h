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

// A painting that the player has deleted. Syncing doesn't restore it from an older copy in the account.
struct MyDeletedPictureInfo {
  std::string picNameID;
  std::string deleteTimestamp;

  // whether a painting with this timestamp isn't newer than the deletion
  bool Covers(const std::string& timestamp) const;
};
REFLECT(MyDeletedPictureInfo, picNameID, deleteTimestamp)

// How often the player has opened a picture.
struct PictureEnterInfo {
  std::string picName;
  int count = 0;
};
REFLECT(PictureEnterInfo, picName, count)

// Whether the player has received the reward for painting a whole collection or story.
struct FeatureRewardInfo {
  std::string featureId;
  FeatureRewardStatus status = FeatureRewardStatus::UnFinish;
  int hintsForPicture = 0;  // number of hints given instead of a picture that the player already had
};
REFLECT(FeatureRewardInfo, featureId, status, hintsForPicture)

// When the player has last seen, clicked, opened or finished a picture, in DateTime ticks.
struct PictureTimeInfo {
  std::string pic;
  std::int64_t ticks = 0;
};
REFLECT(PictureTimeInfo, pic, ticks)

// The pictures that the player has last seen in a list, clicked, opened and finished. Requests for
// recommended pictures contain them.
struct RecentPictureData {
  std::vector<PictureTimeInfo> recentShow, recentClick, recentEnter, recentFinish;  // the newest first

  std::vector<PictureTimeInfo>* GetRecentPicData(RecentPicDataType type);
  static int GetRecentPicMaxCount(RecentPicDataType type)
  {
    return type == RecentPicDataType::recentEnter ? 20 : 10;
  }
};
REFLECT(RecentPictureData, recentShow, recentClick, recentEnter, recentFinish)

// A list of names in the order in which they were added. Each name is contained only once, and Contains() is
// fast.
class NameList {
public:
  bool Add(const std::string& name);     // Returns false if the name is empty or already in the list.
  bool Remove(const std::string& name);  // Returns false if the name isn't in the list.
  bool Contains(const std::string& name) const { return m_set.contains(name); }
  const std::vector<std::string>& GetList() const { return m_list; }
  void Set(const std::vector<std::string>& names);
  std::string ToJson() const { return "[" + m_json + "]"; }
  int GetRevision() const { return m_revision.Get(); }

private:
  std::vector<std::string> m_list;
  std::unordered_set<std::string> m_set;
  // the list as JSON, because copying one text for a save is much faster than copying thousands of names
  std::string m_json;
  Revision m_revision;
};

// The player's save in the form of its file. PlayerSaveData is the form in memory.
struct PlayerSaveRecord {
  int version = 2;
  int targetVersion = 2;  // written for other versions of the game; never read
  std::string appVersion;
  int dataVersion = 0;
  std::vector<MyPictureInfo> myPictures;
  std::vector<std::string> myWatchUnlockVideoPictures;
  std::vector<MyDeletedPictureInfo> myDeletedPics;
  std::vector<PictureEnterInfo> picEnterInfoList;
  std::vector<std::string> JigsawRemoveWaterMark;
  // Pictures without a watermark. Earlier versions only set MyPictureInfo::isRemoveWatermark.
  std::vector<std::string> PicRemoveWaterMark;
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

// The player's save in memory: everything that the player has done with pictures, quickly found by name.
// Records in the long lists are never changed but replaced, so that a background thread can write them.
class PlayerSaveData {
public:
  explicit PlayerSaveData(const PlayerSaveRecord& record = {});
  // Returns a function that creates the file's text from the current state. It can be called on any thread.
  std::function<std::string()> GetWriter() const;

  // GetPics() returns the player's paintings, newest first. Returned pointers and references are valid until
  // the next change.
  using Picture = std::shared_ptr<const MyPictureInfo>;
  const std::vector<Picture>& GetPics() const { return m_pictures; }
  int GetFinishedCount() const { return m_finishedCount; }
  int GetPicsRevision() const { return m_revision.Get(); }
  // changes when a painting becomes finished or unfinished, and when a finished painting is removed
  int GetFinishedRevision() const { return m_finishedRevision.Get(); }
  const MyPictureInfo* GetPic(const std::string& picName) const;
  using Change = std::function<void(MyPictureInfo& picture)>;
  // Changes the entry of a painting, or creates it if there is none.
  void Put(const std::string& picName, const Change& change);
  // Changes the entry of a painting. Returns false if there is none.
  bool ChangePic(const std::string& picName, const Change& change);
  bool RemovePic(const std::string& picName);
  // Removes a painting from the lists because the player restarts it. The file keeps the old entry until a
  // new one replaces it or RemovePic() is called.
  void BeginAnew(const std::string& picName);
  // Returns the old entry of a picture that the player is restarting, otherwise null.
  const MyPictureInfo* GetOldPic(const std::string& picName) const;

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
  Picture m_old;  // old entry of the picture that the player is restarting; null if there is none
  int m_finishedCount = 0;
  Revision m_revision, m_finishedRevision;
  using EnterCounts = std::vector<std::shared_ptr<const PictureEnterInfo>>;
  // How often each picture was opened. The list rarely changes, so saves share it instead of copying it.
  std::shared_ptr<const EnterCounts> m_enterCounts;
  std::unordered_map<std::string, std::size_t> m_enterPlaces;
  std::vector<FeatureRewardInfo> m_features;
};

}  // namespace vessa
