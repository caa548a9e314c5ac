#include "rewards/FacebookEventDataProxy.h"

#include <algorithm>

#include "analytics/DialogEvents.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "framework/AppConst.h"
#include "framework/Ask.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

// Preference that held the data before version 3
static constexpr char oldKey[] = "__FacebookEventDataPrefKey";

static std::string GetPath()
{
  return PathDefine::GetNewConfigSavePath("__FacebookEventDataJsonKey");
}

template <class T>
static bool Contains(const std::vector<T>& list, const T& value)
{
  return std::ranges::find(list, value) != list.end();
}

void FacebookEventDataProxy::Init()
{
  using namespace GameResponse::NetLoad;
  onFinishLoadFacebookPicConfig.Subscribe(this, &FacebookEventDataProxy::OnFinishLoadFacebookPicConfig);
  onFinishConfirmReward.Subscribe(this, &FacebookEventDataProxy::OnFinishConfirmReward);
  onFinishLoadPictureConfig.Subscribe(this, &FacebookEventDataProxy::OnFinishLoadPictureConfig);
}

static void BringUpToDate(FacebookEventSaveData& data)
{
  if (data.version >= 3)
    return;
  for (const FacebookPicture& picture : data.picList) {
    if (!Contains(data.bonusPicList, picture.picName))
      data.bonusPicList.push_back(picture.picName);
  }
  for (const FacebookPicture& hidden : std::exchange(data.m_hidePicList, {})) {
    if (std::ranges::find(data.picList, hidden.picName, &FacebookPicture::picName) == data.picList.end())
      data.picList.push_back(hidden);
  }
  data.version = 3;
}

// Reads plain JSON, or the encrypted text of older versions.
bool FacebookEventDataProxy::Read(const std::string& archive)
{
  FacebookEventSaveData data{.version = 1};
  if (!FromJson(archive.starts_with('{') ? archive : DecryptArchive(archive), data))
    return false;
  BringUpToDate(data);
  m_data = std::move(data);
  return true;
}

void FacebookEventDataProxy::Load()
{
  const bool isOld = Read(GamePrefs::GetString(oldKey));
  if (!isOld)
    Files::Load(GetPath(), [this](const std::string& bytes) { return Read(bytes); });
  CheckVersion();
  SetDone();
  if (isOld) {
    const auto forgetOld = [](bool isHeld) {
      if (isHeld)
        GamePrefs::SetString(oldKey, "");
    };
    Files::Save(
        this, GetPath(), [data = m_data] { return ToJson(data); }, Files::Previous::Keep, forgetOld);
  }
  AskForMissingRecords();
}

void FacebookEventDataProxy::WriteToFile()
{
  SaveArchive(GetPath(), m_data);
}

PicDataPtr FacebookEventDataProxy::GetFacebookPicture(const std::string& picName) const
{
  const auto found = std::ranges::find(m_data.picList, picName, &FacebookPicture::picName);
  return found == m_data.picList.end() ? nullptr : std::make_shared<FacebookPicture>(*found);
}

bool FacebookEventDataProxy::IsPicInBonusList(const std::string& picName) const
{
  return Contains(m_data.bonusPicList, picName);
}

bool FacebookEventDataProxy::TryAddPicsToBonusList(const std::vector<std::string>& picNames)
{
  const std::size_t before = m_data.bonusPicList.size();
  for (const std::string& name : picNames) {
    if (!name.empty() && !IsPicInBonusList(name))
      m_data.bonusPicList.insert(m_data.bonusPicList.begin(), name);
  }
  if (m_data.bonusPicList.size() == before)
    return false;
  WriteToFile();
  GameResponse::Data::onFacebookPicListChanged.Raise({});
  AskForMissingRecords();
  return true;
}

void FacebookEventDataProxy::AskForMissingRecords() const
{
  BonusPicConfigCheckLoader::CheckToLoadBonusConfig(m_data.bonusPicList);
}

// Adds the catalogue entry of a picture and, with isWon, adds the picture to the won ones. Returns whether
// anything has changed.
bool FacebookEventDataProxy::AddRecord(const TempData_BasePicture& record, bool isWon)
{
  if (record.picName.empty()) {
    Log::Error("FacebookEventDataProxy => AddPicData, picName is null");
    return false;
  }
  const bool isKnown = GetFacebookPicture(record.picName) != nullptr;
  if (!isKnown)
    m_data.picList.emplace_back().Copy(record);
  const bool isNewPrize = isWon && !IsPicInBonusList(record.picName);
  if (isNewPrize)
    m_data.bonusPicList.insert(m_data.bonusPicList.begin(), record.picName);
  return !isKnown || isNewPrize;
}

// Stores catalogue entries of prize pictures, and of all pictures that are already won. Entries of the types
// Editor and Sign only describe pictures that can be won later, so they aren't added to the won pictures.
void FacebookEventDataProxy::OnFinishLoadPictureConfig(const FinishLoadPictureConfigArgs& args)
{
  const bool isForPlayer =
      args.fromType != MultiPicFromType::Editor && args.fromType != MultiPicFromType::Sign;
  bool hasChanged = false;
  for (const TempData_GalleryPicture& picture : args.picList) {
    const bool isBonus = picture.picClass == AppConst::kFacebookPicClass;
    if (isBonus || IsPicInBonusList(picture.picName))
      hasChanged |= AddRecord(picture, isBonus && isForPlayer);
  }
  if (!hasChanged)
    return;
  WriteToFile();
  GameResponse::Data::onFacebookPicListChanged.Raise({});
}

