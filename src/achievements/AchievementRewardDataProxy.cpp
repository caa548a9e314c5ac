#include "achievements/AchievementRewardDataProxy.h"

#include <functional>

#include "analytics/ToolEvents.h"
#include "data/DataHelper.h"
#include "data/FinishedPictures.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "framework/Ask.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"
#include "net/NetDataHelper.h"

namespace vessa {

using enum AchievementRewardType;

namespace {

// Definition of an achievement. The one for FinishGalleryPicture applies to each gallery category in
// "classes".
struct Kind {
  AchievementRewardType type;
  std::vector<RewardConfig> tiers;  // for each tier the needed count, hints and tokens
};

// Returns the achievements in the order in which the list shows them.
const std::vector<Kind>& GetKinds()
{
  static const std::vector<Kind> kinds{
      {ActiveDay,
       {{3, 0, 1},
        {7, 0, 1},
        {15, 0, 2},
        {30, 0, 2},
        {60, 0, 3},
        {100, 0, 3},
        {200, 0, 5},
        {365, 0, 5},
        {500, 0, 5},
        {600, 0, 5},
        {700, 0, 5},
        {800, 0, 5},
        {900, 0, 5},
        {1000, 0, 5}}},
      {FinishPicture,
       {{1, 1},
        {5, 1},
        {10, 2},
        {30, 2},
        {50, 3},
        {100, 3},
        {200, 3},
        {500, 3},
        {1000, 5},
        {2000, 5},
        {3000, 5},
        {4000, 5},
        {5000, 5},
        {6000, 5},
        {7000, 5},
        {8000, 5},
        {9000, 5},
        {10000, 5}}},
      {FinishDailyPicture, {{7, 0, 1}, {15, 0, 1}, {30, 0, 2}, {60, 3}, {90, 3}, {180, 5}, {365, 5}}},
      {SharePicture, {{5, 1}, {15, 1}, {30, 2}, {50, 2}, {100, 2}, {200, 3}, {300, 3}}},
      {SwitchColorRoom, {{10, 1}}},
      {GatherHint, {{10, 0, 2}}},
      {UseHint, {{15, 0, 2}}},
      {CollectPicture, {{15, 1}}},
      {FinishOnePackFeaturePicture, {{1, 2}}},
      {SavePicture, {{15, 1}}},
      {FinishGalleryPicture,
       {{5, 1},
        {15, 1},
        {30, 2},
        {50, 2},
        {100, 3},
        {200, 3},
        {300, 3},
        {400, 3},
        {500, 5},
        {600, 5},
        {700, 5},
        {800, 5},
        {900, 5},
        {1000, 5}}},
      {Finish365DailyPicture, {{365, 5}}},
      {RepeatFinishPicture, {{3, 1}}},
  };
  return kinds;
}

// Gallery categories that have an achievement. Tiers that need more than maxCount pictures are left out.
constexpr struct {
  int id, maxCount;
} classes[] = {{24, 1000}, {13, 1000}, {2, 1000},  {8, 1000},  {11, 1000}, {23, 1000}, {63, 500}, {9, 1000},
               {5, 1000},  {19, 900},  {91, 1000}, {61, 1000}, {90, 1000}, {92, 800},  {10, 900}, {59, 800},
               {6, 700},   {43, 700},  {14, 600},  {7, 517},   {12, 500},  {16, 500},  {27, 500}, {65, 500},
               {88, 500},  {3, 400},   {4, 400},   {18, 400},  {94, 200},  {66, 100},  {93, 100}};

std::string GetPath()
{
  return PathDefine::GetNewConfigSavePath("__AchievementRewardData");
}

template <class Infos>
auto FindInfo(Infos& infos, AchievementRewardType type, int picClassId)
{
  const auto found = std::ranges::find_if(
      infos, [&](const auto& info) { return info.type == type && info.picClassId == picClassId; });
  return found == infos.end() ? nullptr : &*found;
}

std::string Describe(const AchievementInfo& info)
{
  const std::string name = ZephTools::GetEnumName(info.type);
  return info.picClassId < 0 ? name : name + "_" + std::to_string(info.picClassId);
}

// Marks the tiers that the count has reached. Returns false if there is no new one.
bool ReachTiers(AchievementInfo& info)
{
  bool hasChanged = false;
  for (AchievementRewardInfo& tier : info.rewardInfoList) {
    if (tier.IsFinish())
      continue;
    if (tier.config.needFinishCount > info.totalFinishCount)
      break;
    tier.status = AchievementRewardStatus::NoGet;
    tier.date = ParseHelper::ParseLongDateTimeToString(DataHelper::GetTime());
    StatisticsHelper::Send_Act_Achievement(Describe(info), tier.config.needFinishCount);
    hasChanged = true;
  }
  return hasChanged;
}

AchievementInfo CreateInfo(const Kind& kind, int picClassId, int maxCount, const AchievementSaveInfo* saved)
{
  AchievementInfo info{kind.type, picClassId};
  if (saved) {
    info.totalFinishCount = saved->totalFinishCount;
    info.mostCount = saved->mostCount;
  }
  for (const RewardConfig& config : kind.tiers) {
    if (config.needFinishCount > maxCount)
      break;
    AchievementRewardInfo& tier = info.rewardInfoList.emplace_back();
    tier.id = int(info.rewardInfoList.size()) - 1;
    tier.config = config;
    if (!saved)
      continue;
    const auto same = std::ranges::find(saved->rewardInfoList, config.needFinishCount,
                                        &AchievementRewardSaveInfo::needFinishCount);
    if (same != saved->rewardInfoList.end()) {
      tier.status = same->status;
      tier.date = same->date;
    }
  }
  return info;
}

int CountFinishedFeatures()
{
  return int(
      std::ranges::count_if(NetDataHelper::GetAllFeatureConfigs(), [](const NetFeatureConfig* feature) {
        return !feature->picList.empty() && NetDataHelper::IsFeatureAllFinished(feature, true);
      }));
}

}  // namespace

void AchievementRewardDataProxy::Init()
{
  using Self = AchievementRewardDataProxy;
  GameResponse::Data::onRecordFinishPic.Subscribe(this, &Self::OnRecordFinishPic);
  GameResponse::Data::onMyPictureSyncFinish.Subscribe(this, &Self::CatchUp);
  GameResponse::Data::onPicFavouriteStatusChanged.Subscribe(this, &Self::OnPicFavouriteStatusChanged);
  GameResponse::Data::onFeatureConfigChanged.Subscribe(this, &Self::CatchUp);
  GameResponse::NetLoad::onAfterFinishLoadPictureConfig.Subscribe(this, &Self::CatchUp);
  GameResponse::NetLoad::onFinishLoadNetPictureDataList.Subscribe(this, &Self::CatchUp);
  GameResponse::Common::onDataInitFinish.Subscribe(this, &Self::CatchUp);
  GameResponse::Common::onSharePicture.Subscribe(this, &Self::OnSharePicture);
  GameResponse::Common::onEnterTomorrow.Subscribe(this, &Self::OnEnterTomorrow);
  GameResponse::Data::onPlayerNetDataSyncDateChanged.Subscribe(this, &Self::OnMerged);
}

void AchievementRewardDataProxy::Load()
{
  LoadArchive(GetPath(), m_data);
  CheckVersion();
  CreateInfos();
  FollowDays(true);
  SetDone();
}

void AchievementRewardDataProxy::CreateInfos()
{
  m_infoList.clear();
  for (const Kind& kind : GetKinds()) {
    const auto create = [&](int picClassId, int maxCount) {
      m_infoList.push_back(
          CreateInfo(kind, picClassId, maxCount, FindInfo(m_data.infoList, kind.type, picClassId)));
      // Tiers that are new in this version may already be reached.
      if (ReachTiers(m_infoList.back()))
        MarkDirty();
    };
    if (kind.type != FinishGalleryPicture) {
      create(-1, std::numeric_limits<int>::max());
      continue;
    }
    for (const auto& [id, maxCount] : classes)
      create(id, maxCount);
  }
}

void AchievementRewardDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  for (const AchievementInfo& info : m_infoList) {
    AchievementSaveInfo* saved = FindInfo(m_data.infoList, info.type, info.picClassId);
    if (!saved)
      saved = &m_data.infoList.emplace_back(AchievementSaveInfo{info.picClassId, info.type});
    saved->totalFinishCount = info.totalFinishCount;
    saved->mostCount = info.mostCount;
    for (const AchievementRewardInfo& tier : info.rewardInfoList) {
      const auto place = std::ranges::lower_bound(saved->rewardInfoList, tier.config.needFinishCount, {},
                                                  &AchievementRewardSaveInfo::needFinishCount);
      const AchievementRewardSaveInfo state{tier.date, tier.config.needFinishCount, tier.status};
      if (place != saved->rewardInfoList.end() && place->needFinishCount == state.needFinishCount)
        *place = state;
      else
        saved->rewardInfoList.insert(place, state);
    }
  }
  SaveArchive(GetPath(), m_data);
}

