#include "season/SeasonRecords.h"

#include <algorithm>
#include <tuple>

#include "analytics/ActivityEvents.h"
#include "config/ConfigTableLoader.h"
#include "engine/base/Format.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"

namespace vessa {

std::optional<AddPropInfo> ReadSeasonReward(const std::string& text)
{
  const auto parts = ParseHelper::Split(text, '_');
  const int count = parts.size() == 2 ? ParseHelper::TryParseInt(parts[1], 0) : 0;
  if (count <= 0)
    return std::nullopt;
  return AddPropInfo{ZephTools::StrToEnum<PropType>(parts[0], true), count};
}

using StatisticsHelper::Action_Collection_Activity_Funnel;

static void Report(Action_Collection_Activity_Funnel action, int id, const std::string& status = {})
{
  StatisticsHelper::Send_Act_Collection_Activity_Funnel(action, std::to_string(id), status);
}

namespace WarehouseDataModel {

static std::string NameOf(const std::string& pattern, int stage)
{
  return pattern.empty() ? pattern : Format(pattern, stage);
}

std::string WarehouseCupInfo::GetCupBigImageName(const GameConfig::TbSeasonCupConfig* row, int stage)
{
  return row ? NameOf(row->IconRes, stage) : "";
}

std::string WarehouseCupInfo::GetCupIconShadowName(const GameConfig::TbSeasonCupConfig* row, int stage)
{
  return row ? NameOf(row->ShadowIconRes, stage) : "";
}

std::string WarehouseFlowerInfo::GetFlowerBigImageName(const GameConfig::TbSeasonFlowerConfig* row)
{
  return row ? row->ResWarehouseIcon : "";
}

std::string WarehouseFlowerInfo::GetFlowerBigGrayImageName(const GameConfig::TbSeasonFlowerConfig* row)
{
  return row && !row->ResWarehouseGrayIcon.empty() ? row->ResWarehouseGrayIcon : GetFlowerBigImageName(row);
}

std::string WarehouseFlowerInfo::GetFlowerSkeletalTemplateName(const GameConfig::TbSeasonFlowerConfig* row)
{
  return row ? row->ResWarehouseSkeletal : "";
}

template <class Info>
static Info* Find(std::vector<Info>& infos, int id, bool createIfNotExists)
{
  const auto found = std::ranges::find(infos, id, &Info::id);
  if (found != infos.end())
    return &*found;
  return createIfNotExists ? &infos.emplace_back(Info{.id = id}) : nullptr;
}

WarehouseFlowerInfo* WarehouseSaveData::GetFlowerInfo(int id, bool createIfNotExists)
{
  return Find(flowerInfos, id, createIfNotExists);
}

WarehouseCupInfo* WarehouseSaveData::GetCupInfo(int id, bool createIfNotExists)
{
  return Find(cupInfos, id, createIfNotExists);
}

void WarehouseCupInfo::AddCupGotInfo(std::int64_t gotTime)
{
  gotInfos.push_back({GetStage() + 1, gotTime});
  Report(Action_Collection_Activity_Funnel::get_trophy, id, std::to_string(GetStage()));
}

bool WarehouseSaveData::AddFinishedFlower(int flowerId, int cupId, std::int64_t now)
{
  WarehouseFlowerInfo& flower = *GetFlowerInfo(flowerId, true);
  if (flower.gotTime != 0)
    return false;
  Report(Action_Collection_Activity_Funnel::get_flower, flowerId);
  flower.gotTime = now;
  const auto* const row = ConfigTableLoader::Configs().TbSeasonFlower->GetOrDefault(flowerId);
  if (!row || row->Type != GameConfig::FlowerType::Special)
    GetCupInfo(cupId, true)->AddCupGotInfo(now);
  return true;
}

void WarehouseSaveData::Unite(const WarehouseSaveData& other)
{
  for (const WarehouseFlowerInfo& theirs : other.flowerInfos) {
    WarehouseFlowerInfo& ours = *GetFlowerInfo(theirs.id, true);
    ours.isGotReward |= theirs.isGotReward;
    if (ours.gotTime == 0 || (theirs.gotTime != 0 && theirs.gotTime < ours.gotTime))
      ours.gotTime = theirs.gotTime;
  }
  for (const WarehouseCupInfo& theirs : other.cupInfos) {
    WarehouseCupInfo& ours = *GetCupInfo(theirs.id, true);
    if (theirs.GetStage() > ours.GetStage())
      ours.gotInfos = theirs.gotInfos;
  }
}

}  // namespace WarehouseDataModel

std::pair<int, std::int64_t> SeasonGarden::GetProgress() const
{
  std::pair<int, std::int64_t> sum;
  for (const SeasonFlowerSaveData& flower : FlowerDataList) {
    sum.first += flower.Level;
    sum.second += flower.Exp;
  }
  return sum;
}

void SeasonGarden::AddClaims(const SeasonGarden& other)
{
  for (const int level : other.getProgressRewardList) {
    if (std::ranges::count(getProgressRewardList, level) == 0)
      getProgressRewardList.push_back(level);
  }
}

// Corrects impossible values from a damaged file or account.
static void Fix(std::vector<SeasonFlowerSaveData>& stored)
{
  std::vector<SeasonFlowerSaveData> flowers;
  for (SeasonFlowerSaveData flower : stored) {
    flower.Level = flower.ShowLevel = std::max(0, flower.Level);
    flower.Exp = std::max(0, flower.Exp);
    if (flower.Id > 0 && std::ranges::find(flowers, flower.Id, &SeasonFlowerSaveData::Id) == flowers.end())
      flowers.push_back(flower);
  }
  stored = std::move(flowers);
}

void SeasonSaveData::OnDeSerialize()
{
  npkCount = std::max(0, npkCount);
  Fix(FlowerDataList);
  for (SeasonGarden& other : otherSeasons)
    Fix(other.FlowerDataList);
}

void SeasonSaveData::BeginSeason(int seasonId, std::int64_t nextDay)
{
  constexpr std::size_t most = 4;
  SeasonGarden& present = *this;
  otherSeasons.insert(otherSeasons.begin(), present);
  const auto known = std::ranges::find(otherSeasons, seasonId, &SeasonGarden::currentSeasonId);
  // If a later season has already begun, because of a wrong clock, the number at the start is unknown.
  const int npkAtStart = seasonId > currentSeasonId ? npkCount : -1;
  if (known != otherSeasons.end()) {
    present = *known;
    otherSeasons.erase(known);
  } else {
    present = {.currentSeasonId = seasonId, .nextDayTimeStamp = nextDay};
  }
  npkAtSeasonStart = std::max(npkAtSeasonStart, npkAtStart);
  std::erase_if(otherSeasons, [](const SeasonGarden& other) { return other.FlowerDataList.empty(); });
  otherSeasons.resize(std::min(otherSeasons.size(), most));
}

// Returns the last season's garden, and the nutrients that the player had when the record's season began.
static SeasonSaveData GetLastSeason(const SeasonSaveData& data)
{
  SeasonSaveData last;
  const auto latest = std::ranges::max_element(data.otherSeasons, {}, &SeasonGarden::currentSeasonId);
  if (latest != data.otherSeasons.end())
    static_cast<SeasonGarden&>(last) = *latest;
  last.npkCount = std::max(0, data.npkAtSeasonStart);
  return last;
}

void SeasonSaveData::AddNpkOfLastSeason(const SeasonSaveData& other)
{
  // The other device may have begun this season, too, before it read the account.
  const SeasonSaveData theirs = other.currentSeasonId == currentSeasonId ? GetLastSeason(other) : other;
  if (npkAtSeasonStart < 0 || theirs.currentSeasonId >= currentSeasonId ||
      !theirs.IsAheadOf(GetLastSeason(*this)))
    return;
  const int missing = std::max(0, theirs.npkCount - npkAtSeasonStart);
  npkCount += missing;
  npkAtSeasonStart += missing;  // so that they aren't added again if this record can't be uploaded yet
}

void SeasonSaveData::KeepOtherSeasons(const SeasonSaveData& other)
{
  std::vector<SeasonGarden> theirs = other.otherSeasons;
  theirs.push_back(other);
  for (const SeasonGarden& garden : theirs) {
    const auto known =
        std::ranges::find(otherSeasons, garden.currentSeasonId, &SeasonGarden::currentSeasonId);
    if (garden.currentSeasonId == currentSeasonId || garden.FlowerDataList.empty())
      continue;
    if (known == otherSeasons.end()) {
      otherSeasons.push_back(garden);
      continue;
    }
    SeasonGarden further = garden.GetProgress() > known->GetProgress() ? garden : *known;
    further.AddClaims(garden);
    further.AddClaims(*known);
    *known = std::move(further);
  }
}

bool SeasonSaveData::IsAheadOf(const SeasonSaveData& other) const
{
  // Poured water decides if everything else is equal. Otherwise, an older copy would undo the watering.
  const auto rank = [](const SeasonSaveData& data) {
    const auto [levels, poured] = data.GetProgress();
    return std::tuple(data.currentSeasonId, levels, poured + data.npkCount, poured);
  };
  return rank(*this) > rank(other);
}

}  // namespace vessa