bool FacebookEventDataProxy::IsExistEvent(const std::string& eventId) const
{
  return eventId.empty() || Contains(m_data.eventList, eventId);
}

// Adds the pictures of an opened link to the won pictures. An event of type "bonus" is completed by that;
// other rewards wait until the player accepts them.
void FacebookEventDataProxy::OnFinishLoadFacebookPicConfig(const FinishLoadFacebookPicConfigArgs& args)
{
  if (!args.config || args.config->eventId.empty())
    return;
  const TempData_FacebookPicConfig& event = *args.config;
  const bool isBonus = event.eventTypeStr.empty() || event.eventTypeStr == "bonus";
  const bool hasPictures = event.eventTypeStr == "picture" || event.eventTypeStr == "reward";
  if (!isBonus && (!hasPictures || event.picList.empty()))
    return;
  bool hasChanged = false;
  for (const TempData_FacebookPicture& picture : event.picList)
    hasChanged |= AddRecord(picture, true);
  if (isBonus && !IsExistEvent(event.eventId)) {
    m_data.eventList.push_back(event.eventId);
    hasChanged = true;
  }
  if (hasChanged) {
    WriteToFile();
    GameResponse::Data::onFacebookPicListChanged.Raise({});
  }
  StatisticsHelper::Send_ClaimBonus(StatisticsHelper::Action_ClaimBonus::claim_success);
}

void FacebookEventDataProxy::OnFinishConfirmReward(const FinishConfirmRewardArgs& args)
{
  if (args.rewardInfoConfig)
    GatherRedeemingReward(args.eventId, *args.rewardInfoConfig);
}

void FacebookEventDataProxy::GatherRedeemingReward(const std::string& eventId,
                                                   const TempData_RewardInfoConfig& reward)
{
  if (IsExistEvent(eventId))
    return;
  const Files::Together together;
  m_data.eventList.push_back(eventId);
  DataHelper::AddMultiPropCount(DataHelper::GetProps(reward), PropChangedReason::DeepLinkReward);
  WriteToFile();
  StatisticsHelper::Send_DeepLinkReward(eventId, StatisticsHelper::Action_DeepLinkReward::claim_success);
}

using Store = FacebookEventDataProxy;

PrizePictures PrizePictures::Only(const std::string& picName) const
{
  PrizePictures only;
  if (Contains(m_names, picName))
    only.m_names.push_back(picName);
  return only;
}

bool DataHelper::TryAddPicsToBonusList(const PrizePictures& pictures)
{
  return RestoreWonPictures(pictures.GetNames());
}

bool DataHelper::RestoreWonPictures(const std::vector<std::string>& picNames)
{
  return Ask(&Store::TryAddPicsToBonusList, picNames);
}

bool DataHelper::IsPicInBonusList(const std::string& picName)
{
  return Ask(&Store::IsPicInBonusList, picName);
}

std::vector<AddPropInfo> DataHelper::GetProps(const TempData_RewardInfoConfig& reward)
{
  std::vector<AddPropInfo> props;
  for (const TempData_RewardInfo& info : reward.rewardList) {
    if (info.rewardCount > 0 && info.rewardType != RedeemingRewardType::Picture)
      props.push_back({ToPropType(info.rewardType), info.rewardCount});
  }
  return props;
}

bool DataHelper::CanWinPicture(const std::string& picName)
{
  return !picName.empty() && !IsPicInBonusList(picName) && !IsPictureHasPainted(picName) &&
         !BonusPicConfigCheckLoader::IsThereNone(picName);
}

PicDataPtr DataHelper::GetFacebookPic(const std::string& picName)
{
  return Ask(&Store::GetFacebookPicture, picName);
}

std::vector<PicDataPtr> DataHelper::GetFacebookPicList()
{
  std::vector<PicDataPtr> pictures;
  if (const Store* const store = Store::Get()) {
    for (const std::string& name : store->GetBonusList()) {
      if (const PicDataPtr picture = GetPicDataWithType(name, PicTypeInUI::bonus))
        pictures.push_back(picture);
    }
  }
  return pictures;
}

PropType DataHelper::ToPropType(RedeemingRewardType type)
{
  switch (type) {
    case RedeemingRewardType::Bucket:
      return PropType::Bucket;
    case RedeemingRewardType::Token:
      return PropType::VideoToken;
    case RedeemingRewardType::Picture:
      return PropType::Pic;
    case RedeemingRewardType::Npk:
      return PropType::Npk;
    default:
      return PropType::Hint;
  }
}

bool DataHelper::IsExistEvent(const std::string& eventId)
{
  return Ask(&Store::IsExistEvent, eventId);
}

void DataHelper::GatherRedeemingReward(const std::string& eventId, const TempData_RewardInfoConfig& reward)
{
  if (Store* const store = Store::Get())
    store->GatherRedeemingReward(eventId, reward);
}

}  // namespace vessa