void AchievementRewardDataProxy::DeleteData()
{
  m_data = {};
  CreateInfos();
  FollowDays(true);
  MarkDirty();
  WriteToFile();
}

const AchievementInfo* AchievementRewardDataProxy::GetInfo(AchievementRewardType type, int picClassId) const
{
  return FindInfo(m_infoList, type, picClassId);
}

void AchievementRewardDataProxy::SetFinishCount(AchievementInfo& info, int count, bool isFresh)
{
  info.totalFinishCount = count;
  MarkDirty();
  if (ReachTiers(info))
    GameResponse::Data::onAchievementRewardInfoChanged.Raise(
        {.type = info.type, .picClassId = info.picClassId, .isFresh = isFresh});
}

void AchievementRewardDataProxy::AddFinishCount(int count, AchievementRewardType type, int picClassId)
{
  if (AchievementInfo* const info = FindInfo(m_infoList, type, picClassId))
    SetFinishCount(*info, info->totalFinishCount + count, true);
}

void AchievementRewardDataProxy::RaiseTo(int count, AchievementRewardType type, int picClassId, bool isFresh)
{
  AchievementInfo* const info = FindInfo(m_infoList, type, picClassId);
  if (info && count > info->totalFinishCount)
    SetFinishCount(*info, count, isFresh);
}

