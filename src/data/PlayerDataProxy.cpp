#include "data/PlayerDataProxy.h"

#include <algorithm>
#include <unordered_set>

#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/FinishedPictures.h"
#include "data/GamePrefs.h"
#include "data/PathDefine.h"
#include "data/PicData.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "net/NetDataHelper.h"
#include "paint/PaintRuntimeData.h"
#include "sdk/GameVersion.h"
#include "sdk/SDKManager.h"

namespace vessa {

static std::string Now()
{
  return std::to_string(DataHelper::GetTimeStamp());
}

PlayerDataProxy* PlayerDataProxy::Get()
{
  return DataSets<LocalData>::Get<PlayerDataProxy>(LocalData::Player);
}

void PlayerDataProxy::Init()
{
  GameResponse::Paint::onSavePaintedData.Subscribe(this, &PlayerDataProxy::OnSavePaintedData);
  GameResponse::Paint::onFinishAllPaint.Subscribe(this, &PlayerDataProxy::OnFinishAllPaint);
  GameResponse::Common::onDataInitFinish.Subscribe(this, &PlayerDataProxy::CheckAllFeatureReward);
  GameResponse::Data::onFeatureConfigChanged.Subscribe(this, &PlayerDataProxy::CheckAllFeatureReward);
  GameResponse::Data::onMyPictureSyncFinish.Subscribe(this, &PlayerDataProxy::CheckAllFeatureReward);
  FinishedPictures::Follow();
}

void PlayerDataProxy::Load()
{
  PlayerSaveRecord record;
  const bool hasSave = LoadArchive(PathDefine::GetPlayerSavePath("user"), record);
  m_data = PlayerSaveData(record);
  if (!hasSave) {
    Log::Info("没有存档，新数据");
    SetDataVersion(4);
    GamePrefs::SetBool(GamePrefsKey::IsShowFacebookTipWindow, true);
  }
  if (SDKManager* const phone = SDKManager::Instance())
    m_data.appVersion = phone->GetAppVersion();
  CheckVersion();
  for (const auto& picture : m_data.GetPics()) {
    if (picture->isFinished && m_data.finishedPics.Add(picture->picNameID))
      Log::Info("<color=#00FF00>修复haveFinishedPics数据</color> " + picture->picNameID);
  }
  std::vector<std::string> names;
  std::ranges::transform(m_data.GetPics(), std::back_inserter(names),
                         [](const auto& picture) { return picture->picNameID; });
  PicConfigCheckLoader::TryToCheckLoadConfig(names);
  CompleteDeletions();
  SetDone();
}

// Deletes the files of paintings that the player deleted just before the program was killed. Their folder is
// listed on a background thread.
void PlayerDataProxy::CompleteDeletions()
{
  if (m_data.deletedPics.empty())
    return;
  const auto list = [] {
    const auto names = FileHelper::GetAllPicSaveDataPicNameList();
    return std::unordered_set(names.begin(), names.end());
  };
  Pool::Run(this, list, [this](const std::unordered_set<std::string>& paintings) {
    for (const MyDeletedPictureInfo& deleted : m_data.deletedPics) {
      const std::string& name = deleted.picNameID;
      const auto painting =
          paintings.contains(name) && !m_data.GetPic(name) ? FileHelper::LoadPicSaveData(name) : std::nullopt;
      if (painting && deleted.Covers(painting->timestamp))
        FileHelper::DeletePicSaveDataAndTex(name);
    }
  });
}

// Updates the save to the format newVersion and writes the file. The caller stores the new version number
// only afterwards.
bool PlayerDataProxy::DoPatch(int, int newVersion)
{
  if (newVersion == 3)
    GamePrefs::DeleteKey("__PlayerSaveData");  // left over from an older way of storing the save
  if (newVersion == 4) {
    for (const auto& picture : m_data.GetPics())
      m_data.totalPaintTime += picture->totalPaintTime;
  }
  WriteToFile();
  return true;
}

void PlayerDataProxy::WriteToFile()
{
  if (IsDone() || GetDataVersion() < 4)
    Files::Save(PathDefine::GetPlayerSavePath("user"), m_data.GetWriter(), Files::Previous::Keep);
}

void PlayerDataProxy::DeleteData()
{
  // Also deletes the backup copies, because they would be restored at the next start.
  Files::Delete(PathDefine::GetPlayerSavePath("user"));
  m_data = PlayerSaveData();
  FinishedPictures::BeginAnew();
  SetDataVersion(4);
  WriteToFile();
}

// Changes the entry of a painting, or creates it. A picture that is in no catalogue gets no new entry,
// because it could never be shown.
void PlayerDataProxy::Touch(const std::string& picName, const std::string& timestamp,
                            const PlayerSaveData::Change& change)
{
  const PicDataPtr data = m_data.GetPic(picName) ? nullptr : DataHelper::GetGenericPicData(picName);
  if (!data && !m_data.GetPic(picName))
    return;
  m_data.Put(picName, [&](MyPictureInfo& picture) {
    if (data)
      picture.picClassName = data->GetClassName();
    picture.timestamp = timestamp;
    change(picture);
  });
}

static void TakeEffort(MyPictureInfo& picture, const SavePaintedDataArgs& args)
{
  picture.paintProgress = args.isFinishPaint ? 1 : args.runtimeData->CalculateTotalPaintProgress();
  picture.totalPaintTime = args.totalPaintTime;
  picture.totalUsedHintCount = args.totalUseHintCount;
  picture.totalUsedBucketCount = args.totalUseBucketCount;
}

void PlayerDataProxy::RecordUnfinishedWork(const SavePaintedDataArgs& args)
{
  const MyPictureInfo* const known = m_data.GetPic(args.picNameID);
  if (known && known->isFinished)
    return;
  Touch(args.picNameID, Now(), [&](MyPictureInfo& picture) { TakeEffort(picture, args); });
  WriteToFile();
}

void PlayerDataProxy::OnSavePaintedData(const SavePaintedDataArgs& args)
{
  Touch(args.picNameID, Now(), [&](MyPictureInfo& picture) {
    picture.isFinished = args.isFinishPaint;
    TakeEffort(picture, args);
  });
  if (args.isFinishPaint)
    ForgetDeletion(args.picNameID);
  WriteToFile();  // written together with the painting, so that each painting has an entry
  using Type = PlayerFinishedPicDataDirtyArgs::DirtyType;
  GameResponse::Data::onPlayerFinishedPicDataDirty.Raise(
      {args.picNameID, args.isFinishPaint, Type::FinishPic});
}

void PlayerDataProxy::OnFinishAllPaint(const FinishAllPaintArgs& args)
{
  const bool isRepeat = !m_data.finishedPics.Add(args.picNameID);
  RecordRecentPicDatas(RecentPicDataType::recentFinish, args.picNameID);
  GameResponse::Data::onRecordFinishPic.Raise({.picNameID = args.picNameID,
                                               .totalFinishCount = int(m_data.finishedPics.GetList().size()),
                                               .isPure = !args.isUseOriginalPicColors,
                                               .isRepeat = isRepeat});
  if (const auto* const feature =
          NetDataHelper::GetNetFeatureConfig(DataHelper::GetPicFeatureId(args.picNameID)))
    CheckFeatureReward(*feature);
  WriteToFile();
}

void PlayerDataProxy::DeletePicSaveData(const std::string& picName, bool deletesPainting)
{
  if (picName.empty())
    return;
  const MyPictureInfo* const picture = m_data.GetPic(picName);
  const MyPictureInfo* const painted = picture ? picture : m_data.GetOldPic(picName);
  MyDeletedPictureInfo deletion{picName, Now()};
  // If the device's clock was ahead when the picture was painted, the deletion gets the time of the painting.
  // Otherwise the painting would seem newer than its deletion.
  if (painted && !deletion.Covers(painted->timestamp))
    deletion.deleteTimestamp = painted->timestamp;
  ForgetDeletion(picName);
  m_data.deletedPics.push_back(std::move(deletion));
  const bool isFinished = picture && picture->isFinished;
  m_data.RemovePic(picName);
  {
    // If the disk refuses to write the save, the painting isn't deleted either.
    const Files::Together together;
    WriteToFile();
    if (deletesPainting)
      FileHelper::DeletePicSaveDataAndTex(picName);
  }
  using Type = PlayerFinishedPicDataDirtyArgs::DirtyType;
  GameResponse::Data::onPlayerFinishedPicDataDirty.Raise({picName, isFinished, Type::DeletePic});
}

void PlayerDataProxy::BeginAnew(const std::string& picName)
{
  const MyPictureInfo* const picture = m_data.GetPic(picName);
  const bool isFinished = picture && picture->isFinished;
  m_data.BeginAnew(picName);
  using Type = PlayerFinishedPicDataDirtyArgs::DirtyType;
  GameResponse::Data::onPlayerFinishedPicDataDirty.Raise({picName, isFinished, Type::DeletePic});
}

bool PlayerDataProxy::IsPicDeleted(const std::string& picName, const std::string& timestamp) const
{
  if (m_data.GetOldPic(picName))
    return true;
  const auto deletion = std::ranges::find(m_data.deletedPics, picName, &MyDeletedPictureInfo::picNameID);
  return deletion != m_data.deletedPics.end() && deletion->Covers(timestamp);
}

void PlayerDataProxy::ForgetDeletion(const std::string& picName)
{
  std::erase_if(m_data.deletedPics, [&](auto& deleted) { return deleted.picNameID == picName; });
}

void PlayerDataProxy::SaveFinishedPicBySync(const std::string& picName, const std::string& timestamp)
{
  SavePicByDataRecover(picName, true, 1, timestamp);
}

void PlayerDataProxy::SavePicByDataRecover(const std::string& picName, bool isFinished, float progress,
                                           const std::string& timestamp)
{
  if (isFinished)
    m_data.finishedPics.Add(picName);
  Touch(picName, timestamp.empty() ? Now() : timestamp, [&](MyPictureInfo& picture) {
    picture.isFinished = isFinished;
    picture.paintProgress = isFinished ? 1 : progress;
  });
  ForgetDeletion(picName);
}

void PlayerDataProxy::AddTotalPaintTime(float seconds)
{
  m_data.totalPaintTime += seconds;
}

bool PlayerDataProxy::RemovePicWatermark(const std::string& picName)
{
  if (!m_data.GetPic(picName) || !m_data.picsWithoutWaterMark.Add(picName))
    return false;
  m_data.ChangePic(picName, [](MyPictureInfo& picture) { picture.isRemoveWatermark = true; });
  WriteToFile();  // saved at once, because the player has paid with a video or a token
  GameResponse::Data::onPicWatermarkRemoved.Raise({picName});
  return true;
}

bool PlayerDataProxy::RemoveJigsawWaterMark(const std::string& jigsawId)
{
  if (!m_data.jigsawsWithoutWaterMark.Add(jigsawId))
    return false;
  WriteToFile();
  GameResponse::Data::onJigsawWatermarkRemoved.Raise({jigsawId});
  return true;
}

void PlayerDataProxy::AddWatchUnlockVideoPic(const std::string& picName, bool raisesEvent)
{
  if (!m_data.watchUnlockVideoPics.Add(picName))
    return;
  WriteToFile();  // saved at once, because the player may have paid with a video or a token
  if (raisesEvent)
    GameResponse::Data::onPicUnlockByWatchVideo.Raise({picName});
}

bool PlayerDataProxy::RecordFavouritePic(const std::string& picName)
{
  if (!m_data.favouritePics.Add(picName))
    return false;
  WriteToFile();
  GameResponse::Data::onPicFavouriteStatusChanged.Raise({picName, true});
  return true;
}

bool PlayerDataProxy::RemoveFavouritePic(const std::string& picName)
{
  if (!m_data.favouritePics.Remove(picName))
    return false;
  WriteToFile();
  GameResponse::Data::onPicFavouriteStatusChanged.Raise({picName, false});
  return true;
}

void PlayerDataProxy::AddDislikePicture(const std::vector<std::string>& picNames)
{
  for (const std::string& picName : picNames)
    m_data.dislikePics.Add(picName);
  WriteToFile();
  GameResponse::Data::onAddOrRemoveDislikePic.Raise({true, picNames});
}

void PlayerDataProxy::RemoveDislikePicture(const std::vector<std::string>& picNames)
{
  for (const std::string& picName : picNames)
    m_data.dislikePics.Remove(picName);
  WriteToFile();
  GameResponse::Data::onAddOrRemoveDislikePic.Raise({false, picNames});
}

// Checks for all collections whether they are finished and their reward is due. Collections are called
// features in the code.
void PlayerDataProxy::CheckAllFeatureReward()
{
  for (const NetFeatureConfig* const feature : NetDataHelper::GetAllFeatureConfigs())
    CheckFeatureReward(*feature);
}

void PlayerDataProxy::CheckFeatureReward(const NetFeatureConfig& feature)
{
  if (m_data.GetFeatureReward(feature.featureId).status == FeatureRewardStatus::UnFinish &&
      !feature.picList.empty() && NetDataHelper::IsFeatureAllFinished(&feature, true))
    SetFeatureReward({feature.featureId, FeatureRewardStatus::NoGet});
}

void PlayerDataProxy::SetFeatureReward(const FeatureRewardInfo& reward)
{
  const FeatureRewardStatus old = m_data.GetFeatureReward(reward.featureId).status;
  m_data.SetFeatureReward(reward);
  GameResponse::Data::onFeatureRewardInfoChanged.Raise({reward.featureId, old, reward.status});
}

bool PlayerDataProxy::TakeFeatureReward(const std::string& featureId, int hintsForPicture)
{
  if (m_data.GetFeatureReward(featureId).status != FeatureRewardStatus::NoGet)
    return false;
  SetFeatureReward({featureId, FeatureRewardStatus::Got, hintsForPicture});
  WriteToFile();
  return true;
}

void PlayerDataProxy::RecordPictureEnterCount(const std::string& picName)
{
  m_data.RecordPictureEnterCount(picName, DataHelper::GetTime().Ticks());
}

void PlayerDataProxy::RecordRecentPicDatas(RecentPicDataType type, const std::string& picName)
{
  m_data.RecordRecentPic(type, picName, DataHelper::GetTime().Ticks());
}

std::vector<std::string> PlayerDataProxy::GetRecentPicDatas(RecentPicDataType type, int maxCount,
                                                            std::int64_t afterTicks)
{
  std::vector<std::string> names;
  const auto* const list = m_data.recent.GetRecentPicData(type);
  for (const PictureTimeInfo& info : list ? *list : std::vector<PictureTimeInfo>()) {
    if (maxCount >= 1 && int(names.size()) == maxCount)
      break;
    if (afterTicks < 1 || info.ticks > afterTicks)
      names.push_back(info.pic);
  }
  return names;
}

bool PlayerDataProxy::IsNeedUpdateApp() const
{
  const std::string target = ServerConfigHelper::GetConfig("update_version").value_or("");
  Log::Info("IsNeedUpdateApp 当前版本号:" + m_data.appVersion);
  Log::Info("IsNeedUpdateApp 目标版本号:" + target);
  return !m_data.appVersion.empty() && !target.empty() &&
         GameVersion::CompareVersion(m_data.appVersion, target) == VersionCompareResult::Bigger;
}

}  // namespace vessa
