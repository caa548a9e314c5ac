#include "data/DataHelper.h"

#include <algorithm>

#include "config/ConfigDataProxy.h"
#include "data/BonusPictures.h"
#include "data/FileHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "data/ShowProxy.h"
#include "data/UIConfigHelper.h"
#include "data/UserPropDataProxy.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "framework/AppConst.h"
#include "framework/Ask.h"
#include "framework/time/TimeManager.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetDataHelper.h"
#include "net/NetPictureDataProxy.h"
#include "sdk/SDKManager.h"

namespace vessa {

// Calls the function with the player's save and returns its result, or a default value before the save is
// loaded.
template <class Question>
static auto AskPlayer(Question question)
{
  return Ask<PlayerDataProxy>(
      [question](const PlayerDataProxy& player) { return question(player.GetPlayerData()); });
}

PicDataPtr DataHelper::GetBuiltinPicData(const std::string& picName)
{
  return Ask(&ConfigDataProxy::GetBuiltinPicture, picName);
}

bool DataHelper::IsBuiltinPicData(const std::string& picName)
{
  return Ask(&ConfigDataProxy::IsBuiltinPicture, picName);
}

const DataHelper::Names* DataHelper::GetBuiltinPicList()
{
  return Ask<ConfigDataProxy>([](auto& pictures) { return &pictures.GetBuiltinPicList(); });
}

PicDataPtr DataHelper::GetGenericPicData(const std::string& picName)
{
  if (picName.empty())
    return nullptr;
  if (const PicDataPtr builtIn = GetBuiltinPicData(picName))
    return builtIn;
  const PicDataPtr found = NetDataHelper::GetGenericPicData(picName);
  return found ? found : GetFacebookPic(picName);
}

PicDataPtr DataHelper::GetPicDataWithType(const std::string& picName, PicTypeInUI type)
{
  if (picName.empty())
    return nullptr;
  PicDataPtr found;
  switch (type) {
    case PicTypeInUI::baseType:
      return GetGenericPicData(picName);
    case PicTypeInUI::daily:
      found = NetDataHelper::GetDailyPictureData(picName);
      break;
    case PicTypeInUI::feature:
      found = NetDataHelper::GetFeaturePictureData(picName);
      break;
    case PicTypeInUI::gallery:
      found = NetDataHelper::GetGalleryPictureData(picName);
      break;
    case PicTypeInUI::bonus:
      found = GetFacebookPic(picName);
      return found ? found : GetGenericPicData(picName);
    case PicTypeInUI::recommend:
      found = NetDataHelper::GetBackupPicData(picName);
      break;
    case PicTypeInUI::selectSet:
      found = NetDataHelper::GetSelectSetPictureData(picName);
      break;
    default:
      return NetDataHelper::GetGalleryPictureData(picName);
  }
  return found ? found : GetBuiltinPicData(picName);
}

bool DataHelper::IsWallpaperPic(const std::string& picName)
{
  const PicDataPtr picture = GetGenericPicData(picName);
  return picture && picture->IsWallPaperPic();
}

bool DataHelper::IsJigsawPic(const std::string& picName)
{
  const PicDataPtr picture = GetGenericPicData(picName);
  return picture && picture->IsJigsawPic();
}

std::shared_ptr<JigsawPictureGroup> DataHelper::GetJigsawPictureByJigsawId(const std::string& jigsawId)
{
  const auto listed = Ask(&NetPictureDataProxy::GetJigsawGroupByJigsawId, jigsawId);
  return listed ? listed : Ask(&NetBackupPictureDataProxy::GetJigsawGroupByJigsawId, jigsawId);
}

std::shared_ptr<JigsawPictureGroup> DataHelper::GetJigsawPictureByPicName(const std::string& picName)
{
  const auto listed = Ask(&NetPictureDataProxy::GetJigsawGroupByPicName, picName);
  return listed ? listed : Ask(&NetBackupPictureDataProxy::GetJigsawGroupByPicName, picName);
}

bool DataHelper::IsJigsawGroupAllFinish(const std::string& picName)
{
  const auto group = GetJigsawPictureByPicName(picName);
  return group && group->IsFinishAll();
}

bool DataHelper::IsJigsawGroupHasPainted(const JigsawPictureGroup& group)
{
  return std::ranges::any_of(group.GetPicList(), &IsPictureHasPainted, &IPicData::GetPicNameID);
}

// Searches the collections for the picture, because pictures that ship with the game don't contain the ID of
// their collection.
std::string DataHelper::GetPicFeatureId(const std::string& picName)
{
  const FeaturePicInfo* const member = NetDataHelper::GetPicFeaturePicInfo(picName);
  return member ? member->featureId : "";
}

bool DataHelper::PicClassIsLocked(int classId)
{
  return classId == AppConst::kPicClassId_All || classId == AppConst::kPicClassId_ForYou;
}

bool DataHelper::IsPictureFileLocalExist(const std::string& picName, PicTextureType type,
                                         PicAspectType aspect)
{
  return Files::Exists(PathDefine::GetPicTexturePath(picName, type, aspect));
}

static std::vector<const MyPictureInfo*> ListPictures(bool onlyFinished)
{
  std::vector<const MyPictureInfo*> pictures;
  if (const PlayerDataProxy* const player = PlayerDataProxy::Get()) {
    for (const auto& picture : player->GetPlayerData().GetPics()) {
      if (!onlyFinished || picture->isFinished)
        pictures.push_back(picture.get());
    }
  }
  return pictures;
}

std::vector<const MyPictureInfo*> DataHelper::GetAllMyPic()
{
  return ListPictures(false);
}

int DataHelper::GetAllMyPicCount()
{
  return AskPlayer([](auto& data) { return data.GetPics().size(); });
}

std::vector<const MyPictureInfo*> DataHelper::GetAllFinishPic()
{
  return ListPictures(true);
}

int DataHelper::GetAllFinishPicCount()
{
  return AskPlayer([](auto& data) { return data.GetFinishedCount(); });
}

const DataHelper::Names* DataHelper::GetRecordFinishedPicture()
{
  return AskPlayer([](auto& data) { return &data.finishedPics.GetList(); });
}

int DataHelper::GetRecordFinishedPicCount()
{
  return AskPlayer([](auto& data) { return data.finishedPics.GetList().size(); });
}

const MyPictureInfo* DataHelper::GetMyPic(const std::string& picName)
{
  return AskPlayer([&](auto& data) { return data.GetPic(picName); });
}

bool DataHelper::IsPictureHasPainted(const std::string& picName)
{
  return GetMyPic(picName) != nullptr;
}

int DataHelper::GetWorksRevision()
{
  return AskPlayer([](auto& data) {
    return std::max(
        {data.GetPicsRevision(), data.dislikePics.GetRevision(), data.watchUnlockVideoPics.GetRevision()});
  });
}

int DataHelper::GetFinishedRevision()
{
  return AskPlayer([](auto& data) { return data.GetFinishedRevision(); });
}

int DataHelper::GetDislikeRevision()
{
  return AskPlayer([](auto& data) { return data.dislikePics.GetRevision(); });
}

bool DataHelper::IsPictureHasFinished(const std::string& picName)
{
  const MyPictureInfo* const picture = GetMyPic(picName);
  return picture && picture->isFinished;
}

bool DataHelper::IsPicHaveFinished(const std::string& picName)
{
  return AskPlayer([&](auto& data) { return data.finishedPics.Contains(picName); });
}

float DataHelper::GetPictureProgress(const std::string& picName)
{
  const MyPictureInfo* const picture = GetMyPic(picName);
  return picture ? picture->paintProgress : 0;
}

void DataHelper::DeletePicSaveData(const std::string& picName, bool deletePicProgressData)
{
  if (PlayerDataProxy* const player = PlayerDataProxy::Get())
    player->DeletePicSaveData(picName, deletePicProgressData);
  else if (deletePicProgressData)
    FileHelper::DeletePicSaveDataAndTex(picName);
}

void DataHelper::DeletePlayerData()
{
  Ask<PlayerDataProxy>([](auto& player) { player.DeleteData(); });
  DeleteAchievements();
}

void DataHelper::AddTotalPaintTime(float seconds)
{
  Ask<PlayerDataProxy>([&](auto& player) { player.AddTotalPaintTime(seconds); });
}

float DataHelper::GetTotalPaintTime()
{
  return AskPlayer([](auto& data) { return data.totalPaintTime; });
}

void DataHelper::RecordPictureEnterCount(const std::string& picName)
{
  Ask<PlayerDataProxy>([&](auto& player) { player.RecordPictureEnterCount(picName); });
}

int DataHelper::GetPictureEnterCount(const std::string& picName)
{
  return AskPlayer([&](auto& data) { return data.GetPictureEnterCount(picName); });
}

int DataHelper::GetAllEnterPicCount()
{
  return AskPlayer([](auto& data) { return data.GetAllEnterPicCount(); });
}

DataHelper::Names DataHelper::GetRecentPicDatas(RecentPicDataType type, int maxCount, std::int64_t afterTicks)
{
  return Ask<PlayerDataProxy>(
      [&](auto& player) { return player.GetRecentPicDatas(type, maxCount, afterTicks); });
}

void DataHelper::RecordRecentPicDatas(RecentPicDataType type, const std::string& picName)
{
  Ask<PlayerDataProxy>([&](auto& player) { player.RecordRecentPicDatas(type, picName); });
}

static bool IsThumbnailMissing(const std::string& picName, PicTextureType type)
{
  return !DataHelper::IsPictureFileLocalExist(picName, type, ToAspect(DataHelper::IsWallpaperPic(picName)));
}

bool DataHelper::IsPicShouldRecover(const std::string& picName)
{
  return IsPictureHasFinished(picName) && (IsThumbnailMissing(picName, PicTextureType::Paint_Low) ||
                                           IsThumbnailMissing(picName, PicTextureType::Paint_High));
}

bool DataHelper::IsPicShouldRecove_Paint_Low(const std::string& picName, bool onlyFinished)
{
  return !picName.empty() && (!onlyFinished || IsPictureHasFinished(picName)) &&
         IsThumbnailMissing(picName, PicTextureType::Paint_Low);
}

bool DataHelper::GetPicUnlokData(const std::string& picName, PicTypeInUI type)
{
  const bool isPrize = type == PicTypeInUI::bonus;
  return picName.empty() || isPrize || GetPicUnlokData(GetPicDataWithType(picName, type));
}

// A picture that was started or ever finished is unlocked, too, because its video may have been watched on
// another device.
bool DataHelper::GetPicUnlokData(const PicDataPtr& picture)
{
  if (!picture || picture->GetPicUnlockType() != PicUnlockType::Video)
    return true;
  const std::string name = picture->GetPicNameID();
  return IsPictureHasPainted(name) || IsPicHaveFinished(name) || IsPicHasWatchedUnlockVideo(name);
}

bool DataHelper::IsPicHasWatchedUnlockVideo(const std::string& picName)
{
  return AskPlayer([&](auto& data) { return data.watchUnlockVideoPics.Contains(picName); });
}

void DataHelper::AddWatchUnlockVideoPic(const std::string& picName)
{
  Ask<PlayerDataProxy>([&](auto& player) { player.AddWatchUnlockVideoPic(picName, true); });
}

bool DataHelper::IsPicRemoveWatermark(const std::string& picName)
{
  return !picName.empty() &&
         (UIConfigHelper::GetVipRemoveWatermarkSwitch() || IsPictureHasRemoveWatermark(picName));
}

bool DataHelper::IsPictureHasRemoveWatermark(const std::string& picName)
{
  return AskPlayer([&](auto& data) { return data.picsWithoutWaterMark.Contains(picName); });
}

bool DataHelper::RemovePictureWatermark(const std::string& picName)
{
  return Ask<PlayerDataProxy>([&](auto& player) { return player.RemovePicWatermark(picName); });
}

bool DataHelper::IsJigsawHasRemoveWatermark(const std::string& jigsawId)
{
  return AskPlayer([&](auto& data) { return data.jigsawsWithoutWaterMark.Contains(jigsawId); });
}

bool DataHelper::RemoveJigsawWaterMark(const std::string& jigsawId)
{
  return Ask<PlayerDataProxy>([&](auto& player) { return player.RemoveJigsawWaterMark(jigsawId); });
}

const DataHelper::Names* DataHelper::GetAllMyFavouritePic()
{
  return AskPlayer([](auto& data) { return &data.favouritePics.GetList(); });
}

bool DataHelper::IsPicMyFavourite(const std::string& picName)
{
  return AskPlayer([&](auto& data) { return data.favouritePics.Contains(picName); });
}

void DataHelper::RecordFavouritePic(const std::string& picName)
{
  Ask<PlayerDataProxy>([&](auto& player) { player.RecordFavouritePic(picName); });
}

void DataHelper::RemoveFavouritePic(const std::string& picName)
{
  Ask<PlayerDataProxy>([&](auto& player) { player.RemoveFavouritePic(picName); });
}

const DataHelper::Names* DataHelper::GetDislikePicList()
{
  return AskPlayer([](auto& data) { return &data.dislikePics.GetList(); });
}

bool DataHelper::IsDisLikePicture(const std::string& picName)
{
  return AskPlayer([&](auto& data) { return data.dislikePics.Contains(picName); });
}

void DataHelper::AddGroupFavourite(const BasePictureGroup& group)
{
  for (const PicDataPtr& picture : group.GetPicList())
    RecordFavouritePic(picture->GetPicNameID());
}

void DataHelper::RemoveGroupFavourite(const BasePictureGroup& group)
{
  for (const PicDataPtr& picture : group.GetPicList())
    RemoveFavouritePic(picture->GetPicNameID());
}

bool DataHelper::IsGroupMyFavourite(const BasePictureGroup& group)
{
  return std::ranges::any_of(group.GetPicList(), &IsPicMyFavourite, &IPicData::GetPicNameID);
}

void DataHelper::AddDislikePicture(const Names& picNames)
{
  Ask<PlayerDataProxy>([&](auto& player) { player.AddDislikePicture(picNames); });
}

void DataHelper::RemoveDislikePicture(const Names& picNames)
{
  Ask<PlayerDataProxy>([&](auto& player) { player.RemoveDislikePicture(picNames); });
}

int DataHelper::GetPropCount(PropType type)
{
  return Ask(&UserPropDataProxy::GetPropCount, type);
}

int DataHelper::GetPropCount_Show(PropType type)
{
  return Ask(&ShowProxy::GetCount, type);
}

bool DataHelper::AddPropCount(int count, PropType type, PropChangedReason reason, PropChangeWish wish)
{
  return Ask(&UserPropDataProxy::AddMultiPropCount, std::vector{AddPropInfo{type, count}}, reason, wish);
}

bool DataHelper::AddMultiPropCount(const std::vector<AddPropInfo>& changes, PropChangedReason reason,
                                   bool autoOpenRewardWindow)
{
  return Ask(&UserPropDataProxy::AddMultiPropCount, changes, reason,
             PropChangeWish{.opensRewardWindow = autoOpenRewardWindow, .savesAtOnce = true});
}

void DataHelper::AddPropCount_Show(PropType type, int count)
{
  if (ShowProxy* const shown = ShowProxy::Get())
    shown->Add(type, count);
}

FeatureRewardStatus DataHelper::GetFeatureRewardType(const std::string& featureId)
{
  return AskPlayer([&](auto& data) { return data.GetFeatureReward(featureId).status; });
}

bool DataHelper::IsNeedUpdateApp()
{
  return Ask(&PlayerDataProxy::IsNeedUpdateApp);
}

bool DataHelper::IsDarkMode()
{
  return UIConfigHelper::GetDarkIsFollowSystemSwitch() ? Ask(&SDKManager::IsSystemDarkMode)
                                                       : UIConfigHelper::GetDarkSwitch();
}

bool DataHelper::CheckAndSetClickGolalCD(float seconds)
{
  double& last = GlobalData::OfThisRun().lastGlobalClickTime;
  if (Clock::GameTime() - last < seconds)
    return false;
  last = Clock::GameTime();
  return true;
}

DateTime DataHelper::GetDate()
{
  return GetTime().Date();
}

DateTime DataHelper::GetTime()
{
  const TimeManager* const clock = TimeManager::Instance();
  return clock ? clock->GetTime() : DateTime::FromUnixSeconds(Clock::DeviceTime() + Clock::UtcOffset());
}

std::int64_t DataHelper::GetTimeStamp()
{
  const TimeManager* const clock = TimeManager::Instance();
  return clock ? clock->GetTimeSecond() : std::int64_t(Clock::DeviceTime());
}

}  // namespace vessa