void AchievementRewardDataProxy::FollowRecords(bool isFresh)
{
  RaiseTo(FinishedPictures::GetCount(), FinishPicture, -1, isFresh);
  const int days = FinishedPictures::GetDailyCount();
  RaiseTo(days, FinishDailyPicture, -1, isFresh);
  RaiseTo(days, Finish365DailyPicture, -1, isFresh);
  RaiseTo(CountFinishedFeatures(), FinishOnePackFeaturePicture, -1, isFresh);
  for (const auto& [id, maxCount] : classes) {
    if (const PictureClass* const picClass = NetDataHelper::GetPicClassById(id))
      RaiseTo(FinishedPictures::GetGalleryCountInClass(picClass->name), FinishGalleryPicture, id, isFresh);
    if (AchievementInfo* const info = FindInfo(m_infoList, FinishGalleryPicture, id))
      FollowList(*info);
  }
}

// Updates mostCount from the pictures of the gallery category. Until the whole list is loaded, the value of
// an earlier run stays.
void AchievementRewardDataProxy::FollowList(AchievementInfo& info)
{
  const auto* const pictures = NetDataHelper::GetNetPictureList(info.picClassId);
  if (!pictures || !NetDataHelper::IsNetPictureListEnd(info.picClassId))
    return;
  const auto left = std::ranges::count_if(*pictures, std::not_fn(&DataHelper::IsPicHaveFinished));
  const int most = info.totalFinishCount + int(left);
  if (most == info.mostCount)
    return;
  info.mostCount = most;
  MarkDirty();
}

void AchievementRewardDataProxy::OnRecordFinishPic(const RecordFinishPicArgs& args)
{
  if (args.isRepeat)
    AddFinishCount(1, RepeatFinishPicture);
  else
    FollowRecords(true);
}

void AchievementRewardDataProxy::OnPicFavouriteStatusChanged(const PicFavouriteStatusChanged& args)
{
  if (args.isAdd)
    AddFinishCount(1, CollectPicture);
}

void AchievementRewardDataProxy::OnSharePicture()
{
  AddFinishCount(1, SharePicture);
}

void AchievementRewardDataProxy::FollowDays(bool isFresh)
{
  RaiseTo(GlobalData::activeDayCount, ActiveDay, -1, isFresh);
}

bool AchievementRewardDataProxy::GatherReward(AchievementRewardType type, int picClassId, int stageId)
{
  AchievementInfo* const info = FindInfo(m_infoList, type, picClassId);
  if (!info || stageId < 0 || stageId >= int(info->rewardInfoList.size()))
    return false;
  AchievementRewardInfo& tier = info->rewardInfoList[stageId];
  if (!tier.IsNotGet())
    return false;
  const Files::Together together;
  tier.status = AchievementRewardStatus::Get;
  MarkDirty();
  WriteToFile();
  const AddPropInfo payment = tier.config.GetPayment();
  GameResponse::Data::onAchievementRewardInfoChanged.Raise(
      {.type = type, .picClassId = picClassId, .isGahter = true, .isFresh = true});
  DataHelper::AddPropCount(payment.count, payment.type, PropChangedReason::Achievement,
                           {.opensRewardWindow = true, .savesAtOnce = true});
  return true;
}

std::vector<const AchievementInfo*> DataHelper::GetAchievementInfoList()
{
  const std::vector<PictureClass>* const tabs = NetDataHelper::GetAllPicClass();
  const auto hasTab = [tabs](int picClassId) {
    return tabs && std::ranges::find(*tabs, picClassId, &PictureClass::id) != tabs->end();
  };
  std::vector<const AchievementInfo*> list;
  if (const auto* const achievements = AchievementRewardDataProxy::Get()) {
    for (const AchievementInfo& info : achievements->GetInfoList()) {
      const bool isWon = info.rewardInfoList.front().IsFinish();
      const bool isOffered = info.totalFinishCount > 0 || hasTab(info.picClassId);
      if (info.picClassId < 0 || isWon || (isOffered && !info.GetPossibleTiers().empty()))
        list.push_back(&info);
    }
  }
  return list;
}

const AchievementInfo* DataHelper::GetAchievementInfo(AchievementRewardType type, int picClassId)
{
  return Ask(&AchievementRewardDataProxy::GetInfo, type, picClassId);
}

bool DataHelper::GatherAchievementReward(AchievementRewardType type, int picClassId, int stageId)
{
  return Ask(&AchievementRewardDataProxy::GatherReward, type, picClassId, stageId);
}

}  // namespace vessa
